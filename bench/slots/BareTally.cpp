/*
 * Adds to a running total and returns the new sum.
 */
#include "bench/slots/Tally.h"

namespace selvarn {

int BareTally::Add(int amount) { return total += amount; }

}  // namespace selvarn
