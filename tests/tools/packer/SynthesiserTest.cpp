/*
 * Checks the way from the text of a score to samples. The score tests stop after parsing and
 * compare the fields of the notes; the synthesiser tests go on to a finished clip and measure its
 * samples. Those measurements look at the first channel, as floats, for peak, pitch and the seam
 * of a loop.
 */
#include <cstring>

#include "engine/audio/AudioClip.h"
#include "tests/support/EngineTest.h"
#include "tools/packer/sound/Instruments.h"
#include "tools/packer/sound/Score.h"
#include "tools/packer/sound/Synthesiser.h"

namespace selvarn::packer {
namespace {

using testing::FloatNear;
using testing::Pointwise;

// Picks one field out of the notes, in the order in which the score holds them, so a test can
// compare a whole column at once.
std::vector<float> Column(const Score& score, float Note::*field) {
    std::vector<float> values;
    for (const Note& note : score.notes) values.push_back(note.*field);
    return values;
}

auto AreNear(std::vector<float> expected) { return Pointwise(FloatNear(0.01f), expected); }

AudioClip Play(const std::string& text) { return {"clip", Synthesise(Score::Parse(text, "a.score"))}; }

/// The first channel, from -1 to 1.
std::vector<float> SamplesOf(const AudioClip& clip) {
    const std::string bytes = clip.ReadSampleBytes();
    std::vector<float> samples;
    // The samples are 16 bits wide and the channels interleaved, so a step is 2 bytes times the
    // channel count: 4 for stereo.
    for (std::size_t at = 0; at < bytes.size(); at += 2 * static_cast<std::size_t>(clip.GetChannelCount())) {
        std::int16_t sample = 0;
        std::memcpy(&sample, bytes.data() + at, 2);
        samples.push_back(sample / 32767.0f);
    }
    return samples;
}

/// How strongly that pitch sounds in the first tenth of a second.
float StrengthAt(const std::vector<float>& samples, float pitch) {
    // Correlates the sound with a cosine and a sine of the pitch. Taking the length of both sums
    // makes the result independent of the phase at which the note starts.
    float real = 0, imaginary = 0;
    // A clip shorter than a tenth of a second makes at() throw.
    for (std::size_t i = 0; i < kSoundSampleRate / 10; ++i) {
        const float angle = 6.2831853f * pitch * static_cast<float>(i) / kSoundSampleRate;
        real += samples.at(i) * std::cos(angle);
        imaginary += samples.at(i) * std::sin(angle);
    }
    return std::hypot(real, imaginary);
}

TEST(ScoreTest, StepsHoldsRestsAndBracketsGiveTheTimes) {
    // At tempo 120 a step of one beat takes 0.5 seconds, so at=2 starts at 1. The hold makes the
    // first note 1 second long, and two steps of rest lead to 3. The bracket splits one step into
    // two notes of 0.25; the hold on the next line adds 0.5 to the second, giving 0.75.
    const Score score = Score::Parse("tempo 120\nflute at=2 : 1 - . - | [2 3]\n : - 5+6 -  # a chord\n", "a.score");
    EXPECT_THAT(Column(score, &Note::start), AreNear({1, 3, 3.25f, 4, 4}));
    EXPECT_THAT(Column(score, &Note::length), AreNear({1, 0.25f, 0.75f, 1, 1}));
    // The repeat applies to each line by itself: "1 ." twice gives 0 and 1, then "1" twice gives 2
    // and 2.5.
    EXPECT_THAT(Column(Score::Parse("drum step=0.5 repeat=2 : 1 .\n: 1", "a.score"), &Note::start),
                AreNear({0, 1, 2, 2.5f}));
}

TEST(ScoreTest, DegreesMarksAndSlidesGiveThePitches) {
    // In the key of A4, 5 is E5 at 659.26 Hz, and the comma halves it to 329.63. The slide ends on
    // the lowered 6, 369.99. The marks ! and ? turn the gain into 1.5 and 0.5.
    const Score score = Score::Parse("key A4\nzither : 1 1'! 5,>6,?\nbell octave=-2 gain=2 : 1", "a.score");
    EXPECT_THAT(Column(score, &Note::pitch), AreNear({440, 880, 329.63f, 110}));
    EXPECT_THAT(Column(score, &Note::endPitch), AreNear({440, 880, 369.99f, 110}));
    EXPECT_THAT(Column(score, &Note::gain), AreNear({1, 1.5f, 0.5f, 2}));
}

TEST(ScoreTest, AMistakeNamesItsFileAndLine) {
    const std::pair<const char*, const char*> mistakes[] = {
        {"\nbanjo : 1", "a.score:2: there is no instrument banjo"},
        {"bell : 1\n\n: 4", "a.score:3: \"4\" is not a note"},
        {"bell : 1+", "a.score:1: \"\" is not a note"},
        {"bell : 1''''''''", "too low or too high"},
        {"bell : [1 2", "needs notes and a ]"},
        {"bell loud=1 : 1", "there is no option loud"},
        {"bell step=0 : 1", "step must be a number"},
        {"level 3", "level must be a number"},
        {"key H2", "not a key"},
        {": 1", "no instrument"},
        {"bell : 1\ntempo 90", "a.score:2: settings come before"},
        {"loop 2\nbell : 1 2 3", "a.score:2: this part is longer than the loop"},
        {"bell step=16 repeat=64 : 1", "longer than 120 seconds"},
        {"bell : . .", "no notes"},
    };
    for (const auto& [text, reason] : mistakes) {
        EXPECT_THAT([&] { Score::Parse(text, "a.score"); }, FailsWith(reason)) << text;
    }
}

TEST(SynthesiserTest, EveryInstrumentPeaksAtTheLevelAndEndsInSilence) {
    for (const Instrument instrument : EnumValues<Instrument>()) {
        const std::string text = "level -6\n" + EnumName(instrument) + " gain=4 ring=0.2 step=0.1 : 1+3+5 1''''>1,,,";
        SCOPED_TRACE(text);
        const AudioClip clip = Play(text);
        const std::vector<float> samples = SamplesOf(clip);
        const auto [lowest, highest] = std::ranges::minmax(samples);
        // A level of -6 dB is 10^(-6/20), about 0.501 of full scale. The chord and the gain of 4
        // must not move the peak.
        EXPECT_NEAR(std::max(-lowest, highest), 0.501f, 0.001f);
        EXPECT_NEAR(samples.front(), 0, 0.05f);
        EXPECT_EQ(samples.back(), 0);
        // The same score has to give the same bytes each time, whichever instrument plays.
        EXPECT_TRUE(clip.ReadSampleBytes() == Play(text).ReadSampleBytes());
    }
}

TEST(SynthesiserTest, TheMelodicInstrumentsAreInTune) {
    for (const std::string instrument : {"zither", "flute", "bell"}) {
        const std::vector<float> samples = SamplesOf(Play("key A4\n" + instrument + " : 1"));
        // The semitones on either side of A4. They lie about 25 Hz away, far enough for a window
        // of a tenth of a second to tell them apart.
        for (const float semitoneOff : {415.3f, 466.2f}) {
            EXPECT_GT(StrengthAt(samples, 440), 4 * StrengthAt(samples, semitoneOff)) << instrument;
        }
    }
}

TEST(SynthesiserTest, ALoopHasItsExactLengthAndRingsOnAcrossTheSeam) {
    const AudioClip clip = Play("tempo 120\nloop 2\nbell at=1 step=0.5 : 1");
    EXPECT_EQ(clip.GetLength(), 1);
    EXPECT_EQ(clip.GetChannelCount(), 2);

    // Played round and round, it is the same sound as when the bell is struck at the start.
    std::vector<float> late = SamplesOf(clip);
    // One beat at tempo 120 is half a second, so this brings the late strike to the front. What
    // rang past the end and was laid over the start then follows on without a gap.
    std::ranges::rotate(late, late.begin() + kSoundSampleRate / 2);
    EXPECT_TRUE(testing::Value(late, AreNear(SamplesOf(Play("tempo 120\nloop 2\nbell step=0.5 : 1")))));
}

}  // namespace
}  // namespace selvarn::packer
