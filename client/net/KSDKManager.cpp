/*
 * Passes requests to the platform's SDK as a method name with one argument, and turns the SDK's
 * named answers into events, scene changes and server requests. Most requests check region and
 * build first, pack their values into comma-separated text and go through `TryCall`, which logs
 * what `Call` throws. Answers enter through `Receive`, which looks the name up in a table of
 * methods. `Init` has to come before the requests, because without the host that it stores `Call`
 * throws. A login's account id stays in `uuid` until another login replaces it or a logout clears
 * it.
 */
#include "client/net/KSDKManager.h"

#include "client/core/KApp.h"
#include "client/core/KEventSingleton.h"
#include "client/core/KPlatform.h"
#include "client/core/settings/AppSettings.h"
#include "client/core/settings/SdkSettings.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/net/NetHelpers.h"
#include "client/net/ServerList.h"
#include "client/net/sdk/SdkHost.h"
#include "client/ui/dialogs/CommonSureUICtr.h"
#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/platform/Platform.h"

namespace selvarn {
namespace {

/// What the SDK's screens are called with in place of an argument.
constexpr const char* kBlank = " ";
/// The reports have a place for a role's level, and a role has none.
constexpr int kRoleLevel = 1;

bool HaveSdkIn(eRegionType region) { return KApp::HaveSdk() && KApp::IsRegionType(region); }

std::string TokenOf(const std::string& eventName) { return AppSettings::Current().sdk->eventTokens.GetOr(eventName); }

}  // namespace

KSDKManager::KSDKManager() = default;

void KSDKManager::Init() {
    if (KApp::HaveSdk() && KPlatform::IsAndroid()) android = SdkHost::GetInstalled();
}

void KSDKManager::InitSdk() {
    // The flag is set before the call, so a start that failed is not tried again. Without an SDK
    // it stays unset.
    if (KApp::HaveSdk() && !std::exchange(sdkInit, true)) TryCall("InitSdk", {}, "sdk初始化失败:");
}

void KSDKManager::Login(int loginType) {
    if (HaveSdkIn(eRegionType::SG)) TryCall("Login", loginType, "登录失败:");
}

void KSDKManager::StartLogin() {
    if (KApp::HaveSdk()) TryCall("StartLogin", kBlank, "发送登录消息失败");
}

void KSDKManager::AccountManager() {
    if (KApp::HaveSdk()) TryCall("AccountManager", kBlank, "发送登录消息失败");
}

void KSDKManager::ShowSdkMainUI() {
    if (KApp::HaveSdk()) TryCall("ShowSdkMainUI", kBlank, "发送登录消息失败");
}

void KSDKManager::ShowFAQ() {
    if (HaveSdkIn(eRegionType::SG)) return Platform::OpenUrl(AppSettings::Current().sdk->sgSocialPage);
    if (KApp::HaveSdk()) TryCall("ShowFAQ", kBlank, "打开帮助中心失败");
}

void KSDKManager::ShowCommunity() {
    if (KApp::IsRegionType(eRegionType::TW)) return Platform::OpenUrl(AppSettings::Current().sdk->twCommunityPage);
    // There is no check for an SDK here: without a host the call ends as a logged warning.
    TryCall("ShowCommunity", "", "打开社区失败");
}

void KSDKManager::ShowPrivacyView() {}

void KSDKManager::RestorePay() {}

const std::string& KSDKManager::GetUUID() const { return uuid; }

void KSDKManager::MaskHero(bool isNew, const std::string& playerId, const std::string& playerName, int diamond) {
    Log::Info("MaskHero: {}", isNew ? "True" : "False");
    if (!KApp::HaveSdk()) return;
    const std::string role = DescribeRole(playerId, playerName);
    // The first field is 0 for a new role and 1 for a known one. A new player 42, Ann, on server
    // 3, North, with 50 diamonds gives "0,3,North,42,Ann,1,50".
    TryCall("MaskHero", fmt::format("{},{},{},{}", isNew ? 0 : 1, role, kRoleLevel, diamond), "发送安卓信息失败:");
    if (isNew) TrackStandardEvent(StandardEventType::CompleteRegistration);
}

void KSDKManager::RebateCheck(const std::string& playerId, const std::string& playerName) {
    // Tests the host itself, so where there is none this ends without a warning.
    if (!android) return;
    TryCall("RebateCheck", fmt::format("{},{}", DescribeRole(playerId, playerName), kRoleLevel), "发送安卓信息失败:");
}

void KSDKManager::StartQuitGame() {
    if (KApp::IsRegionType(eRegionType::CN) && KPlatform::IsAndroid()) {
        Log::Info(I18n::GetText("发送关闭游戏消息"));
        // Once the SDK has been asked, `CanQuitGame` keeps its value until `OnStartQuitGame`
        // brings the answer. If the call fails, or in other regions and platforms, quitting is
        // allowed at once.
        if (TryCall("StartQuitGame", "", "发送关闭游戏失败，直接关闭")) return;
    }
    CanQuitGame = true;
}

void KSDKManager::RealQuitGame() { Engine::Quit(); }

void KSDKManager::TrackStandardEvent(StandardEventType event) {
    if (!HaveSdkIn(eRegionType::TW)) return;
    // The first field tells the kinds of event apart: 1 for a standard one, sent by its number, 0
    // for a custom one, sent by its name, and 2 for a purchase with its price.
    TryCall("TrackEvent", fmt::format("1,{},{}", ToInt(event), TokenOf(EnumName(event))), "埋点失败:");
}

void KSDKManager::TrackCustomEvent(CustomEventType event) {
    if (!HaveSdkIn(eRegionType::TW)) return;
    TryCall("TrackEvent", fmt::format("0,{},{}", EnumName(event), TokenOf(EnumName(event))), "埋点失败:");
}

void KSDKManager::TrackPurchaseEvent(float price) {
    if (HaveSdkIn(eRegionType::SG)) TryCall("TrackEvent", "2," + FormatFloat(price), "充值上报失败:");
}

void KSDKManager::TrackEvent(const std::string& name, const OrderedMap<std::string, std::string>& parameters) {
    if (!HaveSdkIn(eRegionType::SG)) return;
    std::string text = name;
    // Appends the pairs in the map's order: "level" with id 7 and time 30 becomes
    // "level,id,7,time,30".
    for (const auto& [key, value] : parameters) text += fmt::format(",{},{}", key, value);
    TryCall("TrackEvent", text, "事件上报失败:");
}

void KSDKManager::SdkInitSus(const std::string& text) { Log::Info(text); }

void KSDKManager::AutoLoginResult(const std::string& accountId) { LoginResult(accountId); }

void KSDKManager::LoginResult(const std::string& accountId) {
    // An empty id raises no event and leaves the current `uuid` alone.
    if (accountId.empty()) return;
    // Stored before the event, so handlers that ask `GetUUID` get the new id.
    uuid = accountId;
    KEventSingleton::Instance().RunEvent(KEventName::SDKLoginResult, Value(uuid));
}

void KSDKManager::LoginCall(const std::string& text) {
    Log::Info(I18n::GetText("登陆回调: ") + text);
    const std::vector<std::string> parts = Split(text, ",");
    KEventSingleton::Instance().RunEvent(KEventName::SDKLoginCallBack, Value(parts.front()));
    // On the login scene "abc,1" raises the event and enters the login again, while "abc" or
    // "abc,0" only raises the event. In any other scene each of them leads back to the login.
    const bool switched = parts.size() > 1 && ParseInt(parts[1]) == 1;
    if (switched || KApp::Instance().GetCurSceneType() != eSceneType::Login) KApp::Instance().EnterLogin(false);
}

void KSDKManager::LogoutCall() {
    // Cleared first, so the login that follows finds no account.
    uuid.clear();
    KApp::Instance().EnterLogin(true);
}

void KSDKManager::RebateCheckBack(const std::string& json) {
    // Text that is no number counts as 0, so no request goes out.
    if (ParseInt(MsgHepler::TranStrToJO(json)["is_send"].ToText()).value_or(0) == 0) return;
    KNetMng::Instance().RequireInfo(KNetName::Require::RebateCheckReq, {}, true);
}

// Any answer but "0" also takes back an earlier permission.
void KSDKManager::OnStartQuitGame(const std::string& result) { CanQuitGame = result == "0"; }

void KSDKManager::SharkSus(const std::string&) {
    CommonSureUICtr::ShowInfo(I18n::GetText("分享成功"), I18n::GetText("确定"));
}

void KSDKManager::Receive(std::string_view operation, const Value& argument) {
    using Answer = void (KSDKManager::*)(const std::string&);
    static constexpr std::pair<std::string_view, Answer> kAnswers[] = {
        {"SdkInitSus", &KSDKManager::SdkInitSus},
        {"AutoLoginResult", &KSDKManager::AutoLoginResult},
        {"LoginResult", &KSDKManager::LoginResult},
        {"LoginCall", &KSDKManager::LoginCall},
        {"PayCallBack", &KSDKManager::PayCallBack},
        {"RebateCheckBack", &KSDKManager::RebateCheckBack},
        {"OnStartQuitGame", &KSDKManager::OnStartQuitGame},
        {"LookAdsBack", &KSDKManager::LookAdsBack},
        {"SharkSus", &KSDKManager::SharkSus},
    };
    // Kept out of the table because it takes no argument and so does not fit `Answer`.
    if (operation == "LogoutCall") return LogoutCall();
    for (const auto& [name, answer] : kAnswers) {
        // An argument that is not a string arrives as an empty one, which `LoginResult` for
        // example ignores. An operation that the table lacks is passed over without a log entry.
        if (name == operation) return (this->*answer)(argument.TryAs<std::string>().value_or(""));
    }
}

void KSDKManager::Call(std::string_view method, const Value& argument) {
    if (!android) throw Error("this platform has no SDK");
    android->Call(method, argument);
}

bool KSDKManager::TryCall(std::string_view method, const Value& argument, std::string_view failureText) {
    try {
        Call(method, argument);
        return true;
    } catch (const std::exception& error) {
        LogFailure(failureText, error);
        return false;
    }
}

void KSDKManager::LogFailure(std::string_view failureText, const std::exception& reason) const {
    // The colon is looked for in the untranslated key, so a translation need not end in one.
    Log::Warning(I18n::GetText(failureText) + (failureText.ends_with(':') ? reason.what() : ""));
}

std::string KSDKManager::DescribeRole(const std::string& playerId, const std::string& playerName) const {
    const ServerList& servers = ServerList::Instance();
    // These four fields open the text of `Pay` and `RebateCheck` and follow the first field in
    // `MaskHero`; one more here would shift all that come after.
    return fmt::format("{},{},{},{}", servers.GetServerId(), servers.GetServerName(), playerId, playerName);
}

}  // namespace selvarn
