#include "engine/base/lifetime/AppState.h"

#include <vector>

namespace selvarn {
namespace {

std::vector<void (*)()> destroyers;

}  // namespace

void AppStateRegistry::Add(void (*destroy)()) { destroyers.push_back(destroy); }

bool AppStateRegistry::DestroyAll() {
    const bool any = !destroyers.empty();
    // One at a time, because a destructor may bring further state into being.
    while (!destroyers.empty()) {
        const auto destroy = destroyers.back();
        destroyers.pop_back();
        destroy();
    }
    return any;
}

}  // namespace selvarn
