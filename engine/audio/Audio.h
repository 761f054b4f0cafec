#pragma once

#include <memory>
#include <vector>

#include "engine/audio/AudioClip.h"
#include "engine/base/Service.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class AudioDevice;
class AudioSource;

/// Everything that is sounding. It keeps the same account with or without a device, so tests can read it.
/// The game plays through an `AudioSource`.
class Audio : public Service<Audio> {
public:
    /// Beyond this many, a new voice cuts off the oldest one that does not loop.
    static constexpr int kMaxVoices = 32;

    /// One clip as it plays.
    struct Voice {
        const AudioSource* source = nullptr;  // Only compared; a source stops its voices before it goes.
        Shared<AudioClip> clip;
        /// From 0 to 1: `scale` times the source's volume.
        float volume = 1;
        float scale = 1;
        bool loops = false;
        bool isOneShot = false;
        /// Real seconds since it began; the time scale does not touch sound.
        float elapsed = 0;
        int channel = 0;
    };

    Audio();
    ~Audio();

    /// Makes sound audible from now on; whoever opens a window calls it. A machine without a device stays silent.
    void OpenDevice();
    bool HasDevice() const { return device != nullptr; }

    /// Oldest first.
    const std::vector<Voice>& GetVoices() const { return voices; }

    /// Drops the voices that have ended.
    void Update(float realSeconds);

private:
    friend class AudioSource;

    void Start(Voice voice);
    void Stop(const AudioSource* source, bool oneShotsToo);
    void SetVolume(const AudioSource* source, float volume);
    int FindFreeChannel() const;

    std::vector<Voice> voices;
    std::unique_ptr<AudioDevice> device;
    int nextChannel = 0;
};

}  // namespace selvarn
