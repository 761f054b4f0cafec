#include "server/UpdateFiles.h"

#include <algorithm>

#include "engine/json/Json.h"
#include "engine/platform/Encoding.h"
#include "engine/platform/Files.h"
#include "server/ServerOptions.h"

namespace selvarn::server {
namespace {

constexpr std::string_view kRootFolder = "AssetBundles";
constexpr std::string_view kVersionFile = "versionInfo.txt";

/// The client goes on to ask the address in the version file, which was written before this server had its port.
std::string WithOwnAddress(std::string versionFile, int port, std::span<const std::string> folders) {
    std::string address = fmt::format("http://{}:{}/", kHost, port);
    for (const std::string& folder : folders) address += PercentEncode(folder) + '/';
    try {
        Json version = Json::Parse(versionFile);
        version.Set("realUrl", address);
        return version.Dump();
    } catch (const JsonError&) {
        return versionFile;  // The client reports a broken file better than an error status would.
    }
}

}  // namespace

std::optional<std::string> ReadUpdateFile(const ServerOptions& options, std::span<const std::string> segments) {
    const auto root = std::ranges::find(segments, kRootFolder);
    const std::string name = fmt::to_string(fmt::join(root, segments.end(), "/"));
    if (!StaysInsideFolder(name)) return std::nullopt;
    std::error_code unreachable;
    if (!std::filesystem::is_regular_file(options.updateFolder / name, unreachable)) return std::nullopt;

    std::string bytes = ReadFile(options.updateFolder / name);
    if (!options.ownsUpdateAddress || segments.back() != kVersionFile) return bytes;
    return WithOwnAddress(std::move(bytes), options.httpPort, {segments.begin(), root});
}

}  // namespace selvarn::server
