#include "tools/packer/sound/Instruments.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <random>

#include "tools/packer/sound/Score.h"

namespace selvarn::packer {
namespace {

constexpr float kPi = std::numbers::pi_v<float>;
constexpr float kRate = kSoundSampleRate;
/// Pitches and filters change once in this many samples.
constexpr std::size_t kBlock = 16;
/// After this many decay times a sound is 60 dB down.
constexpr float kDecaysToSilence = 7;

float TimeOf(std::size_t sample) { return static_cast<float>(sample) / kRate; }

/// Eases from 0 to 1 while `time` goes from `from` to `to`.
float Ramp(float time, float from, float to) {
    const float x = std::clamp((time - from) / (to - from), 0.0f, 1.0f);
    return x * x * (3 - 2 * x);
}

/// One way in which a struck thing vibrates.
struct Mode {
    float ratio;  // Of the note's pitch.
    float strength;
    float decay;  // Seconds to fall to 1/e.
    float attack = 0.001f;
};

/// Builds up one note from vibrations and noise.
class Player {
public:
    Player(const Note& note, unsigned seed) : note(note), random(seed) {}

    /// Silk strings: the high partials go first, and the left hand rocks the string once it has sounded.
    void Zither() {
        const float sustain = std::clamp(0.75f * std::sqrt(220 / note.pitch), 0.3f, 1.2f);
        const auto bend = [this](float t) { return Slide(t, 0.25f, 0.7f) * Vibrato(t, 0.003f); };
        for (float n = 1; n <= 18; ++n) {
            const float pluckedNearBridge = std::sin(kPi * n * 0.13f) / std::pow(n, 1.35f);
            Ring({n * std::sqrt(1 + 6e-5f * n * n), pluckedNearBridge, sustain / (1 + 0.22f * (n - 1))}, bend);
        }
        Burst(3000, 0.05f, 0.006f);
    }

    /// Mostly the fundamental, scooped into from below, with breath around it.
    void Flute() {
        constexpr float kRelease = 0.12f;
        const auto swell = [this](float t) {
            const float held = 1 - 0.3f * Ramp(t, 0.3f * note.length, note.length);
            return Ramp(t, 0, 0.07f) * held * (1 - Ramp(t, note.length - 0.03f, note.length + kRelease));
        };
        Reserve(note.length + kRelease);
        float phase = 0;
        for (std::size_t i = 0; i < Count(note.length + kRelease); ++i) {
            const float t = TimeOf(i);
            const float scoop = 0.985f + 0.015f * Ramp(t, 0, 0.09f);
            phase = std::fmod(phase + 2 * kPi / kRate * note.pitch * Slide(t, 0.3f, 0.7f) * scoop * Vibrato(t, 0.007f),
                              2 * kPi);
            const float tone = std::sin(phase) + 0.28f * std::sin(2 * phase) + 0.16f * std::sin(3 * phase) +
                               0.04f * std::sin(4 * phase) + 0.025f * std::sin(5 * phase);
            samples[i] += 0.32f * swell(t) * tone * Vibrato(t, 0.12f);
        }
        Hiss(
            note.length + kRelease, 3, [this](float) { return 2 * note.pitch; },
            [&](float t) { return swell(t) * (0.012f + 0.04f * std::exp(-t / 0.06f)); });
    }

    /// Close pairs of modes beat against each other.
    void Bell() {
        Strike({{1, 0.35f, 0.7f},
                {1.003f, 0.15f, 0.8f},
                {2.01f, 0.12f, 0.4f},
                {2.76f, 0.16f, 0.28f},
                {4.07f, 0.06f, 0.15f},
                {5.4f, 0.07f, 0.09f},
                {8.93f, 0.03f, 0.04f}});
    }

    void Block() {
        Strike({{1, 0.6f, 0.028f}, {2.57f, 0.22f, 0.012f}, {4.3f, 0.08f, 0.006f}});
        Burst(3 * note.pitch, 0.12f, 0.003f);
    }

    /// The skin is tight under the stick, so the pitch drops at once.
    void Drum() {
        const auto drop = [this](float t) { return Slide(t, 0, 1) * (1 + 0.7f * std::exp(-t / 0.022f)); };
        for (const Mode& mode : {Mode{1, 0.7f, 0.14f},
                                 {1.59f, 0.3f, 0.08f},
                                 {2.14f, 0.2f, 0.05f},
                                 {2.92f, 0.14f, 0.035f},
                                 {4.15f, 0.08f, 0.02f}}) {
            Ring(mode, drop);
        }
        Burst(900, 0.14f, 0.009f);
    }

    /// A crowd of unrelated modes, of which the higher ones bloom after the stroke.
    void Gong() {
        const auto sag = [this](float t) { return Slide(t, 0, 1) * (1 + 0.025f * std::exp(-t / 0.25f)); };
        Ring({1, 0.35f, 1.1f, 0.004f}, sag);
        for (float n = 1; n <= 26; ++n) {
            const float ratio = 1 + 0.52f * std::pow(n + 0.35f * Noise(), 1.12f);
            Ring({ratio, 0.17f / std::pow(n, 0.75f), 0.95f / (1 + 0.06f * n), 0.006f * n}, sag);
        }
        Burst(4 * note.pitch, 0.08f, 0.015f);
    }

