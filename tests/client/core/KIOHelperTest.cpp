#include "client/core/tools/KIOHelper.h"
#include "client/core/tools/KTool.h"
#include "engine/platform/Files.h"
#include "engine/platform/Platform.h"
#include "tests/support/EngineTest.h"

namespace selvarn {
namespace {

using namespace std::string_literals;

struct Note {
    std::string text;
    SELVARN_JSON(text);
};

class KIOHelperTest : public EngineTest {
protected:
    const std::string home = KTool::GetPersistentPath();
};

TEST_F(KIOHelperTest, ARecordIsWrittenIntoANewFolderAndReplacedWhole) {
    const std::string folder = home + "/a/b";
    EXPECT_FALSE(KIOHelper::GetFileData<Note>(folder, "note"));
    // The first text is longer than the second, so bytes left over from it would show in the exact
    // comparison that follows.
    KIOHelper::SetFileData(folder, "note", Note{"the first, longer one"});
    // SetFileData() returns the path it wrote, which is read here directly.
    EXPECT_EQ(ReadFile(KIOHelper::SetFileData(folder, "note", Note{"剑"})), R"({"text":"剑"})");
    EXPECT_EQ(KIOHelper::GetFileData<Note>(folder, "note")->text, "剑");
    EXPECT_EQ(KIOHelper::SerializeObject(Shared<Note>()), "");
}

TEST_F(KIOHelperTest, AByteOrderMarkTellsTheEncoding) {
    // Splits each UTF-16 unit into two bytes, high byte first when bigEndian is set. The mark
    // U+FEFF thus becomes FE FF or FF FE. The second character of the text lies above U+FFFF and
    // takes two units, so surrogate pairs are covered too.
    const auto utf16 = [](bool bigEndian) {
        std::string bytes;
        for (const char16_t unit : std::u16string_view(u"\uFEFF{\"text\":\"剑𠀋\"}")) {
            bytes += bigEndian ? std::string{char(unit >> 8), char(unit)} : std::string{char(unit), char(unit >> 8)};
        }
        return bytes;
    };
    for (const std::string& bytes : {"\uFEFF{\"text\":\"剑𠀋\"}"s, utf16(false), utf16(true)}) {
        WriteFile(home + "/note", bytes);
        EXPECT_EQ(KIOHelper::GetFileData<Note>(home + "/note")->text, "剑𠀋");
    }
}

TEST_F(KIOHelperTest, AShippedFileIsReadByItsAddressAndIsNoneWhenMissing) {
    Platform::SetKind(PlatformKind::IOS);
    Platform::SetPackagedFolder(home);
    WriteFile(home + "/note", R"({"text":"shipped"})");
    WriteFile(home + "/torn", R"({"text":)");
    const std::string address = KTool::GetStreamAssetsPath(true);
    EXPECT_EQ(address, "file://" + home);
    EXPECT_EQ(KIOHelper::GetFileData<Note>(address, "note")->text, "shipped");
    EXPECT_FALSE(KIOHelper::GetFileData<Note>(address, "missing"));
    // The torn file exists, so its content is an error and not a missing record.
    EXPECT_THROW(KIOHelper::GetFileData<Note>(address, "torn"), JsonError);
}

TEST_F(KIOHelperTest, ABundleTakesItsFolderFromAFileAndEmptyingKeepsTheFolder) {
    // A file now stands where the bundle needs a folder. WriteData() has to put a folder in its
    // place before it can write "one".
    KIOHelper::CreateFile(home + "/Linux/heros", "in the way");
    KIOHelper::WriteData(home + "/Linux/heros/one", "bundle");
    KIOHelper::CopyData(home + "/Linux/heros/one", home + "/Linux/two");
    EXPECT_EQ(ReadFile(home + "/Linux/two"), "bundle");

    KIOHelper::DeleteDirectory(home + "/Linux");
    // Emptying a folder that doesn't exist is no error.
    KIOHelper::DeleteDirectory(home + "/missing");
    EXPECT_TRUE(std::filesystem::is_empty(home + "/Linux"));
}

}  // namespace
}  // namespace selvarn
