/*
 * Parses hex color texts and blends colors channel by channel.
 */
#include "engine/base/Color.h"

#include <charconv>
#include <cmath>
#include <cstdint>

namespace selvarn {

std::optional<Color> Color::Parse(std::string_view text) {
    if ((text.size() != 7 && text.size() != 9) || text.front() != '#') return std::nullopt;
    std::uint32_t bits = 0;
    const char* end = text.data() + text.size();
    // Stopping before the end means a character that is no hex digit.
    if (std::from_chars(text.data() + 1, end, bits, 16).ptr != end) return std::nullopt;
    // Six digits get an opaque alpha as the low byte: "#FF8000" becomes 0xFF8000FF, which keeps
    // red in the top byte.
    if (text.size() == 7) bits = bits << 8 | 0xFF;
    const auto channel = [bits](int shift) { return static_cast<float>(bits >> shift & 0xFF) / 255; };
    return Color{channel(24), channel(16), channel(8), channel(0)};
}

Color Mix(const Color& from, const Color& to, float fraction) {
    return {std::lerp(from.r, to.r, fraction), std::lerp(from.g, to.g, fraction), std::lerp(from.b, to.b, fraction),
            std::lerp(from.a, to.a, fraction)};
}

}  // namespace selvarn
