#pragma once

#include "client/core/Singleton.h"
#include "client/tables/DreamEnums.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class MapEventData;
class SeededRandom;

/// Makes map events, and draws the kinds of a floor's free cells. Each draw makes its kind rarer on that floor.
class MapEventGenMng : public Singleton<MapEventGenMng> {
public:
    void Init();
    /// Fills the weights for a new floor of a dreamland with that many main heroes.
    void Reset(int heroLength);

    /// By `random`, or else by the global generator. Logs an error and gives `None` when no weight is left.
    eMapEventType RangeEvent(const Shared<SeededRandom>& random);
    /// An event of a drawn kind, but never a run's second contract.
    Shared<MapEventData> RangeEventInfo(const Shared<SeededRandom>& random);

    /// A new, closed event; none for a kind that the catalogue lacks.
    Shared<MapEventData> GetEvent(eMapEventType type) const;
    Shared<MapEventData> getAltarEvent() const;

private:
    friend Singleton;
    MapEventGenMng() = default;

    void InitBaseRange();

    // Their order is part of the draw.
    OrderedMap<eMapEventType, float> dicBaseRange;
    OrderedMap<eMapEventType, float> dicNowRangeInfo;
};

}  // namespace selvarn
