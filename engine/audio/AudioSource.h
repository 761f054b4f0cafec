#pragma once

#include "engine/audio/AudioClip.h"
#include "engine/scene/Component.h"

namespace selvarn {

/// Plays one clip of its own, and any number of one-shots over it.
/// Disabling it stops them all; enabling it plays its own clip from the start.
class AudioSource : public Component {
public:
    const Shared<AudioClip>& GetClip() const { return clip; }
    /// Stops the clip that was playing.
    void SetClip(Shared<AudioClip> clip);

    bool GetLoop() const { return loop; }
    /// Holds from the next `Play`.
    void SetLoop(bool value) { loop = value; }

    /// From 0 to 1. It also reaches what is already playing.
    float GetVolume() const { return volume; }
    void SetVolume(float volume);

    /// Plays its own clip from the start. A disabled source plays nothing.
    void Play();
    /// Plays a clip once, at `scale` times the source's volume.
    void PlayOneShot(const Shared<AudioClip>& shot, float scale = 1);
    /// Stops its clip and its one-shots.
    void Stop();
    bool IsPlaying() const;

protected:
    void OnEnable() override { Play(); }
    void OnDisable() override { Stop(); }

private:
    Shared<AudioClip> clip;
    float volume = 1;
    bool loop = false;
};

}  // namespace selvarn
