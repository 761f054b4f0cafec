/*
 * Brings the application from its loading screen to a logged-in account. Enter starts a chain of
 * callbacks through assets, bundles and sounds to RealEnter, which opens the login window and
 * requests the server list. ConnectServer then keeps the login body in userInfo, connects to the
 * chosen server, and sends that body once the connection stands. LoginCallBack either asks for a
 * new role or enters the Game scene with the player record. The network handlers are registered
 * once and Exit leaves them in place, so they serve later scenes as well.
 */
#include "client/screens/login/LoginMng.h"

#include <algorithm>

#include "client/assets/KNormalAssetMng.h"
#include "client/assets/KResourceMng.h"
#include "client/assets/LoadingMng.h"
#include "client/assets/LuaMng.h"
#include "client/assets/audio/KAudioSingleton.h"
#include "client/assets/update/KDownHelp.h"
#include "client/core/KApp.h"
#include "client/core/KEventSingleton.h"
#include "client/core/KPlatform.h"
#include "client/core/settings/AppSettings.h"
#include "client/core/settings/KGameSetupSingleton.h"
#include "client/dreamland/run/RunReconnection.h"
#include "client/game/GameData.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/net/KSDKManager.h"
#include "client/net/NetHelpers.h"
#include "client/net/ServerList.h"
#include "client/net/http/KHttpMng.h"
#include "client/net/http/KHttpName.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/ServerRecords.h"
#include "client/screens/login/LoginUICtr.h"
#include "client/ui/dialogs/KWaitSerUIMng.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/base/Log.h"

