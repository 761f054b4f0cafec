#pragma once

#include <string>

#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class TplMapEvent;
class TplNpc;

/// Puts the results of an encounter's choices into words.
class ChoiceText {
public:
    ChoiceText() = delete;

    /// An enemy's hidden reward: a whole card's worth of fragments, or a few for a player who has that already.
    static std::string GetHiddenDesc(const TplNpc& npc);
    /// What choice 1, 2 or 3 will give, coloured; empty when there is nothing to tell. `npc` may be none.
    static std::string GetFightingSelectDesc(const Shared<TplNpc>& npc, const TplMapEvent& event, int index);
};

}  // namespace selvarn
