/*
 * Runs the client's update check against a real server on this machine, and looks at which files
 * it asks for, which bytes end up in use and which message appears. Three folders can hold a
 * release: package for what came with the application, served for what the server offers, and
 * local for what was downloaded. A test writes releases, may damage something, and calls Check.
 * That restarts the client but keeps the folders, so what one check leaves in local is where the
 * next begins.
 */
#include "client/assets/KLoad.h"
#include "client/assets/KNormalAssetMng.h"
#include "client/assets/LoadingMng.h"
#include "client/assets/update/KDownHelp.h"
#include "client/assets/update/VersionFiles.h"
#include "client/core/KApp.h"
#include "client/ui/dialogs/KCommonViewMng.h"
#include "engine/base/Strings.h"
#include "engine/bundle/BundleWriter.h"
#include "engine/bundle/TextAsset.h"
#include "engine/platform/Crypto.h"
#include "engine/platform/Http.h"
#include "engine/platform/Platform.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "server/TemporaryServer.h"
#include "tests/client/support/ClientTest.h"
#include "tests/support/RawSocket.h"

namespace selvarn {
namespace {

namespace fs = std::filesystem;
using Files = std::vector<std::pair<std::string, std::string>>;
using testing::ElementsAre;

constexpr char kRetryMessage[] = "下载资源文件失败，请重新下载";
constexpr int kMaxFrames = 100;

/// An application of version 3.7 whose bundles are a few words each, and a real update server.
class HotUpdateTest : public ClientTest {
protected:
    // The members exist by now, so the server's address can go into both releases. The field
    // shipped was read before the platform is pointed at the temporary package, and so still names
    // the real one.
    HotUpdateTest() {
        for (const char* file : {"builtin", "settings.json", "translations.json"}) {
            fs::create_symlink(shipped / file, package / file);
        }
        Platform::SetPackagedFolder(package.GetPath());
        WriteRelease(package.GetPath(), 3, 7, kOldFiles);
        WriteRelease(served, 3, 7, kOldFiles);
    }

    // List and version are made from the files given, so hash and length agree with the bytes:
    // "old z" is listed with length 5. Files of an earlier release stay in the folder but are no
    // longer listed. To create a fault, change a file after this call.
    void WriteRelease(const fs::path& folder, int big, int small, const Files& files) {
        KFileInfos list;
        for (const auto& [name, bytes] : files) {
            WriteFile(folder / name, bytes);
            list.info.push_back(MakeShared<KFileInfo>(name, Md5Hex(bytes), std::ssize(bytes)));
        }
        WriteFile(folder / "fileInfo.txt", ToJsonText(list));
        WriteFile(folder / "versionInfo.txt", ToJsonText(KVersionInfo(big, small, server.GetHttpUrl())));
    }

    /// Starts the client afresh, and lets its check run for at most so many frames. True when that has succeeded.
    bool Check(int frames = kMaxFrames) {
        Restart();
        finished = false;
        LoadingMng::Instance().Init();
        LoadingMng::Instance().StartLoading(true);
        KDownHelp::Instance().StartDown({.upToDate = Unowned([this] { finished = true; }),
                                         .failed = &KApp::OfferUpdateAgain,
                                         .tooOld = &KApp::AskForNewApplication});
        // Stops on success, at the first message or when the frames run out; the last two both
        // give false. With 0 frames the check is begun but not stepped.
        for (int i = 0; i < frames && !finished && Message().empty(); ++i) StepOnline();
        return finished;
    }

    void StepOnline() {
        // Waiting first lets the frame see finished transfers, so the number of frames does not
        // depend on the network's speed.
        Http::WaitUntilIdle();
        StepFrames();
    }

    static std::string Message() {
        const Ref<Node> text = Scene::FindByName("TexDesc", Search::ActiveOnly);
        return text ? text->GetComponent<Text>()->GetText() : "";
    }

    /// Below the platform's folder, since the last call.
    std::vector<std::string> Requested() {
        // Taking the paths also empties the server's record, so a test can call this just to
        // discard earlier requests.
        std::vector<std::string> names;
        for (const std::string& path : server.TakeHttpPaths())
            names.push_back(Split(path, "AssetBundles/Linux/").back());
        return names;
    }

    /// What the bundle loader would read.
    std::string InUse(const std::string& name) {
        return ReadFile(fs::exists(local / name) ? local / name : package / name);
    }

    void ExpectUpdated() {
        for (const auto& [name, bytes] : kNewFiles) EXPECT_EQ(InUse(name), bytes);
        EXPECT_EQ(KDownHelp::Instance().GetVersionInfo(), "3.8");
    }

