/*
 * Checks which voices the audio system keeps and for how long, with Playing listing the names of
 * their clips in order. Music is the looping clip set on the source, while one-shots run beside it
 * and end by themselves. Voices are kept even when no device could be opened, so most checks need
 * no sound hardware. The device and the reading of WAV bytes are tested apart from the fixture at
 * the end.
 */
#include <cstdlib>
#include <set>

#include "engine/audio/Audio.h"
#include "engine/audio/AudioDevice.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/Node.h"
#include "engine/scene/Time.h"
#include "tests/support/EngineTest.h"
#include "tests/support/ScopedVariable.h"
#include "tests/support/TestSound.h"

namespace selvarn {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using TestSound::MakeClip;
using TestSound::Playing;

class AudioTest : public EngineTest {
protected:
    void PlayMusic() {
        source->SetLoop(true);
        source->SetClip(MakeClip("music"));
        source->Play();
    }

    void OpenDevice(const char* driver) {
        // SDL takes the driver's name from the environment when audio is opened, so the variable
        // is set just around that call. The 1 lets setenv overwrite an existing value.
        setenv("SDL_AUDIODRIVER", driver, 1);
        Audio::Get().OpenDevice();
        unsetenv("SDL_AUDIODRIVER");
    }

    Ref<AudioSource> source = Node::Create("speaker")->AddComponent<AudioSource>();
    // A reference rather than a copy, so it follows the voices as a test goes on.
    const std::vector<Audio::Voice>& voices = Audio::Get().GetVoices();
};

TEST_F(AudioTest, OneShotsOverlapAndEndInRealTimeWhileMusicLoops) {
    // The game clock stands still, yet after 1.5 seconds the shot of half a second must have ended
    // and the one of two seconds must not.
    Time::SetScale(0);
    PlayMusic();
    source->PlayOneShot(MakeClip("long", 2));
    source->PlayOneShot(MakeClip("short", 0.5f));
    EXPECT_THAT(Playing(), ElementsAre("music", "long", "short"));
    StepSeconds(1.5f);
    EXPECT_THAT(Playing(), ElementsAre("music", "long"));
    // Taking the clip away stops the music alone; a shot from the same source plays on.
    source->SetClip(nullptr);
    EXPECT_THAT(Playing(), ElementsAre("long"));
}

TEST_F(AudioTest, AShotSoundsOnceInAFrameHoweverOftenItIsAskedFor) {
    const Shared<AudioClip> coins = MakeClip("coins");
    // Six requests within one frame make one voice. After a frame the same clip may start again
    // beside the first.
    for (int i = 0; i < 6; ++i) source->PlayOneShot(coins);
    EXPECT_THAT(Playing(), ElementsAre("coins"));
    StepFrames();
    source->PlayOneShot(coins);
    EXPECT_THAT(Playing(), ElementsAre("coins", "coins"));
}

TEST_F(AudioTest, DisablingSilencesAndEnablingRestartsOnlyItsOwnClip) {
    PlayMusic();
    source->PlayOneShot(MakeClip("shot"));
    StepFrames(5);
    source->SetEnabled(false);
    // A request made while the source is disabled is dropped, not kept for later, so this name
    // must not turn up once it is enabled.
    source->PlayOneShot(MakeClip("ignored"));
    EXPECT_FALSE(source->IsPlaying());

    source->SetEnabled(true);
    ASSERT_THAT(Playing(), ElementsAre("music"));
    // Zero shows that the music starts anew instead of going on from where it was five frames
    // later.
    EXPECT_EQ(voices[0].elapsed, 0);

    source->GetNode()->Destroy();
    StepFrames();
    EXPECT_THAT(Playing(), IsEmpty());
}

TEST_F(AudioTest, TheSourceVolumeScalesWhatAlreadyPlays) {
    PlayMusic();
    source->PlayOneShot(MakeClip("shot"), 0.5f);
    source->SetVolume(0.5f);
    EXPECT_EQ(voices[0].volume, 0.5f);
    // The shot's own 0.5 times the source's 0.5 gives 0.25, while the music, played at full
    // volume, drops to 0.5.
    EXPECT_EQ(voices[1].volume, 0.25f);
}

TEST_F(AudioTest, AFloodOfOneShotsCutsOffTheOldestButNeverTheMusic) {
    OpenDevice("dummy");
    ASSERT_TRUE(Audio::Get().HasDevice());
    PlayMusic();
    // Each shot needs a clip of its own, as equal ones would merge within the frame. The oldest go
    // first: with "9" right behind the music, shots 0 to 8 were cut off, which leaves the music
    // and 31 shots.
    for (int i = 0; i < 40; ++i) source->PlayOneShot(MakeClip(std::to_string(i), 0.1f));

    std::set<int> channels;
    for (const Audio::Voice& voice : voices) channels.insert(voice.channel);
    EXPECT_EQ(channels.size(), Audio::kMaxVoices);
    EXPECT_EQ(Playing()[0], "music");
    EXPECT_EQ(Playing()[1], "9");
}

TEST_F(AudioTest, AMachineWithoutADeviceIsNoError) {
    OpenDevice("none-such");
    EXPECT_FALSE(Audio::Get().HasDevice());
    PlayMusic();
    EXPECT_TRUE(source->IsPlaying());
}

TEST(AudioDeviceTest, OneShotsAndLoopsCanBePlayed) {
    const ScopedVariable driver("SDL_AUDIODRIVER", "dummy");
    {
        // The inner block closes the device before the log is read, so warnings from closing count
        // too. The variable outlives the device.
        AudioDevice device(2);
        device.Play(0, *MakeClip("drum"), 1, false);
        device.Play(1, *MakeClip("music"), 1, true);
    }
    EXPECT_THAT(TestLog::Messages(LogLevel::Warning), IsEmpty());
}

TEST(AudioClipTest, ABrokenFileIsRefusedByName) {
    const std::string good = TestSound::MakeWav(0.25f);
    EXPECT_EQ(AudioClip("gong", good).GetLength(), 0.25f);
    // Cuts the file at each length from 0 to 63, which covers the 44 bytes of a plain header and
    // the first samples. Each piece must be refused with the clip's name.
    for (std::size_t size = 0; size < 64; ++size) {
        EXPECT_THAT([&] { AudioClip("gong", good.substr(0, size)); }, FailsWith("the sound gong")) << size;
    }

    // One header byte is set to 9 in turn: at 22 it is the low byte of the channel count, hence 9
    // channels. At 27 and 43 it is the top byte of the sample rate and of the data size, which
    // then claims some 150 million bytes, far more than the file has.
    const std::pair<std::size_t, const char*> faults[] = {
        {0, "not a WAV file"}, {20, "plain 16-bit"}, {22, "9 channels"},
        {27, "sample rate"},   {34, "plain 16-bit"}, {43, "cut short"},
    };
    for (const auto& [offset, reason] : faults) {
        std::string broken = good;
        broken[offset] = 9;
        EXPECT_THAT([&] { AudioClip("gong", broken); }, FailsWith(reason)) << offset;
    }
}

}  // namespace
}  // namespace selvarn
