/*
 * Cuts, compares and converts text byte by byte. Trimming and view splitting return views into the
 * caller's buffer, so those results must not outlive it. The copying split and the replacement
 * both build on view splitting, and both number parsers share one template that must consume the
 * whole trimmed text.
 */
#include "engine/base/Strings.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include <fmt/format.h>

namespace selvarn {
namespace {

template <class Number>
std::optional<Number> Parse(std::string_view text) {
    text = Trim(text);
    // `from_chars` takes a minus but no plus, so one plus is dropped; "+-5" keeps it and fails
    // instead of giving -5.
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    Number number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // Stopping early fails too: "12px" ends at the p.
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return number;
}

char ToLower(char letter) { return letter >= 'A' && letter <= 'Z' ? static_cast<char>(letter - 'A' + 'a') : letter; }

}  // namespace

std::string_view Trim(std::string_view text) {
    constexpr std::string_view kBlanks = " \t\r\n";
    const std::size_t first = text.find_first_not_of(kBlanks);
    if (first == std::string_view::npos) return {};
    return text.substr(first, text.find_last_not_of(kBlanks) - first + 1);
}

bool Contains(std::string_view text, std::string_view part) { return text.find(part) != std::string_view::npos; }

bool EqualsIgnoringCase(std::string_view a, std::string_view b) {
    return std::ranges::equal(a, b, {}, ToLower, ToLower);
}

std::vector<std::string_view> SplitViews(std::string_view text, std::string_view separator) {
    // An empty separator would match at 0 forever and remove nothing; `ReplaceAll` therefore
    // returns the text unchanged for an empty `from`.
    if (separator.empty()) return {text};
    std::vector<std::string_view> pieces;
    for (std::size_t at = text.find(separator); at != std::string_view::npos; at = text.find(separator)) {
        pieces.push_back(text.substr(0, at));
        text.remove_prefix(at + separator.size());
    }
    // For "a,b," the rest is empty here and becomes the third piece.
    pieces.push_back(text);
    return pieces;
}

std::vector<std::string> Split(std::string_view text, std::string_view separator) {
    const auto views = SplitViews(text, separator);
    return {views.begin(), views.end()};
}

std::string ReplaceAll(std::string_view text, std::string_view from, std::string_view to) {
    return fmt::to_string(fmt::join(SplitViews(text, from), to));
}

std::optional<int> ParseInt(std::string_view text) { return Parse<int>(text); }

std::optional<float> ParseFloat(std::string_view text) {
    const auto number = Parse<float>(text);
    // `from_chars` also accepts "inf" and "nan".
    return number && std::isfinite(*number) ? number : std::nullopt;
}

// Negative zero equals 0 as well, so it never prints as "-0".
std::string FormatFloat(float value) { return value == 0 ? "0" : fmt::format("{:.7G}", value); }

}  // namespace selvarn
