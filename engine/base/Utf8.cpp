/*
 * Converts between UTF-8 bytes and code points. Decoding, counting and cutting all advance by the
 * same one-character step, so they agree on where characters begin, even in broken text. Encoding
 * appends one character at a time and replaces values that are not valid characters.
 */
#include "engine/base/Utf8.h"

#include <array>
#include <bit>

namespace selvarn::Utf8 {
namespace {

/// The smallest character that needs a sequence of that many bytes.
constexpr std::array<char32_t, 5> kSmallest = {0, 0, 0x80, 0x800, 0x10000};

bool IsCharacter(char32_t code) { return code <= 0x10FFFF && (code < 0xD800 || code > 0xDFFF); }

std::string_view Skip(std::string_view text, int count) {
    for (; count > 0 && !text.empty(); --count) TakeFirst(text);
    return text;
}

}  // namespace

char32_t TakeFirst(std::string_view& text) {
    const auto lead = static_cast<unsigned char>(text.front());
    text.remove_prefix(1);
    // The leading one bits give the sequence length: none for ASCII, three for 0xE2, and one for a
    // stray continuation byte.
    const std::size_t length = std::countl_one(lead);
    if (length == 0) return lead;
    if (length == 1 || length > 4 || text.size() < length - 1) return kReplacement;

    // Keeps the payload bits of the lead: 0xE2 with length 3 is masked by 0x0F and leaves 2.
    char32_t code = lead & (0x7F >> length);
    for (const unsigned char byte : text.substr(0, length - 1)) {
        if ((byte & 0xC0) != 0x80) return kReplacement;
        code = code << 6 | (byte & 0x3F);
    }
    // Refuses overlong forms, such as C0 80 for 0, and surrogates.
    if (code < kSmallest[length] || !IsCharacter(code)) return kReplacement;
    // Continuation bytes go only after every check, so a failure consumes just the lead byte.
    text.remove_prefix(length - 1);
    return code;
}

void Append(std::string& text, char32_t character) {
    if (!IsCharacter(character)) character = kReplacement;
    if (character < kSmallest[2]) {
        text += static_cast<char>(character);
        return;
    }
    const int length = character < kSmallest[3] ? 2 : character < kSmallest[4] ? 3 : 4;
    // The cast keeps the low byte: for U+20AC, 0xFF00 >> 3 ends in 0xE0, and adding the top bits,
    // 2, gives 0xE2.
    text += static_cast<char>(0xFF00 >> length | character >> 6 * (length - 1));
    for (int shift = 6 * (length - 2); shift >= 0; shift -= 6)
        text += static_cast<char>(0x80 | (character >> shift & 0x3F));
}

std::u32string Decode(std::string_view text) {
    std::u32string characters;
    while (!text.empty()) characters += TakeFirst(text);
    return characters;
}

std::string Encode(std::u32string_view characters) {
    std::string text;
    for (const char32_t character : characters) Append(text, character);
    return text;
}

int Length(std::string_view text) {
    int length = 0;
    for (; !text.empty(); ++length) TakeFirst(text);
    return length;
}

std::string Substring(std::string_view text, int start, int count) {
    text = Skip(text, start);
    // The second skip leaves what follows the wanted characters, and its byte size is cut off the
    // end.
    if (count >= 0) text.remove_suffix(Skip(text, count).size());
    return std::string(text);
}

}  // namespace selvarn::Utf8
