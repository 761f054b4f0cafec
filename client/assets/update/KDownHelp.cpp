#include "client/assets/update/KDownHelp.h"

#include <algorithm>
#include <filesystem>

#include "client/assets/LoadingMng.h"
#include "client/assets/update/VersionFiles.h"
#include "client/core/KApp.h"
#include "client/core/KPlatform.h"
#include "client/core/settings/AppSettings.h"
#include "client/core/tools/KIOHelper.h"
#include "client/core/tools/KTool.h"
#include "client/i18n/I18n.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/platform/Crypto.h"
#include "engine/platform/Files.h"
#include "engine/platform/Http.h"

namespace selvarn {
namespace {

/// Beside the downloads: a digest of the packaged files that they were fetched for.
constexpr char kPackageMarkFile[] = "/packageMark.txt";
/// Beside them from an update's first download until it is recorded: a digest of the file list that it follows.
constexpr char kUpdateMarkFile[] = "/updateMark.txt";
/// In its place once a file has turned out to be damaged. No list has this digest.
constexpr char kDamagedMark[] = "damaged";

/// Of the version file and the file list, which are some kilobytes.
constexpr std::size_t kMaxListSize = 16 << 20;
/// By which a file may outgrow the length in the list, since that is only told for the progress bar.
constexpr std::size_t kLengthSlack = 1 << 20;
/// Each is held in memory until its digest is known, whatever length the list gives it.
constexpr std::int64_t kMaxFileLength = 256 << 20;
/// By which a server may fall behind a version that it has published before. Further back, that version was never its
/// own, and would keep every update of years to come away.
constexpr std::int64_t kMostVersionsBack = 100;

/// None when the file is missing or damaged.
template <class T>
Shared<T> ReadRecord(const std::string& path) {
    try {
        return KIOHelper::GetFileData<T>(path);
    } catch (const Error& error) {
        Log::Warning("{}: {}: {}", I18n::GetText("获取资源失败"), path, error.what());
        return nullptr;
    }
}

const std::string& GetBody(const HttpRequest& response) {
    if (response.Failed()) throw Error("{}: {}", response.GetError(), response.GetUrl());
    return response.GetBody();
}

/// `requiredKey` tells the file from any other JSON, such as the error page of a proxy.
template <class T>
Shared<T> ParseReply(const HttpRequest& response, std::string_view requiredKey) {
    try {
        const Json json = Json::Parse(GetBody(response));
        if (json[requiredKey].IsNull()) throw JsonError(fmt::format("there is no {}", requiredKey));
        return json.As<Shared<T>>();
    } catch (const JsonError& error) {
        throw Error("{}: {}", error.what(), response.GetUrl());
    }
}

bool NeedsNewApplication(const KVersionInfo& local, const KVersionInfo& server) {
    return server.BigVersion > local.BigVersion;
}

bool NeedsNewBundles(const KVersionInfo& local, const KVersionInfo& server) {
    return server.SmallVersion > local.SmallVersion && server.BigVersion >= local.BigVersion;
}

}  // namespace

KDownHelp::KDownHelp() = default;

void KDownHelp::Init() {}

void KDownHelp::StartDown(Outcome next) {
    sus = true;
    allDonwLength = 0;
    curLength = 0;
    onLineUrl.clear();
    localUrl.clear();
    expectedMd5.clear();
    maxSizes.clear();
    outcome = std::move(next);
    localPath = KTool::GetPersistentPath() + "/";
    StartRoutine(Check());
}

Routine KDownHelp::Check() {
    Shared<KVersionInfo> server;
    const std::string address = GetVersionFilePath(Place::Server, File::Version);
    Shared<HttpRequest> request = Http::Fetch(address, kMaxListSize);
    co_await Finished(request);
    if (const std::string other = GetPackagedVersionUrl(); request->Failed() && other != address) {
        Log::Warning("{}: {}", request->GetError(), address);
        request = Http::Fetch(other, kMaxListSize);
        co_await Finished(request);
    }
    try {
        ReadLocalFiles();
        server = ParseReply<KVersionInfo>(*request, "SmallVersion");
        versionInfo = server;
        DropDownloadsOfOtherPackage();
        DropDownloadsOfWrongVersion(*server);
        if (!NeedsNewBundles(*localVersion, *server)) DropUnfinishedUpdate("");
    } catch (const std::exception& error) {
        Log::Warning(error.what());
        sus = false;
    }

    LoadingMng::Instance().SetDescInfo(I18n::GetText("正在进入游戏，请稍候..."));
    LoadingMng::Instance().UpdateProgress(0.0f, "");
    if (sus && NeedsNewApplication(*localVersion, *server)) {
        outcome.tooOld();
        co_return;
    }
    if (sus && NeedsNewBundles(*localVersion, *server)) {
        co_await NextFrame();
        try {
            co_await DownloadChangedFiles();
        } catch (const std::exception& error) {
            Log::Warning(error.what());
            sus = false;
        }
    } else {
        versionInfo = localVersion;
        fileInfos = localFiles;
    }
    co_await EndOfFrame();
    DownFinsh();
}

void KDownHelp::ReadLocalFiles() {
    localVersion = ReadRecord<KVersionInfo>(GetVersionFilePath(Place::Device, File::Version));
    localFiles = ReadRecord<KFileInfos>(GetVersionFilePath(Place::Device, File::List));
    if (!localFiles) localFiles = MakeShared<KFileInfos>();
}

// The version numbers miss an application that was rebuilt without raising them, and an update that was cut short
// before it recorded any. Either way the old downloads would hide the new application's bundles for good.
void KDownHelp::DropDownloadsOfOtherPackage() {
    const std::string path = GetLocalFolder() + kPackageMarkFile;
    if (KIOHelper::IsFileExists(path) && ReadFile(path) != GetPackageMark()) StartOver();
}

void KDownHelp::MarkPackage() {
    const std::string path = GetLocalFolder() + kPackageMarkFile;
    if (!KIOHelper::IsFileExists(path)) KIOHelper::WriteData(path, GetPackageMark());
}

void KDownHelp::DropDownloadsOfWrongVersion(const KVersionInfo& server) {
    const auto packaged = ReadRecord<KVersionInfo>(GetDefaultPath(File::Version));
    if (!packaged) throw Error(I18n::GetText("找不到默认的versionInfo"));
    const bool isOld = !localVersion || localVersion->SmallVersion < packaged->SmallVersion ||
                       localVersion->BigVersion < packaged->BigVersion;
    const bool isForged = !isOld && localVersion->SmallVersion > packaged->SmallVersion &&
                          localVersion->SmallVersion - kMostVersionsBack > server.SmallVersion;
    if (!isOld && !isForged) return;
    if (!ReadRecord<KFileInfos>(GetDefaultPath(File::List))) throw Error("cannot read: {}", GetDefaultPath(File::List));
    StartOver();
}

// An update that was cut short has replaced files which the recorded list still vouches for. Once the server has
// withdrawn or changed that update, nothing would ever put them right.
void KDownHelp::DropUnfinishedUpdate(const std::string& unlessMark) {
    const std::string path = GetLocalFolder() + kUpdateMarkFile;
    if (!KIOHelper::IsFileExists(path) || ReadFile(path) == unlessMark) return;
    StartOver();
}

// Moved aside in one step: a half-deleted folder could keep old bundles without the files that give them away as old.
void KDownHelp::StartOver() {
    const std::string discarded = GetLocalFolder() + ".old";
    std::filesystem::remove_all(discarded);
    std::filesystem::rename(GetLocalFolder(), discarded);
    std::filesystem::remove_all(discarded);
    ReadLocalFiles();
}

Routine KDownHelp::DownloadChangedFiles() {
    const Shared<HttpRequest> listRequest = Http::Fetch(GetVersionFilePath(Place::Server, File::List), kMaxListSize);
    co_await Finished(listRequest);
    const auto serverFiles = ParseReply<KFileInfos>(*listRequest, "info");
    const std::string mark = Md5Hex(listRequest->GetBody());
    DropUnfinishedUpdate(mark);

    for (const Shared<KFileInfo>& file : serverFiles->info) {
        if (!StaysInsideFolder(Trim(file->FileName))) throw Error("refused the file name \"{}\"", file->FileName);
        const Shared<KFileInfo> known = localFiles->GetFileInfo(file->FileName);
        if (known && known->Md5 == file->Md5) continue;
        const std::string below = KPlatform::GetPlatformName() + "/" + file->FileName;
        RecoreDownData(std::string(Trim(GetUpdateUrl() + below)), std::string(Trim(localPath + below)), file->Length,
                       file->Md5);
    }
    LoadingMng::Instance().UpdateProgress(curLength, allDonwLength);

    MarkPackage();
    KIOHelper::WriteData(GetLocalFolder() + kUpdateMarkFile, mark);
    for (std::size_t i = 0; i < onLineUrl.size(); ++i) {
        const Shared<HttpRequest> request = Http::Fetch(onLineUrl[i], maxSizes[i]);
        co_await Finished(request);
        DownOneFile(localUrl[i], *request, expectedMd5[i]);
    }
    fileInfos = serverFiles;
}

void KDownHelp::RecoreDownData(std::string onLine, std::string path, std::int64_t length, std::string md5) {
    length = std::clamp<std::int64_t>(length, 0, kMaxFileLength);
    allDonwLength += length;
    maxSizes.push_back(static_cast<std::size_t>(length) + kLengthSlack);
    onLineUrl.push_back(std::move(onLine));
    localUrl.push_back(std::move(path));
    expectedMd5.push_back(std::move(md5));
}

void KDownHelp::DownOneFile(const std::string& path, const HttpRequest& response, const std::string& md5) {
    const std::string& bytes = GetBody(response);
    if (!EqualsIgnoringCase(Md5Hex(bytes), md5)) throw Error("the file has the wrong MD5: {}", response.GetUrl());
    KIOHelper::WriteData(path, bytes);
    curLength += std::ssize(bytes);
    LoadingMng::Instance().UpdateProgress(curLength, allDonwLength);
}

void KDownHelp::DownFinsh() {
    if (!sus) return outcome.failed();
    try {
        MarkPackage();
        UpdateLocalFleInfo(*fileInfos);
        UpdateLocalVersionInfo(*versionInfo);
        std::filesystem::remove(GetLocalFolder() + kUpdateMarkFile);
    } catch (const std::exception& error) {
        // A full disk. All that the game needs is there, and the next start repeats the rest.
        Log::Warning("the version is not recorded: {}", error.what());
    }
    outcome.upToDate();
}

bool KDownHelp::CheckIsNeedUpdate(const Shared<KVersionInfo>& server) {
    versionInfo = ReadRecord<KVersionInfo>(GetVersionFilePath(Place::Device, File::Version));
    if (!server || !versionInfo) return false;
    return NeedsNewApplication(*versionInfo, *server) || NeedsNewBundles(*versionInfo, *server);
}

std::string KDownHelp::GetVersionInfo() const {
    return versionInfo ? fmt::format("{}.{}", versionInfo->BigVersion, versionInfo->SmallVersion) : "0.01";
}

std::string KDownHelp::GetUpdateUrl() const {
    Shared<KVersionInfo> version =
        versionInfo ? versionInfo : ReadRecord<KVersionInfo>(GetVersionFilePath(Place::Device, File::Version));
    if (!version || version->realUrl.empty()) version = ReadRecord<KVersionInfo>(GetDefaultPath(File::Version));
    return (version ? version->realUrl : "") + "AssetBundles/";
}

std::string KDownHelp::GetPackagedVersionUrl() const {
    const auto packaged = ReadRecord<KVersionInfo>(GetDefaultPath(File::Version));
    return (packaged ? packaged->realUrl : "") + "AssetBundles/" + KPlatform::GetPlatformName() + "/" +
           KPlatform::GetVersionFileName(File::Version);
}

std::string KDownHelp::GetVersionFilePath(Place place, File file) const {
    const std::string name = KPlatform::GetVersionFileName(file);
    if (place == Place::Server) return GetUpdateUrl() + KPlatform::GetPlatformName() + "/" + name;
    const std::string recorded = GetLocalFolder() + "/" + name;
    return KIOHelper::IsFileExists(recorded) ? recorded : GetDefaultPath(file);
}

std::string KDownHelp::GetDefaultPath(File file) const {
    return KTool::GetStreamAssetsPath(true) + "/" + KPlatform::GetVersionFileName(file);
}

std::string KDownHelp::GetPathUrl() const {
    return "http://" + AppSettings::Current().GetHosts().updateHost + KApp::GetUpdateUrl();
}

void KDownHelp::CheckDownload(const std::string& name) const {
    const Shared<KFileInfo> fetched = fileInfos ? fileInfos->GetFileInfo(name) : nullptr;
    const std::string path = GetLocalFolder() + "/" + name;
    if (fetched && !EqualsIgnoringCase(Md5Hex(ReadFile(path)), fetched->Md5)) throw Error("{} is damaged", path);
}

void KDownHelp::DropDamaged(const std::string& name) {
    std::filesystem::remove(GetLocalFolder() + "/" + name);
    KIOHelper::WriteData(GetLocalFolder() + kUpdateMarkFile, kDamagedMark);
}

void KDownHelp::UpdateLocalFleInfo(const KFileInfos& info) {
    KIOHelper::SetFileData(GetLocalFolder(), KPlatform::GetVersionFileName(File::List), info);
}

void KDownHelp::UpdateLocalVersionInfo(const KVersionInfo& info) {
    KIOHelper::SetFileData(GetLocalFolder(), KPlatform::GetVersionFileName(File::Version), info);
}

Shared<KVersionInfo> KDownHelp::CreatOneLocalFile() {
    const auto oldest = MakeShared<KVersionInfo>(versionInfo->BigVersion, -1, versionInfo->realUrl);
    UpdateLocalVersionInfo(*oldest);
    return oldest;
}

std::string KDownHelp::GetLocalFolder() const {
    // Without a name this would be the persistent folder itself, which `StartOver` must never be given.
    const std::string platform = KPlatform::GetPlatformName();
    if (platform.empty()) throw Error("this platform has no bundles");
    return KTool::GetPersistentPath() + "/" + platform;
}

std::string KDownHelp::GetPackageMark() const {
    return Md5Hex(KIOHelper::LoadFromStreamAssets(GetDefaultPath(File::Version)) +
                  KIOHelper::LoadFromStreamAssets(GetDefaultPath(File::List)));
}

}  // namespace selvarn
