/*
 * Changes what cards cost and words those changes. Deal alters the hand cards directly through
 * OpExtraUse, or takes a share of the side's energy. The static GetUseNum methods take another
 * path: they bind a handler to a card's power and answer what it contributes to the cost, without
 * changing anything themselves. Several keyword powers supply only their texts here.
 */
#include "client/battle/powers/handlers/CostPowers.h"

#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/powers/DealCardPowerFactroy.h"
#include "client/battle/powers/PowerTexts.h"
#include "client/battle/powers/handlers/HandPicker.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonCardModel.h"
#include "client/tables/KLangeage.h"
#include "engine/base/Strings.h"

namespace selvarn {
namespace {

/// A handler for the card's first power of that type, which it must have.
Shared<DealCardPower> BindFirst(int effectType, const Shared<JsonCardModel>& card, const Ref<BattleActorCtr>& side) {
    // The GetUseNum methods use the handler at once, so they may be asked only about a card that
    // has the power.
    return DealCardPowerFactroy::Bind(card, BattleEffectModel::HaveBattleEffect(card->GetPowers(), effectType), side);
}

int GetShareOfEnergy(float share, const Ref<BattleActorCtr>& side) {
    // Rounds up, so half of 5 energy costs 3, and a small share of a small amount still costs 1.
    // The price asked in GetUseNum and the amount taken in Deal both come from here, which keeps
    // them equal for equal energy.
    return KTool::FloatCelling(share * side->Energy().GetLan());
}

}  // namespace

std::string DealCardPowerCost::GetCostDesc(const std::string& amount) {
    // The sign of the base number turns into a word for less or more, so the amount is best passed
    // without its own sign. Zero reads as more.
    const std::string change =
        GetPowerDesc() + (GetBaseNumFloat() < 0 ? I18n::GetText("减") : I18n::GetText("加")) + amount;
    const std::string prefix = ReplaceAll(DealCardPower::getRealDescInfo(), I18n::GetText("额外"), "");
    // A value of this kind concerns the card itself, so the text names neither a target nor hand
    // cards.
    if (IsValueType(eEffectValueType::Jinhua)) return prefix + I18n::GetText("此牌消耗的") + change;

    std::string cards;
    if (GetCardVariable() != eVariType::None) {
        // With a card variable, a value of 0 stands for the whole hand rather than for a type or
        // id.
        cards = curPowerInfo->VariValue == 0 ? I18n::GetText("所有手牌")
                                             : I18n::GetText("手牌中所有的") + GetVariableName();
    }
    return prefix + getTargetOpDesc(true) + cards + I18n::GetText("消耗的") + change;
}

void DealCardPowerCost::Deal(const Ref<BattleActorCtr>& side, eActorType) {
    // Read once before the loop, so all the chosen cards get the same change even if the number
    // depends on the battle.
    const int change = GetNumInt();
    for (const auto& card : HandPicker::Find(side, *curPowerInfo, cardInfo)) card->OpExtraUse(change);
}

int DealCardPower11::GetUseNum(const Shared<JsonCardModel>& card, const Ref<BattleActorCtr>& side) {
    return BindFirst(kType, card, side)->GetNumInt();
}

std::string DealCardPower11::getRealDescInfo() {
    const std::string amount = getNumDesc();
    // GetCostDesc already says less or more, so -2 becomes a plain 2. An amount that does not
    // parse as a whole number is kept as it is.
    const std::optional<int> number = ParseInt(amount);
    return GetCostDesc(number ? std::to_string(std::abs(*number)) : amount);
}

int DealCardPower12::GetUseNum(const Shared<JsonCardModel>& card, const Ref<BattleActorCtr>& side) {
    return BindFirst(kType, card, side)->GetNumInt();
}

std::string DealCardPower12::getRealDescInfo() { return GetCostDesc(getNumDesc()); }

std::string DealCardPower27::getRealDescInfo() {
    return I18n::GetText("打出此牌时，优先将怒气当作真气使用，每点怒气相当于2点真气");
}

std::string DealCardPower29::GetRealInfo() {
    return PowerTexts::Keyword("共鸣") + I18n::GetText(":每打出一张同职业卡牌，此牌消耗的") + GetCutDesc();
}

std::string DealCardPower29::GetCutDesc() {
    // The player's heroes decide which of the two resources is named, not the card. The amounts
    // are fixed parts of the text, so they do not follow a change of the rule by themselves.
    return I18n::GetText(DreamPlayerMng::Instance().heroes.GetIsMpFaction() ? "真气-2" : "怒气-1");
}

std::string DealCardPower29::getRealDescInfo() { return PowerTexts::Keyword("共鸣"); }

std::string DealCardPower29::GetExplainInfo(const std::string& previous) {
    // Without a card, or with one that has no faction, the text falls back to the general words
    // for a card of the same faction.
    const eCardFaction faction = cardInfo ? cardInfo->GetFaction() : eCardFaction::None;
    const std::string kind = faction == eCardFaction::None ? I18n::GetText("同职业")
                                                           : PowerTexts::Highlight(KLangeage::TranInfoToStr(faction));
    return ExplainWith(previous, getRealDescInfo() + I18n::GetText(":每打出一张") + kind +
                                     I18n::GetText("卡牌，此牌消耗的") + GetCutDesc());
}

std::string DealCardPower29::GetEffectName() { return getRealDescInfo(); }

int DealCardPower34::GetUseNum(const Shared<JsonCardModel>& card, const Ref<BattleActorCtr>& side) {
    // Depends on the energy at the moment of asking, so an answer kept from earlier goes stale
    // once energy is gained or spent.
    return GetShareOfEnergy(BindFirst(kType, card, side)->GetBaseNumFloat(), side);
}

std::string DealCardPower34::getRealDescInfo() { return PowerTexts::Keyword("竭力"); }

std::string DealCardPower34::GetExplainInfo(const std::string& previous) {
    return ExplainWith(previous, getRealDescInfo() + I18n::GetText(":失去") + GetPercentDesc() + GetPowerDesc());
}

void DealCardPower34::Deal(const Ref<BattleActorCtr>& side, eActorType type) {
    // Taken before any energy leaves. Computed again after OpLan it would be a share of the rest:
    // half of 8 is 4, but half of the remaining 4 is only 2.
    const int spent = GetShareOfEnergy(GetBaseNumFloat(), side);
    // A card pays this as its cost, after its powers.
    if (skillInfo) {
        side->Energy().OpLan(-spent);
        side->Energy().ActorUseLan(spent);
    }
    // The loss is recorded as a negative number in both cases, also when the energy itself does
    // not leave here.
    RecordEnergy(side, type, -spent);
}

std::string DealCardPower49::getRealDescInfo() { return PowerTexts::Keyword("混乱"); }

std::string DealCardPower49::GetExplainInfo(const std::string& previous) {
    return ExplainWith(previous, getRealDescInfo() + ':' + I18n::GetText("所有手牌的费用随机变化"));
}

void DealCardPower49::Deal(const Ref<BattleActorCtr>& side, eActorType) {
    for (const auto& card : side->Cards().GetListHand()) {
        const int cost = card->GetUseValueHaveActor(side, false);
        // The draw is centred on the present cost. At a cost of 3 it takes one of the seven values
        // 0 to 6 and subtracts 3, so the change lies between -3 and 3 and the card ends between 0
        // and 6. A card that costs 0 stays at 0.
        card->OpExtraUse(KTool::RangeInt(2 * cost + 1) - cost);
    }
}

std::string DealCardPower52::GetRealInfo() {
    return PowerTexts::Keyword("透支") + I18n::GetText(":当怒气不足时，可透支使用怒气");
}

std::string DealCardPower52::getRealDescInfo() { return PowerTexts::Keyword("透支"); }

std::string DealCardPower52::GetExplainInfo(const std::string& previous) {
    return ExplainWith(previous, GetRealInfo());
}

// Static, so the wording can be had without a bound power; GetExplainInfo reuses it, which keeps
// the two the same.
std::string DealCardPower55::GetRealInfo() {
    return PowerTexts::Keyword("聚气") + ":每消耗X真气，此牌消耗的真气减少X/2";
}

std::string DealCardPower55::getRealDescInfo() { return PowerTexts::Keyword("聚气"); }

std::string DealCardPower55::GetExplainInfo(const std::string& previous) {
    return ExplainWith(previous, GetRealInfo());
}

std::string DealCardPower55::GetEffectName() { return getRealDescInfo(); }

}  // namespace selvarn
