#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Text helpers that work on bytes, and number conversions that ignore the locale. Utf8.h counts characters.

namespace selvarn {

/// Without the blanks, tabs and line breaks at both ends.
std::string_view Trim(std::string_view text);

bool Contains(std::string_view text, std::string_view part);
bool EqualsIgnoringCase(std::string_view a, std::string_view b);

/// The pieces between the separators, empty ones included; an empty text has one empty piece.
std::vector<std::string> Split(std::string_view text, std::string_view separator);
/// The same as views into `text`.
std::vector<std::string_view> SplitViews(std::string_view text, std::string_view separator);

/// With every occurrence of `from` replaced, left to right.
std::string ReplaceAll(std::string_view text, std::string_view from, std::string_view to);

/// A decimal number with an optional sign and blanks around it; nothing for any other text, or when it does not fit.
std::optional<int> ParseInt(std::string_view text);
/// Likewise; only finite numbers count.
std::optional<float> ParseFloat(std::string_view text);

/// With at most seven significant digits and no trailing zeros: 0.3f gives "0.3", 2.0f gives "2".
std::string FormatFloat(float value);

}  // namespace selvarn
