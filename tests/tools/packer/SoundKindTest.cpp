/*
 * Packs small scores from a temporary content folder and loads the clips back out of the bundles.
 */
#include "engine/audio/AudioClip.h"
#include "tests/tools/packer/PackingTest.h"

namespace selvarn::packer {
namespace {

class SoundKindTest : public PackingTest {
protected:
    SoundKindTest() {
        Write("bundles.xml", R"(<bundles><set name="All">
            <bundle folder="Sound" name="sound"/><bundle folder="A" name="heros/a"/><bundle folder="B" name="heros/b"/>
            </set></bundles>)");
    }

    Shared<AudioClip> Load(const std::string& bundle, const std::string& name) {
        return Open(bundle)->Load<AudioClip>(name);
    }
};

TEST_F(SoundKindTest, AHeroWithoutItsOwnSoundGetsTheDefault) {
    Write("sounds/heros/cry.score", "loop 1\nblock : 1");
    Write("sounds/heros/b/cry.score", "loop 2\nblock : 1");
    Pack(options);
    // The loop lengths tell the clips apart: 1 second for the shared cry, 2 for the one that b
    // brings.
    EXPECT_EQ(Load("heros/a", "cry")->GetLength(), 1);
    EXPECT_EQ(Load("heros/b", "cry")->GetLength(), 2);
    EXPECT_FALSE(Load("sound", "cry"));
    EXPECT_EQ(Pack(options).made, 0);
}

TEST_F(SoundKindTest, MistakesStopThePacking) {
    Write("sounds/Sound/tap.score", "\nblock : 7");
    Write("sounds/heros/nobody/cry.score", "block : 1");
    // Neither score is mended between the two calls, so each message has to come through while the
    // other mistake is still there.
    EXPECT_THAT([&] { Pack(options); }, FailsWith("tap.score:2: \"7\" is not a note"));
    EXPECT_THAT([&] { Pack(options); }, FailsWith("there is no hero figure nobody"));
}

}  // namespace
}  // namespace selvarn::packer
