#pragma once

#include <cstdint>
#include <string>

#include "client/tables/DreamEnums.h"
#include "client/tables/dreamland/TplMapEvent.h"

namespace selvarn {

enum class GainStyle;

/// The effects of map events that need no pick, and the choices of their rows. `EventPickers` carries out the others.
class MapEventDealMng {
public:
    MapEventDealMng() = delete;

    /// Returns the text to show. An effect on health may end the run. `seed` is the cell's.
    static std::string DealEventEffect(eMapEventEffectType type, int power, GainStyle style, std::int64_t seed);
    /// After a reconnection: asks again for a ticket that is in the run's bag, and that the account has not got.
    static void ClaimLostTicket();

    // Effects and their descriptions both use these, so that the number promised is the number given.

    /// Rounded up.
    static int PercentOf(int percent, int whole);
    /// Points of rage, in the energy that the run pays with.
    static int ToRunEnergy(int points);

    /// Whether the player has to pick something first.
    static bool EventTypeIsSpecial(eMapEventEffectType type);

    // The choices of a row. `index` is 1 or 2, and anything else means the third.

    static const TplMapEvent::Result& GetEventSelect(const TplMapEvent& event, int index);
    static std::string GetEventNormalSelectDesc(const TplMapEvent& event, int index);
};

}  // namespace selvarn
