// The way back after a broken connection.

#include "client/core/KApp.h"
#include "client/core/settings/AppSettings.h"
#include "client/core/tools/KTool.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/net/KNetName.h"
#include "client/screens/login/LoginMng.h"
#include "client/ui/dialogs/CommonSureUICtr.h"
#include "client/ui/dialogs/KWaitSerUIMng.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "engine/Engine.h"
#include "engine/base/Random.h"
#include "engine/platform/Platform.h"
#include "engine/scene/Time.h"

namespace selvarn {
namespace {

/// The least time from a tap on the button to the next dialog, so that the player sees that something was tried.
constexpr float kRetrySeconds = 3;

constexpr const char* kBreakInfo[] = {"感受不到Selvarn的气息", "与Selvarn的感应渐渐微弱"};

/// A dialog that only its one button leaves.
void Insist(std::string_view message, std::string_view label, Action<> action) {
    // ShowInfo may return no dialog, hence the check before SetNoClick.
    const auto dialog = CommonSureUICtr::ShowInfo(I18n::GetText(message), I18n::GetText(label), std::move(action));
    if (dialog) dialog->SetNoClick();
}

}  // namespace

// The scene changes first, and the connection's state is cleared after that.
void KApp::EnterLogin(bool isFromGame) {
    const auto data = MakeShared<LoginData>();
    data->isFromGame = isFromGame;
    EnterScene(eSceneType::Login, data);
    KNetMng::Instance().ClearInfo();
}

bool KApp::CheckHaveNet(int state) {
    const bool reachable = Platform::IsReachable(AppSettings::Current().GetHosts().serviceHost);
    if (!reachable && state == 1) KMoveInfoMng::Instance().ShowInfo(I18n::GetText("请检查网络"));
    return reachable;
}

// Both flags are stored before the dialog opens, so that RepeatConnectionDialog can make the same
// offer again if a new window closes it.
void KApp::ConnectAgain(bool loginAgain) {
    if (quitApp) return;
    haveLoading = loginAgain;
    offersReconnection = true;
    Insist(kBreakInfo[Random::Range(0, 100) % 2], "重连", {this, &KApp::BreakLogin});
}

void KApp::RepeatConnectionDialog() {
    // A login elsewhere outranks a pending offer to reconnect.
    if (quitApp) return QuitApplication();
    if (offersReconnection) ConnectAgain(haveLoading);
}

// The tap answers the offer, so the flag falls first. The Login scene has its own start to repeat;
// elsewhere the connection is retried, and RefreshPlayData receives the outcome.
void KApp::BreakLogin() {
    offersReconnection = false;
    if (type == eSceneType::Login) return LoginMng::Instance().InitGame();
    connectTime = Time::Now();
    KNetMng::Instance().ConnectAgain({this, &KApp::RefreshPlayData});
}

// On success, `haveLoading` decides between a full login and a mere refresh of the player. On
// failure, the next dialog waits until kRetrySeconds have passed since the tap: a try that fails
// after 1.2 seconds waits another 1.8.
void KApp::RefreshPlayData(bool connected) {
    if (connected) {
        const char* request = haveLoading ? KNetName::Require::LoginReq : KNetName::Require::RefreshPlayerReq;
        KNetMng::Instance().RequireInfo(request, LoginMng::Instance().GetUserInfo(), true);
        return;
    }
    const float elapsed = Time::Now() - connectTime;
    if (elapsed > kRetrySeconds) return realConnect();
    KTool::WaitTime(kRetrySeconds - elapsed, {this, &KApp::realConnect});
}

// The waiting display has to go before the offer returns, and from there the player can try again.
void KApp::realConnect() {
    KWaitSerUIMng::Instance().Hide();
    ConnectAgain(false);
}

void KApp::QuitApplication() {
    // Nothing here resets this flag, so from now on ConnectAgain does nothing and
    // RepeatConnectionDialog brings back this message instead.
    quitApp = true;
    Insist("账号在其他设备登录", "确定", &Engine::Quit);
}

}  // namespace selvarn
