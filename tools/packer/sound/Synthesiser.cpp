/*
 * Renders a score as the bytes of a 16-bit WAV file. The notes are mixed into one track for a
 * sound or two for a loop, then the room's echoes are added and the rumble is taken out. The order
 * matters after that: a loop folds the tail that the room has added back into its beginning, while
 * a sound is trimmed and faded. Both change the samples, so the peak that sets the final gain is
 * measured last.
 */
#include "tools/packer/sound/Synthesiser.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <numbers>

#include "tools/packer/sound/Instruments.h"
#include "tools/packer/sound/Score.h"

namespace selvarn::packer {
namespace {

using Track = std::vector<float>;
/// One or two tracks of the same length.
using Mix = std::vector<Track>;

/// The time that the room takes to fall by 60 dB.
constexpr float kRoomSeconds = 1.9f;
/// A sound ends where it stays below this share of its peak.
constexpr float kInaudible = 0.006f;
constexpr float kFadeSeconds = 0.02f;
constexpr float kRumblePitch = 60;

std::size_t Count(float seconds) { return static_cast<std::size_t>(std::lround(seconds * kSoundSampleRate)); }

Mix PlayNotes(const Score& score, std::size_t channelCount) {
    Mix mix(channelCount);
    unsigned seed = 0;
    for (const Note& note : score.notes) {
        // Each note has a seed of its own, and the same score still gives the same samples on
        // every run.
        const Track samples = PlayNote(note, ++seed);
        const std::size_t start = Count(note.start);
        // The left track comes first. The squares of the two gains add up to 2, so panning keeps
        // the power: a pan of 0.5 gives about 0.71 left and 1.22 right. With one channel the pan
        // has no effect.
        float side = channelCount == 1 ? 0 : -note.pan;
        for (Track& track : mix) {
            track.resize(std::max(track.size(), start + samples.size()));
            const float gain = note.gain * std::sqrt(1 + side);
            for (std::size_t i = 0; i < samples.size(); ++i) track[start + i] += gain * samples[i];
            side = -side;
        }
    }
    return mix;
}

/// Takes out what is too low to hear, which would only use up the level.
void CutRumble(Track& track) {
    // About 0.017. `rumble` follows the sample this slowly and so holds what lies below some 60
    // Hz, which is then subtracted.
    constexpr float kFollow = 2 * std::numbers::pi_v<float> * kRumblePitch / kSoundSampleRate;
    float rumble = 0;
    for (float& sample : track) {
        rumble += kFollow * (sample - rumble);
        sample -= rumble;
    }
}

// A ring of samples in which the next one to be overwritten is also the oldest. Each step must
// therefore read before it writes, and the length must not be 0.
class DelayLine {
public:
    explicit DelayLine(std::size_t length) : samples(length) {}

