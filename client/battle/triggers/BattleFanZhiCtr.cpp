#include "client/battle/triggers/BattleFanZhiCtr.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

void BattleFanZhiCtr::Init(bool, int, const Shared<TplCardCounter>&) { NotBuiltYet("BattleFanZhiCtr::Init"); }

void BattleFanZhiCtr::TriggerInfo(eTimingType, const Value&, const TriggerChain&) {
    NotBuiltYet("BattleFanZhiCtr::TriggerInfo");
}

void BattleFanZhiCtr::Deal(const Value&, const TriggerChain&) { NotBuiltYet("BattleFanZhiCtr::Deal"); }

Ref<BattleActorCtr> BattleFanZhiCtr::GetActor() const {
    NotBuiltYet("BattleFanZhiCtr::GetActor");
    return {};
}

eActorType BattleFanZhiCtr::GetActorType() const {
    NotBuiltYet("BattleFanZhiCtr::GetActorType");
    return {};
}

int BattleFanZhiCtr::GetTId() const {
    NotBuiltYet("BattleFanZhiCtr::GetTId");
    return {};
}

int BattleFanZhiCtr::GetStar() const {
    NotBuiltYet("BattleFanZhiCtr::GetStar");
    return {};
}

int BattleFanZhiCtr::GetNum() const {
    NotBuiltYet("BattleFanZhiCtr::GetNum");
    return {};
}

bool BattleFanZhiCtr::GetHaveLevel() const {
    NotBuiltYet("BattleFanZhiCtr::GetHaveLevel");
    return {};
}

}  // namespace selvarn
