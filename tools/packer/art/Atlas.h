#pragma once

#include <map>
#include <string>

#include "tools/packer/art/Picture.h"

namespace selvarn::packer {

class BundleDraft;

/// Adds the pictures to the bundle as sprites. The small ones share textures; a large one has its own, so that it
/// takes memory only while it is shown.
void PackAtlas(const std::map<std::string, Picture>& pictures, BundleDraft& bundle);

}  // namespace selvarn::packer
