#pragma once

// The same small method twice, with a slot and without.

namespace selvarn {

struct BareTally {
    [[gnu::noinline]] int Add(int amount);

    int total = 0;
};

struct WovenTally {
    [[gnu::noinline]] int Add(int amount);

    int total = 0;
};

}  // namespace selvarn
