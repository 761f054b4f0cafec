#pragma once

#include "client/battle/actors/BattleActorCtr.h"

namespace selvarn {

class BattleSuitEffectCtr;

/// The player's side: its wishes to end the round and to escape, the heroes' set bonuses and skills, and what the run
/// and the tutorial do to it.
class LeftBAC : public BattleActorCtr {
public:
    // The values of the event `endRoundSelectEquip`.
    static constexpr int kChooseCardToKeep = 1;
    static constexpr int kChooseCardToRemove = 2;

    void InitBattingStart(const Ref<Node>& parent, const Ref<IBattleScreen>& screen) override;
    /// Gives the hero at `index` of the team the bonus of that set.
    void AddSuit(int index, int suitId);
    std::string GetSuits(int index) const override;
    bool HaveSuit(int suitType) const override;
    bool IsUser() const override;

    /// With `checkSaveCard`, a choice of a card to keep or to remove comes first, where the side has one; the screen
    /// then asks again without. During an attack the wish waits until the figure is back.
    void WantEndRound(bool checkSaveCard) override;
    /// Such a wish is waiting, so no more cards may be played.
    bool IsWantToEnd() const;
    /// The round's end will be an escape.
    void WantEscape() override;
    bool GetWantEscale() const override;
    /// Forgets both wishes, whose round a death has cut short.
    void DropWishes();
    void EndRoundNow() override;
    void NormalAttackEnd() override;

    void SuitEffectTrigger(eTimingType timing, eActorType source, const Value& info,
                           const TriggerChain& chain) override;
    void SkillTimming(eTimingType timing, eActorType source, const Value& info, const TriggerChain& chain) override;
    void BattingStartAdd() override;
    void StartRoundAdd() override;
    bool CheckDodge() override;
    float ExtraOpDamageCutScale() override;
    std::vector<int> GuideUpdate() override;
    bool GetNeedShuffle() const override;

    void AddZhenfaAnim(const Shared<BattleZhenFaCtr>& formation) override;
    Vec2 GetBBPos(int slot) const override;

private:
    /// A bonus for each whole set that one hero wears.
    void InitSuitInfo();
    /// The run's auto card, and the ailments that its affixes put on the enemy.
    void DealBattleStartExtras(const TriggerChain& chain);

    /// By the hero's place in the team.
    std::map<int, std::vector<Shared<BattleSuitEffectCtr>>> dicSuit;
    bool iswantToEnd = false;
    bool isWantToEscape = false;
};

}  // namespace selvarn
