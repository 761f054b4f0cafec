#pragma once

#include "tools/packer/kinds/ContentKind.h"

namespace selvarn::packer {

/// content/presets: fonts and materials.
class PresetKind final : public ContentKind {
public:
    void Collect(Packing& packing) override;
};

}  // namespace selvarn::packer
