#pragma once

#include <string>
#include <string_view>

#include "engine/base/Asset.h"

namespace selvarn {

/// A sound or a piece of music: a WAV file of 16-bit samples, in one or two channels.
class AudioClip : public Asset {
public:
    /// Takes the file's bytes. Throws when they are not such a file.
    AudioClip(std::string name, std::string wav);

    /// In seconds.
    float GetLength() const;
    int GetSampleRate() const { return sampleRate; }
    int GetChannelCount() const { return channelCount; }
    /// Little-endian, the channels interleaved.
    std::string_view GetSampleBytes() const { return std::string_view(wav).substr(dataStart, dataSize); }

private:
    void ReadFormat(std::string_view chunk);

    std::string wav;
    std::size_t dataStart = 0;
    std::size_t dataSize = 0;
    int sampleRate = 0;
    int channelCount = 0;
};

}  // namespace selvarn