    /// What was written a whole length ago.
    float Read() const { return samples[position]; }
    void Write(float sample) {
        samples[position] = sample;
        if (++position == samples.size()) position = 0;
    }

private:
    Track samples;
    std::size_t position = 0;
};

/// The echoes of a hall: dull repeats of unrelated lengths, smeared by all-pass filters.
/// Each `side` has slightly other lengths, which makes the hall wide.
Track Echoes(const Track& dry, std::size_t side) {
    constexpr float kSixtyDecibelsDown = 1e-3f;
    constexpr float kBrightness = 0.82f;
    constexpr float kRepeatGain = 0.2f;
    constexpr float kSmear = 0.6f;

    Track wet(dry.size());
    for (const std::size_t base : {601, 661, 727, 797, 863, 937, 1009, 1091}) {
        const std::size_t length = base + 18 * side;
        // Chosen so that repeats of any length fall to a thousandth in the same time: 601 samples
        // give a feedback of about 0.906, and longer lines less.
        const float feedback =
            std::pow(kSixtyDecibelsDown, static_cast<float>(length) / (kRoomSeconds * kSoundSampleRate));
        DelayLine line(length);
        float dulled = 0;
        for (std::size_t i = 0; i < dry.size(); ++i) {
            // The low-pass sits inside the loop, so each repeat loses more treble than the one
            // before.
            dulled += kBrightness * (line.Read() - dulled);
            line.Write(dry[i] + feedback * dulled);
            wet[i] += kRepeatGain * dulled;
        }
    }
    // These run one after another on the summed echoes, where the lines above run side by side on
    // the dry sound.
    for (const std::size_t base : {281, 211, 151, 107}) {
        DelayLine line(base + 6 * side);
        for (float& sample : wet) {
            const float delayed = line.Read();
            const float stored = sample + kSmear * delayed;
            line.Write(stored);
            sample = delayed - kSmear * stored;
        }
    }
    return wet;
}

void AddRoom(Mix& mix, float amount) {
    for (std::size_t side = 0; side < mix.size(); ++side) {
        Track& track = mix[side];
        // Echoes gives back as many samples as it gets, so the silence must be added first for the
        // tail to have somewhere to sound.
        track.resize(track.size() + Count(kRoomSeconds));
        const Track wet = Echoes(track, side);
        for (std::size_t i = 0; i < track.size(); ++i) track[i] += amount * wet[i];
    }
}

float Peak(const Mix& mix) {
    // Above zero, so that a silent mix does not make Synthesise divide by zero.
    float peak = 1e-9f;
    for (const Track& track : mix) {
        for (const float sample : track) peak = std::max(peak, std::abs(sample));
    }
    return peak;
}

// A tail longer than the loop goes round several times: with a length of 100, sample 250 is added
// to sample 50. A track shorter than the loop is filled up with silence. The length must not be 0.
void WrapAround(Track& track, std::size_t length) {
    for (std::size_t i = length; i < track.size(); ++i) track[i % length] += track[i];
    track.resize(length);
}

void EndInSilence(Track& track, float threshold) {
    while (track.size() > 1 && std::abs(track.back()) < threshold) track.pop_back();
    // The cut may leave a last sample that is still audible as a click, so the end fades to
    // exactly 0. The fade takes at most a quarter of a very short sound.
    const std::size_t fade = std::min(Count(kFadeSeconds), track.size() / 4);
    for (std::size_t i = 0; i < fade; ++i)
        track[track.size() - 1 - i] *= static_cast<float>(i) / static_cast<float>(fade);
}

// Lowest byte first, as WAV wants its numbers.
void Append(std::string& bytes, std::size_t number, int size) {
    for (int i = 0; i < size; ++i) bytes += static_cast<char>(number >> (8 * i));
}

std::string ToWav(const Mix& mix, float gain) {
    const std::size_t frameSize = 2 * mix.size();
    const std::size_t dataSize = frameSize * mix.front().size();
    std::string wav = "RIFF";
    // 36 is what the header holds after this field, up to the samples.
    Append(wav, 36 + dataSize, 4);
    wav += "WAVEfmt ";
    Append(wav, 16, 4);  // The size of the format.
    Append(wav, 1, 2);   // Plain samples.
    Append(wav, mix.size(), 2);
    Append(wav, kSoundSampleRate, 4);
    Append(wav, kSoundSampleRate * frameSize, 4);
    Append(wav, frameSize, 2);
    Append(wav, 16, 2);  // Bits to a sample.
    wav += "data";
    Append(wav, dataSize, 4);
    for (std::size_t i = 0; i < mix.front().size(); ++i) {
        // The samples of one moment stand together, left before right. Parse keeps the level at -1
        // dB or lower, so the scaled peak fits into 16 bits.
        for (const Track& track : mix)
            Append(wav, static_cast<std::uint16_t>(std::lround(track[i] * gain * INT16_MAX)), 2);
    }
    return wav;
}

}  // namespace

std::string Synthesise(const Score& score) {
    const bool loops = score.loopLength > 0;
    Mix mix = PlayNotes(score, loops ? 2 : 1);
    AddRoom(mix, score.reverb);
    for (Track& track : mix) CutRumble(track);
    if (loops) {
        for (Track& track : mix) WrapAround(track, Count(score.loopLength));
    } else {
        EndInSilence(mix.front(), kInaudible * Peak(mix));
    }
    // A level of -6 dB puts the peak at about 0.5 of full scale.
    return ToWav(mix, std::pow(10.0f, score.level / 20) / Peak(mix));
}

}  // namespace selvarn::packer
