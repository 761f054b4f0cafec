/*
 * Builds the version and file records, and finds a file's entry by a linear search through the
 * list.
 */
#include "client/assets/update/VersionFiles.h"

namespace selvarn {

KVersionInfo::KVersionInfo() = default;

KVersionInfo::KVersionInfo(int bigVersion, int smallVersion, std::string url)
    : BigVersion(bigVersion), SmallVersion(smallVersion), realUrl(std::move(url)) {}

KFileInfo::KFileInfo() = default;

KFileInfo::KFileInfo(std::string fileName, std::string md5, std::int64_t length)
    : FileName(std::move(fileName)), Md5(std::move(md5)), Length(length) {}

Shared<KFileInfo> KFileInfos::GetFileInfo(const std::string& name) const {
    for (const Shared<KFileInfo>& file : info) {
        // Null entries are passed over. The name has to match exactly, upper and lower case
        // included.
        if (file && file->FileName == name) return file;
    }
    return nullptr;
}

DownFileHelp::DownFileHelp(std::int64_t length, std::string url) : Length(length), Url(std::move(url)) {}

}  // namespace selvarn
