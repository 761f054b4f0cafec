#include "engine/audio/AudioClip.h"
#include "engine/bundle/Bundle.h"
#include "engine/platform/Files.h"
#include "tests/support/EngineTest.h"
#include "tools/packer/Packer.h"

namespace selvarn::packer {
namespace {

class SoundKindTest : public EngineTest {
protected:
    SoundKindTest() {
        Write("bundles.xml", R"(<bundles><set name="All">
            <bundle folder="Sound" name="sound"/><bundle folder="A" name="heros/a"/><bundle folder="B" name="heros/b"/>
            </set></bundles>)");
        Write("version.json", R"({"BigVersion": 1, "SmallVersion": 0, "realUrl": "http://127.0.0.1:8887/"})");
    }

    void Write(const std::string& file, const std::string& text) { WriteFile(root / "content" / file, text); }

    PackReport PackAll() {
        PackOptions options;
        options.contentFolders = {root / "content"};
        options.packageFolder = root / "data";
        options.cacheFolder = root / "cache";
        return Pack(options);
    }

    Shared<AudioClip> Load(const std::string& bundle, const std::string& name) {
        return Bundle::Open(root / "data" / bundle)->Load<AudioClip>(name);
    }

    TemporaryFolder folder;
    const std::filesystem::path root = folder.GetPath();
};

TEST_F(SoundKindTest, AHeroWithoutItsOwnSoundGetsTheDefault) {
    Write("sounds/heros/cry.score", "loop 1\nblock : 1");
    Write("sounds/heros/b/cry.score", "loop 2\nblock : 1");
    PackAll();
    EXPECT_EQ(Load("heros/a", "cry")->GetLength(), 1);
    EXPECT_EQ(Load("heros/b", "cry")->GetLength(), 2);
    EXPECT_FALSE(Load("sound", "cry"));
    EXPECT_EQ(PackAll().made, 0);
}

TEST_F(SoundKindTest, MistakesStopThePacking) {
    Write("sounds/Sound/tap.score", "\nblock : 7");
    Write("sounds/heros/nobody/cry.score", "block : 1");
    EXPECT_THAT([&] { PackAll(); }, FailsWith("tap.score:2: \"7\" is not a note"));
    EXPECT_THAT([&] { PackAll(); }, FailsWith("there is no hero figure nobody"));
}

}  // namespace
}  // namespace selvarn::packer
