/*
 * Checks the parts of the application object that need no server: screen shape, addresses, the
 * SDK, the back key and the dialogs about the connection. The tests change the current settings,
 * the platform or the screen and then ask KApp, which answers from their present state.
 */
#include "client/core/KApp.h"
#include "engine/input/Input.h"
#include "engine/platform/Platform.h"
#include "engine/scene/Screen.h"
#include "tests/client/support/PanelTest.h"

namespace selvarn {
namespace {

class KAppTest : public PanelTest {
protected:
    void PressBack() {
        Input::Get().PressKey(Key::Back);
        StepFrames();
    }

    KApp& app = KApp::Instance();
    // A reference to the current settings, so what a test assigns takes effect at once.
    AppSettings& settings = AppSettings::Current();
};

TEST_F(KAppTest, TheScreensShapeDecidesHowBackgroundsAreScaled) {
    const struct {
        int width, height;
        bool pad, oldPhone;
        float scale;
    } cases[] = {
        {2048, 1536, true, false, 1},
        {960, 640, false, true, 1},
        {1136, 640, false, false, 750 * 1.775f / 1334},
        {2160, 1080, false, false, 750 * 2.0f / 1334},
    };
    // 1136 / 640 = 1.775, which gives 750 x 1.775 / 1334, or about 0.998. At 2:1 it is 1500 /
    // 1334, about 1.124. The two squarer screens keep 1.
    for (const auto& [width, height, pad, oldPhone, scale] : cases) {
        Screen::Get().Resize(width, height);
        EXPECT_EQ(KApp::IsPad(), pad) << width;
        EXPECT_EQ(KApp::IsIPhone4(), oldPhone) << width;
        EXPECT_THAT(KApp::GetSuitScale(), IsNear(scale, scale)) << width;
    }
}

TEST_F(KAppTest, AddressesFollowTheRegionAndTheBuildType) {
    settings.cn.serviceHost = "cn.example";
    settings.sg.serviceHost = "sg.example";
    // With JP and a local build, the host is still that of CN, on another port. SG with a partner
    // build uses its own host.
    settings.region = eRegionType::JP;
    settings.gameType = eGameType::Local;
    EXPECT_EQ(KApp::GetHttpUrl(), "http://cn.example:8887/");
    EXPECT_EQ(KApp::GetUpdateUrl(), "/test/");
    settings.region = eRegionType::SG;
    settings.gameType = eGameType::Partner;
    EXPECT_EQ(KApp::GetHttpUrl(), "http://sg.example:3598/");
    EXPECT_EQ(KApp::GetUpdateUrl(), "/selvarn/AndroidChannel/");
}

TEST_F(KAppTest, OnlyPublishedBuildsOnAPhoneHaveTheSdk) {
    using enum eGameType;
    // Goes through the values of the enum, so a build type added later is expected to have the SDK
    // on a phone unless it is excluded here.
    for (const eGameType build : EnumValues<eGameType>()) {
        settings.gameType = build;
        Platform::SetKind(PlatformKind::Linux);
        EXPECT_FALSE(KApp::HaveSdk());
        Platform::SetKind(PlatformKind::IOS);
        EXPECT_EQ(KApp::HaveSdk(), build != Dev && build != Version && build != Local) << EnumName(build);
    }
}

TEST_F(KAppTest, TwoBackPressesWithinASecondQuit) {
    PressBack();
    EXPECT_TRUE(Shows("双击退出游戏"));
    // 1.2 seconds are too long, so the second press does not quit. It does open a new window,
    // though, and the third press, 0.8 seconds later, falls into it.
    StepSeconds(1.2f);
    PressBack();
    EXPECT_FALSE(engine.IsQuitting());
    StepSeconds(0.8f);
    PressBack();
    EXPECT_TRUE(engine.IsQuitting());
}

TEST_F(KAppTest, AMissingNetworkIsMentionedOnlyWhenAsked) {
    Platform::SetReachable(false);
    // The result is false both times. The argument decides only whether the player is told.
    EXPECT_FALSE(app.CheckHaveNet(0));
    StepFrames();
    EXPECT_FALSE(Shows("请检查网络"));
    EXPECT_FALSE(app.CheckHaveNet(1));
    StepFrames();
    EXPECT_TRUE(Shows("请检查网络"));
}

TEST_F(KAppTest, AfterALoginElsewhereTheOnlyWayOnIsToQuit) {
    app.QuitApplication();
    // The request to reconnect must not replace the message about the other login, and a tap
    // beside the dialog must not close it.
    app.ConnectAgain(false);
    StepSeconds(1);
    TapAt({-600, -330});
    EXPECT_EQ(TextOf("texInfo"), "账号在其他设备登录");
    Tap("BtnOne");
    EXPECT_TRUE(engine.IsQuitting());
}

}  // namespace
}  // namespace selvarn
