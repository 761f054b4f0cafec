#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/base/Asset.h"

namespace selvarn {

/// A sound or a piece of music: a WAV file of 16-bit samples, in one or two channels.
class AudioClip : public Asset {
public:
    /// From the file's bytes, which are not kept: `readAgain` gives them when they are to be played.
    /// Throws when they are not such a file.
    AudioClip(std::string name, std::string_view wav, std::function<std::string()> readAgain);
    /// The same, for a sound that has no file and so keeps its bytes.
    AudioClip(std::string name, const std::string& wav);

    /// In seconds.
    float GetLength() const;
    int GetSampleRate() const { return sampleRate; }
    int GetChannelCount() const { return channelCount; }
    /// Little-endian, the channels interleaved.
    std::string ReadSampleBytes() const { return readWav().substr(dataStart, dataSize); }

private:
    void ReadFormat(std::string_view chunk);

    std::function<std::string()> readWav;
    std::size_t dataStart = 0;
    std::size_t dataSize = 0;
    int sampleRate = 0;
    int channelCount = 0;
};

}  // namespace selvarn
