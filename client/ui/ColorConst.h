/*
 * Gives names to fixed colours, written as "#" and eight hex digits for red, green, blue and
 * alpha. The alpha is FF throughout, so they are opaque. Keep all eight digits in a new one, since
 * `ColorSpan` recognises no shorter tag.
 */
#pragma once

/// The interface's named colours, in the form that colour tags and `KExtend::HexToColor` take.
namespace selvarn::ColorConst {

// Despite its name a muted orange, with red 211, green 128 and blue 88. `Red` is 188, 3 and 3.
inline constexpr const char* cardDescRed = "#d38058FF";
inline constexpr const char* cardDescOrange = "#d0c140FF";
inline constexpr const char* Red = "#BC0303FF";
inline constexpr const char* Orange = "#C14A00FF";
// The brighter of the two greens, with 232 of green against 116 in `GreenHigh`.
inline constexpr const char* GreenLow = "#59E800FF";
inline constexpr const char* GreenHigh = "#06742BFF";
inline constexpr const char* Blue = "#55D1F2FF";
inline constexpr const char* Purple = "#E029FDFF";
inline constexpr const char* White = "#FFFFFFFF";
inline constexpr const char* Black = "#000000FF";
inline constexpr const char* Damage = "#DF9C1BFF";
inline constexpr const char* ExtraHp = "#7061BDFF";
inline constexpr const char* ApColor = "#E35A2CFF";
inline constexpr const char* MpColor = "#40ABE5FF";
inline constexpr const char* GoldColor = "#F7E355FF";
inline constexpr const char* AtkColor = "#8CD24FFF";
// One step of red away from `ExtraHp`, 113 against 112, so the two look alike but do not compare
// equal as texts.
inline constexpr const char* DefColor = "#7161BDFF";
inline constexpr const char* SuitName = "#F475BCFF";
inline constexpr const char* ColorVip = "#CC7C00FF";
inline constexpr const char* HaveLevel = "#1DF2C7FF";
inline constexpr const char* DeBuffColor = "#EC4B48FF";
inline constexpr const char* BuffColor = "#6BD6ECFF";
inline constexpr const char* CardUseAdd = "#F61010FF";
inline constexpr const char* CardUseAddOutline = "#420505FF";
inline constexpr const char* CardUseCut = "#4DFF73FF";
inline constexpr const char* CardUseCutOutline = "#164028FF";
inline constexpr const char* CardAPOutline = "#313131FF";
inline constexpr const char* HeroDefault = "#626262FF";
inline constexpr const char* skillName = "#00E5B4FF";
inline constexpr const char* Parry = "#654EB7FF";
inline constexpr const char* heroSkillColor = "#3A2B25FF";
inline constexpr const char* mapselectItemColor = "#608E78FF";

}  // namespace selvarn::ColorConst
