/*
 * Runs the whole client against a real server in the same process, from the logo to login, through
 * clock requests and broken connections. Two kinds of waiting are kept apart: StepSeconds lets
 * game time pass, while Await runs frames of zero length until the network has done its work. This
 * keeps the timings in the tests exact however slow the connection is. The fixture points the
 * client at the server's ports before the application starts.
 */
#include <thread>

#include "client/assets/update/KDownHelp.h"
#include "client/assets/update/VersionFiles.h"
#include "client/core/KApp.h"
#include "client/core/tools/KIOHelper.h"
#include "client/core/tools/KTool.h"
#include "client/net/KNetMng.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Screen.h"
#include "engine/scene/Time.h"
#include "server/TemporaryServer.h"
#include "tests/client/support/PanelTest.h"

namespace selvarn {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

/// 06:13 on 1 January 2019 in UTC+8.
constexpr std::int64_t kMidnight = 1546272000;
// 6 x 3600 + 13 x 60 = 22380 seconds after midnight.
constexpr std::int64_t kServerTime = kMidnight + 6 * 3600 + 13 * 60;

class KAppOnlineTest : public PanelTest {
protected:
    KAppOnlineTest() { AimAtServer(); }
    // The server is a member of this class and goes before the members of the base. Resetting the
    // application here ends the client while its server still exists.
    ~KAppOnlineTest() override { application.reset(); }

    // Two addresses have to change: the port of the service in the settings, and the download
    // address in the local version file.
    void AimAtServer() {
        AppSettings::Current().cn.servicePort = server.GetHttpPort();
        const auto version =
            KIOHelper::GetFileData<KVersionInfo>(KDownHelp::Instance().GetDefaultPath(KDownHelp::File::Version));
        version->realUrl = server.GetHttpUrl();
        KDownHelp::Instance().UpdateLocalVersionInfo(*version);
    }

