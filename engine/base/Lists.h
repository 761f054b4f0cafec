#pragma once

#include <algorithm>
#include <concepts>
#include <ranges>
#include <string_view>

namespace selvarn {

template <std::ranges::input_range List>
    requires(!std::convertible_to<const List&, std::string_view>)
bool Contains(const List& list, const std::ranges::range_value_t<List>& entry) {
    return std::ranges::find(list, entry) != std::ranges::end(list);
}

/// Whether there is an entry at that index, counted from 0.
template <std::ranges::sized_range List>
bool HasIndex(const List& list, int index) {
    return index >= 0 && index < std::ranges::ssize(list);
}

}  // namespace selvarn
