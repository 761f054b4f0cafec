#include "client/battle/DreamBattleMng.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

bool DreamBattleMng::IsGameState(eBattleState state) const { return curState == state; }

bool DreamBattleMng::IsBattling() const { return bool(leftCtr); }

const Ref<BattleActorCtr>& DreamBattleMng::Left() const { return leftCtr; }

void DreamBattleMng::PlaySkillHaveAnim(const Ref<BattleActorCtr>&, const Shared<SkillModel>&, bool, int, bool,
                                       Action<>) {
    NotBuiltYet("DreamBattleMng::PlaySkillHaveAnim");
}

void DreamBattleMng::PlaySkillNoAnim(const Ref<BattleActorCtr>&, const Shared<SkillModel>&, int, const Value&, bool,
                                     const TriggerChain&) {
    NotBuiltYet("DreamBattleMng::PlaySkillNoAnim");
}

}  // namespace selvarn
