#include <filesystem>
#include <set>

#include "engine/base/Utf8.h"
#include "engine/platform/Files.h"
#include "tests/support/EngineTest.h"
#include "tools/translate/TraditionalConverter.h"

namespace selvarn {
namespace {

constexpr char32_t kFirstHan = 0x4e00;
constexpr char32_t kLastHan = 0x9fff;
/// Simplified too: it stands for a rarer traditional form.
constexpr std::string_view kShared = "秘";

/// What the converter makes of the characters that it changes.
std::set<std::string> GetTraditionalCharacters() {
    const TraditionalConverter converter({});
    std::set<std::string> traditional;
    for (char32_t character = kFirstHan; character <= kLastHan; ++character) {
        const std::string simplified = Utf8::Encode({&character, 1});
        if (const std::string converted = converter.Convert(simplified); converted != simplified)
            traditional.insert(converted);
    }
    traditional.erase(std::string(kShared));
    return traditional;
}

/// The packer draws the traditional ones for the region TW.
TEST(ArtWordsTest, PicturesAreWrittenInSimplifiedCharacters) {
    const std::set<std::string> traditional = GetTraditionalCharacters();
    ASSERT_TRUE(traditional.contains("俠"));
    for (const auto& file : std::filesystem::recursive_directory_iterator(CONTENT_FOLDER "/art")) {
        if (file.is_directory()) continue;
        for (const char32_t character : Utf8::Decode(ReadFile(file.path()))) {
            const std::string drawn = Utf8::Encode({&character, 1});
            EXPECT_FALSE(traditional.contains(drawn)) << drawn << " in " << file.path();
        }
    }
}

}  // namespace
}  // namespace selvarn
