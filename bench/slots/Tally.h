#pragma once

// The same small method twice. Each is defined in a file of its own, so that neither is inlined.

namespace selvarn {

struct BareTally {
    int Add(int amount);

    int total = 0;
};

struct WovenTally {
    int Add(int amount);

    int total = 0;
};

}  // namespace selvarn
