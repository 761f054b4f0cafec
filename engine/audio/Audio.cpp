/*
 * Keeps a list of sounding voices and mirrors it to a device if there is one. Start adds a voice
 * at the end, Update ages the voices and drops those that have run out, and Stop and SetVolume
 * pick voices by their source. The list is kept in order of starting, which the choice of a voice
 * to cut off relies on.
 */
#include "engine/audio/Audio.h"

#include <algorithm>

#include "engine/audio/AudioDevice.h"
#include "engine/base/Log.h"

namespace selvarn {

Audio::Audio() = default;
Audio::~Audio() = default;

void Audio::OpenDevice() {
    if (device) return;
    try {
        device = std::make_unique<AudioDevice>(kMaxVoices);
    } catch (const Error& error) {
        Log::Info("playing without sound: {}", error.what());
        return;
    }
    // Only loops are taken up by a new device, from their beginning; a voice that plays once stays
    // silent but is still counted until it ends.
    for (const Voice& voice : voices) {
        if (voice.loops) device->Play(voice.channel, *voice.clip, voice.volume, true);
    }
}

void Audio::Update(float realSeconds) {
    for (Voice& voice : voices) voice.elapsed += realSeconds;
    std::erase_if(voices, [](const Voice& voice) { return !voice.loops && voice.elapsed >= voice.clip->GetLength(); });
}

void Audio::Start(Voice voice) {
    // Copies that begin together are heard as one sound, only so loud that it clips.
    const auto isTwin = [&](const Voice& other) {
        return other.isOneShot && other.elapsed == 0 && other.source == voice.source && other.clip == voice.clip;
    };
    if (voice.isOneShot && std::ranges::any_of(voices, isTwin)) return;

    if (voices.size() == kMaxVoices) {
        // The first voice that does not loop is the oldest such one. If all 32 loop, the new voice
        // is dropped.
        const auto oldest = std::ranges::find(voices, false, &Voice::loops);
        if (oldest == voices.end()) return;
        voices.erase(oldest);
    }
    voice.channel = FindFreeChannel();
    nextChannel = voice.channel + 1;
    if (device) device->Play(voice.channel, *voice.clip, voice.volume, voice.loops);
    voices.push_back(std::move(voice));
}

void Audio::Stop(const AudioSource* source, bool oneShotsToo) {
    std::erase_if(voices, [&](const Voice& voice) {
        const bool stops = voice.source == source && (oneShotsToo || !voice.isOneShot);
        if (stops && device) device->Stop(voice.channel);
        return stops;
    });
}

void Audio::SetVolume(const AudioSource* source, float volume) {
    for (Voice& voice : voices) {
        if (voice.source != source) continue;
        // A scale of 2 at a source volume of 0.8 gives 1.6, which is capped at 1.
        voice.volume = std::min(voice.scale * volume, 1.0f);
        if (device) device->SetVolume(voice.channel, voice.volume);
    }
}

// Channels are taken in turn, because the device runs a little behind the frames and may still be on a clip's tail.
int Audio::FindFreeChannel() const {
    // The search ends only because Start leaves fewer than 32 voices before calling this. After
    // channel 31, nextChannel is 32 and the search wraps to 0.
    int channel = nextChannel % kMaxVoices;
    while (std::ranges::find(voices, channel, &Voice::channel) != voices.end()) channel = (channel + 1) % kMaxVoices;
    return channel;
}

}  // namespace selvarn
