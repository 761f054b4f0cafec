// Any text with tags in it: names, reviews and the server's notices.

#include "engine/text/RichText.h"

#include "engine/base/Utf8.h"
#include "tests/fuzz/Fuzz.h"

using namespace selvarn;

SELVARN_FUZZ(input) {
    const auto plain = ParseRichText(input, 20, /*tags=*/false);
    const auto styled = ParseRichText(input, 20, /*tags=*/true);
    Insist(styled.size() <= plain.size() && plain.size() <= input.size(), "tags only take characters away");
    for (const StyledCharacter& character : styled)
        Insist(character.size >= 0 && character.size <= 1000, "no size is out of bounds");
    for (const StyledCharacter& character : plain) Insist(!character.color, "without tags there is no colour");
}
