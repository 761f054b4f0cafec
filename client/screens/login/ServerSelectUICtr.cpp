/*
 * Takes the player from an account and a server to a login, and on to a new role if the account
 * has none. The typed fields and the SDK's callback both end in Login, which hands account,
 * password and selectServerId to LoginMng. GetServerList picks that id from what the device
 * remembers, at opening and again when the list arrives, and a tap on a row replaces it. When
 * LoginMng finds no role it raises createPlayer, which turns the panel into the creation form.
 * These steps share one panel, so each has to switch off the controls of the others.
 */
#include "client/screens/login/ServerSelectUICtr.h"

#include "client/assets/BannedWords.h"
#include "client/assets/KLoad.h"
#include "client/core/KApp.h"
#include "client/core/KEventSingleton.h"
#include "client/core/KPlatform.h"
#include "client/core/settings/KGameSetupSingleton.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/net/KSDKManager.h"
#include "client/net/records/ServerRecords.h"
#include "client/screens/login/Blink.h"
#include "client/screens/login/LoginMng.h"
#include "client/screens/login/ServerItem.h"
#include "client/services/ActivityUICtr.h"
#include "client/tables/KLangeage.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/InputField.h"

namespace selvarn {
namespace {

/// What stands for the password of an account that the SDK has vouched for.
constexpr const char* kSdkPassword = " ";

void Tell(const std::string& message) { KMoveInfoMng::Instance().ShowInfo(message); }

// Only SG with an SDK has to choose a way to log in first; elsewhere this is false and the login
// button shows at once.
bool LacksOutsideAccount() {
    return KApp::HaveSdk() && KApp::IsRegionType(eRegionType::SG) && KSDKManager::Instance().GetUUID().empty();
}

}  // namespace

SELVARN_COMPONENT(ServerSelectUICtr);

void ServerSelectUICtr::Init() {
    KUIPanel::Init();
    inputUsername = GetInput("InputUserName");
    inputPwd = GetInput("InputPwd");
    inputUsername->onSubmit.Add({this, &ServerSelectUICtr::BtnSureAccountClick});
    inputPwd->onSubmit.Add({this, &ServerSelectUICtr::BtnSureAccountClick});
    btnLogin = InitBtnHaveSound("BtnLogin", {this, &ServerSelectUICtr::BtnSureAccountClick});
    btnChange = InitBtnHaveSound("btnChangeUser", {this, &ServerSelectUICtr::BtnChangeUserName});
    InitBtnHaveSound("btnActivity", {this, &ServerSelectUICtr::BtnActivityClick});

    // This button and the first third-party one share a handler, so both ask the SDK for login 1.
    btnEnter = InitBtnHaveSound("btnEnter", {this, &ServerSelectUICtr::thirdLoginBtnClick1});
    thirdLogin1 = InitBtnHaveSound("thirdLoginBtn1", {this, &ServerSelectUICtr::thirdLoginBtnClick1});
    thirdLogin2 = InitBtnHaveSound("thirdLoginBtn2", {this, &ServerSelectUICtr::thirdLoginBtnClick2});
    thirdLogin3 = InitBtnHaveSound("thirdLoginBtn3", {this, &ServerSelectUICtr::thirdLoginBtnClick3});
    Blink(texEnter);
    if (KApp::IsRegionType(eRegionType::SG) && KPlatform::IsIOS()) {
        // It takes the place of the second, which iOS does not offer.
        const Ref<Node> third = thirdLogin3->GetNode();
        third->SetLocalPosition({0, third->GetLocalPosition().y});
    }

    btnServerSelect = InitBtnHaveSound("btnServerSelect", {this, &ServerSelectUICtr::BtnServerSelectClick});
    // The container of the server list is itself a button, so a tap on it closes the list.
    goServerSelect = InitBtnHaveSound("goServerSelect", {this, &ServerSelectUICtr::BtnCloseServerSelect})->GetNode();
    btnAll = InitBtnHaveSound("btnAll", {this, &ServerSelectUICtr::BtnAllClick});
    btnLate = InitBtnHaveSound("btnLate", {this, &ServerSelectUICtr::BtnLateClick});
    servers.Init(GetGo("Parent"), KLoad::LoadGo(eABType::LoginPrefab, "ServerItem"),
                 {this, [this](ServerItem& row, int) {
                      row.Init({this, &ServerSelectUICtr::BtnSureServe});
                  }});

    inputName = GetInput("InputName");
    inputName->onSubmit.Add({this, &ServerSelectUICtr::BtnCreateClick});
    InitBtnHaveSound("BtnCreat", {this, &ServerSelectUICtr::BtnCreateClick});

    HearEvent(KEventName::createPlayer, {this, &ServerSelectUICtr::ShowCreate});
    HearEvent(KEventName::SDKLoginResult, {this, &ServerSelectUICtr::LoginResult});
    HearEvent(KEventName::SDKLoginCallBack, {this, &ServerSelectUICtr::LoginCallBack});
    HearEvent(KEventName::GetServerList, {this, &ServerSelectUICtr::GetServerList});
    Hear(KNetName::CallBack::CreatePlayerRes, {this, &ServerSelectUICtr::CreatePlayerRes});
}

void ServerSelectUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    ShowOrHideInputUserName(!KApp::HaveSdk());
    ShowOrHideCreatePlayer(false);
    ShowOrHideServerSelect(false);
    // The order counts. For Taiwan under review this call shows the account fields again, so
    // hiding them has to come first, and BtnActivityClick below needs the server id that is chosen
    // here.
    GetServerList();
    FillRememberedAccount();
    BtnActivityClick();
    // This also brings back both buttons after a creation that a broken connection cut short.
    ShowThirdLogin(LacksOutsideAccount());
}

