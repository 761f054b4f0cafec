#pragma once

#include "tools/packer/kinds/ContentKind.h"

namespace selvarn::packer {

/// content/sounds: each score becomes a clip. One in heros/<model>/ goes into that hero's bundle, and one in heros/
/// itself into that of every hero who has none of its name, so the figures must be collected first.
class SoundKind final : public ContentKind {
public:
    void Collect(Packing& packing) override;
};

}  // namespace selvarn::packer
