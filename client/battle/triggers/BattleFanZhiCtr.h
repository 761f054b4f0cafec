#pragma once

#include <string>

#include "client/battle/TriggerChain.h"
#include "client/battle/triggers/IOtherCard.h"
#include "client/tables/BattleEnums.h"
#include "client/tables/EffectEnums.h"
#include "engine/base/lifetime/Ref.h"

namespace selvarn {

class BattleActorCtr;
class TplCardCounter;
class Value;

/// A counter card on one side of a battle. Until that side's next round it answers every timing that matches its row,
/// with the fixed reaction of its kind.
class BattleFanZhiCtr : public IOtherCard {
public:
    /// Without a row it never answers.
    void Init(bool left, int cardStar, const Shared<TplCardCounter>& counter);

    /// A timing of the side that it listens to.
    void TriggerInfo(eTimingType timing, const Value& info, const TriggerChain& chain);
    /// The reaction. A kind that needs a hit or a card does nothing when `info` is none.
    void Deal(const Value& info, const TriggerChain& chain);

    Ref<BattleActorCtr> GetActor() const;
    /// The side that it listens to.
    eActorType GetActorType() const;

    int GetTId() const override;
    int GetStar() const override;
    int GetNum() const override;
    bool GetHaveLevel() const override;

private:
    int id = 0;
    int star = 0;
    std::string name;
    eFanZhiType fanZhiLei = eFanZhiType::None;
    eTimingType timingType = eTimingType::None;
    eActorType actorType = eActorType::None;
    int timingValue = 0;
    bool isLeft = true;
};

}  // namespace selvarn
