/*
 * Converts pictures between raw RGBA bytes and two kinds of file, PNG by way of SDL_image and a
 * packed kind made of a short header and zstd data, and changes the raw bytes in place. Unpack
 * takes both: a packed file has its size read by GetFileSize and is decompressed straight into the
 * given memory, anything else passes through FromPng and MultiplyAlphaIn. Pack stores the bytes as
 * they stand and does not record whether the alpha was multiplied in, so the caller has to know.
 * Files that cannot be decoded or written throw an Error, while GetFileSize answers with nothing.
 */
#include "engine/render/pictures/Bitmap.h"

#include <algorithm>
#include <cstring>
#include <memory>

#include <SDL.h>
#include <SDL_image.h>
#include <zstd.h>

#include "engine/base/Error.h"

namespace selvarn {
namespace {

using namespace std::string_view_literals;

/// The signature, and the length and name of the first chunk, which goes on with the width and the height.
constexpr std::string_view kPngStart = "\x89PNG\r\n\x1A\n\0\0\0\rIHDR"sv;
/// Also followed by the width and the height. After these come the compressed pixels.
constexpr std::string_view kPackedStart = "pixels1\n"sv;
constexpr std::size_t kSizeLength = 8;
/// Beyond it a file takes much longer to make and is hardly any shorter.
constexpr int kCompressionLevel = 6;

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

std::size_t OffsetOf(const Bitmap& bitmap, int x, int y) {
    if (x < 0 || y < 0 || x >= bitmap.width || y >= bitmap.height) {
        throw Error("the pixel {}, {} is outside a picture of {} x {}", x, y, bitmap.width, bitmap.height);
    }
    // Widened before multiplying, so that a large picture does not overflow an int. Pixel 2, 1 of
    // a picture 5 wide starts at (1 * 5 + 2) * 4 = 28.
    return (static_cast<std::size_t>(y) * bitmap.width + x) * Bitmap::kChannels;
}

// Adding a half rounds to the nearest byte, so 0.5 becomes 128 and 1 stays 255. The clamp keeps
// the cast within a byte's range.
std::uint8_t ToByte(float channel) { return static_cast<std::uint8_t>(std::clamp(channel, 0.0f, 1.0f) * 255 + 0.5f); }

std::uint32_t ReadBigEndian(std::string_view bytes) {
    std::uint32_t number = 0;
    // The cast matters where char is signed: a byte from 0x80 up would otherwise fill the higher
    // bits with ones. The bytes 0, 0, 1, 2 give 258.
    for (const char byte : bytes.substr(0, sizeof number)) number = number << 8 | static_cast<std::uint8_t>(byte);
    return number;
}

/// Whether the chunks lead up to the closing one. The decoder does not notice when it reads past the end of the file.
bool HasEnd(std::string_view png) {
    constexpr std::size_t kSignatureSize = 8;
    constexpr std::size_t kChunkFrameSize = 12;  // Its length, its name and its checksum.
    for (std::size_t at = kSignatureSize; at + kChunkFrameSize <= png.size();) {
        if (png.substr(at + 4, 4) == "IEND") return true;
        // A chunk's length counts its data alone, so a first chunk of 13 bytes leads from 8 to 33.
        // A length that points past the end stops the loop.
        at += kChunkFrameSize + ReadBigEndian(png.substr(at));
    }
    return false;
}

// A write function for SDL, which takes a returned count below the requested one as a failure.
std::size_t AppendToString(SDL_RWops* stream, const void* data, std::size_t size, std::size_t count) {
    static_cast<std::string*>(stream->hidden.unknown.data1)->append(static_cast<const char*>(data), size * count);
    return count;
}

}  // namespace

Bitmap Bitmap::Filled(int width, int height, const Color& color) {
    if (width < 1 || height < 1) throw Error("a picture cannot be {} x {} pixels", width, height);
    Bitmap bitmap{width, height, std::vector<std::uint8_t>(static_cast<std::size_t>(width) * height * kChannels)};
    bitmap.SetPixel(0, 0, color);
    // The colour is converted once, and its four bytes are then copied to the other pixels.
    for (std::size_t at = kChannels; at < bitmap.bytes.size(); at += kChannels) {
        std::memcpy(&bitmap.bytes[at], bitmap.bytes.data(), kChannels);
    }
    return bitmap;
}

std::optional<glm::uvec2> Bitmap::GetFileSize(std::string_view file) {
    for (const std::string_view start : {kPngStart, kPackedStart}) {
        // Both numbers must be there in full before they are read.
        if (!file.starts_with(start) || file.size() < start.size() + kSizeLength) continue;
        file.remove_prefix(start.size());
        return glm::uvec2(ReadBigEndian(file), ReadBigEndian(file.substr(4)));
    }
    return std::nullopt;
}

Bitmap Bitmap::FromPng(std::string_view png) {
    if (!HasEnd(png)) throw Error("the PNG file is cut short");
    SDL_RWops* stream = SDL_RWFromConstMem(png.data(), static_cast<int>(png.size()));
    // The loader leaves the stream open, so it is closed separately, whether or not the decoding
    // worked.
    Surface surface(stream ? IMG_LoadPNG_RW(stream) : nullptr, &SDL_FreeSurface);
    if (stream) SDL_RWclose(stream);
    if (surface && surface->format->format != SDL_PIXELFORMAT_RGBA32) {
        // The old surface is freed after the conversion. If that fails, the surface becomes null
        // and the check below throws.
        surface.reset(SDL_ConvertSurfaceFormat(surface.get(), SDL_PIXELFORMAT_RGBA32, 0));
    }
    if (!surface) throw Error("the PNG file is damaged: {}", SDL_GetError());

    const std::size_t rowSize = static_cast<std::size_t>(surface->w) * kChannels;
    Bitmap bitmap{surface->w, surface->h, std::vector<std::uint8_t>(rowSize * surface->h)};
    for (int y = 0; y < surface->h; ++y) {
        // Copied row by row, because a surface may pad its rows, which makes the pitch larger than
        // the row size.
        std::memcpy(&bitmap.bytes[y * rowSize], static_cast<const char*>(surface->pixels) + y * surface->pitch,
                    rowSize);
    }
    return bitmap;
}

std::string Bitmap::ToPng() const {
    // The surface borrows the bytes and does not free them. It is only read from, which is why the
    // const can be cast away.
    const Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<std::uint8_t*>(bytes.data()), width, height,
                                                             kChannels * 8, width * kChannels, SDL_PIXELFORMAT_RGBA32),
                          &SDL_FreeSurface);
    std::string png;
    SDL_RWops stream{};
    stream.write = &AppendToString;
    stream.hidden.unknown.data1 = &png;
    // The 0 keeps SDL_image from closing the stream, which has no function for that.
    if (!surface || IMG_SavePNG_RW(surface.get(), &stream, 0) != 0) {
        throw Error("the picture cannot be written as PNG: {}", SDL_GetError());
    }
    return png;
}

