/*
 * Turns messages into frames and back, one function for each layer. EncodeRequest and EncodeReply
 * run the layers outward, DecodeRequest and DecodeReply inward from a payload. Requests alone
 * carry a signature, a count of entries and the tighter size limit. FrameCutter stands before the
 * decoding, cuts payloads out of the raw stream, and is the one part that keeps state between
 * calls.
 */
#include "client/net/wire/Wire.h"

#include <algorithm>

#include "engine/base/Strings.h"
#include "engine/platform/Crypto.h"
#include "engine/platform/Encoding.h"

namespace selvarn::Wire {
namespace {

constexpr std::size_t kSignatureSize = 32;
constexpr std::string_view kBlanks = " \t\r\n";

std::string Signature(std::string_view json, std::string_view salt) { return Md5Hex(std::string(json).append(salt)); }

Message Required(std::optional<Message> message) {
    if (!message) throw Error("the message has no name");
    return *std::move(message);
}

void CheckEntries(std::string_view json) {
    if (std::ranges::count(json, ',') > kMostRequestEntries) {
        throw Error("the request has more entries than any honest one");
    }
}

/// Just past the JSON string that opens at `quote`, or the end of the text when it never closes.
std::size_t EndOfString(std::string_view json, std::size_t quote) {
    // A backslash takes the character after it along, so an escaped quote does not end the string.
    // A backslash at the very end moves `at` past the size, which also ends the loop.
    for (std::size_t at = quote + 1; at < json.size(); at += json[at] == '\\' ? 2 : 1) {
        if (json[at] == '"') return at + 1;
    }
    return json.size();
}

}  // namespace

std::string WriteMessage(std::string_view name, const Json& body) {
    // Doubled braces print as one, and dumping the name as JSON supplies its quotes and escapes:
    // the name Ping with a null body gives {"Ping":{}}.
    return fmt::format("{{{}:{}}}", Json(name).Dump(), body.IsNull() ? "{}" : body.Dump());
}

std::optional<Message> ReadMessage(std::string_view json) {
    Json envelope = Json::Parse(json);
    Json::Members& members = envelope.GetMembers();
    if (members.empty()) return std::nullopt;
    return Message{std::move(members.back().key), std::move(members.back().value)};
}

std::string Sign(std::string_view json, std::string_view salt) { return Signature(json, salt).append(json); }

std::string_view CheckSignature(std::string_view text, std::string_view salt) {
    // The min keeps substr from throwing on a text shorter than a signature. The JSON is then
    // empty, and the short prefix cannot equal the 32 digits. The returned view points into
    // `text`, which the caller must keep alive.
    const std::string_view json = text.substr(std::min(kSignatureSize, text.size()));
    if (!EqualsInConstantTime(text.substr(0, kSignatureSize), Signature(json, salt))) {
        throw Error("the signature does not match");
    }
    return json;
}

std::string Pack(std::string_view text) { return text.empty() ? "" : Base64Encode(GzipCompress(text)); }

std::string Unpack(std::string_view payload, std::size_t maxTextSize) {
    return payload.empty() ? "" : GzipDecompress(Base64Decode(payload), maxTextSize);
}

std::string Frame(std::string_view payload) {
    if (payload.size() > kMaxPayloadSize) {
        throw Error("a payload of {} bytes does not fit into a frame of {}", payload.size(), kMaxPayloadSize);
    }
    // Each cast keeps the low eight bits: a payload of 300 bytes gets the header 44, 1, as 300 = 1
    // * 256 + 44.
    return std::string{static_cast<char>(payload.size()), static_cast<char>(payload.size() >> 8)}.append(payload);
}

std::string EncodeRequest(const Message& message, std::string_view salt) {
    return Frame(Pack(Sign(WriteMessage(message.name, message.body), salt)));
}

std::string EncodeReply(const Message& message) { return Frame(Pack(WriteMessage(message.name, message.body))); }

Message DecodeRequest(std::string_view payload, std::string_view salt) {
    // Held in a variable because `json` below is a view into it.
    const std::string text = Unpack(payload, kMaxRequestSize);
    const std::string_view json = CheckSignature(text, salt);
    CheckEntries(json);
    Message message = Required(ReadMessage(json));
    if (!message.body.IsObject()) return message;
    // A saved text is JSON too, and may have come with its commas escaped.
    for (const auto& [key, value] : message.body.GetMembers()) {
        if (value.IsString()) CheckEntries(value.GetString());
    }
    return message;
}

Message DecodeReply(std::string_view payload) { return Required(ReadMessage(Unpack(payload))); }

std::string MaskPasswords(std::string_view json) {
    std::string masked;
    // Everything before `copied` is already in `masked` or replaced by asterisks; the rest is
    // appended at the end.
    std::size_t copied = 0;
    for (std::size_t at = json.find('"'); at < json.size(); at = json.find('"', at)) {
        // `quote` keeps the opening quote while `at` moves past the closing one. Stepping over
        // whole strings keeps text inside a value from being taken for a key.
        const std::size_t quote = std::exchange(at, EndOfString(json, at));
        if (!EqualsIgnoringCase(json.substr(quote, at - quote), "\"Pwd\"")) continue;
        const std::size_t colon = json.find_first_not_of(kBlanks, at);
        // A string with no colon after it is a value, even if it reads "Pwd".
        if (colon >= json.size() || json[colon] != ':') continue;
        const std::size_t value = json.find_first_not_of(kBlanks, colon + 1);
        if (value >= json.size()) break;
        masked.append(json.substr(copied, value - copied)).append("\"******\"");
        // A string value is skipped as a string, so a comma inside it does not end it early. Other
        // values run to the next comma or brace: {"Pwd":12,"A":1} becomes {"Pwd":"******","A":1}.
        at = json[value] == '"' ? EndOfString(json, value) : std::min(json.find_first_of(",}", value), json.size());
        copied = at;
    }
    return masked.append(json.substr(copied));
}

void FrameCutter::Append(std::string_view bytes) {
    // The used bytes are dropped here and not in Next, which is what keeps a returned payload
    // valid until the next Append.
    buffer.erase(0, std::exchange(used, 0));
    buffer.append(bytes);
}

std::optional<std::string_view> FrameCutter::Next() {
    const std::string_view pending = std::string_view(buffer).substr(used);
    if (pending.size() < kHeaderSize) return std::nullopt;
    // Without the casts a byte of 128 or more could turn negative where char is signed. The bytes
    // 200 and 1 give 200 + 256 = 456.
    const std::size_t size = static_cast<unsigned char>(pending[0]) | static_cast<unsigned char>(pending[1]) << 8;
    // `used` has not moved yet, so the same header is read again once more bytes have come.
    if (pending.size() < kHeaderSize + size) return std::nullopt;
    used += kHeaderSize + size;
    return pending.substr(kHeaderSize, size);
}

}  // namespace selvarn::Wire
