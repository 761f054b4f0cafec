/*
 * Checks a WAV file and notes where its samples lie, without keeping the bytes it parsed. The
 * constructor walks the chunks until it has a format and then the data, and ReadFormat rejects
 * what cannot be played. The offsets found here are applied later to whatever readWav returns, so
 * that has to give the same bytes again.
 */
#include "engine/audio/AudioClip.h"

#include <cstdint>

#include "engine/base/Error.h"
#include "engine/bundle/AssetType.h"
#include "engine/bundle/Bundle.h"

namespace selvarn {
namespace {

constexpr std::size_t kFileHeaderSize = 12;
constexpr std::size_t kChunkHeaderSize = 8;
constexpr std::size_t kFormatSize = 16;
constexpr std::size_t kBytesPerSample = 2;
constexpr std::uint32_t kPlainSamples = 1;
constexpr std::uint32_t kLowestRate = 8000;
constexpr std::uint32_t kHighestRate = 192000;

// Where the fields of the format chunk begin.
constexpr std::size_t kEncodingAt = 0;
constexpr std::size_t kChannelsAt = 2;
constexpr std::size_t kRateAt = 4;
constexpr std::size_t kSampleBitsAt = 14;

// Reads a little-endian number from its last byte to its first: 44 AC 00 00 in hex becomes 0xAC44,
// or 44100. The caller makes sure that the bytes exist, and four are the most that fit.
std::uint32_t ReadNumber(std::string_view bytes, std::size_t at, std::size_t size) {
    std::uint32_t number = 0;
    while (size-- > 0) number = number << 8 | static_cast<unsigned char>(bytes[at + size]);
    return number;
}

}  // namespace

SELVARN_ASSET(AudioClip, "clips", [](Bundle& bundle, std::string name, std::string bytes) -> Shared<Asset> {
    return MakeShared<AudioClip>(name, bytes, bundle.GetReader(name, typeid(AudioClip)));
});

// The lambda holds its own copy of the bytes, so the caller's string may go.
AudioClip::AudioClip(std::string name, const std::string& wav)
    : AudioClip(std::move(name), wav, [wav] { return wav; }) {}

AudioClip::AudioClip(std::string name, std::string_view bytes, std::function<std::string()> readAgain)
    : Asset(std::move(name)), readWav(std::move(readAgain)) {
    if (bytes.size() < kFileHeaderSize || !bytes.starts_with("RIFF") || bytes.substr(8, 4) != "WAVE") {
        throw Error("the sound {} is not a WAV file", GetName());
    }
    for (std::size_t at = kFileHeaderSize; at + kChunkHeaderSize <= bytes.size();) {
        const std::string_view kind = bytes.substr(at, 4);
        const std::size_t size = ReadNumber(bytes, at + 4, 4);
        at += kChunkHeaderSize;
        // The loop condition keeps `at` within the file, so the subtraction cannot wrap around.
        if (size > bytes.size() - at) throw Error("the sound {} is cut short", GetName());
        if (kind == "fmt ") ReadFormat(bytes.substr(at, size));
        // Data that comes before the format is skipped, as the size of a frame is not known yet.
        if (kind == "data" && channelCount > 0) {
            dataStart = at;
            // Cuts off an incomplete last frame: in stereo a frame is 4 bytes, so 1003 bytes
            // become 1000.
            dataSize = size - size % (kBytesPerSample * static_cast<std::size_t>(channelCount));
            break;
        }
        // Chunks are padded to an even length, so one of 5 bytes takes up 6.
        at += size + size % 2;
    }
    if (dataSize == 0) throw Error("the sound {} has no samples", GetName());
}

void AudioClip::ReadFormat(std::string_view chunk) {
    // The size is tested first, because the reads after it need all 16 bytes.
    if (chunk.size() < kFormatSize || ReadNumber(chunk, kEncodingAt, 2) != kPlainSamples ||
        ReadNumber(chunk, kSampleBitsAt, 2) != 8 * kBytesPerSample) {
        throw Error("the sound {} does not hold plain 16-bit samples", GetName());
    }
    const std::uint32_t channels = ReadNumber(chunk, kChannelsAt, 2);
    const std::uint32_t rate = ReadNumber(chunk, kRateAt, 4);
    if (channels < 1 || channels > 2) throw Error("the sound {} has {} channels", GetName(), channels);
    if (rate < kLowestRate || rate > kHighestRate) throw Error("the sound {} has a sample rate of {}", GetName(), rate);
    channelCount = static_cast<int>(channels);
    sampleRate = static_cast<int>(rate);
}

float AudioClip::GetLength() const {
    // Samples of all channels are counted together, hence the product: 176400 bytes are 88200
    // samples, which last one second in stereo at 44100.
    return static_cast<float>(dataSize / kBytesPerSample) / static_cast<float>(channelCount * sampleRate);
}

}  // namespace selvarn
