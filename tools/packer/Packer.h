#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <vector>

namespace selvarn::packer {

struct PackOptions {
    /// Where two have the same file, the later one counts: a patch is a folder of only the files that differ.
    std::vector<std::filesystem::path> contentFolders;
    /// Gets what ships with the application. Nothing is written when it is empty; likewise the next.
    std::filesystem::path packageFolder;
    /// The root of the update server. Its files go below "AssetBundles/<platform>/".
    std::filesystem::path publishFolder;
    std::string platform = "Linux";

    /// In place of those in version.json.
    std::optional<int> bigVersion;
    std::optional<int> smallVersion;
    std::optional<std::string> realUrl;

    /// The private signing key in Base64; it is made when the file is missing. Without one nothing is signed.
    std::filesystem::path keyFile;
    /// Gets the public half in Base64.
    std::filesystem::path publicKeyFile;

    /// The default is the user's.
    std::filesystem::path cacheFolder;
    /// The default is one for each processor.
    int jobs = 0;
};

struct PackReport {
    /// Pictures, textures and sounds that the cache did not have.
    int made = 0;
    /// Files that were new or different.
    int written = 0;
};

/// Turns the content into bundles with their manifest, version file and file list. Mistakes in the content are thrown
/// as one error, a line for each, and then no output is touched.
PackReport Pack(const PackOptions& options);

}  // namespace selvarn::packer
