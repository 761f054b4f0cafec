/*
 * Builds silent clips from WAV bytes made in memory and lists what the audio engine is playing.
 */
#include "tests/support/TestSound.h"

#include "engine/audio/Audio.h"

namespace selvarn::TestSound {
namespace {

std::string Bytes(std::size_t number, int count) {
    std::string bytes;
    // The lowest byte goes first, as WAV wants: 8000 is 0x1F40 and becomes 40 1F 00 00.
    for (int i = 0; i < count; ++i) bytes += static_cast<char>(number >> (8 * i));
    return bytes;
}

}  // namespace

std::string MakeWav(float seconds) {
    // Samples are cut to a whole number before doubling to bytes. Half a second is 4000 samples,
    // so 8000 bytes, and the RIFF length is 8036.
    const std::size_t size = 2 * static_cast<std::size_t>(seconds * 8000);
    return "RIFF" + Bytes(36 + size, 4) + "WAVEfmt " + Bytes(16, 4) + Bytes(1, 2) + Bytes(1, 2) + Bytes(8000, 4) +
           Bytes(16000, 4) + Bytes(2, 2) + Bytes(16, 2) + "data" + Bytes(size, 4) + std::string(size, '\0');
}

Shared<AudioClip> MakeClip(std::string name, float seconds) {
    return MakeShared<AudioClip>(std::move(name), MakeWav(seconds));
}

std::vector<std::string> Playing() {
    std::vector<std::string> names;
    for (const Audio::Voice& voice : Audio::Get().GetVoices()) names.push_back(voice.clip->GetName());
    return names;
}

}  // namespace selvarn::TestSound
