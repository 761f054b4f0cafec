#include "engine/audio/AudioDevice.h"

#include <cmath>
#include <cstring>
#include <string>
#include <string_view>
#include <utility>

#include <SDL.h>
#include <SDL_mixer.h>
#include <boost/asio/post.hpp>
#include <boost/asio/thread_pool.hpp>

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

/// What a clip has, for another thread.
struct Recording {
    std::string name;
    std::string samples;
    int channelCount;
    int sampleRate;
};

/// Samples in the recording's format, at the device's rate and for its speakers; none when they cannot be converted.
std::vector<Uint8> Convert(std::string_view source, const Recording& recording) {
    SDL_AudioCVT conversion;
    if (SDL_BuildAudioCVT(&conversion, AUDIO_S16LSB, static_cast<Uint8>(recording.channelCount), recording.sampleRate,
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
std::vector<Uint8> ConvertLoop(const Recording& recording) {
    const std::string& source = recording.samples;
    const std::size_t margin = kSeamFrames * sizeof(Sint16) * static_cast<std::size_t>(recording.channelCount);
    if (source.size() < margin) return Convert(source, recording);

    std::string extended(source.substr(source.size() - margin));
    const std::vector<Uint8> samples = Convert(extended.append(source).append(source.substr(0, margin)), recording);
    const std::ptrdiff_t cut = kSeamFrames * kSampleRate / recording.sampleRate * kSpeakers * int{sizeof(Sint16)};
    if (std::ssize(samples) <= 2 * cut) return {};
    return {samples.begin() + cut, samples.end() - cut};
}

int ToMixerVolume(float volume) { return static_cast<int>(std::lround(kHeadroom * volume * MIX_MAX_VOLUME)); }

}  // namespace

struct AudioDevice::Channel {
    std::vector<Uint8> samples;
    /// Points into `samples`. Freeing it stops the channel.
    std::unique_ptr<Mix_Chunk, void (*)(Mix_Chunk*)> chunk{nullptr, Mix_FreeChunk};

    void Stop() {
        chunk.reset();
        samples = std::vector<Uint8>();
    }
};

struct AudioDevice::Worker : boost::asio::thread_pool {
    Worker() : thread_pool(1) {}
};

AudioDevice::AudioDevice(int channelCount) : channels(static_cast<std::size_t>(channelCount)) {
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) < 0) throw Error(SDL_GetError());
    if (Mix_OpenAudioDevice(kSampleRate, AUDIO_S16SYS, kSpeakers, kBufferFrames, nullptr, 0) < 0) {
        const Error error(Mix_GetError());
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        throw error;
    }
    Mix_AllocateChannels(channelCount);
    worker = std::make_unique<Worker>();
}

AudioDevice::~AudioDevice() {
    worker->join();
    channels.clear();
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void AudioDevice::Play(int channel, const AudioClip& clip, float volume, bool loops) {
    // Only this thread reads bundles.
    Recording recording{clip.GetName(), clip.ReadSampleBytes(), clip.GetChannelCount(), clip.GetSampleRate()};
    Post(channel, [channel, volume, loops, recording = std::move(recording)](Channel& played) {
        played.Stop();
        auto& [samples, chunk] = played;
        samples = loops ? ConvertLoop(recording) : Convert(recording.samples, recording);
        if (!samples.empty()) chunk.reset(Mix_QuickLoad_RAW(samples.data(), static_cast<Uint32>(samples.size())));
        Mix_Volume(channel, ToMixerVolume(volume));
        if (!chunk || Mix_PlayChannel(channel, chunk.get(), loops ? -1 : 0) < 0) {
            Log::Warning("the sound {} cannot be played: {}", recording.name, SDL_GetError());
        }
    });
}

void AudioDevice::SetVolume(int channel, float volume) {
    Post(channel, [channel, volume](Channel&) { Mix_Volume(channel, ToMixerVolume(volume)); });
}

void AudioDevice::Stop(int channel) {
    Post(channel, [](Channel& stopped) { stopped.Stop(); });
}

void AudioDevice::Post(int channel, std::function<void(Channel&)> change) {
    boost::asio::post(*worker, [&target = channels.at(static_cast<std::size_t>(channel)), change = std::move(change)] {
        Guarded([&] { change(target); });
    });
}

}  // namespace selvarn
