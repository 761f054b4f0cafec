#include <filesystem>

#include "engine/base/Utf8.h"
#include "engine/platform/Files.h"
#include "tests/support/EngineTest.h"
#include "tools/translate/TraditionalConverter.h"

namespace selvarn {
namespace {

/// Traditional too, although the converter prefers another form.
constexpr std::u32string_view kAccepted = U"游";
/// Its logos are one to a region.
constexpr std::string_view kRegionalSheet = "login.xml";
constexpr char32_t kFirstHan = 0x4e00;

TEST(ArtWordsTest, NoSimplifiedCharacterIsDrawnIntoAPicture) {
    const TraditionalConverter converter({});
    int checked = 0;
    for (const auto& file : std::filesystem::recursive_directory_iterator(CONTENT_FOLDER "/art")) {
        if (file.is_directory() || file.path().filename() == kRegionalSheet) continue;
        for (const char32_t character : Utf8::Decode(ReadFile(file.path()))) {
            if (character < kFirstHan || kAccepted.find(character) != kAccepted.npos) continue;
            const std::string drawn = Utf8::Encode({&character, 1});
            EXPECT_EQ(drawn, converter.Convert(drawn)) << file.path();
            ++checked;
        }
    }
    EXPECT_GT(checked, 0);
}

}  // namespace
}  // namespace selvarn
