/*
 * Runs cards and skills through their power handlers and books the consequences. PlayCard fixes
 * the price, applies the powers to a shared result, then records, pays, empties the hand slot,
 * grants discounts and files the card, and fires the damage and end timings last. Later steps read
 * what the powers left in the result, such as isNeedRemove and isEnterPool, so the order matters.
 * Play records are kept per area, with cards of every type in a map of their own, and the counting
 * queries combine the two.
 */
#include "client/battle/actors/SidePlays.h"

#include "client/battle/BattleActions.h"
#include "client/battle/CardModel.h"
#include "client/battle/ChainStep.h"
#include "client/battle/IBattleScreen.h"
#include "client/battle/SkillModel.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/powers/DealCardPower.h"
#include "client/battle/powers/DealCardPowerFactroy.h"
#include "client/battle/powers/DealPowerResultModel.h"
#include "client/battle/triggers/BuffType.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/i18n/I18n.h"
#include "engine/base/Log.h"

namespace selvarn {
namespace {

/// What a resonating card saves for each card of its faction played.
constexpr int kResonanceAp = 1;
constexpr int kResonanceMp = 2;
/// A gathering card saves one point for so many spent.
constexpr int kSpentPerGathered = 2;

// An area without an entry gives a reference to one shared empty list, so callers need no check
// and the lookup adds nothing to the map.
const std::vector<int>& GetPlays(const std::map<ePowerArea, std::vector<int>>& records, ePowerArea area) {
    static const std::vector<int> kNoPlays;
    const auto found = records.find(area);
    return found == records.end() ? kNoPlays : found->second;
}

}  // namespace

void SidePlays::PlayCard(Shared<JsonCardModel> card, PlayKind kind, const Shared<DealPowerResultModel>& result) {
    // The price is settled before anything can change it, and paid after the powers, which see the energy unspent.
    const bool wasFree = side->HaveSpecialEffect(eBattleSpecialType::NextNoUse);
    const int cost = card->GetUseValueHaveActor(side, false);
    side->Trigger(eTimingType::PlayCardStart, eActorType::Self, card, true);

    // JiShu is tested first, so for such a card the opponent's kCancel buff is not even asked for
    // with BuffUse::Use.
    const bool cancelled = !card->HaveBattleEffect(eCardSpecialPower::JiShu) &&
                           side->GetOpponent()->Buffs().GetBuffNowValue(BuffType::kCancel, BuffUse::Use) > 0;
    if (cancelled) {
        // A cancelled card skips only its effects. It is still recorded, paid for and taken from
        // the hand like any other.
        result->OpInfo(eActorType::Self, eBattleResoultType::NoEffect, 1);
    } else {
        DealCardEffect(card, result);
    }

    card->PlayCard(false, 1);
    preCardModel = card;
    if (kind != PlayKind::Unrecorded) RecordPlay(*card);
    if (kind == PlayKind::Paid) {
        // Goes by the flag read at the start: a NextNoUse that this card's own powers bring in
        // does not count for this play.
        if (wasFree) side->OpSpecialEffect(eBattleSpecialType::NextNoUse, true);
        // The powers have run since the cost was fixed and may have changed the energy, so the
        // payment must be able to go into debt.
        side->Energy().OpLan(-cost, Debt::Allowed);
        side->Energy().ActorUseLan(cost);
        side->rootUICtr->UpdatePowerInfo();
    }

    // Has to come before the two discounts, which walk the hand: a resonating card still held
    // would match its own faction and cheapen itself.
    side->Cards().RemoveHandCard(card, {.isShown = false, .mayEmptyHand = true, .leavesBattle = result->isNeedRemove});
    DealCardEffect29(card);
    DealCardEffect55();
    // A formation keeps its card until it has fired.
    if ((cancelled || card->UseNowEnter()) && !result->isNeedRemove) {
        // A card marked isEnterPool goes on top of the Pool pile, any other to the bottom of
        // Giveup.
        side->Cards().MoveCardToPool(result->isEnterPool ? eCardPoolType::Pool : eCardPoolType::Giveup, card,
                                     result->isEnterPool ? PileEnd::Top : PileEnd::Bottom);
    }

    // Counted before the closing timings, since those may play further cards. The third recorded
    // card of a round thus reports 3 to UseHandCount, even if a reaction has already played a
    // fourth.
    const int playedThisRound = GetPlayCountByType(ePowerArea::Cur, 0);
    if (result->isPlayCard) TimingGetDamage(result, {});
    side->Trigger(eTimingType::PlayCardEnd, eActorType::Self, card, true);
    side->Trigger(eTimingType::UseHandCount, eActorType::Self, playedThisRound, true);
}

void SidePlays::DealCardEffect(const Shared<JsonCardModel>& card, const Shared<DealPowerResultModel>& result) {
    // Armour comes first, so that it stands against the poison that every play sets off.
    if (const PowerList powers = card->GetPowers(); !powers.empty()) {
        // Walks the whole list once for armour and once for the rest, keeping the card's order
        // within each pass. With an attack, armour and a draw at 0, 1 and 2, the order is 1,
        // poison, 0, 2. The index is passed on because conditions and handlers look the power up
        // by it.
        const auto dealPowers = [&](bool armour) {
            for (int i = 0; i < std::ssize(powers); ++i) {
                if ((powers[i]->EffectType == BattleEffectModel::hujia) == armour) dealCardPower(card, i, result);
            }
        };
        dealPowers(true);
        side->Buffs().DealDrugBuff(1, result);
        dealPowers(false);
    }

    const eCardType type = card->GetCardType();
    if (type == eCardType::ZhenFa) {
        side->rootUICtr->OpenZhenFa(card.As<CardModel>(), side);
    } else if (type == eCardType::FanZhi) {
        side->GetTrigger().AddFanZhi(card);
    } else if (type == eCardType::ZhaoHuan) {
        // The summoned card now belongs to the trigger's pets. The removal mark keeps PlayCard
        // from putting it in a pile as well.
        side->GetTrigger().AddPet(card);
        result->SetNeedRemove();
    }

    // Asked only after both passes, because it is the powers that fill the result.
    if (result->GetDodge()) side->GetOpponent()->Trigger(eTimingType::Dodge, eActorType::Self, {}, true);
    if (card->HaveBattleSpeicalEffect(eCardSpeicalType::BoningUp) ||
        card->HaveBattleSpeicalEffect(eCardSpeicalType::NeedRemove)) {
        result->SetNeedRemove();
    }
}

void SidePlays::dealCardPower(const Shared<JsonCardModel>& card, int powerIndex,
                              const Shared<DealPowerResultModel>& result) {
    if (!card->HavePowerInfo(powerIndex)) return;
    const eTriggerCondition condition = card->GetPowerByIndex(powerIndex)->TriggerCon;
    if (!side->Conditions().IsConditionOk(card, condition, result)) return;
    // Only a power with a real condition announces that it was met; a Now power runs without this
    // timing.
    if (condition != eTriggerCondition::Now) {
        side->Trigger(eTimingType::DealTriggerCondition, eActorType::Self, static_cast<int>(condition), true);
    }
    realDealCardPower(card, powerIndex, result);
}

void SidePlays::realDealCardPower(const Shared<JsonCardModel>& card, int powerIndex,
                                  const Shared<DealPowerResultModel>& result) {
    // Checked again, because DealCardSpecial comes here directly, and because dealCardPower fires
    // a timing between its own check and this one.
    if (!card->HavePowerInfo(powerIndex)) return;
    const int effectType = card->GetPowerByIndex(powerIndex)->EffectType;
    if (const auto handler = DealCardPowerFactroy::GetDeal(effectType)) {
        handler->Deal(side, card, powerIndex, result);
    } else {
        // An effect type without a handler is logged and skipped, and the card's other powers
        // still run.
        Log::Info("{}{}", effectType, I18n::GetText("的处理todo"));
    }
}

bool SidePlays::DealCardSpecial(const Shared<JsonCardModel>& card, eTriggerCondition condition,
                                Shared<DealPowerResultModel> result) {
    const std::vector<int> indexes = card->HaveBattleEffect(condition);
    if (indexes.empty()) return false;
    // DealCardRevolt passes no result. One is made here, so that the handlers have somewhere to
    // write and the display has numbers to show.
    if (!result) result = MakeShared<DealPowerResultModel>(side);
    for (const int index : indexes) realDealCardPower(card, index, result);
    BattleActions::UpdateHudInfo(result, 1, 1);
    return true;
}

void SidePlays::DealCardRevolt(const Shared<JsonCardModel>& card) {
    if (DealCardSpecial(card, eTriggerCondition::Revolt, nullptr)) side->ShowHudInfo(eBattleResoultType::Revolt, 0);
}

void SidePlays::DealCardEffect29(const Shared<JsonCardModel>& played) {
    if (side->HaveSpecialEffect(eBattleSpecialType::IsRemoveType)) return;
    for (const Shared<JsonCardModel>& card : side->model->ListHand) {
        if (card->HaveBattleEffect(eCardSpecialPower::GongMing) && card->SameFacType(played)) {
            card->OpExtraUse(side->GetIsMpFaction() ? -kResonanceMp : -kResonanceAp);
        }
    }
}

void SidePlays::DealCardEffect55() {
    // Whole-number division: 5 points spent save 2, and the odd point is lost when the count is
    // forgotten below. A single point saves nothing, but the early return leaves it counted
    // towards the next call. The count is forgotten even if no held card gathers.
    const int saving = side->Energy().GetUseLan() / kSpentPerGathered;
    if (saving < 1) return;
    for (const Shared<JsonCardModel>& card : side->model->ListHand) {
        if (card->HaveBattleEffect(eCardSpecialPower::JuQi)) card->OpExtraUse(-saving);
    }
    side->Energy().ForgetUseLan();
}

void SidePlays::PlaySkill(const Shared<SkillModel>& skill, const Shared<DealPowerResultModel>& result, bool mustPlay,
                          const Value& info, const TriggerChain& chain) {
    if (skill->GetTiming() != eTimingType::Normal && !mustPlay) return;
    // Held in a local so that the step lasts for the whole skill, including whatever its effects
    // set off. This is what lets a chain of skills triggering each other be cut off.
    const ChainStep step;
    if (step.IsCutOff()) return ChainStep::LogCut(fmt::format("skill {}", skill->id));
    // Such a skill does its own work in SkillDeal, and its listed powers are not run.
    if (skill->IsSkillExtraDeal()) {
        skill->SkillDeal(side, result, info);
    } else {
        for (const Shared<BattleEffectModel>& power : PowerList(skill->ListPower())) {
            if (const auto handler = DealCardPowerFactroy::GetDeal(power->EffectType)) {
                handler->DealSkill(side, skill, power, result, info, chain);
            }
        }
    }
    // A skill may be run without a result. Its handlers then get none either, and no damage is
    // announced.
    if (result) TimingGetDamage(result, chain);
    DealCardEffect55();
}

void SidePlays::TimingGetDamage(const Shared<DealPowerResultModel>& result, const TriggerChain& chain) {
    // The timing fires on the side that was hurt, as Self, while the attack info keeps that side's
    // role in the action. A loss below 1 is not announced. The target is told before the attacker.
    const auto tell = [&](Ref<BattleActorCtr> side, eActorType target) {
        const auto [hurtType, lost] = result->GetLoss(target);
        if (lost < 1) return;
        side->Trigger(eTimingType::GetDamage, eActorType::Self, AttackInfo(hurtType, lost, target, false), true, chain);
    };
    tell(result->other, eActorType::Other);
    tell(result->attacker, eActorType::Self);
}

// Each play goes into one map only, under both areas, so that adding the two maps never counts a
// card twice.
void SidePlays::RecordPlay(const JsonCardModel& card) {
    auto& records =
        card.HaveBattleSpeicalEffect(eCardSpeicalType::IsAllType) ? dicSpecialPlayCards : dicNormalPlayCards;
    records[ePowerArea::Cur].push_back(card.GetTid());
    records[ePowerArea::All].push_back(card.GetTid());
}

const std::vector<int>& SidePlays::GetPlayCards(ePowerArea area) const { return GetPlays(dicNormalPlayCards, area); }

int SidePlays::GetPlaySpecialCards(ePowerArea area) const {
    return static_cast<int>(GetPlays(dicSpecialPlayCards, area).size());
}

// Type 0 means any type. After three ordinary cards, two of them of type 4, and one card of every
// type, type 4 gives 3 and type 0 gives 4.
int SidePlays::GetPlayCountByType(ePowerArea area, int type) const {
    const std::vector<int>& ids = GetPlayCards(area);
    int count = GetPlaySpecialCards(area);
    if (type == 0) return count + static_cast<int>(ids.size());
    // For an ignored type the ordinary cards do not count, and only those of every type remain.
    if (side->Cards().IgnoresType(type)) return count;
    for (const int id : ids) {
        // The records hold ids, so the type comes from the card table, not from the card as it was
        // in play. An id that the table lacks is passed over.
        const Shared<CardModel> card = CardLoadMng::Instance().GetCard(id);
        if (card && card->IsBelongType(type)) ++count;
    }
    return count;
}

int SidePlays::GetPlayCountById(ePowerArea area, int id) const {
    const std::vector<int>& ids = GetPlayCards(area);
    return static_cast<int>(std::count(ids.begin(), ids.end(), id)) + GetPlaySpecialCards(area);
}

// Only the round's lists are emptied; those under All go on growing through the battle.
void SidePlays::ClearRound() {
    dicNormalPlayCards[ePowerArea::Cur].clear();
    dicSpecialPlayCards[ePowerArea::Cur].clear();
}

}  // namespace selvarn
