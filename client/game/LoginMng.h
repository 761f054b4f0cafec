#pragma once

#include "client/core/ISceneCtr.h"
#include "client/core/MonoSingleton.h"
#include "engine/json/JsonTree.h"

namespace selvarn {

/// The Login scene: from the server list to the account record.
class LoginMng : public MonoSingleton<LoginMng>, public ISceneCtr {
public:
    void Enter(Shared<ISceneData> data) override;
    void Exit() override;

    /// Opens the login window and fetches the server list.
    void InitGame();
    /// The body of the last login request, which a reconnection sends again.
    Json GetUserInfo() const;
    /// Those of the chosen server, or else of the newest.
    int GetServerId() const;
    std::string GetServerName() const;

private:
    friend MonoSingleton;
    LoginMng() = default;

    void LoadBundles();
    void LoadSounds();
    void RealEnter();
    /// Once in the application's life.
    void Init();

    bool isInit = false;
    Json userInfo;
};

}  // namespace selvarn
