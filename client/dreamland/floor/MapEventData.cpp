/*
 * Holds what a map cell's event offers and how far it has got. A template row resets it, options
 * then gather in the full list, and selecting copies some of them by index into the list on offer.
 * A sale takes an option off that offer and writes down the ids left, while a saved record brings
 * back state, count, stock and opponent but no options.
 */
#include "client/dreamland/floor/MapEventData.h"

#include "client/dreamland/MapBattteInfo.h"
#include "client/dreamland/SavedRun.h"
#include "client/dreamland/floor/MapEventSelectData.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "engine/base/Lists.h"

namespace selvarn {
namespace {

// New objects, so a change to an option of one event doesn't show in the other. Entries must not
// be null.
MapEventData::Options CopyOf(const MapEventData::Options& options) {
    MapEventData::Options copies;
    for (const auto& option : options) copies.push_back(MakeShared<MapEventSelectData>(*option));
    return copies;
}

eMapEventEffectType ShopTabOf(const MapEventSelectData& option) {
    return option.EffectType == eMapEventEffectType::ruchangquan ? eMapEventEffectType::ConCard : option.EffectType;
}

}  // namespace

MapEventData::MapEventData() {}

MapEventData::MapEventData(const TplMapEvent& tpl) : Type(static_cast<eMapEventType>(tpl.id)) { UpdateTplDate(tpl); }

MapEventData::MapEventData(const MapEventData& other)
    : Object(other),
      Type(other.Type),
      ListDesc(other.ListDesc),
      State(other.State),
      FinshCount(other.FinshCount),
      ListCurSelectData(CopyOf(other.ListCurSelectData)),
      ListAllSelectData(CopyOf(other.ListAllSelectData)) {}

void MapEventData::UpdateTplDate(const TplMapEvent& tpl) {
    ListCurSelectData.clear();
    ListAllSelectData.clear();
    State = eMapEventState::NoOpen;
    FinshCount = 0;
    ListDesc = tpl.GetDescs();
}

void MapEventData::LoadData(const CacheOpInfo& info) {
    Type = info.type;
    if (const auto tpl = TplMapEvent::GetTpl(ToInt(Type))) UpdateTplDate(*tpl);
    // After the template, because `UpdateTplDate` sets the state to `NoOpen` and the count to 0
    // and would wipe the saved values.
    State = info.state;
    FinshCount = info.finshCount;
    dicIds = info.dicIds;
    BattleInfo = info.battleInfo;
    if (BattleInfo) BattleInfo->LoadData(info);
}

MapEventData& MapEventData::SetBattleInfo(Shared<MapBattteInfo> battle) {
    BattleInfo = std::move(battle);
    return *this;
}

MapEventData& MapEventData::AddSelect(Shared<MapEventSelectData> option) {
    ListAllSelectData.push_back(std::move(option));
    return *this;
}

MapEventData& MapEventData::AddSelect(const Options& options) {
    // A copy, since they may be its own.
    for (const auto& option : Options(options)) AddSelect(option);
    return *this;
}

MapEventData& MapEventData::SetCurSelect(int index) {
    if (!HasIndex(ListAllSelectData, index)) {
        throw Error("the event {} has no option {}", EnumName(Type), index);
    }
    // A copy per call, so an index given twice yields two separate options, and removing one from
    // the offer leaves the full list whole.
    ListCurSelectData.push_back(MakeShared<MapEventSelectData>(*ListAllSelectData[index]));
    return *this;
}

MapEventData& MapEventData::SetCurSelect(const std::vector<int>& indexes) {
    for (const int index : indexes) SetCurSelect(index);
    return *this;
}

MapEventData& MapEventData::SetAllSelect() {
    for (int index = 0; index < std::ssize(ListAllSelectData); ++index) SetCurSelect(index);
    return *this;
}

bool MapEventData::IsClosed() const { return State == eMapEventState::NoOpen || State == eMapEventState::OpenHalf; }

void MapEventData::SetState(eMapEventState state) { State = state; }

void MapEventData::FinshEvent(eMapEventState state) {
    ++FinshCount;
    SetState(state);
}

void MapEventData::ShopBuyInfo(eMapEventEffectType tab, const Shared<MapEventSelectData>& sold) {
    // After a reload the other tabs' options are drawn anew, sold ones too, so their saved lists must stay.
    const bool firstSale = !dicIds;
    if (firstSale) dicIds.emplace();
    // Even when it stays empty: a tab without a list counts as untouched.
    (*dicIds)[tab].clear();

    // The copied pointer matters when `sold` refers to an element of this very list, since erasing
    // moves entries while it is still comparing.
    std::erase(ListCurSelectData, Shared(sold));
    for (const auto& option : ListCurSelectData) {
        const eMapEventEffectType key = ShopTabOf(*option);
        std::vector<int>& ids = (*dicIds)[key];
        // Selling 5 from a tab holding 5 and 6 while another holds 9 records 6 and 9 on the first
        // sale. Later sales refill the sold tab's list alone.
        if (firstSale || key == tab) ids.push_back(option->EffectIdOrPower);
    }
}

}  // namespace selvarn
