#include "client/battle/triggers/Buff.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

bool Buff::IsDebuff() const { return false; }

Shared<Sprite> Buff::GetIcon() const {
    NotBuiltYet("Buff::GetIcon");
    return {};
}

std::string Buff::GetName() const {
    NotBuiltYet("Buff::GetName");
    return {};
}

}  // namespace selvarn
