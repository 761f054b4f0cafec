/*
 * Checks the small text tools by literal input and output: names of enum values, characters in
 * UTF-8, and numbers read and written. Bad input has to give an empty result or replacement
 * characters, not an exception.
 */
#include <gmock/gmock.h>

#include "engine/base/Enum.h"
#include "engine/base/Strings.h"
#include "engine/base/Utf8.h"

namespace selvarn {
namespace {

// An entry without a value follows the one before it, so Low is 0 and High is 11, the same as Top.
SELVARN_ENUM(Rank, None = -1, Low, Middle = 10, High, Top = 11);

TEST(Enum, KnowsItsNames) {
    EXPECT_EQ(EnumName(Rank::Low), "Low");
    EXPECT_EQ(EnumName(Rank::Top), "High") << "the first name of a value wins";
    EXPECT_EQ(EnumName(static_cast<Rank>(7)), "7");
    EXPECT_EQ(EnumFromName<Rank>("None"), Rank::None);
    EXPECT_EQ(EnumFromName<Rank>("none"), std::nullopt);
}

TEST(Utf8, CountsCharactersAndSurvivesBrokenBytes) {
    // The characters take 1, 2, 3, 4 and 1 bytes, so counting bytes would give 11 instead of 5.
    const std::string text = "aé剑𠀀z";
    EXPECT_EQ(Utf8::Length(text), 5);
    EXPECT_EQ(Utf8::Substring(text, 2, 2), "剑𠀀");
    EXPECT_EQ(Utf8::Substring(text, 9), "");
    EXPECT_EQ(Utf8::Encode(Utf8::Decode(text)), text);

    EXPECT_EQ(Utf8::Decode("\xE5\x89z"), U"\uFFFD\uFFFDz") << "cut short";
    EXPECT_EQ(Utf8::Decode("\xC0\xAF"), U"\uFFFD\uFFFD") << "overlong";
    EXPECT_EQ(Utf8::Decode("\xED\xA0\x80"), U"\uFFFD\uFFFD\uFFFD") << "a surrogate";
}

TEST(Strings, NumbersAreReadWholeAndWrittenWithSevenDigits) {
    EXPECT_EQ(ParseInt(" +12 "), 12);
    // The last number is one above the largest 32-bit int.
    for (const char* bad : {"", "1x", "1.0", "+-1", "2147483648"}) EXPECT_EQ(ParseInt(bad), std::nullopt) << bad;
    EXPECT_EQ(ParseFloat("nan"), std::nullopt);

    EXPECT_EQ(FormatFloat(0.3f), "0.3");
    // The product lies just above 15 as a float; seven digits round that away.
    EXPECT_EQ(FormatFloat(0.15f * 100), "15");
    EXPECT_EQ(FormatFloat(1 / 3.0f), "0.3333333");
    EXPECT_EQ(FormatFloat(-0.0f), "0");
}

}  // namespace
}  // namespace selvarn
