#pragma once

#include <vector>

namespace selvarn {

// The account's lists "by id" have the entry of id n at position n - 1, and may be shorter than their tables.

template <class T>
bool HasEntryFor(const std::vector<T>& list, int id) {
    return id >= 1 && id <= std::ssize(list);
}

/// Zero, empty or none where the list does not reach.
template <class T>
T EntryFor(const std::vector<T>& list, int id) {
    return HasEntryFor(list, id) ? list[id - 1] : T();
}

}  // namespace selvarn
