#pragma once

#include <functional>
#include <memory>
#include <vector>

namespace selvarn {

class AudioClip;

/// The machine's sound output: numbered channels that are mixed together. Only `Audio` uses it. It does all of its work
/// in turn on a thread of its own, since to prepare a piece of music takes longer than a frame.
class AudioDevice {
public:
    /// Throws when the machine has none.
    explicit AudioDevice(int channelCount);
    /// Waits until it has done all that it was told.
    ~AudioDevice();
    AudioDevice(const AudioDevice&) = delete;
    AudioDevice& operator=(const AudioDevice&) = delete;

    /// Replaces what the channel plays. The device keeps its own copy of the samples. Volumes run from 0 to 1.
    void Play(int channel, const AudioClip& clip, float volume, bool loops);
    void SetVolume(int channel, float volume);
    void Stop(int channel);

private:
    struct Channel;
    struct Worker;

    void Post(int channel, std::function<void(Channel&)> change);

    /// Only the worker uses them.
    std::vector<Channel> channels;
    std::unique_ptr<Worker> worker;
};

}  // namespace selvarn
