#pragma once

#include "tools/packer/kinds/ContentKind.h"

namespace selvarn::packer {

/// content/tables: plain texts, and JSON lists of objects, become text assets. A bundle that has a traditional twin
/// fills that with its own files in traditional Chinese, except those that the twin has itself.
class TableKind final : public ContentKind {
public:
    void Collect(Packing& packing) override;
};

}  // namespace selvarn::packer
