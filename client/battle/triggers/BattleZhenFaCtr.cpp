/*
 * Counts a formation down and deals its power when the count reaches 0. Trigger leads by way of
 * DealEffect and CutNum to CheckDeal, which takes the formation off its side with RemoveSelf and
 * only then plays the effect. That removal succeeds once, which keeps the power from being dealt
 * twice. The side may hold the last reference, so these steps keep one of their own while they
 * run.
 */
#include "client/battle/triggers/BattleZhenFaCtr.h"

#include <algorithm>

#include "client/battle/BattleActions.h"
#include "client/battle/CardModel.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/triggers/BoardTiming.h"
#include "client/battle/triggers/TriggerInfo.h"
#include "client/core/tools/KTool.h"
#include "client/i18n/I18n.h"
#include "client/tables/cards/BoardCardRows.h"
#include "client/ui/ColorConst.h"
#include "engine/base/Lists.h"

namespace selvarn {

void BattleZhenFaCtr::Init(bool left, const Shared<CardModel>& played, const Shared<TplCardFormation>& formation,
                           int start) {
    isLeft = left;
    card = played;
    cardfor = formation;
    id = formation->id;
    startNum = num = start;
    timingType = formation->timing;
    timingTarge = formation->timingTarget;
    timingValue = formation->timingValue;
    // Built anew for each formation, as CheckDeal writes the final value into it. A copy gets its
    // own in the same way, through Init.
    effectModel = getEffectModel(formation);
    minNum = formation->GetMin(card->GetHaveLevel());
    maxNum = formation->GetMax(card->GetHaveLevel());
    isCopy = false;
}

Shared<BattleEffectModel> BattleZhenFaCtr::getEffectModel(const Shared<TplCardFormation>& formation) {
    auto power = MakeShared<BattleEffectModel>(formation->effect);
    power->SetOpActor(formation->target)
        .SetTriggerTime(formation->trigger)
        .SetEffectValueInfo(formation->numType, formation->numTarget, static_cast<float>(formation->num))
        .SetVariType(formation->variType, formation->vari);
    return power;
}

Shared<BattleZhenFaCtr> BattleZhenFaCtr::Copy() const {
    auto copy = MakeShared<BattleZhenFaCtr>();
    copy->Init(isLeft, card, cardfor, startNum);
    // Init has put the count back to the start and cleared the copy flag, so both are set after
    // it. The view is not carried over.
    copy->num = num;
    copy->SetCopy(true);
    return copy;
}

void BattleZhenFaCtr::Trigger(eTimingType timing, const Value& info, const TriggerChain& chain) {
    if (!TriggerInfo::HaveTrigger(chain, TriggerInfo::kFormation, id)) return;

    if (timing == timingType) {
        if (BoardTiming::Matches(timing, timingValue, info, *GetActor())) DealEffect(chain);
    } else if (timing == eTimingType::GetDamage && timingType == eTimingType::DamgeMore && !timingDamageMore &&
               BoardTiming::TookHeavyDamage(timingValue, *GetActor())) {
        // Set first, so that damage caused during the effect cannot count it down again in this
        // round.
        timingDamageMore = true;
        DealEffect(chain);
    }
    if (timing == eTimingType::RoundStart) timingDamageMore = false;
}

// The caller's chain goes no further: CutNum gives CheckDeal an empty one, so this countdown
// leaves no mark in the chain that led to it.
void BattleZhenFaCtr::DealEffect(const TriggerChain&) { CutNum(); }

void BattleZhenFaCtr::CutNum() {
    const Shared<BattleZhenFaCtr> self = SharedFrom(this);  // Its side lets go of it when it fires.
    num = std::max(0, num - 1);
    CheckDeal({});
    if (uiCtr && num > 0) uiCtr->ShowInfo(self);
}

void BattleZhenFaCtr::CheckDeal(const TriggerChain& chain) {
    const Shared<BattleZhenFaCtr> self = SharedFrom(this);
    TriggerInfo::Mark(chain, TriggerInfo::kFormation, id);
    // Nothing happens while 1 or more is left. A false from RemoveSelf means that the formation
    // had left before, and then no power is dealt.
    if (num >= 1 || !RemoveSelf(true)) return;
    effectModel->NowEffectValue = static_cast<float>(GetSelectInfo() * cardfor->num);
    BattleActions::PlaySpecialBattleEffects(isLeft, {effectModel});
}

bool BattleZhenFaCtr::RemoveSelf(bool normal) {
    const Shared<BattleZhenFaCtr> self = SharedFrom(this);
    const Ref<BattleActorCtr> holder = GetActor();
    if (!holder->GetTrigger().RemoveZhenFa(self)) return false;

    // A copy shares the card object of its original, so giving it back here too would return one
    // card twice.
    if (normal && !isCopy && !card->HaveBattleSpeicalEffect(eCardSpeicalType::NeedRemove)) {
        const bool cycles = card->HaveBattleEffect(eCardSpecialPower::XunHuan);
        // A set bonus may have put a conjured card among the discards while its formation stood, and from there it may
        // have gone on to the draw pile and the hand.
        std::erase(holder->Model()->GetPoolCard(eCardPoolType::Giveup), card);
        const CardPile& drawPile = holder->Model()->GetPoolCard(eCardPoolType::Pool);
        // Adding the card while it is in the hand or waiting to be drawn would put the same object
        // in play twice.
        if (!holder->Cards().Holds(card) && !Contains(drawPile, card)) {
            holder->Cards().AddCardsOnModel(cycles ? eCardPoolType::Pool : eCardPoolType::Giveup, card,
                                            cycles ? PileEnd::Top : PileEnd::Bottom);
        }
        holder->AddZhenfaAnim(self);
    }
    return true;
}

int BattleZhenFaCtr::GetSelectInfo() const {
    const int step = cardfor->GetInterval();
    // The interval must not be 0. With minNum 2 and a step of 2, a start of 6 gives (6 + 2 - 2) /
    // 2 = 3, and a start of 2 gives 1. A row whose num is 4 then deals 12 or 4.
    return (startNum + step - minNum) / step;
}

std::string BattleZhenFaCtr::GetCurInfo() const {
    return KTool::ChangeStrColor(I18n::GetText("【当前:") + std::to_string(num) + "】", ColorConst::cardDescOrange);
}

int BattleZhenFaCtr::GetTId() const { return id; }

int BattleZhenFaCtr::GetStar() const { return card ? card->GetStar() : 1; }

int BattleZhenFaCtr::GetNum() const { return num; }

bool BattleZhenFaCtr::GetHaveLevel() const { return false; }

void BattleZhenFaCtr::SetCopy(bool copy) { isCopy = copy; }

bool BattleZhenFaCtr::IsCopy() const { return isCopy; }

Shared<CardModel> BattleZhenFaCtr::GetCard() const { return card; }

Ref<BattleActorCtr> BattleZhenFaCtr::GetActor() const { return DreamBattleMng::Instance().GetActorCtr(isLeft); }

eActorType BattleZhenFaCtr::TimingTarget() const { return timingTarge; }

void BattleZhenFaCtr::SetUI(const Ref<IOtherCardView>& view) { uiCtr = view; }

Ref<IOtherCardView> BattleZhenFaCtr::GetUI() const { return uiCtr; }

}  // namespace selvarn
