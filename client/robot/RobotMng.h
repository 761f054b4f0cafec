#pragma once

#include "client/core/ISceneCtr.h"
#include "client/core/MonoSingleton.h"

namespace selvarn {

/// Robot mode. It opens inside the Game scene, so entering and leaving it as a scene do nothing.
class RobotMng : public MonoSingleton<RobotMng>, public ISceneCtr {
public:
    void Enter(Shared<ISceneData> data) override;
    void Exit() override;
    /// Opens the mode.
    void Enter();

    /// Registers the handlers of the mode's replies; once, at start-up.
    void Init();

private:
    friend MonoSingleton;
    RobotMng() = default;
};

}  // namespace selvarn
