/*
 * Adds buffs to a side, spends or scales the ones it bears, makes poison tick, or clears them, and
 * words the matching card texts. Each handler reads its own record in curPowerInfo, where
 * VariValue is a buff id for one power and a buff type for another, so the variable type is tested
 * before an effect relies on it. Deal changes the battle through BuffTool or the side's Buffs(),
 * while the text methods build strings from the same numbers.
 */
#include "client/battle/powers/handlers/BuffPowers.h"

#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/powers/DealPowerResultModel.h"
#include "client/battle/powers/PowerTexts.h"
#include "client/battle/powers/values/CardPowerEV.h"
#include "client/battle/triggers/Buff.h"
#include "client/battle/triggers/BuffTool.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonCardModel.h"
#include "client/tables/cards/TplBuff.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"

namespace selvarn {
namespace {

constexpr int kBuffPower = 10;

}  // namespace

Shared<TplBuff> DealCardPower10::GetTplBuff(const Shared<JsonCardModel>& card, const Ref<BattleActorCtr>&) {
    const auto power = card->GetBattleEffect(kBuffPower);
    // None comes back when the card lacks this power, when its variable is not a buff id, or when
    // the table has no such row.
    return power && power->GetVariType(true) == eVariType::BuffId ? TplBuff::GetTplById(power->VariValue) : nullptr;
}

std::string DealCardPower10::getRealDescInfo() {
    const auto row = TplBuff::GetTplById(curPowerInfo->VariValue);
    if (!row) return DealCardPower::getRealDescInfo();

    std::string text;
    if (IsValueType(eEffectValueType::Normal)) {
        const std::string target = getTargetOpDesc(true);
        text = (target.empty() ? "" : I18n::GetText("使") + target) + I18n::GetText("获得");
    } else {
        text = DealCardPower::getRealDescInfo() + I18n::GetText("对") + getTargetOpDesc(false) +
               (IsValueType(eEffectValueType::Jinhua) ? I18n::GetText("额外施放一次") : I18n::GetText("施放"));
    }
    // The count is worded in one place only. With a Front description the name takes the base
    // number and nothing follows; otherwise the name takes the current number and ev, if there is
    // one, adds its own words behind it.
    const bool countsInFront = ev && ev->GetDescType() == eCardDescType::Front;
    text += PowerTexts::Highlight(row->GetName(countsInFront ? GetBaseNumInt() : GetNumInt()));
    return ev && !countsInFront ? text + ev->GetNumAboutDesc() : text;
}

std::string DealCardPower10::GetExplainInfo(const std::string& previous) {
    const auto row = TplBuff::GetTplById(curPowerInfo->VariValue);
    return ExplainWith(previous, row ? row->GetExplainInfo(GetNumInt()) : "");
}

void DealCardPower10::Deal(const Ref<BattleActorCtr>& side, eActorType) {
    if (curPowerInfo->GetVariType(true) != eVariType::BuffId) {
        Log::Error("{} ({})", I18n::GetText("效果是buff,但是变量类型不是buffid?"), DescribeSource());
        return;
    }
    const auto row = TplBuff::GetTplById(curPowerInfo->VariValue);
    if (!row) return;

    int count = GetNumInt();
    // A buff for the next card counts one more when a played card grants it, so a number of 1
    // gives 2.
    if (ReturnResultModel->isPlayCard && row->IsNextCard()) ++count;
    // The row is shared with the table, so the count goes on a copy. A buff that adds neither
    // rounds nor stacks keeps the row's own values.
    const auto copy = MakeShared<TplBuff>(*row);
    if (copy->GetAddType() == TplBuff::kAddsRounds) {
        copy->SetRound(count);
    } else if (copy->GetAddType() == TplBuff::kAddsStacks) {
        copy->SetStack(count);
    }
    BuffTool::AddBuff(copy, side->IsUser());
}

std::string DealCardPower35::getRealDescInfo() { return PowerTexts::Keyword("点燃"); }

std::string DealCardPower35::GetExplainInfo(const std::string& previous) {
    return ExplainWith(previous, getRealDescInfo() + I18n::GetText(":移除对手所有灼烧层数"));
}

void DealCardPower35::Deal(const Ref<BattleActorCtr>& side, eActorType) {
    side->Buffs().DealBuff(TplBuff::fireType, GetNumInt());
}

std::string DealCardPower36::TraBuffTypeToNameStr(int buffType) {
    std::string name;
    for (const auto& row : TplBuff::GetAll()) {
        // Later matches overwrite earlier ones, so stopping at the first would change the name
        // wherever rows of one type differ.
        if (row->type == buffType) name = row->name;
    }
    return name;
}

std::string DealCardPower36::getRealDescInfo() {
    return I18n::GetText("使") + getTargetOpDesc(false) + I18n::GetText("当前的") +
           TraBuffTypeToNameStr(curPowerInfo->VariValue) + I18n::GetText("层数") +
           PowerTexts::Highlight('x' + FormatFloat(GetBaseNumFloat() + 1));
}

void DealCardPower36::Deal(const Ref<BattleActorCtr>& side, eActorType) {
    if (curPowerInfo->GetVariType(true) != eVariType::BuffType) return;
    for (const auto& buff : side->Buffs().GetBuffs(curPowerInfo->VariValue)) buff->StackAddScale(GetBaseNumFloat());
}

std::string DealCardPower48::getRealDescInfo() {
    const int ticks = GetNumInt();
    return DealCardPower::getRealDescInfo() + I18n::GetText("触发敌方") +
           (ticks > 1 ? std::to_string(ticks) + I18n::GetText("次") : "") + I18n::GetText("中毒效果");
}

void DealCardPower48::Deal(const Ref<BattleActorCtr>&, eActorType) {
    // The side handed in is ignored; the opponent is looked up here, and without one nothing
    // ticks.
    if (const auto opponent = GetSide(eActorType::Other))
        opponent->Buffs().DealDrugBuff(GetNumInt(), ReturnResultModel);
}

std::string DealCardPower50::getRealDescInfo() {
    return I18n::GetText("清除") + getTargetOpDesc(false) + I18n::GetText("身上所有增益、减益效果");
}

void DealCardPower50::Deal(const Ref<BattleActorCtr>& side, eActorType) { side->Buffs().ClearBuffInfo(); }

}  // namespace selvarn
