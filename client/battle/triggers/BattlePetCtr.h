#pragma once

#include "client/battle/triggers/IOtherCard.h"
#include "client/tables/cards/BattleEffectModel.h"
#include "engine/base/lifetime/Ref.h"

namespace selvarn {

class BattleActorCtr;
class KSkelPeopleCtr;
class TplCardSummon;
class Value;
enum class eAnimState;

/// A summon: a creature beside one side's heroes that deals its row's powers at its timing. It loses a round at each
/// round start of the side that it listens to, and leaves at that side's round end when it has none left.
/// It ends its figure when it goes.
class BattlePetCtr : public IOtherCard {
public:
    /// Its arrival counts as the timings `Normal` and `RoundStart`, so it costs a round. `figure` may be none.
    void Init(bool left, const Ref<KSkelPeopleCtr>& figure, int cardStar, const Shared<TplCardSummon>& row, int rounds,
              bool upgraded, int slot);
    /// At the end of the battle.
    void End();
    /// Leaves, and frees its slot.
    void RemoveSelf();
    void AddRoundCount(int count);

    /// A timing of the side that it listens to.
    void TriggerInfo(eTimingType timing, const Value& info);
    void DealEffect(const Value& info);
    /// The action of `TplCardSummon::wanzi`, which answers only a round start that clears armour.
    void wanziDeal(const Value& info);

    /// The smoke of its arrival.
    void PlayAnim();
    void AllHeroPlayAnim(eAnimState state);
    void ResetAnimState();
    /// A press on its figure, which does nothing.
    void BtnPetDesc(Ref<KSkelPeopleCtr> figure, bool down);

    Ref<BattleActorCtr> GetActor() const;
    eActorType TimingTarget() const;
    /// Its slot, 0 to 2.
    int GetIndex() const;

    int GetTId() const override;
    int GetStar() const override;
    int GetNum() const override;
    bool GetHaveLevel() const override;

private:
    void PlaceFigure();

    int id = 0;
    int star = 0;
    int index = 0;
    int round = 0;
    bool isLeft = true;
    bool haveLevel = false;
    eTimingType timingType = eTimingType::None;
    eActorType timingTarge = eActorType::None;
    Ref<KSkelPeopleCtr> animCtr;
    PowerList effectModel;
    int timingValue = 0;
    /// How often its timing has come since the last card was played.
    int triggerCount = 0;
    /// It has answered heavy damage in this round.
    bool timingDamageMore = false;
};

}  // namespace selvarn
