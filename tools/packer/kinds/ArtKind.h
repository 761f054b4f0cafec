#pragma once

#include "tools/packer/kinds/ContentKind.h"

namespace selvarn::packer {

/// content/art: pictures, drawings and sheets become sprites.
class ArtKind final : public ContentKind {
public:
    void Prepare(Packing& packing) override;
    void Collect(Packing& packing) override;
};

}  // namespace selvarn::packer
