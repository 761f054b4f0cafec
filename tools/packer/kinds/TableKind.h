#pragma once

#include "tools/packer/kinds/ContentKind.h"

namespace selvarn::packer {

/// content/tables: JSON and plain text become text assets.
class TableKind final : public ContentKind {
public:
    void Collect(Packing& packing) override;
};

}  // namespace selvarn::packer
