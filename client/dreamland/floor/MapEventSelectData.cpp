/*
 * Fills in an option's fields; the setters return the object itself, so that calls can be chained.
 */
#include "client/dreamland/floor/MapEventSelectData.h"

namespace selvarn {

MapEventSelectData::MapEventSelectData() {}

MapEventSelectData::MapEventSelectData(int /*id*/) {}

MapEventSelectData& MapEventSelectData::SetEffectType(eMapEventEffectType type) {
    EffectType = type;
    return *this;
}

// Sets the number along with the kind. The overload without a value leaves the earlier number in
// place.
MapEventSelectData& MapEventSelectData::SetEffectType(eMapEventEffectType type, int value) {
    EffectIdOrPower = value;
    return SetEffectType(type);
}

MapEventSelectData& MapEventSelectData::SetEffectArea(ePowerArea area) {
    EffectArea = area;
    return *this;
}

// With a count of 10 and a scale of 5, an event finished twice before costs 20.
MapEventSelectData& MapEventSelectData::SetUseInfo(eMapEventUseType type, int useCount, int scale) {
    UseType = type;
    UseCount = useCount;
    UseAddScale = scale;
    return *this;
}

MapEventSelectData& MapEventSelectData::SetTexDescInfo(std::string text) {
    TexDesc = std::move(text);
    return *this;
}

MapEventSelectData& MapEventSelectData::SetBtnDescInfo(std::string text) {
    BtnDesc = std::move(text);
    return *this;
}

}  // namespace selvarn
