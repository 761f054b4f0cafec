#pragma once

#include <string>

#include "client/core/ISceneCtr.h"
#include "client/core/MonoSingleton.h"
#include "engine/json/JsonTree.h"

namespace selvarn {

class JsonPlayerModel;
class JsonServerInfo;
class LoginUICtr;

/// What the Login scene is entered with on the way back from the game. It behaves the same without.
class LoginData : public ISceneData {
public:
    bool isFromGame = false;
};

/// The Login scene: from the server list to the account record, which it hands to the Game scene.
/// It also hears, in every scene, the messages that concern the connection as a whole.
class LoginMng : public MonoSingleton<LoginMng>, public ISceneCtr {
public:
    void Enter(Shared<ISceneData> data) override;
    void Exit() override;

    /// Opens the login window and fetches the server list.
    void InitGame();
    /// Remembers all three on the device, and logs in to that server of the list.
    void ConnectServer(const std::string& account, const std::string& pwd, int serverId);
    /// The body of the last login request, which a reconnection sends again.
    Json GetUserInfo() const;

private:
    friend MonoSingleton;
    LoginMng();

    void LoadBundles();
    void LoadSounds();
    void RealEnter();
    /// Once in the application's life.
    void Init();
    void ServerListBack(const std::string& text);

    void StartLogin(Json info, const Shared<JsonServerInfo>& server);
    Routine ConnectByName(Shared<JsonServerInfo> server);
    void ConnectCallBack(bool ok);

    void DelWarningCallBack(const Json& body);
    void LoginCallBack(const Json& body);
    void LoginOutCallBack(const Json& body);
    void RefreshPlayerRes(const Json& body);

    // What the platform's SDK is told of a login.
    void ReportRole(const Shared<JsonPlayerModel>& player);
    void CheckEventLog(const Shared<JsonPlayerModel>& player);
    Routine LoginEventCor(std::string id, std::string name, int diamond);
    Routine RebateCheckReq(std::string playerId, std::string playerName);

    Ref<LoginUICtr> loginCtr;
    Json userInfo;
    bool isInit = false;
    /// This login has found no role, so the one that arrives is new.
    bool isCreate = false;
};

}  // namespace selvarn
