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

std::filesystem::path FindUpdateFile(const ServerOptions& options, std::span<const std::string> segments) {
    const std::string name = fmt::to_string(fmt::join(std::ranges::find(segments, kRootFolder), segments.end(), "/"));
    std::error_code unreachable;
    if (!StaysInsideFolder(name) || !is_regular_file(options.updateFolder / name, unreachable)) return {};
    return options.updateFolder / name;
}

std::optional<std::string> ReplaceUpdateFile(const ServerOptions& options, const std::filesystem::path& file,
                                             std::span<const std::string> segments) {
    if (!options.ownsUpdateAddress || file.filename() != kVersionFile) return std::nullopt;
    const auto root = std::ranges::find(segments, kRootFolder);
    return WithOwnAddress(ReadFile(file), options.httpPort, {segments.begin(), root});
}

}  // namespace selvarn::server