// ---- The account ----

void ServerSelectUICtr::BtnSureAccountClick() {
    if (!KApp::Instance().CheckHaveNet(1)) return;
    // With an SDK the fields are normally hidden, and the SDK is asked to log in. Where they are
    // visible, the typed account is used even though there is an SDK.
    if (KApp::HaveSdk() && !inputUsername->GetNode()->IsActiveInHierarchy())
        return KSDKManager::Instance().StartLogin();
    Login(inputUsername->GetText(), inputPwd->GetText());
}

void ServerSelectUICtr::Login(const std::string& account, const std::string& pwd) {
    // A repeated tap while a connection is being made is dropped.
    if (KNetMng::Instance().IsConnecting()) return;
    if (account.empty()) return Tell(KLangeage::GetStr(KLangeage::Login_NoUserName));
    if (pwd.empty()) return Tell(I18n::GetText("请输入密码"));
    LoginMng::Instance().ConnectServer(account, pwd, selectServerId);
}

void ServerSelectUICtr::LoginCallBack(const Value& account) {
    // A value that is not a string becomes an empty account, which Login turns away with a
    // message.
    Login(account.TryAs<std::string>().value_or(""), kSdkPassword);
}

void ServerSelectUICtr::LoginResult(const Value&) { ShowThirdLogin(false); }

void ServerSelectUICtr::thirdLoginBtnClick1() { KSDKManager::Instance().Login(1); }

void ServerSelectUICtr::thirdLoginBtnClick2() { KSDKManager::Instance().Login(2); }

void ServerSelectUICtr::thirdLoginBtnClick3() { KSDKManager::Instance().Login(3); }

void ServerSelectUICtr::BtnChangeUserName() {
    if (!KApp::HaveSdk()) return FillRememberedAccount();
    // The SDK's account manager is opened only after an outside account has been chosen.
    if (LacksOutsideAccount()) return Tell("请先选择登录方式");
    KSDKManager::Instance().AccountManager();
}

void ServerSelectUICtr::BtnActivityClick() { ActivityUICtr::OpenActivity(selectServerId); }

void ServerSelectUICtr::ShowThirdLogin(bool show) {
    thirdPartyLogin->SetActive(show);
    // The third-party buttons and this normal pair replace each other, so one group is visible at
    // a time.
    btnServerSelect->GetNode()->SetActive(!show);
    btnLogin->GetNode()->SetActive(!show);
    if (KPlatform::IsIOS()) thirdLogin2->GetNode()->SetActive(false);
}

void ServerSelectUICtr::ShowOrHideInputUserName(bool show) {
    // Hiding the fields does not clear the mark: ShowCreate hides them too, and BtnCreateClick
    // must still know that the password was typed.
    if (show) customAccount = true;
    inputUsername->GetNode()->SetActive(show);
    inputPwd->GetNode()->SetActive(show);
}

void ServerSelectUICtr::FillRememberedAccount() {
    inputUsername->SetText(KGameSetupSingleton::Instance().GetPreUserInfo());
    inputPwd->SetText(KGameSetupSingleton::Instance().GetPrePwdInfo());
}

// ---- The server ----

void ServerSelectUICtr::GetServerList() {
    // A negative id gives way to the newest server. An id such as 3 is kept even when the list
    // lacks it; the name then stays blank, and LoginMng asks for a valid server at login.
    selectServerId = KGameSetupSingleton::Instance().GetPreServerId();
    // A login that was tried before any list had arrived has left the id 0, which the player never chose.
    if (selectServerId < 0 || (selectServerId == 0 && !ServerList::Instance().GetServerInfo(0))) {
        selectServerId = ServerList::Instance().GetMaxNewServerId();
    }
    UpdateServerInfo();
}

