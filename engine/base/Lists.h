#pragma once

#include <algorithm>
#include <type_traits>
#include <vector>

namespace selvarn {

template <class T>
bool Contains(const std::vector<T>& list, const std::type_identity_t<T>& entry) {
    return std::find(list.begin(), list.end(), entry) != list.end();
}

}  // namespace selvarn
