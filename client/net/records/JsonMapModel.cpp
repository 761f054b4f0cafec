/*
 * Draws the modifiers of a treasure map from its seed, and supplies what a map shows in place of
 * other goods: its own quality as the frame, the row's name as the number and the affixes as the
 * description. `GetMapAffix` draws once through `DrawAffixes` and keeps the result, unless
 * `SetMapAffix` has put given rows there before.
 */
#include "client/net/records/JsonMapModel.h"

#include <algorithm>

#include "client/core/KApp.h"
#include "client/core/tools/KTool.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "client/tables/goods/TplItem.h"
#include "client/ui/KExtend.h"

namespace selvarn {
namespace {

constexpr int kFewestDebuffs = 2;
constexpr int kAffixGapSize = 5;

}  // namespace

JsonMapModel::JsonMapModel(int tid, int num) : JsonItemModel(tid, num) {}

JsonMapModel::JsonMapModel(const JsonMapModel& other) = default;

MapAffixes JsonMapModel::DrawAffixes(int dreamId, std::int64_t seed, int debuffCount) {
    // The buff and the debuffs share one generator, so the order of the two draws is part of what
    // the seed fixes.
    const auto random = KTool::GetRandom(seed);
    const auto buffs = TplMapAffix::GetAffix(dreamId, true);
    const auto debuffs = TplMapAffix::GetAffix(dreamId, false);

    MapAffixes affixes;
    if (!buffs.empty()) {
        const auto& buff = buffs[KTool::RangeInt(static_cast<int>(buffs.size()), random)];
        affixes.Add(buff->type, buff);
    }
    for (const int index : KTool::RangeIntMore(static_cast<int>(debuffs.size()), debuffCount, random)) {
        const auto& debuff = debuffs[index];
        // A debuff whose type is taken is dropped without a redraw, so the result can hold fewer
        // than `debuffCount`.
        if (!affixes.Contains(debuff->type)) affixes.Add(debuff->type, debuff);
    }
    return affixes;
}

std::string JsonMapModel::GetAffixDesc(const MapAffixes& affixes) {
    std::string text;
    for (const auto& [type, affix] : affixes) {
        if (!text.empty()) text += KExtend::ChangeSize("\r\n\r\n", kAffixGapSize);
        text += "·" + affix->desc;
    }
    return text;
}

std::string JsonMapModel::GetGoodNum() const { return Tpl()->name; }

int JsonMapModel::GetBgIndex() const { return static_cast<int>(Quality); }

Shared<TplItem> JsonMapModel::Tpl() const {
    // A `Tid` of 3 and one of 103 both lead to row 103.
    if (!tpl) tpl = TplItem::GetTpl(GetTid() + MapAdd);
    return tpl;
}

eFiveQuationType JsonMapModel::GetGoodQuality() const { return Quality; }

std::string JsonMapModel::GetDesc() const { return GetAffixDesc(GetMapAffix()); }

int JsonMapModel::GetTid() const { return Tid < MapAdd ? Tid : Tid - MapAdd; }

int JsonMapModel::GetStar() const { return Star; }

int JsonMapModel::GetNeedAp() const { return Star + 1; }

bool JsonMapModel::IsCan() const { return Time >= KApp::GetNowTimeLong(); }

const MapAffixes& JsonMapModel::GetMapAffix() const {
    if (!dicMapAffix) {
        // A quality value of 5 asks for 4 debuffs, and values up to 3 ask for 2.
        dicMapAffix = DrawAffixes(GetTid(), Seed, std::max(static_cast<int>(Quality) - 1, kFewestDebuffs));
    }
    return *dicMapAffix;
}

void JsonMapModel::SetMapAffix(const std::vector<int>& affixIds) {
    // Filled even when no id has a row, which keeps `GetMapAffix` from drawing.
    dicMapAffix = MapAffixes();
    for (const int id : affixIds) {
        if (const auto affix = TplMapAffix::GetTpl(id)) dicMapAffix->Set(affix->type, affix);
    }
}

}  // namespace selvarn
