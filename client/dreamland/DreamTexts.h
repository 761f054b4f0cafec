#pragma once

#include <string>

#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class EquipModel;
class MapEventSelectData;
enum class eMapEventEffectType;

/// The texts of map events and of a run's numbers, which speak of its own food and energy. All come translated.
class DreamTexts {
public:
    DreamTexts() = delete;

    static std::string TranInfoToStr(const Shared<EquipModel>& equip);
    /// The short label of an effect.
    static std::string TraneEventEffectTypeToStr(eMapEventEffectType type);
    /// The tooltip of the run's number that the effect changes.
    static std::string TranDreamDescStr(eMapEventEffectType type);
    /// An option's label, with its amount where it has one.
    static std::string TransMapEventDataToStr(const MapEventSelectData& data);
};

}  // namespace selvarn
