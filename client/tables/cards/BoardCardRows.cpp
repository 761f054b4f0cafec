/*
 * Works out what the rows of summons and formations mean in play: rounds, costs, powers and the
 * starts on offer. A summon turns its columns into two power lists on first use, plain and
 * upgraded, and keeps them in the row. A formation computes its answers afresh from its columns at
 * each call.
 */
#include "client/tables/cards/BoardCardRows.h"

#include <algorithm>

#include <fmt/format.h>

#include "client/core/tools/KTool.h"
#include "client/tables/cards/EffectChange.h"
#include "client/tables/cards/TplCard.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"

namespace selvarn {

// Without this registration `MakeList` would throw when loading reaches the table of summons.
SELVARN_TABLE(TplCardSummon);

std::string TplCardSummon::GetTplName() const { return "card_summon"; }

// A row with 2 rounds lasts 4 at star 3.
int TplCardSummon::GetRealRound(int star) const { return star + round - 1; }

int TplCardSummon::GetPower(int power, bool upgraded) const {
    return upgraded && upgrade == EffectChange::kSetCost ? KTool::FloatCelling(upgradeValue) : power;
}

// An empty `curModel` marks the lists as not yet built. Building always adds a power to it, so
// that happens once per row. The returned list belongs to the row and lives no longer than it.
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
    // Stores a copy, since `LevelChange` below alters `power` itself and must not reach the plain
    // version.
    curModel.push_back(MakeShared<BattleEffectModel>(power));
    std::string fault = power.FindFault();

    LevelChange(power);
    nexModel.push_back(MakeShared<BattleEffectModel>(power));
    if (upgrade == EffectChange::SetPowerCode(2)) {
        nexModel.push_back(MakeShared<BattleEffectModel>(EffectChange{upgrade, upgradeValue}.GetWholeValue()));
    }
    // The last upgraded power is the added one if there is one, otherwise the changed one. A fault
    // of the plain power takes precedence, and a faulty row keeps its lists.
    if (fault.empty()) fault = nexModel.back()->FindFault();
    if (!fault.empty()) Log::Error("tpl_card_summon row {}: {}", id, fault);
}

// Growth comes first: a damage of 8 becomes 8 * 1.5 = 12. Each call multiplies again, so apply it
// once to a fresh copy.
void TplCardSummon::LevelChange(BattleEffectModel& model) const {
    if (upgrade == EffectChange::kGrow && model.GrowsByDefault()) model.NowEffectValue *= 1 + defaultScale;
    EffectChange{upgrade, upgradeValue}.Replace(1, model);
}

// May build the lists, which is why it is not const.
bool TplCardSummon::HaveBattleEffect(int effectType, bool upgraded) {
    return BattleEffectModel::HaveBattleEffect(GetEffectModel(upgraded), effectType) >= 0;
}

SELVARN_TABLE(TplCardFormation);

std::string TplCardFormation::GetTplName() const { return "card_formation"; }

// At least 1, because other methods divide by it.
int TplCardFormation::GetInterval() const { return std::max(1, numInterval); }

// Never below zero: a lowest start of 1 with a step of 2 becomes 0 when upgraded, not -1.
int TplCardFormation::GetMin(bool upgraded) const { return std::max(0, upgraded ? numMin - GetInterval() : numMin); }

int TplCardFormation::GetMax(bool upgraded) const { return std::max(0, upgraded ? numMax - GetInterval() : numMax); }

// Starts from 2 to 6 in steps of 2 turn "X" into "(2/4/6)", and into "(0/2/4)" when upgraded. The
// division rounds down, so a remainder smaller than a step offers no further start.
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
