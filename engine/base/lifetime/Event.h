#pragma once

#include <algorithm>
#include <iterator>
#include <vector>

#include "engine/base/lifetime/Delegate.h"

namespace selvarn {

/// An ordered chain of listeners, which may hold the same listener more than once.
template <class... Args>
class Event {
public:
    using Listener = Action<Args...>;

    /// Appends the listener; an empty one is ignored.
    void Add(Listener listener) {
        std::erase_if(listeners, [](const Listener& known) { return !known; });
        if (listener) listeners.push_back(std::move(listener));
    }

    /// Removes the last equal listener, if there is one.
    void Remove(const Listener& listener) {
        const auto found = std::find(listeners.rbegin(), listeners.rend(), listener);
        if (found != listeners.rend()) listeners.erase(std::next(found).base());
    }

    void Clear() { listeners.clear(); }

    /// The number of listeners whose owner still exists.
    int Count() const {
        return static_cast<int>(std::ranges::count_if(listeners, [](const Listener& known) { return bool(known); }));
    }
    bool IsEmpty() const { return Count() == 0; }

    /// Calls the listeners that the chain holds now, whatever they do to it meanwhile. An exception ends the raise.
    void Raise(Args... args) const {
        for (const Listener& listener : std::vector<Listener>(listeners)) listener(args...);
    }

private:
    std::vector<Listener> listeners;
};

}  // namespace selvarn
