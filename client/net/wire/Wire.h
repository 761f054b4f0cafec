#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

#include "engine/json/JsonTree.h"

/// The format in which the client and the game server talk. From the inside out:
///
///     message   {"Name":body}, as compact JSON
///     text      from the server, the message; from the client, 32 digits of MD5(message + salt), then the message
///     payload   Base64 of the gzip of the text
///     frame     the payload's length in two bytes, low byte first, then the payload
///
/// Whatever does not fit the format throws an `Error`, which never quotes a message. Any thread may call these.
namespace selvarn::Wire {

inline constexpr std::size_t kHeaderSize = 2;
inline constexpr std::size_t kMaxPayloadSize = 65535;
/// Far above what honest JSON in one payload unfolds to.
inline constexpr std::size_t kMaxTextSize = 8 << 20;
/// Of a request, all of which the server handles on one thread.
inline constexpr std::size_t kMaxRequestSize = 256 << 10;
/// Commas of a request, and so the entries of its lists, saved texts included. An honest one has a thousand at most.
inline constexpr std::ptrdiff_t kMostRequestEntries = 10'000;

struct Message {
    std::string name;
    Json body;
};

/// A null body is written as the empty object.
std::string WriteMessage(std::string_view name, const Json& body);
/// The last member of the JSON object; none when it has no member.
std::optional<Message> ReadMessage(std::string_view json);

std::string Sign(std::string_view json, std::string_view salt);
/// The message inside a signed text.
std::string_view CheckSignature(std::string_view text, std::string_view salt);

/// The empty text and the empty payload stand for each other.
std::string Pack(std::string_view text);
std::string Unpack(std::string_view payload, std::size_t maxTextSize = kMaxTextSize);

std::string Frame(std::string_view payload);

/// All the layers at once.
std::string EncodeRequest(const Message& message, std::string_view salt);
std::string EncodeReply(const Message& message);
Message DecodeRequest(std::string_view payload, std::string_view salt);
Message DecodeReply(std::string_view payload);

/// The JSON text with asterisks for the value of every "Pwd" key, and otherwise unchanged. For the log.
std::string MaskPasswords(std::string_view json);

/// Cuts a stream into payloads, wherever the network has split or joined its frames.
class FrameCutter {
public:
    void Append(std::string_view bytes);

    /// The next whole payload, valid until the next `Append`.
    std::optional<std::string_view> Next();

    /// How many bytes wait for the rest of their frame.
    std::size_t GetPendingSize() const { return buffer.size() - used; }

private:
    std::string buffer;
    std::size_t used = 0;
};

}  // namespace selvarn::Wire
