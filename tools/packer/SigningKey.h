#pragma once

#include <filesystem>
#include <string>

namespace selvarn::packer {

/// The bytes of the private Ed25519 key that the file holds in Base64. A missing file gets a new key, readable only
/// by its owner.
std::string ReadOrMakeSigningKey(const std::filesystem::path& file);

}  // namespace selvarn::packer
