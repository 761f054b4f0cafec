#pragma once

#include <cstdint>
#include <string>

#include "engine/base/lifetime/Delegate.h"

namespace selvarn {

class MapEventSelectData;
enum class GainStyle;
enum class eMapEventEffectType;

/// Carries out the options of map events, with a picker where the player has to pick something first.
///
/// `seed` is the cell's, so that it always offers the same. `hight` raises the chance of good cards.
class EventPickers {
public:
    EventPickers() = delete;

    /// Gets a text to show, which is often empty. It may be empty itself, and still runs when the effect was fatal.
    using Finish = Action<const std::string&>;

    /// How many cards and pieces a choice offers, before the run's affixes.
    static constexpr int SelectCardNum = 2;
    static constexpr int SelectEquipNum = 3;

    /// Any option; paying for it is the caller's business. `finish` runs at once, or after the player has picked.
    static void DealEventEffect(const MapEventSelectData& data, GainStyle style, const Finish& finish,
                                std::int64_t seed, float hight = 0);
    /// Opens the effect's picker. `AddCardPower` has none here, and so never finishes.
    static void DealSpecialEventEffect(eMapEventEffectType type, const Finish& finish, std::int64_t seed,
                                       float hight = 0);
};

}  // namespace selvarn
