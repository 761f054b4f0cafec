#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/base/Color.h"

namespace selvarn {

/// A character with what the tags around it say.
struct StyledCharacter {
    char32_t code;
    float size;
    /// Nothing outside colour tags.
    std::optional<Color> color;
};

/// The characters of a text of that font size; "\r\n" and "\r" become "\n". With `tags`, colour and size tags are
/// obeyed: one that is never closed holds to the end, and whatever is no well-formed tag, or closes none, stays text.
std::vector<StyledCharacter> ParseRichText(std::string_view text, float size, bool tags);

}  // namespace selvarn
