/*
 * Passes a request to redraw a buff entry to NotBuiltYet.
 */
#include "client/screens/battle/BuffItemUICtr.h"

#include "client/core/NotBuiltYet.h"

namespace selvarn {

void BuffItemUICtr::UpdateUI() { NotBuiltYet("BuffItemUICtr::UpdateUI"); }

}  // namespace selvarn