    /// Air: noise around the pitch that swells and fades within the note.
    void Swish() {
        Hiss(
            note.length, 1.6f, [this](float t) { return note.pitch * Slide(t, 0, 1); },
            [this](float t) {
                const float peak = 0.45f * note.length;
                return 0.2f * Ramp(t, 0, peak) * (1 - Ramp(t, peak, note.length));
            });
    }

    /// A slap or a crack: noise around the pitch that dies at once.
    void Snap() { Burst(note.pitch, 0.35f, 0.03f * note.ring); }

    std::vector<float> TakeSamples() { return std::move(samples); }

private:
    static std::size_t Count(float seconds) { return static_cast<std::size_t>(seconds * kRate); }
    void Reserve(float seconds) { samples.resize(std::max(samples.size(), Count(seconds))); }

    /// From -1 to 1. The standard's distributions differ between libraries; its generators do not.
    float Noise() { return static_cast<float>(random() >> 8) / (1 << 23) - 1; }

    /// The factor on the pitch for a slide between those fractions of the note's length.
    float Slide(float t, float from, float to) const {
        return std::pow(note.endPitch / note.pitch, Ramp(t, from * note.length, to * note.length));
    }

    static float Vibrato(float t, float depth) {
        return 1 + depth * Ramp(t, 0.2f, 0.7f) * std::sin(2 * kPi * 5.2f * t);
    }

    /// Adds a dying vibration, its pitch multiplied by `bend(time)`.
    template <class Bend>
    void Ring(const Mode& mode, Bend bend) {
        if (mode.ratio * std::max(note.pitch, note.endPitch) > 0.48f * kRate) return;
        const float decay = mode.decay * note.ring;
        const std::size_t count = Count(decay * kDecaysToSilence);
        Reserve(decay * kDecaysToSilence);
        const float fade = std::exp(-1 / (decay * kRate));
        float x = mode.strength, y = 0;  // A point that spirals in towards the origin.
        for (std::size_t block = 0; block < count; block += kBlock) {
            const float turn = 2 * kPi / kRate * note.pitch * mode.ratio * bend(TimeOf(block));
            const float cosine = fade * std::cos(turn), sine = fade * std::sin(turn);
            for (std::size_t i = block; i < std::min(block + kBlock, count); ++i) {
                samples[i] += y * std::min(TimeOf(i) / mode.attack, 1.0f);
                const float nextX = x * cosine - y * sine;
                y = x * sine + y * cosine;
                x = nextX;
            }
        }
    }

    void Strike(std::initializer_list<Mode> modes) {
        for (const Mode& mode : modes) Ring(mode, [this](float t) { return Slide(t, 0, 1); });
    }

    /// Adds noise through a band-pass filter at `centre(time)`, as loud as `envelope(time)` whatever the band's width.
    template <class Centre, class Envelope>
    void Hiss(float seconds, float sharpness, Centre centre, Envelope envelope) {
        Reserve(seconds);
        float g = 0, makeUp = 0, bandState = 0, lowState = 0;
        for (std::size_t i = 0; i < Count(seconds); ++i) {
            if (i % kBlock == 0) {
                g = std::tan(kPi * std::min(centre(TimeOf(i)) / kRate, 0.36f));
                makeUp = std::sqrt(3 * (1 + g * g) / (g * sharpness));
            }
            const float band = (bandState + g * (Noise() - lowState)) / (1 + g * (g + 1 / sharpness));
            bandState = 2 * band - bandState;
            lowState += 2 * g * band;
            samples[i] += band * makeUp * envelope(TimeOf(i));
        }
    }

    void Burst(float centre, float strength, float decay) {
        Hiss(
            decay * kDecaysToSilence, 1, [=, this](float t) { return centre * Slide(t, 0, 1); },
            [=](float t) { return strength * Ramp(t, 0, 0.001f) * std::exp(-t / decay); });
    }

    const Note& note;
    std::mt19937 random;
    std::vector<float> samples;
};

}  // namespace

std::vector<float> PlayNote(const Note& note, unsigned seed) {
    Player player(note, seed);
    switch (note.instrument) {
        case Instrument::zither:
            player.Zither();
            break;
        case Instrument::flute:
            player.Flute();
            break;
        case Instrument::bell:
            player.Bell();
            break;
        case Instrument::block:
            player.Block();
            break;
        case Instrument::drum:
            player.Drum();
            break;
        case Instrument::gong:
            player.Gong();
            break;
        case Instrument::swish:
            player.Swish();
            break;
        case Instrument::snap:
            player.Snap();
            break;
    }
    return player.TakeSamples();
}

}  // namespace selvarn::packer
