#include "engine/audio/AudioDevice.h"

#include <cmath>
#include <cstring>
#include <memory>

#include <SDL.h>
#include <SDL_mixer.h>

#include "engine/audio/AudioClip.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"

namespace selvarn {
namespace {

constexpr int kSampleRate = 44100;
constexpr int kSpeakers = 2;
constexpr int kBufferFrames = 1024;
constexpr int kSeamFrames = 64;
/// The mixer only adds, so this leaves room for a skill and its blows on top of the music.
constexpr float kHeadroom = 0.75f;

/// Samples in the clip's format, at the device's rate and for its speakers; none when they cannot be converted.
std::vector<Uint8> Convert(std::string_view source, const AudioClip& clip) {
    SDL_AudioCVT conversion;
    if (SDL_BuildAudioCVT(&conversion, AUDIO_S16LSB, static_cast<Uint8>(clip.GetChannelCount()), clip.GetSampleRate(),
                          AUDIO_S16SYS, kSpeakers, kSampleRate) < 0) {
        return {};
    }
    std::vector<Uint8> room(source.size() * static_cast<std::size_t>(conversion.len_mult));
    std::memcpy(room.data(), source.data(), source.size());
    conversion.buf = room.data();
    conversion.len = static_cast<int>(source.size());
    if (SDL_ConvertAudio(&conversion) < 0) return {};
    return {room.begin(), room.begin() + conversion.len_cvt};
}

/// The converter takes what lies beyond the ends for silence, which would click at a loop's seam. So the loop is
/// converted with a little of its other end on each side, and that is cut off again.
std::vector<Uint8> ConvertLoop(const AudioClip& clip) {
    const std::string source = clip.ReadSampleBytes();
    const std::size_t margin = kSeamFrames * sizeof(Sint16) * static_cast<std::size_t>(clip.GetChannelCount());
    if (source.size() < margin) return Convert(source, clip);

    std::string extended(source.substr(source.size() - margin));
    const std::vector<Uint8> samples = Convert(extended.append(source).append(source.substr(0, margin)), clip);
    const std::ptrdiff_t cut = kSeamFrames * kSampleRate / clip.GetSampleRate() * kSpeakers * int{sizeof(Sint16)};
    if (std::ssize(samples) <= 2 * cut) return {};
    return {samples.begin() + cut, samples.end() - cut};
}

}  // namespace

struct AudioDevice::Channel {
    std::vector<Uint8> samples;
    /// Points into `samples`. Freeing it stops the channel.
    std::unique_ptr<Mix_Chunk, void (*)(Mix_Chunk*)> chunk{nullptr, Mix_FreeChunk};
};

AudioDevice::AudioDevice(int channelCount) : channels(static_cast<std::size_t>(channelCount)) {
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) < 0) throw Error(SDL_GetError());
    if (Mix_OpenAudioDevice(kSampleRate, AUDIO_S16SYS, kSpeakers, kBufferFrames, nullptr, 0) < 0) {
        const Error error(Mix_GetError());
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        throw error;
    }
    Mix_AllocateChannels(channelCount);
}

AudioDevice::~AudioDevice() {
    channels.clear();
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void AudioDevice::Play(int channel, const AudioClip& clip, float volume, bool loops) {
    Stop(channel);
    auto& [samples, chunk] = channels.at(static_cast<std::size_t>(channel));
    samples = loops ? ConvertLoop(clip) : Convert(clip.ReadSampleBytes(), clip);
    if (!samples.empty()) chunk.reset(Mix_QuickLoad_RAW(samples.data(), static_cast<Uint32>(samples.size())));
    SetVolume(channel, volume);
    if (!chunk || Mix_PlayChannel(channel, chunk.get(), loops ? -1 : 0) < 0) {
        Log::Warning("the sound {} cannot be played: {}", clip.GetName(), SDL_GetError());
    }
}

void AudioDevice::SetVolume(int channel, float volume) {
    Mix_Volume(channel, static_cast<int>(std::lround(kHeadroom * volume * MIX_MAX_VOLUME)));
}

void AudioDevice::Stop(int channel) {
    auto& [samples, chunk] = channels.at(static_cast<std::size_t>(channel));
    chunk.reset();
    samples = std::vector<Uint8>();
}

}  // namespace selvarn
