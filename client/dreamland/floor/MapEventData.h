#pragma once

#include <optional>
#include <string>
#include <vector>

#include "client/tables/DreamEnums.h"
#include "engine/base/lifetime/Object.h"
#include "engine/base/lifetime/Shared.h"
#include "engine/json/NameKeyedMap.h"

namespace selvarn {

class CacheOpInfo;
class MapBattteInfo;
class MapEventSelectData;
class TplMapEvent;

/// The ids that a shop still has on sale, for each of its tabs.
using ShopStock = NameKeyedMap<eMapEventEffectType, std::vector<int>>;

/// What there is to meet in a cell. Its options are not saved: the event's screen draws them from the cell's seed.
class MapEventData : public Object {
public:
    using Options = std::vector<Shared<MapEventSelectData>>;

    MapEventData();
    /// The row's id is its kind.
    explicit MapEventData(const TplMapEvent& tpl);
    /// Has options of its own, and neither an opponent nor a stock.
    MapEventData(const MapEventData& other);
    MapEventData& operator=(const MapEventData&) = delete;

    /// Starts afresh, with that row's description. The kind stays.
    void UpdateTplDate(const TplMapEvent& tpl);
    void LoadData(const CacheOpInfo& info);
    MapEventData& SetBattleInfo(Shared<MapBattteInfo> battle);

    /// Adds to `ListAllSelectData`.
    MapEventData& AddSelect(Shared<MapEventSelectData> option);
    MapEventData& AddSelect(const Options& options);
    /// Offers copies of those entries of `ListAllSelectData`, after what it offers already. A wrong index throws.
    MapEventData& SetCurSelect(int index);
    MapEventData& SetCurSelect(const std::vector<int>& indexes);
    MapEventData& SetAllSelect();

    /// Whether the team has not come next to its cell yet.
    bool IsClosed() const;
    void SetState(eMapEventState state);
    /// Also counts it as finished once more.
    void FinshEvent(eMapEventState state);
    /// A shop has sold that very option from that tab; `dicIds` then lists what is left. Tickets are in the cards' tab.
    void ShopBuyInfo(eMapEventEffectType tab, const Shared<MapEventSelectData>& sold);

    eMapEventType Type = eMapEventType::None;
    /// The stories that it may be told with.
    std::vector<std::string> ListDesc;
    eMapEventState State = eMapEventState::None;
    int FinshCount = 0;
    /// None unless it is a fight.
    Shared<MapBattteInfo> BattleInfo;
    /// What it offers now, and all that it has been given.
    Options ListCurSelectData;
    Options ListAllSelectData;
    /// None until a shop has sold something.
    std::optional<ShopStock> dicIds;
};

}  // namespace selvarn
