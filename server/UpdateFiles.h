#pragma once

#include <optional>
#include <span>
#include <string>

namespace selvarn::server {

struct ServerOptions;

/// The hot-update file that a path names, or none. The path is "<anything>/AssetBundles/<platform>/<file>": each build
/// type asks below a folder of its own, and all get the same files.
std::optional<std::string> ReadUpdateFile(const ServerOptions& options, std::span<const std::string> segments);

}  // namespace selvarn::server
