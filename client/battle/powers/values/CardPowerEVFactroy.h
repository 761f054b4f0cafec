#pragma once

#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class CardPowerEV;

class CardPowerEVFactroy {
public:
    CardPowerEVFactroy() = delete;

    /// A new calculator; none for an unknown value type.
    static Shared<CardPowerEV> CreateEV(int valueType);
};

}  // namespace selvarn
