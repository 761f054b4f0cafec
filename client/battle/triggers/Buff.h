#pragma once

#include <string>

#include "engine/base/Object.h"
#include "engine/base/Shared.h"

namespace selvarn {

class Sprite;

/// A status that a combatant bears.
class Buff : public Object {
public:
    virtual bool IsDebuff() const;
    virtual Shared<Sprite> GetIcon() const;
    std::string GetName() const;
};

}  // namespace selvarn