    // Between them the two lists cover each case: z and common/a change, same does not, and
    // heros/added is new. Downloads are expected in the order of the new list.
    const Files kOldFiles{{"common/a", "old a"}, {"same", "same"}, {"z", "old z"}};
    const Files kNewFiles{{"z", "new z"}, {"same", "same"}, {"heros/added", "added"}, {"common/a", "new a"}};

    const fs::path shipped = Platform::GetPackagedFolder();
    const fs::path local = Platform::GetPersistentFolder() / "Linux";
    TemporaryFolder package;
    TemporaryFolder published;
    const fs::path served = published / "AssetBundles/Linux";
    server::TemporaryServer server{{.updateFolder = published.GetPath(), .ownsUpdateAddress = false}};
    bool finished = false;
};

// The packaged list already has the hash of same, so that file is not fetched. After the update
// the recorded version equals the served one, and the second check ends at versionInfo.txt.
TEST_F(HotUpdateTest, FetchesOnlyNewAndChangedFilesAndNextTimeOnlyTheVersion) {
    EXPECT_EQ(KDownHelp::Instance().GetVersionInfo(), "0.01");
    WriteRelease(served, 3, 8, kNewFiles);
    ASSERT_TRUE(Check());
    EXPECT_THAT(Requested(), ElementsAre("versionInfo.txt", "fileInfo.txt", "z", "heros/added", "common/a"));
    ExpectUpdated();
    EXPECT_EQ(ReadFile(local / "fileInfo.txt"), ReadFile(served / "fileInfo.txt"));

    ASSERT_TRUE(Check());
    EXPECT_THAT(Requested(), ElementsAre("versionInfo.txt"));
    ExpectUpdated();
}

TEST_F(HotUpdateTest, AServerThatIsNotNewerChangesNothing) {
    // The big number decides first: 2.9 is older than 3.7 although 9 is more than 7, and 4.0 is
    // newer than 3.7. The served files differ from the packaged ones, so a wrong decision would
    // show as further requests.
    for (const auto& [big, small] : {std::pair(3, 7), {3, 6}, {2, 9}}) {
        WriteRelease(served, big, small, kNewFiles);
        ASSERT_TRUE(Check());
        EXPECT_THAT(Requested(), ElementsAre("versionInfo.txt"));
        EXPECT_EQ(ReadFile(local / "versionInfo.txt"), ReadFile(package / "versionInfo.txt"));
        EXPECT_EQ(ReadFile(local / "fileInfo.txt"), ReadFile(package / "fileInfo.txt"));
        EXPECT_FALSE(KDownHelp::Instance().CheckIsNeedUpdate(MakeShared<KVersionInfo>(big, small, "")));
    }
    EXPECT_TRUE(KDownHelp::Instance().CheckIsNeedUpdate(MakeShared<KVersionInfo>(3, 8, "")));
    EXPECT_TRUE(KDownHelp::Instance().CheckIsNeedUpdate(MakeShared<KVersionInfo>(4, 0, "")));
    EXPECT_FALSE(KDownHelp::Instance().CheckIsNeedUpdate(nullptr));
}

TEST_F(HotUpdateTest, ADownloadedBundleIsTheOneThatLoadsUntilItIsDamaged) {
    const auto pack = [](const char* text) {
        BundleWriter font("common/font");
        font.Add("texts/noWord", text);
        return font.Write();
    };
    const auto load = [this] {
        KNormalAssetMng::Instance().Init([] { KNormalAssetMng::Instance().LoadAssetBundles({"common/font"}, {}, {}); });
        StepFrames(3);
        return KLoad::LoadTex(eABType::CommonFont, "noWord")->GetText();
    };
    WriteRelease(package.GetPath(), 3, 7, {{"Linux", ReadFile(shipped / "Linux")}, {"common/font", pack("packaged")}});
    WriteRelease(served, 3, 8, {{"Linux", ReadFile(shipped / "Linux")}, {"common/font", pack("patched")}});
    const auto start = [&] {
        Restart();
        EXPECT_TRUE(Check());
        return load();
    };
    EXPECT_EQ(start(), "patched");
    // This is a well-formed bundle with another text, so it takes a comparison with recorded data
    // to reject it. The next start falls back to the package, and the one after it has the
    // download again.
    WriteFile(local / "common/font", pack("damaged"));
    EXPECT_EQ(start(), "packaged");
    EXPECT_EQ(start(), "patched");
}

TEST_F(HotUpdateTest, AllThatThePackerPublishesCanBeDownloaded) {
    server::TemporaryServer real;
    const auto version = ParseJson<KVersionInfo>(ReadFile(shipped / "versionInfo.txt"));
    // A small version of -1 lies below any that counts from 0, so the published one is newer. The
    // package lists only the fixture's few files, so the whole published list has to be fetched,
    // and the frame limit below grows with it.
    WriteFile(package / "versionInfo.txt", ToJsonText(KVersionInfo(version.BigVersion, -1, real.GetHttpUrl())));
    const auto list = ParseJson<KFileInfos>(ReadFile(shipped / "fileInfo.txt"));
    ASSERT_TRUE(Check(kMaxFrames + static_cast<int>(list.info.size())));
    ASSERT_GT(list.info.size(), 54);
    for (const auto& file : list.info) EXPECT_EQ(fs::file_size(local / file->FileName), file->Length);
}

TEST_F(HotUpdateTest, AHigherBigVersionOffersOnlyToQuit) {
    WriteRelease(served, 4, 8, kNewFiles);
    EXPECT_FALSE(Check());
    EXPECT_EQ(Message(), "游戏版本有更新，请下载最新的版本");
    EXPECT_EQ(Scene::FindByName("texSure")->GetComponent<Text>()->GetText(), "退出");
    EXPECT_THAT(Requested(), ElementsAre("versionInfo.txt"));
    KCommonViewMng::Instance().BtnFinshClick();
    EXPECT_TRUE(engine.IsQuitting());
}

TEST_F(HotUpdateTest, TheRetryButtonGoesOnToLoginOnceTheServerIsBack) {
    for (const fs::directory_entry& entry : fs::directory_iterator(shipped)) {
        if (!fs::exists(package / entry.path().filename()))
            fs::create_symlink(entry, package / entry.path().filename());
    }
    // The loop skipped this folder because the fixture had already made it for common/a. It is
    // replaced by a link, so that all the shipped bundles in it can be reached.
    fs::remove_all(package / "common");
    fs::create_symlink(shipped / "common", package / "common");

    server.Stop();
    EXPECT_FALSE(Check());
    EXPECT_EQ(Message(), kRetryMessage);
    server.Start();
    KCommonViewMng::Instance().BtnFinshClick();
    for (int i = 0; i < kMaxFrames && KApp::Instance().GetCurSceneType() == eSceneType::None; ++i) StepOnline();
    EXPECT_EQ(KApp::Instance().GetCurSceneType(), eSceneType::Login);
    EXPECT_EQ(Message(), "");
}

TEST_F(HotUpdateTest, AFailureRecordsNothingAndTheNextCheckFetchesAllAgain) {
    // No value means that the file is removed. The last fault strikes after z and heros/added have
    // arrived, since common/a ends the list. The records must still match the package, so the
    // check after the faults fetches those two again.
    const std::pair<std::string, std::optional<std::string>> faults[] = {
        {"versionInfo.txt", "<html>"},         {"versionInfo.txt", ""},         {"versionInfo.txt", "{}"},
        {"fileInfo.txt", std::nullopt},        {"fileInfo.txt", "{\"info\":["}, {"fileInfo.txt", "{}"},
        {"fileInfo.txt", "{\"info\":[null]}"}, {"heros/added", std::nullopt},   {"common/a", "new"},
    };
    ASSERT_TRUE(Check());
    for (const auto& [file, bytes] : faults) {
        SCOPED_TRACE(file + " " + bytes.value_or("is missing"));
        WriteRelease(served, 3, 8, kNewFiles);
        bytes ? WriteFile(served / file, *bytes) : void(fs::remove(served / file));
        EXPECT_FALSE(Check());
        EXPECT_EQ(Message(), kRetryMessage);
        EXPECT_EQ(InUse("common/a"), "old a");
        EXPECT_EQ(ReadFile(local / "versionInfo.txt"), ReadFile(package / "versionInfo.txt"));
        EXPECT_EQ(ReadFile(local / "fileInfo.txt"), ReadFile(package / "fileInfo.txt"));
    }
    WriteRelease(served, 3, 8, kNewFiles);
    Requested();
    ASSERT_TRUE(Check());
    EXPECT_THAT(Requested(), ElementsAre("versionInfo.txt", "fileInfo.txt", "z", "heros/added", "common/a"));
}

TEST_F(HotUpdateTest, AListWithANameThatLeavesTheFolderIsRefusedWhole) {
    // An absolute name would replace the folder when joined to it, and a/../../b enters a, returns
    // and climbs out one level. The ordinary z comes first in the list and is not requested
    // either, so the names must be checked before the first download.
    for (const char* name : {"../customInfo.txt", "a/../../b", "/tmp/selvarn", ".. ", ""}) {
        WriteRelease(served, 3, 8, {{"z", "new z"}});
        KFileInfos list{{MakeShared<KFileInfo>("z", Md5Hex("new z"), 5), MakeShared<KFileInfo>(name, "", 0)}};
        WriteFile(served / "fileInfo.txt", ToJsonText(list));
        EXPECT_FALSE(Check()) << name;
        EXPECT_THAT(Requested(), ElementsAre("versionInfo.txt", "fileInfo.txt")) << name;
    }
}

TEST_F(HotUpdateTest, TheServersAddressTakesOverAndASilentOneFailsTheCheck) {
    RawSocket silent = RawSocket::Listen();
    WriteRelease(served, 3, 8, kNewFiles);
    WriteFile(served / "versionInfo.txt",
              ToJsonText(KVersionInfo(3, 8, fmt::format("http://127.0.0.1:{}/", silent.GetPort()))));
    // One frame is enough to read the version and turn to the silent address, so the wait there
    // falls under the shorter timeout set next. The list is asked of that address, which is why
    // this server sees a single request.
    EXPECT_FALSE(Check(1));
    Http::SetStallTimeout(0.1f);
    for (int i = 0; i < kMaxFrames && Message().empty(); ++i) StepOnline();
    EXPECT_EQ(Message(), kRetryMessage);
    EXPECT_THAT(Requested(), ElementsAre("versionInfo.txt"));
}

TEST_F(HotUpdateTest, DamagedLocalFilesAreRecoveredFrom) {
    WriteRelease(served, 3, 8, kNewFiles);
    ASSERT_TRUE(Check());
    WriteFile(local / "versionInfo.txt", "{\"BigVer");
    ASSERT_TRUE(Check());
    ExpectUpdated();

    WriteFile(local / "fileInfo.txt", "[");
    WriteRelease(served, 3, 9, kNewFiles);
    Requested();
    ASSERT_TRUE(Check());
    // Without a readable list nothing counts as unchanged, so even same is fetched, though the
    // package has those very bytes.
    EXPECT_THAT(Requested(), ElementsAre("versionInfo.txt", "fileInfo.txt", "z", "same", "heros/added", "common/a"));
}

TEST_F(HotUpdateTest, AnUnreadablePackagedVersionOffersARetry) {
    KDownHelp::Instance().UpdateLocalVersionInfo({3, 7, server.GetHttpUrl()});
    WriteFile(package / "versionInfo.txt", "?");
    EXPECT_FALSE(Check());
    EXPECT_EQ(Message(), kRetryMessage);
    EXPECT_THAT(TestLog::Messages(LogLevel::Warning), testing::Contains("找不到默认的versionInfo"));
}

TEST_F(HotUpdateTest, ANewApplicationDropsTheDownloadsEvenUnderTheSameVersion) {
    // With 7 the package is rebuilt under its old number while the downloads are at 3.8, so
    // comparing versions cannot reveal it. With 9 the package is the higher one. Only the Linux
    // folder is dropped; customInfo.txt beside it stays.
    for (const int small : {7, 9}) {
        WriteRelease(package.GetPath(), 3, 7, kOldFiles);
        WriteRelease(served, 3, 8, kNewFiles);
        ASSERT_TRUE(Check());
        WriteFile(local.parent_path() / "customInfo.txt", "{}");
        // A higher version is enough by itself.
        if (small == 9) fs::remove(local / "packageMark.txt");

        WriteRelease(package.GetPath(), 3, small, {{"z", "rebuilt z"}});
        WriteRelease(served, 3, small, {{"z", "rebuilt z"}});
        ASSERT_TRUE(Check());
        EXPECT_EQ(InUse("z"), "rebuilt z");
        EXPECT_TRUE(fs::exists(local.parent_path() / "customInfo.txt"));
    }
}

TEST_F(HotUpdateTest, AClientKilledAfterAnyFrameFinishesTheUpdateAtItsNextStart) {
    WriteRelease(served, 3, 8, kNewFiles);
    int frames = 0;
    // Each round allows one frame more than the last and then restarts, until a round finishes by
    // itself. Each begins with an older application's downloads, so stops while these are being
    // dropped are covered too. The count at the end demands at least six rounds.
    for (bool reachedTheEnd = false; !reachedTheEnd && frames < kMaxFrames; ++frames) {
        SCOPED_TRACE(frames);
        fs::remove_all(local);
        WriteRelease(local, 3, 6, {{"same", "of an older application"}});
        reachedTheEnd = Check(frames);
        ASSERT_TRUE(Check());
        ExpectUpdated();
    }
    EXPECT_GT(frames, 5);
}

TEST_F(HotUpdateTest, AClientKilledBetweenTwoWritesOfOneFrameFinishesToo) {
    WriteRelease(served, 3, 8, kNewFiles);
    ASSERT_TRUE(Check());
    fs::remove(local / "versionInfo.txt");  // The list was recorded, but not yet the version.
    ASSERT_TRUE(Check());
    ExpectUpdated();

    fs::rename(local, local.string() + ".old");  // The folder was set aside, but not yet deleted.
    // These downloads are older than the package and must be dropped in turn, while the leftover
    // folder still occupies the name for setting them aside. A folder cannot be renamed over one
    // that is not empty.
    WriteRelease(local, 3, 6, {});
    ASSERT_TRUE(Check());
    ExpectUpdated();
    EXPECT_FALSE(fs::exists(local.string() + ".old"));
}

TEST_F(HotUpdateTest, WhatAnInterruptedUpdateFetchedGoesWhenTheServerTakesItBack) {
    // Withdrawn, changed under the same number, and followed by a version with the earlier files.
    for (const int small : {8, 9, 10}) {
        SCOPED_TRACE(small);
        fs::remove_all(local);
        WriteRelease(served, 3, 8, kNewFiles);
        ASSERT_TRUE(Check());

        // Both z and same arrive before last fails, so "bad z" is in use while the recorded
        // version is still 3.8. When the server returns to 3.8 the versions are equal, and the
        // files must be restored all the same.
        WriteRelease(served, 3, 9, {{"z", "bad z"}, {"same", "bad too"}, {"last", "never comes"}});
        fs::remove(served / "last");
        ASSERT_FALSE(Check());
        ASSERT_EQ(InUse("z"), "bad z");

        WriteRelease(served, 3, small, kNewFiles);
        ASSERT_TRUE(Check());
        for (const auto& [name, bytes] : kNewFiles) EXPECT_EQ(InUse(name), bytes);
    }
}

TEST_F(HotUpdateTest, AFullDiskKeepsNobodyFromPlaying) {
    // A folder that is not empty stands where the list would be written, so recording it fails.
    // The server has nothing newer here, and the failed record costs only a warning.
    fs::create_directories(local / "fileInfo.txt/in the way");
    EXPECT_TRUE(Check());
    EXPECT_THAT(TestLog::Messages(LogLevel::Warning), testing::Contains(testing::HasSubstr("fileInfo.txt")));
}

TEST_F(HotUpdateTest, ANewApplicationKeepsTheDownloadsUntilAServerAnswers) {
    WriteRelease(served, 3, 8, kNewFiles);
    ASSERT_TRUE(Check());
    WriteRelease(package.GetPath(), 3, 9, kOldFiles);
    server.Stop();
    EXPECT_FALSE(Check());
    EXPECT_EQ(InUse("z"), "new z");

    // The recorded address comes first, but the new package may know where the server has moved.
    KDownHelp::Instance().UpdateLocalVersionInfo({3, 8, "http://127.0.0.1:1/"});
    server.Start();
    ASSERT_TRUE(Check());
    // The served 3.8 is below the package's 3.9, so once the downloads are dropped nothing
    // replaces them and the packaged file shows.
    EXPECT_EQ(InUse("z"), "old z");
}

TEST_F(HotUpdateTest, AForgedVersionDoesNotKeepHonestUpdatesAway) {
    // No small version is higher than this one, so a client that compared only with its record
    // would refuse 3.8 for good. The packaged 3.7 is still lower than 3.8.
    WriteRelease(served, 3, std::numeric_limits<int>::max(), kOldFiles);
    ASSERT_TRUE(Check());
    WriteRelease(served, 3, 8, kNewFiles);
    ASSERT_TRUE(Check());
    ExpectUpdated();
}

TEST_F(HotUpdateTest, ADownloadMuchLongerThanListedIsGivenUp) {
    WriteRelease(served, 3, 8, kNewFiles);
    // The list still gives z a length of 5, while 2 << 20 bytes are 2 MiB.
    WriteFile(served / "z", std::string(2 << 20, 'z'));
    EXPECT_FALSE(Check());
    EXPECT_THAT(TestLog::Messages(LogLevel::Warning), testing::Contains(testing::HasSubstr("too large")));
}

TEST_F(HotUpdateTest, AFileThatCannotBeWrittenOffersARetry) {
    WriteRelease(served, 3, 8, kNewFiles);
    // Unlike a record that cannot be written, a bundle that cannot be stored fails the check.
    fs::create_directories(local / "z/in the way");
    EXPECT_FALSE(Check());
    EXPECT_EQ(Message(), kRetryMessage);
}

}  // namespace
}  // namespace selvarn
