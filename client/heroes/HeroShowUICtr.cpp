/*
 * Hands its own name to `NotBuiltYet` and ignores the hero's id.
 */
#include "client/heroes/HeroShowUICtr.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

void HeroShowUICtr::ShowNormal(int) { NotBuiltYet("HeroShowUICtr::ShowNormal"); }

}  // namespace selvarn
