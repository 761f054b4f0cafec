#include "engine/text/RichText.h"

#include <utility>

#include "engine/base/Strings.h"
#include "engine/base/Utf8.h"

namespace selvarn {
namespace {

constexpr std::size_t kLongestTag = std::string_view("<color=#RRGGBBAA>").size();
constexpr float kLargestSize = 1000;

/// The tags that are open, the innermost last.
struct OpenTags {
    /// Takes a tag off the start of the text. False when none is there.
    bool Take(std::string_view& text) {
        const std::size_t end = text.starts_with('<') ? text.substr(0, kLongestTag).find('>') : text.npos;
        if (end == text.npos || !Obey(text.substr(1, end - 1))) return false;
        text.remove_prefix(end + 1);
        return true;
    }

    bool Obey(std::string_view tag) {
        if (tag == "/color") return Close(colors);
        if (tag == "/size") return Close(sizes);
        const std::string_view value = tag.substr(tag.find('=') + 1);
        if (tag.starts_with("color=")) return Open(colors, Color::Parse(value));
        if (!tag.starts_with("size=")) return false;
        const std::optional<float> size = ParseFloat(value);
        if (!size || *size < 0 || *size > kLargestSize) return false;
        latestSize = size;
        return Open(sizes, size);
    }

    template <class T>
    static bool Open(std::vector<T>& stack, const std::optional<T>& value) {
        if (value) stack.push_back(*value);
        return value.has_value();
    }

    template <class T>
    static bool Close(std::vector<T>& stack) {
        if (stack.empty()) return false;
        stack.pop_back();
        return true;
    }

    std::vector<Color> colors;
    std::vector<float> sizes;
    /// Of a size tag since the last character, even one that is closed again.
    std::optional<float> latestSize;
};

}  // namespace

std::vector<StyledCharacter> ParseRichText(std::string_view text, float size, bool tags) {
    std::vector<StyledCharacter> characters;
    OpenTags open;
    bool afterReturn = false;
    while (!text.empty()) {
        if (tags && open.Take(text)) continue;
        // "\r\n" is one break, even with tags between the two.
        if (std::exchange(afterReturn, text.starts_with('\r')) && text.starts_with('\n')) {
            text.remove_prefix(1);
            continue;
        }
        StyledCharacter character{Utf8::TakeFirst(text), open.sizes.empty() ? size : open.sizes.back()};
        if (character.code == '\r') character.code = '\n';
        if (!open.colors.empty()) character.color = open.colors.back();
        // A blank line is as high as its break, so an empty pair of size tags on it has a meaning.
        if (character.code == '\n') character.size = open.latestSize.value_or(character.size);
        open.latestSize.reset();
        characters.push_back(character);
    }
    return characters;
}

}  // namespace selvarn
