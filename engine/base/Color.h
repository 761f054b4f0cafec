#pragma once

#include <optional>
#include <string_view>

namespace selvarn {

/// Channels from 0 to 1; the alpha is not multiplied in. Opaque white by default.
struct Color {
    float r = 1;
    float g = 1;
    float b = 1;
    float a = 1;

    /// From "#RRGGBB" or "#RRGGBBAA" in either case; nothing for any other text.
    static std::optional<Color> Parse(std::string_view text);

    Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    Color operator*(const Color& tint) const { return {r * tint.r, g * tint.g, b * tint.b, a * tint.a}; }
    bool operator==(const Color&) const = default;
};

inline constexpr Color kWhite{1, 1, 1, 1};
inline constexpr Color kBlack{0, 0, 0, 1};
inline constexpr Color kClear{0, 0, 0, 0};

Color Mix(const Color& from, const Color& to, float fraction);

}  // namespace selvarn
