#pragma once

#include <vector>

#include "client/battle/BattleEnums.h"
#include "client/core/MonoSingleton.h"
#include "engine/base/Value.h"

namespace selvarn {

class BattleActorCtr;
class SkillModel;
struct TriggerInfo;

/// Runs one card battle at a time, between the player on the left and an enemy on the right.
class DreamBattleMng : public MonoSingleton<DreamBattleMng> {
public:
    bool IsGameState(eBattleState state) const;
    bool IsBattling() const;
    /// The player's side; empty outside a battle.
    Ref<BattleActorCtr> Left() const;

    /// Plays a skill as an attack of the side's figure at `index`.
    void PlaySkillHaveAnim(const Ref<BattleActorCtr>& self, const Shared<SkillModel>& skill, bool must, int index,
                           bool normalAttackEnd, Action<> finish);
    /// Plays a skill without an attack, once in the chain of triggers `infos`.
    void PlaySkillNoAnim(const Ref<BattleActorCtr>& self, const Shared<SkillModel>& skill, int index,
                         const Value& timingInfo, bool buffAnim, Shared<std::vector<TriggerInfo>> infos);

private:
    friend MonoSingleton;
    DreamBattleMng() = default;

    Ref<BattleActorCtr> leftCtr;
    eBattleState curState = eBattleState::None;
};

}  // namespace selvarn
