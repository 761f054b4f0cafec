#pragma once

#include "client/core/ISceneCtr.h"
#include "client/core/Singleton.h"
#include "engine/base/lifetime/Ref.h"

namespace selvarn {

class DreamlandUICtr;
class TplTutorialEvent;

/// The tutorial's scripted battle.
class TutorialLevelMng : public Singleton<TutorialLevelMng>, public ISceneCtr {
public:
    void Enter(Shared<ISceneData> data) override;
    void Exit() override;

    /// The effect script that the player's side, or else the enemy's, opens with; 0 outside this scene.
    int GetAutoCard(bool isPlayer) const;
    /// Opens the popup of the won battle.
    void BattleWin();
    /// That popup has been confirmed.
    void BattlingFinsh();
    /// Reports the defeat, and with `again` starts the battle over.
    void BattlingDefeat(bool again);

    /// The travel view behind the battle; none outside this scene.
    Ref<DreamlandUICtr> bgUICtr;

private:
    friend Singleton;
    TutorialLevelMng() = default;

    /// The battle being played.
    Shared<TplTutorialEvent> tutor;
};

}  // namespace selvarn
