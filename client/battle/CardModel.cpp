/*
 * Works out what a card costs, which powers it has and what its counters stand at during a battle.
 * The table's powers come from the base class; added powers and keyword powers are kept apart and
 * merged on request into one list that the card owns. The cost is put together from the base cost,
 * the change made in battle, the card's own cost powers and the marks, in that order. Changes that
 * the player can see are passed on to `uiCtr`, which may be absent.
 */
#include "client/battle/CardModel.h"

#include <algorithm>

#include "client/battle/ICardView.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/powers/DealCardPowerFactroy.h"
#include "client/battle/powers/handlers/CostPowers.h"
#include "client/battle/triggers/Buff.h"
#include "client/battle/triggers/TimingInfo.h"
#include "client/core/AttackInfo.h"
#include "client/core/tools/KTool.h"
#include "client/i18n/I18n.h"
#include "client/tables/cards/TplBuff.h"
#include "client/tables/cards/TplGeneralCard.h"
#include "client/ui/ColorConst.h"
#include "engine/base/Lists.h"

namespace selvarn {
namespace {

/// Of the damage that the keyword XiXue drains, and of the armour that PoJia breaks.
constexpr float kKeywordShare = 0.5f;

// The mark's number is the position of its bit, so it has to stay below the width of `unsigned`: a
// mark numbered 3 gives 8.
unsigned BitOf(eCardSpeicalType mark) { return 1u << ToInt(mark); }

}  // namespace

CardModel::CardModel(int cardId) : JsonCardModel(cardId, 1) {}

// The keyword powers are copied as handles, so both cards point to the same power objects. Marks,
// counters, plays and added powers start empty in the copy.
CardModel::CardModel(const CardModel& other)
    : JsonCardModel(other.Tid, other.Star),
      haveLevel(other.haveLevel),
      extraEffectIds(other.extraEffectIds),
      keywordPowers(other.keywordPowers) {}

// The order matters: free use wipes out the earlier changes, but a power of type 34 is asked after
// it and may set a cost again.
int CardModel::GetUseValueHaveActor(const Ref<BattleActorCtr>& actor, bool isMp) {
    int cost = JsonCardModel::GetUseValueHaveActor(actor, isMp || (actor && actor->GetIsMpFaction())) + extraUse;
    // Type 11 goes first; a card whose own cost is changed by both types gets only the change of
    // type 11.
    if (actor && ChangesOwnCost(DealCardPower11::kType)) {
        cost += DealCardPower11::GetUseNum(SharedFrom(this), actor);
    } else if (actor && ChangesOwnCost(DealCardPower12::kType)) {
        cost += DealCardPower12::GetUseNum(SharedFrom(this), actor);
    }
    if (HaveBattleSpeicalEffect(eCardSpeicalType::NoUse) ||
        (actor && actor->HaveSpecialEffect(eBattleSpecialType::NextNoUse)))
        cost = 0;
    // A card that takes a share of the energy still needs its usual cost to be playable.
    if (actor && HaveBattleEffect(DealCardPower34::kType) && cost <= actor->Energy().GetLan()) {
        // With a usual cost of 3 and an energy of 2 this is skipped, and the answer stays 3, more
        // than the side can pay.
        cost = DealCardPower34::GetUseNum(SharedFrom(this), actor);
    }
    // `extraUse` may be negative: a base cost of 1 with a change of -3 would otherwise give -2.
    return std::max(0, cost);
}

void CardModel::OpExtraUse(int change) {
    extraUse += change;
    if (uiCtr) uiCtr->OpExtraUse();
}

int CardModel::GetExtraUse() const { return extraUse; }

const PowerList& CardModel::GetPowers() const {
    const PowerList& own = JsonCardModel::GetPowers();
    // Without extras the base list is handed out as it is, and nothing is copied.
    return extraPower.empty() && keywordPowers.empty() ? own : GetRealPower(own);
}

const PowerList& CardModel::GetRealPower(const PowerList& base) const {
    // The list is rebuilt at each call and returned by reference, so a caller that wants to keep
    // it must copy it.
    realInfo = base;
    realInfo.insert(realInfo.end(), extraPower.begin(), extraPower.end());
    for (const auto& power : keywordPowers) {
        // Only keywords are compared by type. An added power stays in the list even if `base` has
        // one of the same type.
        if (BattleEffectModel::HaveBattleEffect(realInfo, power->EffectType) < 0) realInfo.push_back(power);
    }
    return realInfo;
}

void CardModel::AddPower(const Shared<BattleEffectModel>& power) {
    if (BattleEffectModel::HaveBattleEffect(extraPower, power->EffectType) >= 0) return;
    extraPower.push_back(power);
    if (uiCtr) uiCtr->DoUpgradeAnim();
}

std::vector<std::string> CardModel::GetCardExtraDesc(const Shared<CardModel>& card, const Ref<BattleActorCtr>& actor) {
    // A copy, so that a later call to `GetRealPower` while the lines are made cannot change the
    // list under them.
    const PowerList extras = card->GetRealPower({});
    return DealCardPowerFactroy::GetPowersDescInfo(extras, actor);
}

void CardModel::OpSpecialPower(eCardSpecialPower keyword) {
    // The ids and the powers grow together, one of each per keyword, so this check keeps both
    // lists free of duplicates.
    if (HaveSpecialAddPower(keyword)) return;
    extraEffectIds.push_back(keyword);
    keywordPowers.push_back(GetShiBeiEffect(keyword));
}

void CardModel::OpSpecialPowers(const std::vector<eCardSpecialPower>& keywords) {
    for (const eCardSpecialPower keyword : keywords) OpSpecialPower(keyword);
}

const std::vector<eCardSpecialPower>& CardModel::GetSpecialPower() const { return extraEffectIds; }

bool CardModel::HaveSpecialAddPower(eCardSpecialPower keyword) const { return Contains(extraEffectIds, keyword); }

Shared<BattleEffectModel> CardModel::GetShiBeiEffect(eCardSpecialPower keyword) {
    auto power = MakeShared<BattleEffectModel>(ToInt(keyword));
    // The defaults suit a keyword that acts on its owner at once. PoJia turns the target to the
    // other side below, and keywords without a branch get no value.
    power->SetTriggerTime(eTriggerCondition::Now).SetOpActor(eActorType::Self);
    if (keyword == eCardSpecialPower::XiXue) {
        power->SetEffectValueInfo(ToInt(eEffectValueType::Normal), eActorType::Self, kKeywordShare);
    } else if (keyword == eCardSpecialPower::PoJia) {
        power->SetOpActor(eActorType::Other);
        power->SetEffectValueInfo(ToInt(eEffectValueType::Hujia), eActorType::Other, kKeywordShare);
    }
    return power;
}

bool CardModel::GetHaveLevel() const { return haveLevel; }

void CardModel::SetHaveLevel(bool upgraded) { haveLevel = upgraded; }

std::string CardModel::UpgradeLevel() {
    // A card has one upgrade only; a second call changes nothing and returns the refusal as its
    // text.
    if (haveLevel) return I18n::GetText("武学已经满级，无法修炼");
    haveLevel = true;
    if (uiCtr) uiCtr->UpdateLevel();
    return I18n::GetText("修炼武学: ") + KTool::ChangeStrColor(GetName(), ColorConst::GreenLow) + I18n::GetText("成功");
}

void CardModel::OpBattlingSpeicalEffect(eCardSpeicalType mark, bool remove) {
    listSpeical = remove ? listSpeical & ~BitOf(mark) : listSpeical | BitOf(mark);
    // Whichever mark has changed, the view is given the present state of `IsAllType`.
    if (uiCtr) uiCtr->UpdateAllCardUI(HaveBattleSpeicalEffect(eCardSpeicalType::IsAllType));
}

bool CardModel::HaveBattleSpeicalEffect(eCardSpeicalType mark) const { return (listSpeical & BitOf(mark)) != 0; }

void CardModel::IceInfo() {
    OpBattlingSpeicalEffect(eCardSpeicalType::Ice, false);
    if (uiCtr) uiCtr->IceInfo();
}

void CardModel::SaveCardClearInfo() {
    OpBattlingSpeicalEffect(eCardSpeicalType::Ice, true);
    if (uiCtr) uiCtr->IceShowInfo(false);
}

void CardModel::OpZhaoHuanRound(int rounds) { zhaohuanExtraRound = rounds; }

int CardModel::GetZhaoHuanRound() const { return zhaohuanExtraRound; }

void CardModel::SetHurtTypeNoIdle(eHurtType type) {
    hurtType = type;
    if (uiCtr) uiCtr->SetEffectNoIdle();
}

eHurtType CardModel::GetHurtType() const { return hurtType; }

void CardModel::PlayCard(bool withAnim, int count) {
    // The plays are counted even when no animation is wanted or no view exists.
    playCount += count;
    if (withAnim && uiCtr) uiCtr->PlayCard();
}

int CardModel::GetPlayCount() const { return playCount; }

void CardModel::TimingCard(const Value& info) {
    if (Gen() && Gen()->timing == eTimingType::GetBuff) {
        const Shared<Buff> buff = TimingInfo::BuffOf(info);
        // A missing buff, or one of another type than the card waits for, leaves both counters
        // alone.
        if (buff && buff->GetBuffType() == static_cast<int>(Gen()->timingValue))
            CountTiming(buff->GetStack(BuffUse::Peek));
    } else if (const auto hit = info.TryAs<AttackInfo>()) {
        // Hits without damage are left out: hits of 4, 0 and 6 give a count of 2 and a sum of 10.
        // A plain number is counted even when it is 0.
        if (hit->damage != 0) CountTiming(hit->damage);
    } else {
        CountTiming(KTool::TranToInt(info));
    }
}

int CardModel::GetTimingCount() const { return timingCount; }

int CardModel::GetTimingRecoreInfo() const { return timingRecordInfo; }

void CardModel::ClearExtraInfo() {
    JsonCardModel::ClearExtraInfo();
    extraUse = 0;
    zhaohuanExtraRound = 0;
    timingCount = 0;
    timingRecordInfo = 0;
    hurtType = eHurtType::None;
    // Cleared directly and not through `OpBattlingSpeicalEffect`, so the view is not told of the
    // lost marks here.
    listSpeical = 0;
    isPlaying = false;
}

bool CardModel::ChangesOwnCost(int effectType) const {
    const auto power = GetBattleEffect(effectType);
    // A card without a power of that type answers false, and its cost is left alone.
    return power && power->GetVariType(true) == eVariType::None;
}

void CardModel::CountTiming(int amount) {
    ++timingCount;
    timingRecordInfo += amount;
}

}  // namespace selvarn
