/*
 * Turns a component's requests into voices of the shared `Audio`, each tagged with its source, so
 * that stopping, changing the volume and asking what plays go by that tag.
 */
#include "engine/audio/AudioSource.h"

#include <algorithm>

#include "engine/audio/Audio.h"

namespace selvarn {

void AudioSource::SetClip(Shared<AudioClip> value) {
    // False spares the one-shots; `Stop` passes true and ends them too.
    Audio::Get().Stop(this, false);
    clip = std::move(value);
}

void AudioSource::SetVolume(float value) {
    volume = std::clamp(value, 0.0f, 1.0f);
    Audio::Get().SetVolume(this, volume);
}

void AudioSource::Play() {
    if (!clip || !IsActiveAndEnabled()) return;
    Audio::Get().Stop(this, false);
    Audio::Get().Start({.source = this, .clip = clip, .volume = volume, .loops = loop});
}

void AudioSource::PlayOneShot(const Shared<AudioClip>& shot, float scale) {
    if (!shot || scale <= 0 || !IsActiveAndEnabled()) return;
    // At volume 0.8, a scale of 0.5 gives 0.4, and a scale of 2 gives 1.6, held to 1.
    Audio::Get().Start(
        {.source = this, .clip = shot, .volume = std::min(scale * volume, 1.0f), .scale = scale, .isOneShot = true});
}

void AudioSource::Stop() { Audio::Get().Stop(this, true); }

bool AudioSource::IsPlaying() const {
    return std::ranges::count(Audio::Get().GetVoices(), this, &Audio::Voice::source) > 0;
}

}  // namespace selvarn
