/*
 * Answers battle timings with one fixed reaction for the side it lies on. Init copies the row;
 * TriggerInfo lets through only the row's own timing, and that only when BoardTiming accepts its
 * value; Deal then picks the reaction by fanZhiLei. Init has to come first, as the fields it fills
 * decide both the filter and the reaction. The actors are looked up from isLeft at each call, so
 * none is stored.
 */
#include "client/battle/triggers/BattleFanZhiCtr.h"

#include "client/battle/CardModel.h"
#include "client/battle/ChainStep.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/actors/SideCards.h"
#include "client/battle/triggers/BoardTiming.h"
#include "client/battle/triggers/BuffTool.h"
#include "client/battle/triggers/TimingInfo.h"
#include "client/battle/triggers/TriggerInfo.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/tables/cards/BoardCardRows.h"
#include "client/tables/cards/TplBuff.h"

namespace selvarn {
namespace {

void RemoveWholeHand(BattleActorCtr& side) {
    // From the back, so that the cards which a removal makes the side draw are spared.
    for (int index = side.Cards().GetListHandCount() - 1; index >= 0; --index) {
        // A place that yields no card is skipped, as each removal can change the hand under the
        // loop.
        if (const Shared<JsonCardModel> card = side.Cards().GetHandCardByIndex(index)) {
            side.Cards().RemoveHandCard(card, {.mayEmptyHand = true, .leavesBattle = true});
        }
    }
}

// Adds to each card its present cost as an extra: one that costs 3 gets 3 more and comes to 6,
// while one at 0 stays at 0. Cards that join the hand later are not touched.
void DoubleHandCosts(const Ref<BattleActorCtr>& side) {
    for (const auto& card : side->Cards().GetListHand()) card->OpExtraUse(card->GetUseValueHaveActor(side, false));
}

}  // namespace

void BattleFanZhiCtr::Init(bool left, int cardStar, const Shared<TplCardCounter>& counter) {
    isLeft = left;
    star = cardStar;
    // Side and star are set even without a row; timingType then keeps its default of None.
    if (!counter) return;
    id = counter->id;
    // The row's id doubles as the kind, so ids and eFanZhiType values have to agree. An id without
    // a case in Deal reacts with nothing.
    fanZhiLei = static_cast<eFanZhiType>(id);
    name = counter->name;
    timingType = counter->timing;
    actorType = counter->timingTarget;
    timingValue = counter->timingValue;
}

void BattleFanZhiCtr::TriggerInfo(eTimingType timing, const Value& info, const TriggerChain& chain) {
    if (timing == timingType && BoardTiming::Matches(timing, timingValue, info, *GetActor())) Deal(info, chain);
}

void BattleFanZhiCtr::Deal(const Value& info, const TriggerChain& chain) {
    // Stands before the switch so that it lives through the whole reaction and whatever that sets
    // off.
    const ChainStep step;
    if (step.IsCutOff()) return ChainStep::LogCut(fmt::format("counter card {}", id));

    const Ref<BattleActorCtr> own = GetActor();
    const Ref<BattleActorCtr> opponent = DreamBattleMng::Instance().GetActorCtr(!isLeft);
    const Shared<CardModel> card = TimingInfo::CardOf(info);

    switch (fanZhiLei) {
        case eFanZhiType::DouZhuan:
            // Only a timing that carries an AttackInfo has a blow to return: for a hit of 12, the
            // opponent is dealt 12 of the same type.
            if (const auto hit = info.TryAs<AttackInfo>()) {
                opponent->Damage().GetHurtByConDamage(hit->type, hit->damage, eActorType::Other);
            }
            break;
        case eFanZhiType::QiangKun:
            RemoveWholeHand(*opponent);
            break;
        case eFanZhiType::LinBo:
            if (card) opponent->Cards().RemoveHandCard(card, {.leavesBattle = true});
            break;
        case eFanZhiType::XiaoYao:
            own->Health().AddExtraHp(KTool::TranToInt(info), Reactions::None);
            break;
        case eFanZhiType::TianLuo:
            opponent->OpSpecialEffect(eBattleSpecialType::EndRoundNow, false);
            break;
        case eFanZhiType::DengPin:
            own->Cards().AddHandCardByCount(1);
            break;
        case eFanZhiType::ShenXing:
            DoubleHandCosts(opponent);
            break;
        case eFanZhiType::SiXiang:
            BuffTool::AddBuff(TplBuff::Dodge, isLeft,
                              selvarn::TriggerInfo::Mark(chain, selvarn::TriggerInfo::kCounter, id));
            break;
        case eFanZhiType::TiYun:
            // Without a card, or without a copy of it, the hand stays as it is.
            if (const Shared<JsonCardModel> copy = card ? CardLoadMng::Instance().CopyOneCard(card) : nullptr) {
                own->Cards().AddHandConCard(copy, SideCards::Arrival::Drawn);
            }
            break;
        case eFanZhiType::None:
            break;
    }
}

Ref<BattleActorCtr> BattleFanZhiCtr::GetActor() const { return DreamBattleMng::Instance().GetActorCtr(isLeft); }

eActorType BattleFanZhiCtr::GetActorType() const { return actorType; }

int BattleFanZhiCtr::GetTId() const { return id; }

int BattleFanZhiCtr::GetStar() const { return star; }

int BattleFanZhiCtr::GetNum() const { return 0; }

bool BattleFanZhiCtr::GetHaveLevel() const { return false; }

}  // namespace selvarn
