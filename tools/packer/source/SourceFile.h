#pragma once

#include <filesystem>
#include <string>

#include "tools/packer/source/ContentError.h"

namespace selvarn::packer {

/// The file content/<kind>/<folder>/<relative>.
struct SourceFile {
    std::filesystem::path path;
    /// A bundle's folder, or "shared"; empty for a file that lies in the kind's folder itself.
    std::string folder;
    std::filesystem::path relative;

    bool IsShared() const { return folder == "shared"; }
    std::string GetStem() const { return path.stem().string(); }
    std::string GetExtension() const { return path.extension().string(); }
    Place GetPlace() const { return {path.string()}; }
};

}  // namespace selvarn::packer