std::string Bitmap::Pack() const {
    std::string file(kPackedStart);
    for (const int side : {width, height}) {
        // Highest byte first, as ReadBigEndian expects.
        for (int shift = 24; shift >= 0; shift -= 8) file += static_cast<char>(side >> shift);
    }
    const std::size_t headerSize = file.size();
    // Room for the worst case, cut down to the real size after compressing.
    file.resize(headerSize + ZSTD_compressBound(bytes.size()));
    const std::size_t size =
        ZSTD_compress(&file[headerSize], file.size() - headerSize, bytes.data(), bytes.size(), kCompressionLevel);
    if (ZSTD_isError(size)) throw Error("the picture cannot be packed: {}", ZSTD_getErrorName(size));
    file.resize(headerSize + size);
    return file;
}

Bitmap Bitmap::Unpack(std::string_view file, std::vector<std::uint8_t> memory) {
    if (!file.starts_with(kPackedStart)) {
        Bitmap bitmap = FromPng(file);
        bitmap.MultiplyAlphaIn();
        return bitmap;
    }
    const auto size = GetFileSize(file);
    if (!size) throw Error("the packed picture is cut short");
    Bitmap bitmap{static_cast<int>(size->x), static_cast<int>(size->y), std::move(memory)};
    // Memory that is already large enough is reused without a new allocation.
    bitmap.bytes.resize(static_cast<std::size_t>(size->x) * size->y * kChannels);
    file.remove_prefix(kPackedStart.size() + kSizeLength);
    // A zstd error code is also a number that differs from the expected size, so this one
    // comparison catches damaged data and data that is too short.
    if (ZSTD_decompress(bitmap.bytes.data(), bitmap.bytes.size(), file.data(), file.size()) != bitmap.bytes.size()) {
        throw Error("the packed picture is damaged");
    }
    return bitmap;
}

// The format only has to put the alpha last, since the other three channels are treated alike.
void Bitmap::MultiplyAlphaIn() {
    // Works in place and must run once per picture, since a second pass would darken it again.
    SDL_PremultiplyAlpha(width, height, SDL_PIXELFORMAT_BGRA32, bytes.data(), width * kChannels, SDL_PIXELFORMAT_BGRA32,
                         bytes.data(), width * kChannels);
}

void Bitmap::Halve() {
    // Taken before the width changes, because the rows still to be read keep their old length.
    const std::size_t rowSize = static_cast<std::size_t>(width) * kChannels;
    width /= 2;
    height /= 2;
    std::uint8_t* to = bytes.data();  // Never ahead of what is still to be read.
    for (int y = 0; y < height; ++y) {
        // Each new pixel averages a block of 2 x 2. An odd last row or column is dropped, so 5 x 3
        // becomes 2 x 1.
        const std::uint8_t* from = &bytes[2 * y * rowSize];
        for (int x = 0; x < width; ++x, from += 2 * kChannels) {
            for (int channel = 0; channel < kChannels; ++channel) {
                const std::uint8_t* const corner = from + channel;
                // The 2 added below rounds to the nearest: 10, 11, 11 and 11 add up to 43 and give
                // 11, not 10.
                const int sum = corner[0] + corner[kChannels] + corner[rowSize] + corner[rowSize + kChannels];
                *to++ = static_cast<std::uint8_t>((sum + 2) / 4);
            }
        }
    }
    bytes.resize(static_cast<std::size_t>(width) * height * kChannels);
}

Color Bitmap::GetPixel(int x, int y) const {
    const std::uint8_t* pixel = &bytes[OffsetOf(*this, x, y)];
    return {pixel[0] / 255.0f, pixel[1] / 255.0f, pixel[2] / 255.0f, pixel[3] / 255.0f};
}

void Bitmap::SetPixel(int x, int y, const Color& color) {
    std::size_t at = OffsetOf(*this, x, y);
    for (const float channel : {color.r, color.g, color.b, color.a}) bytes[at++] = ToByte(channel);
}

}  // namespace selvarn
