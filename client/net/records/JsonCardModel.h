#pragma once

#include <string>

#include "engine/base/Object.h"

namespace selvarn {

/// One card that a player owns or plays.
class JsonCardModel : public Object {
public:
    std::string GetName() const;
};

}  // namespace selvarn