    /// Runs frames in which no game time passes, while the network does its work.
    template <class Condition>
    void Await(Condition holds) {
        // Each try sleeps for at least a millisecond, so it gives up after 20 seconds or more.
        for (int tries = 0; !holds(); ++tries) {
            if (tries == 20000) throw Error("waited in vain");
            engine.Step(0);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    }

    void AwaitLogin() {
        Await([] { return KApp::Instance().GetCurSceneType() == eSceneType::Login && !Find("LoadingUICtr"); });
    }

    void AwaitConnectResult() {
        // The listener is not removed here and may outlive this call, so it shares ownership of
        // the flag.
        const auto known = std::make_shared<bool>(false);
        KNetMng::Instance().OpEvent("ConnectResoult", Unowned([known](const Json&) { *known = true; }), false);
        Await([&known] { return *known; });
    }

    void Connect() {
        KNetMng::Instance().ConnectInfo("127.0.0.1", server.GetPort(), nullptr);
        // The listener is added only after ConnectInfo has returned, which relies on the result
        // arriving in a later frame.
        AwaitConnectResult();
    }

    /// Any scene but Login would do; this one has nothing to load.
    static void LeaveLogin() { KApp::Instance().EnterScene(eSceneType::Robot); }

    /// The names of the requests sent since the last call. A last one of its own tells that all have arrived.
    std::vector<std::string> TakeRequests() {
        KNetMng::Instance().RequireInfo("MarkReq", {}, false);
        std::vector<std::string> names;
        // Requests may arrive over several frames, so the names are gathered until the mark is the
        // last of them.
        Await([&] {
            for (const Wire::Message& request : server.TakeRequests()) names.push_back(request.name);
            return !names.empty() && names.back() == "MarkReq";
        });
        names.pop_back();
        return names;
    }

    /// The connection reports how it went that long after the tap.
    void TapReconnect(float secondsToResult = 0) {
        StepSeconds(0.5f);
        // A failed ASSERT_EQ leaves only this helper, and the test that called it goes on.
        ASSERT_EQ(TextOf("TexOne"), "重连");
        // With the network held back, the result cannot arrive before secondsToResult have passed.
        // The wait after that takes no game time.
        KNetMng::Instance().SetEnabled(false);
        Tap("BtnOne");
        StepSeconds(secondsToResult);
        KNetMng::Instance().SetEnabled(true);
        AwaitConnectResult();
    }

    server::TemporaryServer server{{.clock = [] { return kServerTime; }}};
};

TEST_F(KAppOnlineTest, TheLogoGivesWayToTheUpdateCheckAndThatToLogin) {
    Restart();
    // The address has to be set again after Restart and before Start.
    AimAtServer();
    application->Start();
    StepSeconds(1.9f);
    EXPECT_TRUE(Find("logo"));
    EXPECT_THAT(server.TakeHttpPaths(), IsEmpty());

    // 1.9 + 0.2 = 2.1 seconds: the logo stays for about two, and until then nothing is asked of
    // the server.
    StepSeconds(0.2f);
    EXPECT_FALSE(Find("LogoScene"));
    EXPECT_TRUE(Find("LoadingUICtr"));
    AwaitLogin();
    EXPECT_THAT(server.TakeHttpPaths(), testing::Contains("/AssetBundles/Linux/versionInfo.txt"));
}

TEST_F(KAppOnlineTest, EnteringNoSceneEntersTheCurrentOneAgain) {
    application->Start(Application::Logo::Skip);
    AwaitLogin();
    KApp::Instance().EnterScene(eSceneType::None);
    EXPECT_EQ(KApp::Instance().GetCurSceneType(), eSceneType::None);
    Await([] { return bool(Find("LoadingUICtr")); });
}

TEST_F(KAppOnlineTest, TheCanvasKeepsItsWidthOnAPadAndItsHeightOtherwise) {
    Screen::Get().Resize(2048, 1536);
    application->Start(Application::Logo::Skip);
    AwaitLogin();
    // 2048 x 1536 is 4:3, so the width stays 1334 and the height becomes 1000.5. 2160 x 1080 is
    // 2:1, so the height stays 750 and the width becomes 1500.
    EXPECT_THAT(KTool::GetUIParent()->GetSize(), IsNear(1334, 1334 * 0.75f, 0.01f));
    Screen::Get().Resize(2160, 1080);
    StepFrames(2);
    EXPECT_THAT(KTool::GetGuideUIRoot()->GetSize(), IsNear(1500, 750, 0.01f));
}

TEST_F(KAppOnlineTest, TheClockCountsGameTimeFromTheServersAnswer) {
    Clock::SetNow(1000);
    Clock::SetUtcOffset(8 * 3600);
    application->Start(Application::Logo::Skip);
    AwaitLogin();
    // An answer without a time leaves the clock on the device's time.
    KNetMng::Instance().RunEvent("GetServerTimeRes", Json::Object());
    EXPECT_EQ(KApp::GetNowTimeLong(), 1000);

    Connect();
    LeaveLogin();
    KApp::Instance().IeStartRequre();
    Await([] { return KApp::GetNowTimeLong() == kServerTime; });
    EXPECT_EQ(KApp::GetZeroTimeLong(), kMidnight);
    EXPECT_EQ(KApp::GetNowTime(false), (LocalTime{2019, 1, 1, 6, 13}));

    Time::SetScale(2);
    // At double speed, 10 seconds count as 20.
    StepSeconds(10);
    EXPECT_EQ(KApp::GetNowTimeLong(), kServerTime + 20);
}

TEST_F(KAppOnlineTest, TheTimeIsAskedForEveryMinuteAndAfterALongPauseButNotAtLogin) {
    application->Start(Application::Logo::Skip);
    AwaitLogin();
    Connect();
    // Started twice on purpose: after 61 seconds there must still be one request, not two. At
    // login neither start sends any.
    KApp::Instance().IeStartRequre();
    KApp::Instance().IeStartRequre();
    EXPECT_THAT(TakeRequests(), IsEmpty());

    LeaveLogin();
    StepSeconds(61);
    EXPECT_THAT(TakeRequests(), ElementsAre("GetServerTimeReq"));

    // A pause of 5 seconds asks for nothing, one of 11 asks once.
    for (const float seconds : {5, 11}) {
        Scene::Get().NotifyPause(true);
        StepSeconds(seconds);
        Scene::Get().NotifyPause(false);
        EXPECT_EQ(TakeRequests().size(), seconds > 10 ? 1u : 0u);
    }
}

TEST_F(KAppOnlineTest, OnlyTheButtonLeavesTheDialogOfABrokenConnection) {
    Connect();
    // Throws away what connecting has sent, so that the last check sees only the reconnect.
    TakeRequests();
    server->DropConnections();
    Await([] { return Shows("重连"); });
    StepSeconds(1);
    // Taps beside the dialog. TapReconnect then finds its button still there.
    TapAt({-600, -330});
    TapReconnect();
    EXPECT_THAT(TakeRequests(), ElementsAre("RefreshPlayerReq"));
}

TEST_F(KAppOnlineTest, AfterALogoutReconnectingLogsInAnew) {
    Connect();
    // Here the client has to send LoginReq, where a connection that merely broke sends
    // RefreshPlayerReq.
    KApp::Instance().ConnectAgain(true);
    TapReconnect();
    EXPECT_THAT(TakeRequests(), ElementsAre("LoginReq"));
}

TEST_F(KAppOnlineTest, AFailedTryBringsTheDialogBackThreeSecondsAfterTheTap) {
    Connect();
    TakeRequests();
    server.Stop();
    Await([] { return Shows("重连"); });

    // The failure is known after 1 second, but the loading picture stays: 1 + 1.9 = 2.9 seconds
    // after the tap it is still there, and at 3.1 it is gone.
    TapReconnect(1);
    StepSeconds(1.9f);
    EXPECT_TRUE(Find("ImgLoading"));
    EXPECT_FALSE(Shows("重连"));
    StepSeconds(0.2f);
    EXPECT_FALSE(Find("ImgLoading"));

    // This result comes later than three seconds, so the dialog is back as soon as it is known.
    // That the button is found at all shows that the first try brought the dialog back.
    TapReconnect(5);
    EXPECT_TRUE(Shows("重连"));
}

}  // namespace
}  // namespace selvarn
