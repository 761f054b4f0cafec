/*
 * Decides between which two characters a line may end, by character classes and without a
 * dictionary. The class tests also serve the layout, which uses them to measure lines, to let
 * punctuation hang and to hide form marks.
 */
#include "engine/text/LineBreaks.h"

#include <string_view>

namespace selvarn::LineBreaks {
namespace {

constexpr std::u32string_view kClosing = U"!%),.:;?]}，。、．！？：；％）］｝》〉」』】〕〗”’…—～·・";
constexpr std::u32string_view kOpening = U"([{（［｛《〈「『【〔〖“‘";

/// From the radicals on come the scripts that are written without blanks; below them, their dashes and quotes.
bool IsWide(char32_t character) { return character >= U'\u2E80' || (character >= U'—' && character <= U'…'); }

}  // namespace

// A no-break space (U+00A0) is not among them, so it holds its neighbours together.
bool IsSpace(char32_t character) { return character == ' ' || character == '\t' || character == U'\u3000'; }

bool IsClosing(char32_t character) { return kClosing.find(character) != kClosing.npos; }

bool IsFormMark(char32_t character) {
    return (character >= U'\uFE00' && character <= U'\uFE0F') ||
           (character >= U'\U0001F3FB' && character <= U'\U0001F3FF');
}

bool IsAllowed(char32_t before, char32_t after) {
    // The bans come before the permissions and win over them. Form marks need theirs, because
    // `IsWide` holds for them and would part them from their character. In a run of blanks, only
    // the place after the last one is left.
    if (IsSpace(after) || IsClosing(after) || IsFormMark(after)) return false;
    if (kOpening.find(before) != kOpening.npos) return false;
    // Keeps a minus with its number: "-5" stays whole, while "well-known" may break after the
    // hyphen.
    const bool isDigit = after >= '0' && after <= '9';
    return IsSpace(before) || (before == '-' && !isDigit) || IsWide(before) || IsWide(after);
}

}  // namespace selvarn::LineBreaks
