/*
 * Gives the game and its scripts short static calls for the steps of the wire format, and a
 * builder for messages. The static helpers keep no state and pass their input straight to the
 * wire, gzip, MD5 and UTF-8 functions. Only KNetInfo holds data, which Add fills and GetInfo
 * reads.
 */
#include "client/net/NetHelpers.h"

#include "client/net/wire/Wire.h"
#include "engine/base/Strings.h"
#include "engine/base/Utf8.h"
#include "engine/platform/Crypto.h"
#include "engine/platform/Encoding.h"

namespace selvarn {

std::string MsgHepler::TranBytesToStr(std::string_view bytes) { return Utf8::Encode(Utf8::Decode(bytes)); }

Json MsgHepler::TranStrToJO(std::string_view text) {
    Json json = Json::Parse(text);
    // Null passes on purpose, so callers must be ready for it as well as for an object; an array
    // or a number throws.
    if (!json.IsObject() && !json.IsNull()) json.ThrowNot("an object");
    return json;
}

std::string MsgHepler::TranStrToBytes(std::string_view text) { return Wire::Frame(text); }

std::string GZipHelper::EncodeGZipString(std::string_view text) { return Wire::Pack(text); }

std::string GZipHelper::DecodeGZipString(std::string_view text) { return Wire::Unpack(text); }

std::string GZipHelper::Compress(std::string_view bytes) { return GzipCompress(bytes); }

std::string GZipHelper::DeCompress(std::string_view bytes) { return GzipDecompress(bytes, Wire::kMaxTextSize); }

std::string KMD5Help::getMd5Hash(std::string_view text) { return Md5Hex(text); }

bool KMD5Help::verifyMd5Hash(std::string_view text, std::string_view hash) {
    return EqualsIgnoringCase(getMd5Hash(text), hash);
}

KNetInfo::KNetInfo(std::string key) : key(std::move(key)), members(Json::Object()) {}

KNetInfo::KNetInfo(std::string key, Json members) : key(std::move(key)), members(std::move(members)) {}

void KNetInfo::Add(const std::string& name, Json value) { members.Set(name, std::move(value)); }

// Key "a" with the member b = 1 gives {"a": {"b": 1}}.
Json KNetInfo::GetInfo() const { return Json::Object({{key, members}}); }

}  // namespace selvarn
