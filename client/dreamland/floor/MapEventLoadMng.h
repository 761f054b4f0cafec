#pragma once

#include <map>

#include "client/core/Singleton.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class MapEventData;
enum class eMapEventType;

/// The catalogue of map events: a prototype for each row of their table.
class MapEventLoadMng : public Singleton<MapEventLoadMng> {
public:
    /// The tables must be loaded.
    void Init();
    /// A new event of that kind. A fight needs no row; for any other kind without one, it logs that and gives none.
    Shared<MapEventData> GetDate(eMapEventType type);

private:
    friend Singleton;
    MapEventLoadMng() = default;

    void InitMapEventData();

    std::map<eMapEventType, Shared<MapEventData>> dicAllEvent;
};

}  // namespace selvarn
