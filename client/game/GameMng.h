#pragma once

#include "client/core/ISceneCtr.h"
#include "client/core/MonoSingleton.h"

namespace selvarn {

/// The Game scene: the main menu, and the pushes that keep the account up to date.
class GameMng : public MonoSingleton<GameMng>, public ISceneCtr {
public:
    void Enter(Shared<ISceneData> data) override;
    void Exit() override;

    /// Goes back to the Login scene and closes the connection.
    void EnterLogin(bool isFromGame);

private:
    friend MonoSingleton;
    GameMng() = default;
};

}  // namespace selvarn
