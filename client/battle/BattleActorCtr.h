#pragma once

#include "engine/scene/Component.h"

namespace selvarn {

enum class eBattleSpecialType;

/// One side of a card battle.
class BattleActorCtr : public Component {
public:
    /// Whether the side's combatant carries that flag.
    bool HaveSpecialEffect(eBattleSpecialType type) const;
    /// Whether it pays for its cards with inner energy rather than rage.
    bool GetIsMpFaction() const;
};

}  // namespace selvarn
