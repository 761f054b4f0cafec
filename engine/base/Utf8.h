#pragma once

#include <string>
#include <string_view>

/// Texts by characters. All texts are UTF-8; each byte of a broken sequence counts as one replacement character.
namespace selvarn::Utf8 {

inline constexpr char32_t kReplacement = U'\uFFFD';

/// Takes the first character off a text that is not empty.
char32_t TakeFirst(std::string_view& text);
void Append(std::string& text, char32_t character);

std::u32string Decode(std::string_view text);
std::string Encode(std::u32string_view characters);

int Length(std::string_view text);

/// Up to `count` characters from the one at `start`; all the rest when `count` is negative.
std::string Substring(std::string_view text, int start, int count = -1);

}  // namespace selvarn::Utf8
