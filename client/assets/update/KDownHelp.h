#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/core/KPlatform.h"
#include "client/core/MonoSingleton.h"

namespace selvarn {

class HttpRequest;
struct KFileInfos;
struct KVersionInfo;

/// The hot update: before login it compares the device's version with the server's and downloads the bundles that
/// differ. The game may be killed at any point of it. A file is replaced whole and only when its digest is right, and
/// the version is recorded last, so the next start simply does the same update again. Should the server no
/// longer offer that update, it starts over from the packaged files.
class KDownHelp : public MonoSingleton<KDownHelp> {
public:
    /// Only brings the manager into being.
    void Init();

    /// What follows a check.
    struct Outcome {
        Action<> upToDate;
        /// The server or a download could not be reached, or was wrong.
        Action<> failed;
        /// The server's bundles need a newer application.
        Action<> tooOld;
    };
    /// Starts a check behind the loading screen.
    void StartDown(Outcome next);

    /// Whether the server's version is newer than the local version file.
    bool CheckIsNeedUpdate(const Shared<KVersionInfo>& server);
    /// The version in use, such as "2.15"; "0.01" before any is known.
    std::string GetVersionInfo() const;

    /// The base address in use, followed by "AssetBundles/".
    std::string GetUpdateUrl() const;

    using File = KPlatform::UpdateFile;
    enum class Place { Server, Device };
    /// The file's address or its local path, which is the packaged one until the device has recorded its own.
    std::string GetVersionFilePath(Place place, File file) const;
    /// That of the packaged file.
    std::string GetDefaultPath(File file) const;

    /// The region's content-delivery address. A check never uses it: it takes its address from a version file.
    std::string GetPathUrl() const;

    /// Throws when a download is no longer what was fetched.
    void CheckDownload(const std::string& name) const;
    /// Deletes a damaged download. The next check then fetches the whole update again.
    void DropDamaged(const std::string& name);
    void UpdateLocalFleInfo(const KFileInfos& info);
    void UpdateLocalVersionInfo(const KVersionInfo& info);
    /// Records the version in use with the small version -1, so that whatever the server has counts as newer.
    Shared<KVersionInfo> CreatOneLocalFile();

private:
    friend MonoSingleton;
    KDownHelp();

    Routine Check();
    void ReadLocalFiles();
    void DropDownloadsOfOtherPackage();
    void DropDownloadsOfWrongVersion(const KVersionInfo& server);
    void DropUnfinishedUpdate(const std::string& unlessMark);
    /// From the packaged files.
    void StartOver();
    void MarkPackage();
    Routine DownloadChangedFiles();
    void RecoreDownData(std::string onLine, std::string path, std::int64_t length, std::string md5);
    void DownOneFile(const std::string& path, const HttpRequest& response, const std::string& md5);
    void DownFinsh();

    /// Of the version file. It stands in when the recorded address does not answer.
    std::string GetPackagedVersionUrl() const;
    std::string GetLocalFolder() const;
    std::string GetPackageMark() const;

    Outcome outcome;
    /// The persistent folder, ending in "/".
    std::string localPath;
    /// Whether every step of the current check has succeeded.
    bool sus = true;

    /// The server's during an update, else the local one.
    Shared<KVersionInfo> versionInfo;
    /// What is recorded at the end.
    Shared<KFileInfos> fileInfos;
    /// As the check found them. The version is none, and the list empty, when it could not be read.
    Shared<KVersionInfo> localVersion;
    Shared<KFileInfos> localFiles;

    // For each file to download, its address, its path, its digest and the size at which it is given up.
    std::vector<std::string> onLineUrl;
    std::vector<std::string> localUrl;
    std::vector<std::string> expectedMd5;
    std::vector<std::size_t> maxSizes;
    /// In bytes.
    std::int64_t allDonwLength = 0;
    std::int64_t curLength = 0;
};

}  // namespace selvarn
