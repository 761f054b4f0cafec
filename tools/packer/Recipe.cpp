/*
 * Hashes method and source, parted by a line break, into the key.
 */
#include "tools/packer/Recipe.h"

#include "engine/platform/Crypto.h"

namespace selvarn::packer {

std::string Recipe::KeyOf(std::string_view method, std::string_view source) {
    return Md5Hex(fmt::format("{}\n{}", method, source));
}

}  // namespace selvarn::packer