void ServerSelectUICtr::UpdateServerInfo() {
    const Shared<JsonServerInfo> server = ServerList::Instance().GetServerInfo(selectServerId);
    texCurServerName->SetText(server ? server->Name : " ");
    // The rest applies under review only: Taiwan gets the typed account, and the mainland loses
    // the button for changing it.
    if (!KApp::IsReviewing()) return;
    if (KApp::IsRegionType(eRegionType::TW)) ShowOrHideInputUserName(true);
    if (KApp::IsRegionType(eRegionType::CN)) btnChange->GetNode()->SetActive(false);
}

void ServerSelectUICtr::BtnServerSelectClick() {
    ShowOrHideServerSelect(true);
    // Reopens the tab that was used last, but falls back to the full list when no remembered
    // server is in the present one.
    ShowTab(btnPre == btnLate && !GetTargetServers(false).IsEmpty() ? btnLate : btnAll);
}

void ServerSelectUICtr::BtnAllClick() { ShowTab(btnAll); }

void ServerSelectUICtr::BtnLateClick() {
    if (GetTargetServers(false).IsEmpty()) return Tell(I18n::GetText("还没有登录过任何服务器哟"));
    ShowTab(btnLate);
}

void ServerSelectUICtr::BtnCloseServerSelect() { ShowOrHideServerSelect(false); }

void ServerSelectUICtr::BtnSureServe(const Shared<JsonServerInfo>& server) {
    ShowOrHideServerSelect(false);
    selectServerId = server->Id;
    UpdateServerInfo();
}

void ServerSelectUICtr::ShowOrHideServerSelect(bool show) { goServerSelect->SetActive(show); }

ServerList::Servers ServerSelectUICtr::GetTargetServers(bool all) {
    const ServerList& list = ServerList::Instance();
    if (all) return list.GetAllServer();
    ServerList::Servers recent;
    for (const int id : KGameSetupSingleton::Instance().GetConnectedIds()) {
        // Remembered servers that the list no longer has are left out. The result is keyed by id,
        // so a repeated id yields one row.
        if (const auto server = list.GetServerInfo(id)) recent[id] = server;
    }
    return recent;
}

void ServerSelectUICtr::ShowTab(const Ref<Button>& tab) {
    for (const Ref<Button>& each : {btnAll, btnLate}) {
        each->GetNode()->GetComponent<Image>()->SetSprite(GetBtnInfo(each == tab));
    }
    UpdateInfo(GetTargetServers(tab == btnAll));
    btnPre = tab;
}

void ServerSelectUICtr::UpdateInfo(const ServerList::Servers& shown) {
    servers.Fill(shown, [](ServerItem& row, const auto& entry) { row.ShowInfo(entry.second); });
}

Shared<Sprite> ServerSelectUICtr::GetBtnInfo(bool pressed) {
    return KLoad::LoadSprite(eABType::LoginSprite, pressed ? "press" : "normal");
}

// ---- A new role ----

void ServerSelectUICtr::ShowCreate() {
    // The server choice and the login button go away while a role is being created; Enter sorts
    // out the controls again at the next opening.
    ShowOrHideServerSelect(false);
    ShowOrHideCreatePlayer(true);
    ShowOrHideInputUserName(false);
    btnServerSelect->GetNode()->SetActive(false);
    btnLogin->GetNode()->SetActive(false);
}

void ServerSelectUICtr::ShowOrHideCreatePlayer(bool show) { goCreatHero->SetActive(show); }

void ServerSelectUICtr::BtnCreateClick() {
    const std::string name = inputName->GetText();
    // An SDK login has no typed password, so the fixed one goes along. Once the fields have been
    // shown, as for Taiwan under review, the typed one is used even with an SDK.
    const std::string pwd = KApp::HaveSdk() && !customAccount ? kSdkPassword : inputPwd->GetText();
    if (name.empty())
        return Tell(customAccount ? KLangeage::GetStr(KLangeage::Login_NoName) : I18n::GetText("尚未登录"));
    if (pwd.empty()) return Tell(I18n::GetText("请输入密码"));
    // An unsuitable name empties the field, whereas the two checks above leave what was typed.
    if (!BannedWords::NameIsSuitable(name)) {
        inputName->SetText("");
        return Tell(KLangeage::GetStr(KLangeage::Common_NameNoSuit));
    }
    const Json body = Json::Object({{"Name", name}, {"CreateMode", GetFullLevel(name)}, {"Pwd", pwd}});
    KNetMng::Instance().RequireInfo(KNetName::Require::CreatePlayReq, body, true);
}

// The name plays no part: what is sent as CreateMode depends on the application's use type alone.
int ServerSelectUICtr::GetFullLevel(const std::string&) { return static_cast<int>(KApp::GetUseType()); }

void ServerSelectUICtr::CreatePlayerRes(const Json&) {
    // The login goes on when the server sends the record again, now with its name.
}

}  // namespace selvarn
