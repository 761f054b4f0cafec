/*
 * Finds colour spans in a rich text. `FindOpening` passes over malformed tags, and `FindFirst`
 * cuts the text around the tag that it finds.
 */
#include "client/ui/ColorSpan.h"

#include "engine/base/Color.h"

namespace selvarn {
namespace {

constexpr std::string_view kOpening = "<color=#";
constexpr std::string_view kClosing = "</color>";
constexpr std::size_t kDigits = 8;

bool IsWellFormed(std::string_view tag) {
    // 17 is 8 for the opening, 8 digits and the ">". The cut starts one byte early so that `Parse`
    // gets the "#" too.
    return tag.size() == ColorSpan::kOpeningLength && tag.ends_with('>') &&
           Color::Parse(tag.substr(kOpening.size() - 1, kDigits + 1));
}

}  // namespace

std::size_t ColorSpan::FindOpening(std::string_view text, std::size_t from) {
    std::size_t at = text.find(kOpening, from);
    while (at != text.npos && !IsWellFormed(text.substr(at, kOpeningLength))) at = text.find(kOpening, at + 1);
    return at;
}

std::optional<ColorSpan> ColorSpan::FindFirst(std::string_view text) {
    const std::size_t opening = FindOpening(text);
    // Without an opening the search starts at `npos` and finds nothing, so one check covers both.
    const std::size_t closing = text.find(kClosing, opening);
    if (closing == text.npos) return std::nullopt;
    const std::size_t inner = opening + kOpeningLength;
    return ColorSpan{std::string(text.substr(0, opening)), std::string(text.substr(opening + kOpening.size(), kDigits)),
                     std::string(text.substr(inner, closing - inner)), closing + kClosing.size()};
}

}  // namespace selvarn
