/*
 * Turns bytes into hexadecimal, Base64, percent escapes and gzip, and all but hexadecimal back.
 * The Base64 pair passes bits through one accumulator, eight in and six out or the reverse. The
 * gzip pair aims a `z_stream` at the free part of a string and finally cuts that to `total_out`; a
 * guard releases zlib's state even when an `Error` is thrown.
 */
#include "engine/platform/Encoding.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cstdint>
#include <memory>
#include <utility>

#define ZLIB_CONST
#include <zlib.h>

#include "engine/base/Error.h"

namespace selvarn {
namespace {

constexpr std::string_view kBase64Digits = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
constexpr auto kBase64Values = [] {
    std::array<std::int8_t, 256> values{};
    values.fill(-1);
    // The inverse of the alphabet: 'A' gives 0, '/' gives 63, and a byte that is no digit keeps
    // -1.
    for (std::int8_t value = 0; const char digit : kBase64Digits) values[static_cast<std::size_t>(digit)] = value++;
    return values;
}();

constexpr int kGzipWindowBits = MAX_WBITS + 16;  // The 16 asks zlib for gzip's header and trailer.
constexpr int kMemoryLevel = 8;
constexpr std::size_t kSmallestOutput = 4096;
constexpr std::size_t kUsualRatio = 8;

using StreamGuard = std::unique_ptr<z_stream, int (*)(z_stream*)>;

uInt ZlibSize(std::size_t size) {
    // zlib counts in `uInt`; without this check the cast would silently shorten a larger size.
    if (!std::in_range<uInt>(size)) throw Error("{} bytes are too many for one gzip stream", size);
    return static_cast<uInt>(size);
}

z_stream StreamReading(std::string_view input) {
    // The stream only borrows the input, which must outlive it. The members left zero select
    // zlib's own allocator.
    return {.next_in = reinterpret_cast<const Bytef*>(input.data()), .avail_in = ZlibSize(input.size())};
}

/// Points the stream at the part of `output` that it has not filled yet.
void WriteInto(z_stream& stream, std::string& output) {
    // Worked out anew on each call, because a resize may have moved the buffer.
    stream.next_out = reinterpret_cast<Bytef*>(output.data()) + stream.total_out;
    stream.avail_out = ZlibSize(output.size() - stream.total_out);
}

bool IsUnreserved(char letter) {
    return (letter >= 'a' && letter <= 'z') || (letter >= 'A' && letter <= 'Z') || (letter >= '0' && letter <= '9') ||
           letter == '-' || letter == '.' || letter == '_' || letter == '~';
}

}  // namespace

std::string HexEncode(std::string_view bytes) {
    constexpr std::string_view kDigits = "0123456789abcdef";
    std::string text;
    for (const unsigned char byte : bytes) text += {kDigits[byte >> 4], kDigits[byte & 15]};
    return text;
}

std::string Base64Encode(std::string_view bytes) {
    std::string text;
    text.reserve((bytes.size() + 2) / 3 * 4);
    unsigned bits = 0;
    int held = 0;
    for (const unsigned char byte : bytes) {
        bits = bits << 8 | byte;
        // Leaves 0, 2 or 4 bits for the next byte. Older bits may stay above them, as the mask
        // drops them.
        for (held += 8; held >= 6; held -= 6) text += kBase64Digits[bits >> (held - 6) & 63];
    }
    // Fills the last digit with zero bits: "M" (77) leaves the bits 01, which become 16, or 'Q',
    // and the result is "TQ==".
    if (held > 0) text += kBase64Digits[bits << (6 - held) & 63];
    while (text.size() % 4 != 0) text += '=';
    return text;
}

std::string Base64Decode(std::string_view text) {
    // Decoding never yields more bytes than the text has letters, so `out` stays inside; the
    // excess is cut at the end.
    std::string bytes(text.size(), '\0');
    char* out = bytes.data();
    unsigned bits = 0;
    std::size_t digits = 0;
    std::size_t padding = 0;
    for (const unsigned char letter : text) {
        // A digit after a "=" fails this test and ends in the `throw` below.
        if (const int value = kBase64Values[letter]; value >= 0 && padding == 0) {
            // For "TQ==", 19 and then 16 make 1232; at place 1 the shift is 4, which gives 77, or
            // "M".
            bits = bits << 6 | static_cast<unsigned>(value);
            // Every digit but the first of its group of four completes a byte.
            if (const std::size_t place = digits++ % 4) *out++ = static_cast<char>(bits >> (6 - 2 * place));
        } else if (letter == '=') {
            ++padding;
        } else if (letter != ' ' && letter != '\t' && letter != '\r' && letter != '\n') {
            throw Error("not Base64: the byte {:#04x} has no place in it", letter);
        }
    }
    // "TQ" without padding is refused. At most two "=" also rules out a group with a single digit,
    // which could not fill a byte.
    if (padding > 2 || (digits + padding) % 4 != 0) throw Error("not Base64: it is cut short or wrongly padded");
    bytes.resize(static_cast<std::size_t>(out - bytes.data()));
    return bytes;
}

std::string PercentEncode(std::string_view text) {
    std::string encoded;
    for (const char letter : text) {
        if (IsUnreserved(letter)) {
            encoded += letter;
        } else {
            // Without the cast, a `char` that is signed would print bytes from 0x80 up with a
            // minus sign. The UTF-8 bytes C3 A9 become "%C3%A9".
            encoded += fmt::format("%{:02X}", static_cast<unsigned char>(letter));
        }
    }
    return encoded;
}

std::string PercentDecode(std::string_view text) {
    std::string decoded;
    for (std::size_t at = 0; at < text.size(); ++at) {
        auto byte = static_cast<unsigned char>(text[at]);
        if (byte == '%') {
            const std::string_view digits = text.substr(at + 1, 2);
            // Parsing stops at the first character that is no hexadecimal digit, so "%4G" and a
            // final "%4" both fall short of 2.
            if (std::from_chars(digits.begin(), digits.end(), byte, 16).ptr - digits.begin() != 2) {
                throw Error("a \"%\" in the address is not followed by two hexadecimal digits");
            }
            at += 2;
        }
        decoded += static_cast<char>(byte);
    }
    return decoded;
}

std::string GzipCompress(std::string_view bytes) {
    z_stream stream = StreamReading(bytes);
    if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, kGzipWindowBits, kMemoryLevel, Z_DEFAULT_STRATEGY)) {
        throw std::bad_alloc();
    }
    const StreamGuard guard(&stream, deflateEnd);
    // `deflateBound` needs the initialized stream and covers the worst case, so a single `deflate`
    // call can finish.
    std::string output(deflateBound(&stream, bytes.size()), '\0');
    WriteInto(stream, output);
    if (deflate(&stream, Z_FINISH) != Z_STREAM_END) throw Error("cannot compress {} bytes", bytes.size());
    output.resize(stream.total_out);
    return output;
}

