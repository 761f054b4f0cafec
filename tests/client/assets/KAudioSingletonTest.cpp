/*
 * Drives the audio singleton frame by frame on a simulated engine and reads what it did from the
 * engine's list of voices and from the test log. The fixture first brings in the sound bundle,
 * then starts a load whose progress and finish callbacks fill two vectors, and the tests step
 * frames until the 37 clips are through. Without that bundle the load still ends, but no clip is
 * there to play. Sound checks made without stepping a frame show the immediate effect of a call.
 */
#include "client/assets/KNormalAssetMng.h"
#include "client/assets/KResourceMng.h"
#include "client/assets/audio/KAudioSingleton.h"
#include "client/assets/figures/AnimEnums.h"
#include "client/core/settings/KGameSetupSingleton.h"
#include "client/tables/HeroEnums.h"
#include "engine/audio/Audio.h"
#include "engine/audio/AudioSource.h"
#include "tests/client/support/ClientTest.h"
#include "tests/support/TestSound.h"

namespace selvarn {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using TestSound::Playing;

class KAudioSingletonTest : public ClientTest, public Object {
protected:
    // Bundles are requested from inside the Init callback, because they can be asked for only once
    // the manager is ready. Waiting is capped at 30 frames, so a bundle that never arrives fails
    // the assertion instead of hanging the run.
    void LoadSoundBundle() {
        KNormalAssetMng& bundles = KNormalAssetMng::Instance();
        bool loaded = false;
        bundles.Init({this, [&] {
                          bundles.LoadAssetBundles({KResourceMng::TranAbToStr(eABType::Sound)}, {},
                                                   {this, [&] { loaded = true; }});
                      }});
        for (int frame = 0; frame < 30 && !loaded; ++frame) StepFrames();
        ASSERT_TRUE(loaded);
    }

    // The number marks which load a finish callback belongs to, so a test that starts two can tell
    // which one ended.
    void BeginLoading(int load = 1) {
        audio.LoadAudio({this, [this](float share) { progress.push_back(share); }},
                        {this, [this, load] { finishedLoads.push_back(load); }});
    }

    void LoadEverything() {
        LoadSoundBundle();
        BeginLoading();
        // One clip is loaded per frame, so this must equal the number of clips. A clip added to
        // the game changes every 37 here.
        StepFrames(37);
    }

