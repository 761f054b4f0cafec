#pragma once

#include "tools/packer/kinds/ContentKind.h"

namespace selvarn::packer {

/// content/scripts: each file becomes a text asset that is named by its path, such as "ui/login.lua".
class ScriptKind final : public ContentKind {
public:
    void Collect(Packing& packing) override;
};

}  // namespace selvarn::packer
