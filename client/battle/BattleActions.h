#pragma once

#include <vector>

#include "client/battle/TriggerChain.h"
#include "client/tables/BattleEnums.h"
#include "engine/base/Value.h"
#include "engine/base/lifetime/Delegate.h"

namespace selvarn {

class BattleActorCtr;
class BattleEffectModel;
class DealPowerResultModel;
class JsonCardModel;
class SkillModel;
enum class PlayKind;

/// The actions of the running battle: how cards, skills and effects without a card are played, and how their results
/// reach the screen.
class BattleActions {
public:
    BattleActions() = delete;

    static ePlayCardErrorCode CheckPlayCard(const Ref<BattleActorCtr>& ctr, const Shared<JsonCardModel>& card);
    /// Plays the card with its attack. Nothing happens when it is being played already, or the battle is over.
    static void PlayCard(const Ref<BattleActorCtr>& actor, Shared<JsonCardModel> card, PlayKind kind);
    /// Computes the play, without an attack. None when the battle is over.
    static Shared<DealPowerResultModel> PlayCardOnData(const Ref<BattleActorCtr>& actor, Shared<JsonCardModel> card,
                                                       PlayKind kind);
    struct SkillAttack {
        /// The figure that makes it.
        int index = 0;
        /// Also when the skill waits for a timing.
        bool must = false;
        /// Whether the side hears of it when the figure is back.
        bool normalAttackEnd = true;
        /// Runs after that.
        Action<> finish = {};
    };
    /// Plays a skill as an attack. A side that carries `EndRoundNow` makes none; what follows the attack then happens
    /// at once where the battle would otherwise wait for it, and else not at all.
    static void PlaySkillHaveAnim(const Ref<BattleActorCtr>& self, const Shared<SkillModel>& skill,
                                  const SkillAttack& how);
    /// Plays a skill without an attack, once in the chain.
    static void PlaySkillNoAnim(const Ref<BattleActorCtr>& self, const Shared<SkillModel>& skill, int index,
                                const Value& timingInfo, const TriggerChain& chain);
    /// Deals effects that belong to no card, for that side.
    static void PlaySpecialBattleEffects(bool isLeft, std::vector<Shared<BattleEffectModel>> effects);
    /// Likewise the powers of an effect script, at one star.
    static void PlayScript(bool isLeft, int scriptId);

    /// Shows hit `comboIndex` (from 1) of `comboCount`: its share of the health, and with the last all other numbers.
    static void UpdateHudInfo(const Shared<DealPowerResultModel>& result, int comboCount, int comboIndex);
    /// The share of one hit. The shares add up to `hp`, and the later ones take the remainder.
    static int GetEachComboHp(int hp, int count, int index);

private:
    static void OpHp(const DealPowerResultModel& result, eActorType side, int comboCount, int comboIndex);
};

}  // namespace selvarn
