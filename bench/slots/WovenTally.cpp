/*
 * The same addition as in BareTally, on WovenTally's own total.
 */
#include "bench/slots/Tally.h"

namespace selvarn {

int WovenTally::Add(int amount) { return total += amount; }

}  // namespace selvarn
