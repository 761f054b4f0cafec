#pragma once

#include "engine/base/Object.h"

namespace selvarn {

/// Carries out one power of a card, a skill, a summon or a formation.
class DealCardPower : public Object {
public:
};

}  // namespace selvarn
