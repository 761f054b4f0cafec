#pragma once

#include <string>

#include "client/battle/TriggerChain.h"
#include "client/battle/triggers/IOtherCard.h"
#include "client/tables/BattleEnums.h"
#include "client/tables/EffectEnums.h"
#include "engine/base/lifetime/Ref.h"

namespace selvarn {

class BattleActorCtr;
class BattleEffectModel;
class CardModel;
class TplCardFormation;
class Value;

/// A formation on one side of a battle. It counts down at its timing; at 0 it leaves, gives its card back to a pile,
/// and deals its power once, the harder the higher the count that it started from.
class BattleZhenFaCtr : public IOtherCard {
public:
    void Init(bool left, const Shared<CardModel>& played, const Shared<TplCardFormation>& formation, int start);
    static Shared<BattleEffectModel> getEffectModel(const Shared<TplCardFormation>& formation);
    /// One at the same count, which will give no card back.
    Shared<BattleZhenFaCtr> Copy() const;

    /// A timing of the side that it listens to.
    void Trigger(eTimingType timing, const Value& info, const TriggerChain& chain);
    /// Counts down, in a chain of its own.
    void DealEffect(const TriggerChain& chain);
    void CutNum();
    /// Fires it if its count is 0.
    void CheckDeal(const TriggerChain& chain);
    /// Takes it off its side; `normal` gives the card back. False when it had left already.
    bool RemoveSelf(bool normal);

    /// The place of its start among those on offer, from 1: the factor on its power.
    int GetSelectInfo() const;
    /// Its count, as its card's description shows it.
    std::string GetCurInfo() const;

    int GetTId() const override;
    int GetStar() const override;
    int GetNum() const override;
    bool GetHaveLevel() const override;

    void SetCopy(bool copy);
    bool IsCopy() const;
    Shared<CardModel> GetCard() const;
    Ref<BattleActorCtr> GetActor() const;
    eActorType TimingTarget() const;
    void SetUI(const Ref<IOtherCardView>& view);
    Ref<IOtherCardView> GetUI() const;

private:
    int id = 0;
    Shared<CardModel> card;
    Shared<TplCardFormation> cardfor;
    int startNum = 0;
    int num = 0;
    bool isLeft = true;
    eTimingType timingType = eTimingType::None;
    eActorType timingTarge = eActorType::None;
    Shared<BattleEffectModel> effectModel;
    int timingValue = 0;
    bool isCopy = false;
    /// The lowest and the highest start on offer.
    int minNum = 0;
    int maxNum = 0;
    /// Heavy damage has counted it down in this round.
    bool timingDamageMore = false;
    Ref<IOtherCardView> uiCtr;
};

}  // namespace selvarn
