#include "client/tables/cards/BoardCardRows.h"

#include <algorithm>

#include <fmt/format.h>

#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/powers/DealCardPowerFactroy.h"
#include "client/battle/powers/handlers/KeywordPowers.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/tables/cards/EffectChange.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "client/ui/ColorConst.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"

namespace selvarn {

SELVARN_TABLE(TplCardSummon);

std::string TplCardSummon::GetTplName() const { return "card_summon"; }

int TplCardSummon::GetRealRound(int star) const { return star + round - 1; }

int TplCardSummon::GetPower(int power, bool upgraded) const {
    return upgraded && upgrade == EffectChange::kSetCost ? KTool::FloatCelling(upgradeValue) : power;
}

const PowerList& TplCardSummon::GetEffectModel(bool upgraded) {
    if (curModel.empty()) BuildEffectModels();
    return upgraded ? nexModel : curModel;
}

void TplCardSummon::BuildEffectModels() {
    BattleEffectModel power(effect);
    power.SetOpActor(target)
        .SetTriggerTime(trigger)
        .SetEffectValueInfo(numType, numTarget, num)
        .SetVariType(variType, vari);
    curModel.push_back(MakeShared<BattleEffectModel>(power));
    std::string fault = power.FindFault();

    LevelChange(power);
    nexModel.push_back(MakeShared<BattleEffectModel>(power));
    if (upgrade == EffectChange::SetPowerCode(2)) {
        nexModel.push_back(MakeShared<BattleEffectModel>(EffectChange{upgrade, upgradeValue}.GetWholeValue()));
    }
    if (fault.empty()) fault = nexModel.back()->FindFault();
    if (!fault.empty()) Log::Error("tpl_card_summon row {}: {}", id, fault);
}

void TplCardSummon::LevelChange(BattleEffectModel& model) const {
    if (upgrade == EffectChange::kGrow && model.GrowsByDefault()) model.NowEffectValue *= 1 + defaultScale;
    EffectChange{upgrade, upgradeValue}.Replace(1, model);
}

bool TplCardSummon::HaveBattleEffect(int effectType, bool upgraded) {
    return BattleEffectModel::HaveBattleEffect(GetEffectModel(upgraded), effectType) >= 0;
}

std::string TplCardSummon::GetNum(const Ref<BattleActorCtr>& actor, bool upgraded) {
    const auto power = GetEffectModel(upgraded).front();
    const auto handler = DealCardPowerFactroy::GetDeal(power->EffectType);
    if (!handler) return "?";
    handler->Init(power, actor);
    return handler->getNumDesc();
}

std::vector<std::string> TplCardSummon::GetDescInfo(const Ref<BattleActorCtr>& actor, int star, bool upgraded) {
    const bool isMp = actor ? actor->GetIsMpFaction() : DreamPlayerMng::Instance().GetIsMpFaction();
    std::string text = DealCardPowerFactroy::CheckLan(I18n::GetText("召唤") + name + ':' + desc, isMp);
    if (Contains(text, "X")) text = ReplaceAll(text, Contains(text, "XX") ? "XX" : "X", GetNum(actor, upgraded));

    std::vector<std::string> lines = {TplMapEvent::TranInfoStr(text, ColorConst::cardDescRed)};
    if (const PowerList& powers = GetEffectModel(upgraded); powers.size() > 1) {
        lines.push_back(DealCardPowerFactroy::GetBattleEffectModelDesc(actor, powers[1]));
    }
    const std::string rounds = I18n::GetText("持续") + std::to_string(GetRealRound(star)) + I18n::GetText("回合");
    lines.push_back(KTool::ChangeStrColor(rounds, ColorConst::cardDescRed));
    lines.push_back(KTool::ChangeStrColor(I18n::GetText("移除此卡"), ColorConst::cardDescRed));
    return lines;
}

std::vector<std::string> TplCardSummon::GetExplainInfo(const Ref<BattleActorCtr>& actor, bool upgraded) {
    std::vector<std::string> lines = {DealCardPower15::GetExplainInfoH()};
    for (const auto& power : GetEffectModel(upgraded)) {
        std::string line = DealCardPowerFactroy::GetBattleEffectExplainInfo(actor, power);
        if (!line.empty() && !Contains(lines, line)) lines.push_back(std::move(line));
    }
    return lines;
}

SELVARN_TABLE(TplCardFormation);

std::string TplCardFormation::GetTplName() const { return "card_formation"; }

int TplCardFormation::GetInterval() const { return std::max(1, numInterval); }

int TplCardFormation::GetMin(bool upgraded) const { return std::max(0, upgraded ? numMin - GetInterval() : numMin); }

int TplCardFormation::GetMax(bool upgraded) const { return std::max(0, upgraded ? numMax - GetInterval() : numMax); }

std::string TplCardFormation::GetDesc(bool upgraded) const {
    const int lowest = GetMin(upgraded);
    const int steps = (GetMax(upgraded) - lowest) / GetInterval();
    std::vector<int> starts;
    for (int step = 0; step <= steps; ++step) starts.push_back(lowest + step * GetInterval());
    return ReplaceAll(desc, "X", fmt::format("({})", fmt::join(starts, "/")));
}

int TplCardFormation::GetDefaultStar() const { return TplCard::MaxStar - (numMax - numMin) / GetInterval() + 1; }

SELVARN_TABLE(TplCardCounter);

std::string TplCardCounter::GetTplName() const { return "card_counter"; }

std::string TplCardCounter::GetDesc() const { return ""; }

}  // namespace selvarn
