#pragma once

// The two files that describe a set of bundles. The game ships them, the update server offers them, and each
// successful check records them on the device.

#include <cstdint>
#include <string>
#include <vector>

#include "engine/json/Json.h"

namespace selvarn {

/// versionInfo.txt.
struct KVersionInfo {
    KVersionInfo();
    KVersionInfo(int bigVersion, int smallVersion, std::string url);

    /// Of the application. A higher one cannot be downloaded, only installed.
    int BigVersion = 0;
    /// Of the bundles, within a big version.
    int SmallVersion = 0;
    /// The update server's base address, ending in "/".
    std::string realUrl;
    SELVARN_JSON(BigVersion, SmallVersion, realUrl);
};

/// One bundle file.
struct KFileInfo {
    KFileInfo();
    KFileInfo(std::string fileName, std::string md5, std::int64_t length);

    /// Below the platform's folder.
    std::string FileName;
    /// In hexadecimal digits.
    std::string Md5;
    /// In bytes; it only serves the progress bar.
    std::int64_t Length = 0;
    SELVARN_JSON(FileName, Md5, Length);
};

/// fileInfo.txt.
struct KFileInfos {
    /// The first entry of that name, or none.
    Shared<KFileInfo> GetFileInfo(const std::string& name) const;

    /// In the order in which they are downloaded.
    std::vector<Shared<KFileInfo>> info;
    SELVARN_JSON(info);
};

/// A file to fetch, and its size in bytes.
struct DownFileHelp {
    DownFileHelp(std::int64_t length, std::string url);

    std::int64_t Length;
    std::string Url;
};

}  // namespace selvarn
