// The play of a card or a skill: which powers run, in which order, and what becomes of the card.

#include "client/battle/CardModel.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/IBattleScreen.h"
#include "client/battle/SkillModel.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/actors/SideCards.h"
#include "client/battle/powers/DealCardPower.h"
#include "client/battle/powers/DealCardPowerFactroy.h"
#include "client/battle/powers/DealPowerResultModel.h"
#include "client/battle/triggers/BACTriggerCtr.h"
#include "client/battle/triggers/BuffType.h"
#include "client/i18n/I18n.h"
#include "engine/base/Log.h"

namespace selvarn {
namespace {

/// What a resonating card saves for each card of its faction played.
constexpr int kResonanceAp = 1;
// An MP side gets twice the discount of an AP side; DealCardEffect29 picks between the two by
// GetIsMpFaction.
constexpr int kResonanceMp = 2;
/// A gathering card saves one point for so many spent.
constexpr int kSpentPerGathered = 2;

}  // namespace

// Runs one whole play in a fixed order: price, start timing, powers or cancel, records, payment,
// hand, pile, end timings. The powers leave their outcome in `result`, and the later steps read
// its flags, so DealCardEffect has to be over before the card leaves the hand.
void BattleActorCtr::PlayCard(Shared<JsonCardModel> card, int useState, const Shared<DealPowerResultModel>& result) {
    // The price is settled before anything can change it, and paid after the powers, which see the energy unspent.
    const bool wasFree = HaveSpecialEffect(eBattleSpecialType::NextNoUse);
    const int cost = card->GetUseValueHaveActor(this, false);
    Trigger(eTimingType::PlayCardStart, eActorType::Self, card, true);

    // The test stops early for a JiShu card, so the kUse read of the opponent's kCancel buff does
    // not happen for it. Swapping the two halves would make that read for cards that cannot be
    // cancelled.
    const bool cancelled = !card->HaveBattleEffect(eCardSpecialPower::JiShu) &&
                           GetOpponent()->GetBuffNowValue(BuffType::kCancel, kUse) > 0;
    // A cancelled card loses its powers and nothing else: it is still recorded, paid for and taken
    // from the hand. Its own UseNowEnter is not asked later, so a cancelled formation goes to a
    // pile instead of waiting to fire.
    if (cancelled) {
        result->OpInfo(eActorType::Self, eBattleResoultType::NoEffect, 1);
    } else {
        DealCardEffect(card, result);
    }

    card->PlayCard(false, 1);
    preCardModel = card;
    // A play with kUnrecordedPlay leaves no trace in the counts, and kPaidPlay alone costs energy.
    // A play in another state is recorded but free.
    if (useState != kUnrecordedPlay) RecordPlay(*card);
    if (useState == kPaidPlay) {
        // `wasFree` was read at the top, so a NextNoUse that this card's own powers have just
        // granted is left alone here and waits for the next play.
        if (wasFree) OpSpecialEffect(eBattleSpecialType::NextNoUse, true);
        // The energy may go below zero: with 1 left and a cost of 3 it ends at -2, a debt that
        // RefillAp takes off the next refill of CurAp.
        OpLan(-cost, true);
        ActorUseLan(cost, false);
        rootUICtr->UpdatePowerInfo();
    }

    RemoveHandCard(card, false, result->isNeedRemove ? SideCards::kFireBoth : SideCards::kFireNoHandCard);
    // Both discounts go to the cards still in the hand, so the played card has to be out of it
    // first, or it could lower its own price. The second one also needs the energy counted by
    // ActorUseLan above.
    DealCardEffect29(card);
    DealCardEffect55();
    // A formation keeps its card until it has fired.
    if ((cancelled || card->UseNowEnter()) && !result->isNeedRemove) {
        MoveCardToPool(result->isEnterPool ? eCardPoolType::Pool : eCardPoolType::Giveup, card, result->isEnterPool);
    }

    // Taken before the closing timings, because what they set off may play further cards, and
    // UseHandCount has to report the number as it stood after this one.
    const int playedThisRound = GetPlayCountByType(ePowerArea::Cur, 0);
    if (result->isPlayCard) TimingGetDamage(result, {});
    Trigger(eTimingType::PlayCardEnd, eActorType::Self, card, true);
    Trigger(eTimingType::UseHandCount, eActorType::Self, playedThisRound, true);
}

void BattleActorCtr::DealCardEffect(const Shared<JsonCardModel>& card, const Shared<DealPowerResultModel>& result) {
    // Armour comes first, so that it stands against the poison that every play sets off.
    if (const PowerList powers = card->GetPowers(); !powers.empty()) {
        // One walk over the powers serves both passes. For the powers A, hujia, B the order is
        // hujia, one step of poison, A, B. The index passed on is the place in the card's own
        // list, so sorting `powers` instead would break the lookup in dealCardPower.
        const auto dealPowers = [&](bool armour) {
            for (int i = 0; i < std::ssize(powers); ++i) {
                if ((powers[i]->EffectType == BattleEffectModel::hujia) == armour) dealCardPower(card, i, result);
            }
        };
        dealPowers(true);
        DealDrugBuff(1, result);
        dealPowers(false);
    }

    const eCardType type = card->GetCardType();
    if (type == eCardType::ZhenFa) {
        rootUICtr->OpenZhenFa(card.As<CardModel>(), this);
    } else if (type == eCardType::FanZhi) {
        triggerCtr->AddFanZhi(card);
    } else if (type == eCardType::ZhaoHuan) {
        triggerCtr->AddPet(card);
        // The summon now stands among the pets. The flag makes PlayCard take the card out with
        // kFireBoth and keeps it from both Pool and Giveup.
        result->SetNeedRemove();
    }

    // Fired once for the whole play, after all its powers, and from the opponent's side, since it
    // is the opponent who dodged.
    if (result->GetDodge()) GetOpponent()->Trigger(eTimingType::Dodge, eActorType::Self, {}, true);
    if (card->HaveBattleSpeicalEffect(eCardSpeicalType::BoningUp) ||
        card->HaveBattleSpeicalEffect(eCardSpeicalType::NeedRemove)) {
        result->SetNeedRemove();
    }
}

// The gate in front of realDealCardPower: a missing power or an unmet condition ends it quietly.
// DealTriggerCondition is fired before the power runs, so its listeners act ahead of the effect; a
// power with the condition Now sends no such timing.
void BattleActorCtr::dealCardPower(const Shared<JsonCardModel>& card, int powerIndex,
                                   const Shared<DealPowerResultModel>& result) {
    if (!card->HavePowerInfo(powerIndex)) return;
    const eTriggerCondition condition = card->GetPowerByIndex(powerIndex)->TriggerCon;
    if (!IsConditionOk(card, condition, result)) return;
    if (condition != eTriggerCondition::Now) {
        Trigger(eTimingType::DealTriggerCondition, eActorType::Self, static_cast<int>(condition), true);
    }
    realDealCardPower(card, powerIndex, result);
}

// Finds the handler by effect type and does not ask the condition, so a caller must have settled
// that first. A type without a handler is logged, and the card's other powers still run.
void BattleActorCtr::realDealCardPower(const Shared<JsonCardModel>& card, int powerIndex,
                                       const Shared<DealPowerResultModel>& result) {
    if (!card->HavePowerInfo(powerIndex)) return;
    const int effectType = card->GetPowerByIndex(powerIndex)->EffectType;
    if (const auto handler = DealCardPowerFactroy::GetDeal(effectType)) {
        handler->Deal(this, card, powerIndex, result);
    } else {
        Log::Info("{}{}", effectType, I18n::GetText("的处理todo"));
    }
}

// Runs just the powers tied to `condition`, which the caller vouches for, and returns false when
// the card has none. A missing result is created only once there is something to run.
bool BattleActorCtr::DealCardSpecial(const Shared<JsonCardModel>& card, eTriggerCondition condition,
                                     Shared<DealPowerResultModel> result) {
    const std::vector<int> indexes = card->HaveBattleEffect(condition);
    if (indexes.empty()) return false;
    if (!result) result = MakeShared<DealPowerResultModel>(this);
    for (const int index : indexes) realDealCardPower(card, index, result);
    DreamBattleMng::Instance().UpdateHudInfo(result, 1, 1);
    return true;
}

void BattleActorCtr::DealCardRevolt(const Shared<JsonCardModel>& card) {
    if (DealCardSpecial(card, eTriggerCondition::Revolt, nullptr)) ShowHudInfo(eBattleResoultType::Revolt, 0, true);
}

void BattleActorCtr::DealCardEffect29(const Shared<JsonCardModel>& played) {
    if (HaveSpecialEffect(eBattleSpecialType::IsRemoveType)) return;
    for (const Shared<JsonCardModel>& card : model->ListHand) {
        if (card->HaveBattleEffect(eCardSpecialPower::GongMing) && card->SameFacType(played)) {
            card->OpExtraUse(GetIsMpFaction() ? -kResonanceMp : -kResonanceAp);
        }
    }
}

void BattleActorCtr::DealCardEffect55() {
    // The division drops the remainder: 5 spent saves 2. A single point saves 0 and returns early,
    // so it stays in the count for the next play. From a saving of 1 on, the count restarts at
    // zero, so the same spending is not turned into a discount twice.
    const int saving = GetUseLan() / kSpentPerGathered;
    if (saving < 1) return;
    for (const Shared<JsonCardModel>& card : model->ListHand) {
        if (card->HaveBattleEffect(eCardSpecialPower::JuQi)) card->OpExtraUse(-saving);
    }
    ActorUseLan(0, true);
}

// A skill with a timing of its own runs only under `mustPlay`. It either deals itself whole or
// hands each power to its handler, passing over powers that have none. Without a result no loss is
// reported, but the JuQi discount is still worked out.
void BattleActorCtr::PlaySkill(const Shared<SkillModel>& skill, const Shared<DealPowerResultModel>& result,
                               bool mustPlay, const Value& info, const TriggerChain& chain) {
    if (skill->GetTiming() != eTimingType::Normal && !mustPlay) return;
    if (skill->IsSkillExtraDeal()) {
        skill->SkillDeal(this, result, info);
    } else {
        for (const Shared<BattleEffectModel>& power : PowerList(skill->ListPower())) {
            if (const auto handler = DealCardPowerFactroy::GetDeal(power->EffectType)) {
                handler->DealSkill(this, skill, power, result, info, chain);
            }
        }
    }
    if (result) TimingGetDamage(result, chain);
    DealCardEffect55();
}

void BattleActorCtr::TimingGetDamage(const Shared<DealPowerResultModel>& result, const TriggerChain& chain) {
    const auto tell = [&](Ref<BattleActorCtr> side, eActorType target) {
        const auto [hurtType, lost] = result->GetLoss(target);
        if (lost < 1) return;
        // Each side hears of its own loss as Self, and Trigger then passes it to the opponent as
        // Other. `other` is told before the attacker, and a loss below 1 is not told at all.
        side->Trigger(eTimingType::GetDamage, eActorType::Self, AttackInfo(hurtType, lost, target, false), true, chain);
    };
    tell(result->other, eActorType::Other);
    tell(result->attacker, eActorType::Self);
}

}  // namespace selvarn
