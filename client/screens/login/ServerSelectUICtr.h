#pragma once

#include <string>

#include "client/net/ServerList.h"
#include "client/ui/Child.h"
#include "client/ui/lists/RowList.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class ServerItem;
class Sprite;

/// The account and the server to log in with, over the title screen. Three panes open within it: the list of servers,
/// the outside accounts of a build with the SDK, and the creation of a role.
class ServerSelectUICtr : public KUIPanel {
public:
    void Init() override;
    void Enter(const PanelArgs& args) override;

    void BtnSureAccountClick();
    void BtnActivityClick();
    void BtnChangeUserName();
    void thirdLoginBtnClick1();
    void thirdLoginBtnClick2();
    void thirdLoginBtnClick3();

    void BtnServerSelectClick();
    void BtnAllClick();
    void BtnLateClick();
    void BtnCloseServerSelect();
    void BtnSureServe(const Shared<JsonServerInfo>& server);

    void BtnCreateClick();

private:
    void Login(const std::string& account, const std::string& pwd);
    /// The SDK has an account to log in with.
    void LoginCallBack(const Value& account);
    /// The player has logged in to an outside account.
    void LoginResult(const Value& accountId);
    void ShowThirdLogin(bool show);
    void ShowOrHideInputUserName(bool show);
    void FillRememberedAccount();

    /// Chooses the server of the last login, or else the newest.
    void GetServerList();
    void UpdateServerInfo();
    void ShowOrHideServerSelect(bool show);
    /// Every listed server, or only those that this device has logged in to.
    static ServerList::Servers GetTargetServers(bool all);
    void ShowTab(const Ref<Button>& tab);
    void UpdateInfo(const ServerList::Servers& shown);
    static Shared<Sprite> GetBtnInfo(bool pressed);

    void ShowCreate();
    void ShowOrHideCreatePlayer(bool show);
    /// The build's mode of creation, whatever the name.
    static int GetFullLevel(const std::string& name);
    void CreatePlayerRes(const Json& body);

    Ref<InputField> inputUsername;
    Ref<InputField> inputPwd;
    Ref<Button> btnLogin;
    Ref<Button> btnChange;
    /// The two inputs have shown at some time, so the account is not the SDK's.
    bool customAccount = false;

    Child<Node> thirdPartyLogin{this, "thirdPartyLogin"};
    Ref<Button> btnEnter;
    Child<Text> texEnter{this, "texEnter"};
    Ref<Button> thirdLogin1;
    Ref<Button> thirdLogin2;
    Ref<Button> thirdLogin3;

    int selectServerId = 0;
    Child<Text> texCurServerName{this, "texNowServerName"};
    Ref<Button> btnServerSelect;
    Ref<Node> goServerSelect;
    Ref<Button> btnAll;
    Ref<Button> btnLate;
    /// The tab that was used last; empty at first.
    Ref<Button> btnPre;
    RowList<ServerItem> servers;

    Child<Node> goCreatHero{this, "creatHero"};
    Ref<InputField> inputName;
};

}  // namespace selvarn
