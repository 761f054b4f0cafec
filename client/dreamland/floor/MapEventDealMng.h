#pragma once

#include <cstdint>
#include <string>

#include "client/tables/DreamEnums.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "engine/base/lifetime/Delegate.h"

namespace selvarn {

class MapEventSelectData;
class TplNpc;

/// Carries out the options of map events, and puts their results into words.
///
/// `state` is the style in which a change is shown, as `DreamMapMng::ChangePropertyWithAnim` takes it. `seed` is the
/// cell's, so that it always offers the same. `hight` raises the chance of good cards.
class MapEventDealMng {
public:
    MapEventDealMng() = delete;

    /// Gets a text to show, which is often empty. It may be empty itself, and still runs when the effect was fatal.
    using Finish = Action<const std::string&>;

    /// How many cards and pieces a choice offers, before the run's affixes.
    static constexpr int SelectCardNum = 2;
    static constexpr int SelectEquipNum = 3;

    /// Any option; paying for it is the caller's business. `finish` runs at once, or after the player has picked.
    static void DealEventEffect(const MapEventSelectData& data, int state, const Finish& finish, std::int64_t seed,
                                float hight = 0);
    /// An effect that needs no pick. Returns the text to show. One on health may end the run.
    static std::string DealEventEffect(eMapEventEffectType type, int power, int state, std::int64_t seed);
    /// Opens the effect's picker. `AddCardPower` has none here, and so never finishes.
    static void DealSpecialEventEffect(eMapEventEffectType type, const Finish& finish, std::int64_t seed,
                                       float hight = 0);
    /// After a reconnection: asks again for a ticket that is in the run's bag, and that the account has not got.
    static void ClaimLostTicket();
    /// Rounded up. Effects and their descriptions both use it, so that the number promised is the number given.
    static int PercentOf(int percent, int whole);
    /// Whether the player has to pick something first.
    static bool EventTypeIsSpecial(eMapEventEffectType type);

    // The choices of a row. `index` is 1 or 2, and anything else means the third.

    static const TplMapEvent::Result& GetEventSelect(const TplMapEvent& event, int index);
    static std::string GetEventNormalSelectDesc(const TplMapEvent& event, int index);
    /// An enemy's hidden reward: a whole card's worth of fragments, or a few for a player who has that already.
    static std::string GetHiddenDesc(const TplNpc& npc);
    /// What the choice will give, coloured; empty when there is nothing to tell. `npc` may be none.
    static std::string GetFightingSelectDesc(const Shared<TplNpc>& npc, const TplMapEvent& event, int index);
};

}  // namespace selvarn
