#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

namespace selvarn {

/// A "<color=#RRGGBBAA>...</color>" in a text. It has copies, since a text that a script gives ends with the call.
struct ColorSpan {
    static constexpr std::size_t kOpeningLength = 17;
    /// Where the two alpha digits lie in an opening tag.
    static constexpr std::size_t kAlphaOffset = 14;

    /// The first well-formed opening tag at or after the byte `from`; `npos` when there is none.
    static std::size_t FindOpening(std::string_view text, std::size_t from = 0);
    /// From the first well-formed opening tag to the nearest closing one.
    static std::optional<ColorSpan> FindFirst(std::string_view text);

    std::string before;
    /// "RRGGBBAA".
    std::string color;
    std::string inner;
    /// Where the rest of the text begins.
    std::size_t end = 0;
};

}  // namespace selvarn
