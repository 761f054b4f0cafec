#pragma once

#include "client/core/ISceneCtr.h"
#include "client/core/Singleton.h"

namespace selvarn {

/// The tutorial's scripted battle.
class TutorialLevelMng : public Singleton<TutorialLevelMng>, public ISceneCtr {
public:
    void Enter(Shared<ISceneData> data) override;
    void Exit() override;

private:
    friend Singleton;
    TutorialLevelMng() = default;
};

}  // namespace selvarn
