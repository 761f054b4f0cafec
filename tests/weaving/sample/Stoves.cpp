/*
 * Gives the stoves distinct descriptions and a routine that writes to the diary over several
 * frames.
 */
#include "tests/weaving/sample/Stoves.h"

#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(CharcoalStove);

std::string Stove::Describe() const { return "stove"; }

void Stove::Update() {}

// The fuel is taken by value, since the routine goes on after its caller has returned.
Routine Stove::Heat(std::string fuel, int frames) {
    while (frames-- > 0) {
        diary += fuel;
        co_await NextFrame();
    }
}

std::string CharcoalStove::Describe() const { return "charcoal " + Stove::Describe(); }
int CharcoalStove::GetHeat() const { return 300; }

}  // namespace selvarn
