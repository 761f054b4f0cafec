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

/// The clip's samples at the device's rate and for its speakers; none when they cannot be converted.
std::vector<Uint8> Convert(const AudioClip& clip) {
    SDL_AudioCVT conversion;
    if (SDL_BuildAudioCVT(&conversion, AUDIO_S16LSB, static_cast<Uint8>(clip.GetChannelCount()), clip.GetSampleRate(),
                          AUDIO_S16SYS, kSpeakers, kSampleRate) < 0) {
        return {};
    }
    const std::string_view source = clip.GetSampleBytes();
    std::vector<Uint8> samples(source.size() * static_cast<std::size_t>(conversion.len_mult));
    std::memcpy(samples.data(), source.data(), source.size());
    conversion.buf = samples.data();
    conversion.len = static_cast<int>(source.size());
    if (SDL_ConvertAudio(&conversion) < 0) return {};
    samples.resize(static_cast<std::size_t>(conversion.len_cvt));
    return samples;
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
    samples = Convert(clip);
    if (!samples.empty()) chunk.reset(Mix_QuickLoad_RAW(samples.data(), static_cast<Uint32>(samples.size())));
    SetVolume(channel, volume);
    if (!chunk || Mix_PlayChannel(channel, chunk.get(), loops ? -1 : 0) < 0) {
        Log::Warning("the sound {} cannot be played: {}", clip.GetName(), SDL_GetError());
    }
}

void AudioDevice::SetVolume(int channel, float volume) {
    Mix_Volume(channel, static_cast<int>(std::lround(volume * MIX_MAX_VOLUME)));
}

void AudioDevice::Stop(int channel) {
    auto& [samples, chunk] = channels.at(static_cast<std::size_t>(channel));
    chunk.reset();
    samples = std::vector<Uint8>();
}

}  // namespace selvarn
