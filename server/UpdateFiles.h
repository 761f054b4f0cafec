#pragma once

#include <filesystem>
#include <optional>
#include <span>
#include <string>

namespace selvarn::server {

struct ServerOptions;

/// The hot-update file that a path names; empty for none. The path is "<anything>/AssetBundles/<platform>/<file>": each
/// build type asks below a folder of its own, and all get the same files.
std::filesystem::path FindUpdateFile(const ServerOptions& options, std::span<const std::string> segments);

/// What a client that asked by that path gets in place of the file, if anything: its version file names this server.
std::optional<std::string> ReplaceUpdateFile(const ServerOptions& options, const std::filesystem::path& file,
                                             std::span<const std::string> segments);

}  // namespace selvarn::server
