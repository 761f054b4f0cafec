#pragma once

#include <vector>

#include "client/core/ISceneCtr.h"
#include "client/core/Singleton.h"
#include "engine/base/lifetime/Ref.h"

namespace selvarn {

class DreamlandUICtr;
class Json;
class KSkelPeopleCtr;
class TplTutorialEvent;

/// The scene of a teaching battle: one fight with fixed numbers and decks, on the stage of its dreamland.
class TutorialLevelMng : public Singleton<TutorialLevelMng>, public ISceneCtr {
public:
    /// With an `ITutorialData`. Anything else does nothing.
    void Enter(Shared<ISceneData> data) override;
    void Exit() override;

    /// The effect script that the player's side, or else the enemy's, opens with; 0 outside this scene.
    int GetAutoCard(bool isPlayer) const;
    /// Opens the popup of the won battle.
    void BattleWin();
    /// That popup has been confirmed. A first win is reported, and its reward shown, before the scene is left.
    void BattlingFinsh();
    /// Reports the defeat, and with `again` starts the battle over.
    void BattlingDefeat(bool again);

    /// The travel view behind the battle; none outside this scene.
    Ref<DreamlandUICtr> bgUICtr;

private:
    friend Singleton;
    TutorialLevelMng() = default;

    void Init();
    void LoadMapFinsh();
    void StartBattling();
    void EnterMapSelect();
    void EnterBattling();

    bool IsFirstPass() const;
    void TeachingEndRes(const Json& body);
    /// Leaves once the server has answered the report, with whatever answer, and the reward popup has closed.
    void LeaveAfterReward();
    void LeaveUnlessRewarding();
    void Leave();

    bool isInited = false;
    /// The battle being played.
    Shared<TplTutorialEvent> tutor;
    std::vector<Ref<KSkelPeopleCtr>> leftsCtr;
    Ref<KSkelPeopleCtr> rightsCtr;
    /// The battle has been lost, and is fought again.
    bool isAgain = false;
    bool awaitsAnswer = false;
};

}  // namespace selvarn
