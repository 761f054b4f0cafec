/*
 * Writes finished bundles into a folder together with the list and the version file that describe
 * them, and rewrites only what differs. Publish does the work in a fixed order: bundles that were
 * dropped are removed first, then come the new bundles, the list and the version. Package does the
 * same and adds the built-in bundle.
 */
#include "tools/packer/Release.h"

#include <algorithm>

#include "engine/bundle/Assets.h"
#include "engine/json/Json.h"
#include "engine/platform/Crypto.h"
#include "engine/platform/Files.h"

namespace selvarn::packer {
namespace {

namespace fs = std::filesystem;

constexpr std::string_view kVersionFile = "versionInfo.txt";
constexpr std::string_view kListFile = "fileInfo.txt";

/// None when there is no list or it is damaged.
std::vector<std::string> ReadListedNames(const fs::path& folder) {
    std::vector<std::string> names;
    try {
        const Json list = Json::Parse(ReadFile(folder / kListFile));
        for (const Json& entry : list["info"].GetElements()) names.push_back(entry.Get<std::string>("FileName"));
    } catch (const Error&) {
        names.clear();
    }
    return names;
}

}  // namespace

bool WriteIfDifferent(const fs::path& file, std::string_view bytes) {
    std::error_code missing;
    // For a missing file file_size gives the largest number, which no content has as its size, so
    // ReadFile is reached only for a file of equal size.
    if (fs::file_size(file, missing) == bytes.size() && ReadFile(file) == bytes) return false;
    WriteFile(file, bytes);
    return true;
}

Release::File Release::File::Of(std::string name, std::string bytes) {
    std::string md5 = Md5Hex(bytes);
    return {std::move(name), std::move(bytes), std::move(md5)};
}

Release::Release(Version version, std::vector<File> files) : version(std::move(version)), files(std::move(files)) {}

// The version comes last, so that a client that asks meanwhile is not sent after files that are not there yet.
int Release::Publish(const fs::path& folder) const {
    // Has to read the old list before the new one replaces it below.
    RemoveDropped(folder);
    int written = 0;
    Json list = Json::Array();
    for (const auto& [name, bytes, md5] : files) {
        if (name == Assets::kBuiltIn) continue;
        written += WriteIfDifferent(folder / name, bytes);
        list.Add(Json::Object({{"FileName", name}, {"Md5", md5}, {"Length", static_cast<std::int64_t>(bytes.size())}}));
    }
    written += WriteIfDifferent(folder / kListFile, Json::Object({{"info", list}}).Dump());
    const Json info =
        Json::Object({{"BigVersion", version.big}, {"SmallVersion", version.small}, {"realUrl", version.realUrl}});
    return written + WriteIfDifferent(folder / kVersionFile, info.Dump());
}

int Release::Package(const fs::path& folder) const {
    const auto builtIn = std::ranges::find(files, Assets::kBuiltIn, &File::name);
    // The built-in bundle gets no entry in the list; when written, it counts as one more file.
    return Publish(folder) + (builtIn != files.end() && WriteIfDifferent(folder / builtIn->name, builtIn->bytes));
}

void Release::RemoveDropped(const fs::path& folder) const {
    for (const std::string& name : ReadListedNames(folder)) {
        // The names come from a file on disk, and one such as "../x" must not lead out of the
        // folder.
        if (StaysInsideFolder(name) && !std::ranges::count(files, name, &File::name)) fs::remove(folder / name);
    }
}

}  // namespace selvarn::packer
