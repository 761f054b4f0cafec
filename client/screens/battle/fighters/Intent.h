#pragma once

#include <string>

#include "engine/base/lifetime/Ref.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class BattleActorCtr;
class JsonCardModel;
class Sprite;

/// What a card in the enemy's hand is going to do, as far as the player is told.
struct Intent {
    /// The numbers are those of the icons.
    enum class Kind { Damage = 1, Armour, Heal, Buff, Debuff, Countdown, Unknown };

    /// The first kind that fits, in the order damage, heal, armour, buff or debuff, countdown.
    static Intent Of(const Shared<JsonCardModel>& card, const Ref<BattleActorCtr>& side);

    Shared<Sprite> GetIcon() const;
    std::string GetDesc() const;
    bool HasNumber() const;

    Kind kind = Kind::Unknown;
    /// The damage, or the count; otherwise 0.
    int value = 0;
};

}  // namespace selvarn
