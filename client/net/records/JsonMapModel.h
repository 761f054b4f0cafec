#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "client/net/records/JsonItemModel.h"

namespace selvarn {

class TplMapAffix;

/// The modifiers of a run by their type, in the order in which they were drawn.
using MapAffixes = OrderedMap<int, Shared<TplMapAffix>>;

/// A treasure map: the way into one run of a dreamland. `Tid` is its goods id or the dreamland's own id.
class JsonMapModel : public JsonItemModel {
public:
    /// Turns a dreamland's id into the goods id of its maps.
    static constexpr int MapAdd = 100;

    explicit JsonMapModel(int tid = 0, int num = 0);
    /// The same map, with the affixes that it has by now.
    JsonMapModel(const JsonMapModel& other);

    /// One buff, and then up to `debuffCount` debuffs of other types. A seed always gives the same ones.
    static MapAffixes DrawAffixes(int dreamId, std::int64_t seed, int debuffCount);
    /// A bulleted list.
    static std::string GetAffixDesc(const MapAffixes& affixes);

    /// Its name, where other goods show their count.
    std::string GetGoodNum() const override;
    int GetBgIndex() const override;
    Shared<TplItem> Tpl() const override;
    eFiveQuationType GetGoodQuality() const override;
    std::string GetDesc() const override;

    /// The dreamland's id.
    int GetTid() const;
    int GetStar() const;
    /// The stamina that a run on it takes.
    int GetNeedAp() const;
    /// Whether it has not expired.
    bool IsCan() const;

    /// Drawn at the first call; a later change of seed or quality does not reach them.
    const MapAffixes& GetMapAffix() const;
    /// Replaces the affixes by these rows. An id without a row is left out.
    void SetMapAffix(const std::vector<int>& affixIds);

    eFiveQuationType Quality = eFiveQuationType::White;
    /// The difficulty of the run.
    int Star = 0;
    /// Of the affixes and of the run.
    std::int64_t Seed = 0;
    /// The last second in which it can be used.
    std::int64_t Time = 0;
    SELVARN_JSON_DERIVED(JsonItemModel, Quality, Star, Seed, Time);

private:
    mutable std::optional<MapAffixes> dicMapAffix;
};

}  // namespace selvarn