std::string GzipDecompress(std::string_view input, std::size_t maxSize) {
    z_stream stream = StreamReading(input);
    if (inflateInit2(&stream, kGzipWindowBits)) throw std::bad_alloc();
    const StreamGuard guard(&stream, inflateEnd);
    std::string output;
    for (std::size_t room = std::max(kSmallestOutput, kUsualRatio * input.size());; room *= 2) {
        // The extra byte lets `total_out` pass `maxSize` and so reveal oversized content: with a
        // limit of 5000 the buffer grows from 4096 to 5001. Adding it after the `min` keeps the
        // largest `maxSize` from wrapping to 0.
        output.resize(std::min(room - 1, maxSize) + 1);
        WriteInto(stream, output);
        const int status = inflate(&stream, Z_FINISH);
        if (stream.total_out > maxSize) throw Error("the gzip stream holds more than {} bytes", maxSize);
        if (status == Z_STREAM_END) break;
        // Z_BUF_ERROR with a full buffer only asks for more room, and the next round continues
        // there. With room to spare, it means that the input has ended too early.
        if (status != Z_BUF_ERROR || stream.avail_out > 0) {
            throw Error("broken gzip stream: {}", stream.msg ? stream.msg : "it is cut short");
        }
    }
    output.resize(stream.total_out);
    return output;
}

}  // namespace selvarn
