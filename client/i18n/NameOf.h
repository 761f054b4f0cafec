#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <utility>

#include "client/i18n/I18n.h"

namespace selvarn {

/// The translation of the text that is listed for `value`; empty when there is none.
template <class E>
std::string NameOf(E value, std::initializer_list<std::pair<E, std::string_view>> names) {
    for (const auto& [listed, name] : names) {
        if (listed == value) return I18n::GetText(name);
    }
    return {};
}

}  // namespace selvarn
