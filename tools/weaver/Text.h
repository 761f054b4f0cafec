#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

// The weaver links nothing of the engine: it runs before most of that is built, and a change there would otherwise
// have every file woven again.

namespace selvarn::weaver {

std::optional<std::string> ReadIfPresent(const std::filesystem::path& path);
/// Throws when the file cannot be read.
std::string Read(const std::filesystem::path& path);

/// Leaves a file that already has this content untouched, so that nothing is rebuilt from it.
/// Nobody ever sees a half-written file.
void WriteIfChanged(const std::filesystem::path& path, std::string_view content);

std::string Replace(std::string text, std::string_view from, std::string_view to);

}  // namespace selvarn::weaver
