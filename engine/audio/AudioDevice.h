#pragma once

#include <vector>

namespace selvarn {

class AudioClip;

/// The machine's sound output: numbered channels that are mixed together. Only `Audio` uses it.
class AudioDevice {
public:
    /// Throws when the machine has none.
    explicit AudioDevice(int channelCount);
    ~AudioDevice();
    AudioDevice(const AudioDevice&) = delete;
    AudioDevice& operator=(const AudioDevice&) = delete;

    /// Replaces what the channel plays. The device keeps its own copy of the samples. Volumes run from 0 to 1.
    void Play(int channel, const AudioClip& clip, float volume, bool loops);
    void SetVolume(int channel, float volume);
    void Stop(int channel);

private:
    struct Channel;

    std::vector<Channel> channels;
};

}  // namespace selvarn