namespace selvarn {
namespace {

/// Where the Local build connects, whatever the list says.
constexpr const char* kLocalServerIp = "127.0.0.1";
constexpr float kSdkReportDelaySeconds = 1;

struct Milestone {
    std::int64_t seconds;
    CustomEventType event;
};

constexpr std::int64_t kMinute = 60;
constexpr std::int64_t kDay = 24 * 60 * kMinute;

// Of each list, the highest milestone that has been reached is reported.
constexpr Milestone kAccountAges[] = {
    {6 * kDay, CustomEventType::event12}, {2 * kDay, CustomEventType::event11}, {kDay, CustomEventType::event10}};
// Both lists must run from high to low, since CheckEventLog takes the first match: 100 minutes
// online pass over 240, 180 and 120 and report event6.
constexpr Milestone kOnlineTimes[] = {
    {240 * kMinute, CustomEventType::event9}, {180 * kMinute, CustomEventType::event8},
    {120 * kMinute, CustomEventType::event7}, {90 * kMinute, CustomEventType::event6},
    {60 * kMinute, CustomEventType::event5},  {30 * kMinute, CustomEventType::event4}};

}  // namespace

LoginMng::LoginMng() = default;

void LoginMng::Enter(Shared<ISceneData>) { KNormalAssetMng::Instance().Init({this, &LoginMng::LoadBundles}); }

void LoginMng::LoadBundles() {
    // The bundles fill the first half of the bar, and the sounds the second.
    KResourceMng::Instance().LoadScenesRes(eSceneType::Login, {this, &LoginMng::LoadSounds}, 2);
}

void LoginMng::LoadSounds() {
    // The progress of the sounds is squeezed into the upper half of the bar, so 0.5 shows as 0.75.
    const auto showProgress = [](float progress) { LoadingMng::Instance().UpdateProgress(0.5f + 0.5f * progress, ""); };
    KAudioSingleton::Instance().LoadAudio(showProgress, {this, &LoginMng::RealEnter});
}

void LoginMng::RealEnter() {
    LoadingMng::Instance().HideLoading();
    // Init comes before InitGame, which opens a window and sends a request through singletons that
    // Init sets up.
    Init();
    ServerList::Instance().Clear();
    KAudioSingleton::Instance().PlayMusicAudio(KAudioName::game_bgSound);
    InitGame();
}

void LoginMng::Init() {
    // Later entries into the scene stop here; otherwise the four network handlers would be
    // registered again.
    if (std::exchange(isInit, true)) return;
    LuaMng::Instance().Init();
    KNetMng& net = KNetMng::Instance();
    net.OpEvent(KNetName::CallBack::WarningRes, {this, &LoginMng::DelWarningCallBack}, false);
    net.OpEvent(KNetName::CallBack::LoginRes, {this, &LoginMng::LoginCallBack}, false);
    net.OpEvent(KNetName::CallBack::LogoutRes, {this, &LoginMng::LoginOutCallBack}, false);
    net.OpEvent(KNetName::CallBack::RefreshPlayerRes, {this, &LoginMng::RefreshPlayerRes}, false);
    KUISingleton::Instance().Init();
    KHttpMng::Instance().Init();
}

void LoginMng::Exit() { loginCtr = nullptr; }

void LoginMng::InitGame() {
    loginCtr = KUISingleton::Instance().OpenWindow(KUIName_Login::LoginUICtr).As<LoginUICtr>();
    KWaitSerUIMng::Instance().Show(/*now=*/false, !KApp::IsRegionType(eRegionType::TW));
    KHttpMng::Instance().RequreInfo(KHttpName::GetServerInfo(), {this, &LoginMng::ServerListBack});
}

void LoginMng::ServerListBack(const std::string& text) {
    KWaitSerUIMng::Instance().Hide();
    Log::Info("{}", text);
    // An empty reply leaves the list empty, and a login attempt then ends in ConnectAgain instead
    // of a connection.
    if (text.empty()) return;

    const Json reply = MsgHepler::TranStrToJO(text);
    ServerList::Instance().Add(reply.Get<std::vector<Shared<JsonServerInfo>>>("serverList"));
    if (KPlatform::IsIOS()) {
        const auto config = reply.Get<Shared<JsonVersionConfig>>("versionConfig");
        // Only the version that the server names counts as under review; a missing configuration
        // changes nothing.
        if (config && config->Review == KDownHelp::Instance().GetVersionInfo()) KApp::SetIsReviewing(true);
    }
    // Raised last, because the server panel reads both the list and the reviewing mark when it
    // hears this.
    KEventSingleton::Instance().RunEvent(KEventName::GetServerList);
}

void LoginMng::ConnectServer(const std::string& account, const std::string& pwd, int serverId) {
    // Remembered before the checks, so even a failed attempt fills the fields next time.
    KGameSetupSingleton::Instance().SetPreUserName(account, pwd, serverId);
    if (ServerList::Instance().GetAllServer().IsEmpty()) return KApp::Instance().ConnectAgain(false);
    const Shared<JsonServerInfo> server = ServerList::Instance().GetServerInfo(serverId);
    if (!server) return KMoveInfoMng::Instance().ShowInfo(I18n::GetText("请选择正确的服务器"));
    StartLogin(Json::Object({{"Account", account}, {"Pwd", pwd}}), server);
}

void LoginMng::StartLogin(Json info, const Shared<JsonServerInfo>& server) {
    // A mark left by an earlier attempt that never finished its creation would report an existing
    // role as new.
    isCreate = false;
    userInfo = std::move(info);
    ServerList::Instance().Choose(server);

    KWaitSerUIMng::Instance().Show(/*now=*/false, /*showAnim=*/true);
    if (KApp::IsGameType(eGameType::Local)) {
        return KNetMng::Instance().ConnectInfo(kLocalServerIp, AppSettings::Current().localServerPort,
                                               {this, &LoginMng::ConnectCallBack});
    }
    StartRoutine(ConnectByName(server));
}

// The server is taken by value so that the coroutine still holds it after the wait for the name
// lookup.
Routine LoginMng::ConnectByName(Shared<JsonServerInfo> server) {
    const auto lookup = MakeShared<HostLookup>(server->DoMain);
    co_await Finished(lookup);
    const std::vector<IpAddress> addresses = lookup->TakeAddresses();
    if (addresses.empty()) {
        // A name without addresses takes the same path as a failed connection, which also hides
        // the wait screen.
        ConnectCallBack(false);
    } else {
        KNetMng::Instance().ConnectInfo(addresses.front().family, addresses, server->GetPort(),
                                        {this, &LoginMng::ConnectCallBack});
    }
}

void LoginMng::ConnectCallBack(bool ok) {
    KWaitSerUIMng::Instance().Hide();
    if (!ok) {
        Log::Warning(I18n::GetText("连接失败"));
        return KApp::Instance().ConnectAgain(false);
    }
    KNetMng::Instance().RequireInfo(KNetName::Require::LoginReq, userInfo, true);
}

void LoginMng::DelWarningCallBack(const Json& body) { KMoveInfoMng::Instance().ShowInfo(body["Msg"].ToText()); }

void LoginMng::LoginCallBack(const Json& body) {
    const auto player = body.Get<Shared<JsonPlayerModel>>("Player");
    // A record without a name means that there is no role yet. The same handler runs again when
    // the record arrives with a name, and only then goes on to the Game scene.
    if (!player || player->Name.empty()) {
        KEventSingleton::Instance().RunEvent(KEventName::createPlayer);
        isCreate = true;
        return;
    }
    KGameSetupSingleton::Instance().SetPlayer(player->Id);
    const auto data = MakeShared<GameData>();
    data->preType = eSceneType::Login;
    data->play = player;
    KApp::Instance().EnterScene(eSceneType::Game, data);

    ReportRole(player);
    CheckEventLog(player);
    if (player->RebateCheck == 0) StartRoutine(RebateCheckReq(player->Id, player->Name));
}

void LoginMng::LoginOutCallBack(const Json& body) {
    // A missing flag counts as false, so a plain logout goes on to ConnectAgain.
    if (body.GetOr("ExitGame", false)) return KApp::Instance().QuitApplication();
    KApp::Instance().ConnectAgain(true);
}

void LoginMng::RefreshPlayerRes(const Json& body) {
    const auto player = body.Get<Shared<JsonPlayerModel>>("Player");
    // The first argument is false because a refresh concerns a role that already exists.
    KSDKManager::Instance().MaskHero(false, player->Id, player->Name, player->Diamond);
    CheckEventLog(player);
    RunReconnection::Reconnected(player);
}

void LoginMng::ReportRole(const Shared<JsonPlayerModel>& player) {
    const bool isTaiwan = KApp::IsRegionType(eRegionType::TW);
    // Outside Taiwan and the mainland, a creation is reported like an ordinary login.
    const bool isNew = isCreate && (isTaiwan || KApp::IsRegionType(eRegionType::CN));
    KSDKManager::Instance().MaskHero(isNew, player->Id, player->Name, player->Diamond);
    // Taiwan's SDK does not count a creation as a login.
    if (isNew && isTaiwan) StartRoutine(LoginEventCor(player->Id, player->Name, player->Diamond));
}

void LoginMng::CheckEventLog(const Shared<JsonPlayerModel>& player) {
    KSDKManager& sdk = KSDKManager::Instance();
    sdk.TrackCustomEvent(CustomEventType::launch);

    const std::int64_t age = player->LoginTime - player->CreateTime;
    // The comparison is strict: a role exactly one day old reports nothing here. One of three
    // days, 259200 seconds, passes over the six-day mark and reports event11.
    const auto passed = std::ranges::find_if(kAccountAges, [&](Milestone mark) { return age > mark.seconds; });
    if (passed != std::end(kAccountAges)) sdk.TrackCustomEvent(passed->event);

    // Without statistics the time is 0, below the lowest mark of 30 minutes, so no online event
    // follows.
    const std::int64_t online = player->Statistics ? player->Statistics->OnlineTime : 0;
    const auto reached = std::ranges::find_if(kOnlineTimes, [&](Milestone mark) { return online >= mark.seconds; });
    if (reached != std::end(kOnlineTimes)) sdk.TrackCustomEvent(reached->event);
}

// The strings are taken by value because the wait outlasts the caller, whose player record may be
// gone by then.
Routine LoginMng::LoginEventCor(std::string id, std::string name, int diamond) {
    co_await Seconds(kSdkReportDelaySeconds);
    KSDKManager::Instance().MaskHero(false, id, name, diamond);
}

Routine LoginMng::RebateCheckReq(std::string playerId, std::string playerName) {
    co_await Seconds(kSdkReportDelaySeconds);
    KSDKManager::Instance().RebateCheck(playerId, playerName);
}

Json LoginMng::GetUserInfo() const { return userInfo; }

}  // namespace selvarn