    KAudioSingleton& audio = KAudioSingleton::Instance();
    // This refers to the engine's own vector, so an index into it shows the state at that moment,
    // not at construction.
    const std::vector<Audio::Voice>& voices = Audio::Get().GetVoices();
    std::vector<float> progress;
    std::vector<int> finishedLoads;
};

TEST_F(KAudioSingletonTest, EveryClipIsShippedAndOneLoadsEachFrame) {
    LoadSoundBundle();
    BeginLoading();
    // One frame short of the 37 clips, to show that the finish comes with the last clip and not
    // before it.
    StepFrames(36);
    EXPECT_THAT(finishedLoads, IsEmpty());
    StepFrames();
    EXPECT_THAT(finishedLoads, ElementsAre(1));
    ASSERT_EQ(progress.size(), 37);
    EXPECT_EQ(progress.front(), 1.0f / 37);
    EXPECT_EQ(progress.back(), 1);
}

TEST_F(KAudioSingletonTest, ASecondLoadReplacesTheFirst) {
    LoadSoundBundle();
    BeginLoading(1);
    StepFrames(10);
    BeginLoading(2);
    // The first load had 27 clips left, so 60 frames would be enough for it to end as well if it
    // were still alive. Only the second reports its finish, and the shares add up to 10 from the
    // first plus 37 from the second.
    StepFrames(60);
    EXPECT_THAT(finishedLoads, ElementsAre(2));
    EXPECT_EQ(progress.size(), 10 + 37);
}

TEST_F(KAudioSingletonTest, MissingClipsAreSkippedAndWarnWhenPlayed) {
    // The sound bundle is left out on purpose. No share is reported for a clip that fails, yet the
    // load still has to finish, or whoever waits for it would be stuck.
    BeginLoading();
    StepFrames(37);
    EXPECT_THAT(progress, IsEmpty());
    EXPECT_THAT(finishedLoads, ElementsAre(1));
    EXPECT_THAT(TestLog::Messages(LogLevel::Info), Contains("加载声音: cardBorn失败"));

    // A missing clip still returns true and shows up only as a warning. The warning carries the
    // name of the clip, which can differ from the enumerator: common_addhero asks for
    // common_getHero.
    EXPECT_TRUE(audio.PlayEffectAudioByIndex(KAudioName::common_addhero));
    EXPECT_TRUE(audio.PlayMusicAudio(KAudioName::game_bgSound));
    EXPECT_THAT(TestLog::Messages(LogLevel::Warning),
                testing::IsSupersetOf({"找不到对应得声音: common_getHero", "找不到对应得声音:game_bgSound"}));
    // With 37 clips counted from 0 the last index is 36, so 37 is the first one out of range. It
    // has to fail, not merely warn.
    EXPECT_THAT([&] { audio.PlayEffectAudioByIndex(37); }, FailsWith("37"));
}

TEST_F(KAudioSingletonTest, NothingPlaysOrFailsBeforeInit) {
    // No load is started here. The clips are handed over directly, so a missing clip cannot be the
    // reason for the silence.
    audio.SetVolume(1);
    audio.PlayEffectAudio(TestSound::MakeClip("early"));
    audio.PlayMusicAudio(TestSound::MakeClip("early"));
    audio.StopAllAudio();
    audio.ContinuAudio();
    EXPECT_THAT(Playing(), IsEmpty());
}

TEST_F(KAudioSingletonTest, SwitchedOffMusicIsKeptForWhenItIsSwitchedOn) {
    LoadEverything();
    audio.PlayMusicAudio(KAudioName::game_bgSound);
    ASSERT_THAT(Playing(), ElementsAre("game_bgSound"));
    EXPECT_EQ(voices[0].volume, 0.5f);

    // The first argument is on or off, the second chooses music (true) or effects (false).
    audio.ChangeSetting(false, true);
    EXPECT_FALSE(KGameSetupSingleton::Instance().GetAudioSetting(true));
    audio.PlayMusicAudio(KAudioName::dream_map_bgsound);
    audio.PlayEffectAudioByIndex(KAudioName::comomn_Click);
    EXPECT_THAT(Playing(), ElementsAre("comomn_Click"));

    audio.ChangeSetting(false, false);
    audio.ChangeSetting(true, true);
    audio.PlayEffectAudioByIndex(KAudioName::comomn_Click);
    // The track requested while music was off starts by itself when music is switched on.
    // Switching the effects off has also ended the first click, as no frame has passed in which it
    // could have run out, and has kept the second from starting.
    ASSERT_THAT(Playing(), ElementsAre("dream_map_bgsound"));
    EXPECT_TRUE(voices[0].loops);
    EXPECT_EQ(voices[0].volume, 1);
}

TEST_F(KAudioSingletonTest, CuttingTheEffectsLeavesTheMusicAsLoudAsItWas) {
    LoadEverything();
    audio.PlayMusicAudio(KAudioName::game_bgSound);
    audio.PlayEffectAudioByIndex(KAudioName::dream_people_run);
    audio.CutEffects();
    ASSERT_THAT(Playing(), ElementsAre("game_bgSound"));
    EXPECT_EQ(voices[0].volume, 0.5f);
}

TEST_F(KAudioSingletonTest, StoppingTheEffectsLeavesTheMusicRunning) {
    LoadEverything();
    audio.PlayMusicAudio(KAudioName::game_bgSound);
    audio.PlayEffectAudioByIndex(KAudioName::dream_win);
    StepFrames(3);
    audio.StopAudio(false);
    audio.ContinuAudio();
    ASSERT_THAT(Playing(), ElementsAre("game_bgSound"));
    // Time already played proves that the music ran on through the stop and the resume instead of
    // starting again from zero.
    EXPECT_GT(voices[0].elapsed, 0);
}

TEST_F(KAudioSingletonTest, AnInaudibleRequestChangesNothingButNoClipIsSilence) {
    LoadEverything();
    // A master volume of -1 does not silence the music that follows, whereas a request at 0.01 is
    // dropped whole: it neither replaces the running track nor adds an effect. A null clip, by
    // contrast, does end the music.
    audio.SetVolume(-1);
    audio.PlayMusicAudio(KAudioName::game_bgSound);
    audio.PlayMusicAudio(KAudioName::dream_map_bgsound, 0.01f);
    audio.PlayEffectAudioByIndex(KAudioName::dream_win, 0.01f);
    EXPECT_THAT(Playing(), ElementsAre("game_bgSound"));
    audio.PlayMusicAudio(nullptr);
    EXPECT_THAT(Playing(), IsEmpty());
}

TEST_F(KAudioSingletonTest, BuffsAndStylesHaveTheirOwnSounds) {
    LoadEverything();
    for (const eBuffType type : EnumValues<eBuffType>()) audio.PlayBuff(type);
    for (const auto style : {eHeroSubFaction::None, eHeroSubFaction::DaoJian, eHeroSubFaction::Du})
        audio.PlayDamage(style);
    // The matcher is strict about order and number, so the seven or more calls above must leave
    // exactly these six sounds. Not every buff type or style adds one of its own.
    EXPECT_THAT(Playing(), ElementsAre("dream_addhp", "dream_addextrahp", "dream_add_debuff", "dream_add_buff",
                                       "dream_damage_daojian", "dream_damage_du"));
}

}  // namespace
}  // namespace selvarn
