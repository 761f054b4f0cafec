#pragma once

#include <string>
#include <string_view>

#include "engine/base/lifetime/Object.h"
#include "engine/json/JsonTree.h"

// The steps of the wire format under the names by which the game and its scripts know them. wire/Wire.h describes the
// format. Input that does not fit it throws.

namespace selvarn {

class MsgHepler {
public:
    MsgHepler() = delete;

    /// Bytes that are not UTF-8 become replacement characters.
    static std::string TranBytesToStr(std::string_view bytes);
    /// A JSON object, or null for the text "null".
    static Json TranStrToJO(std::string_view text);
    /// The frame that carries the text.
    static std::string TranStrToBytes(std::string_view text);
};

class GZipHelper {
public:
    GZipHelper() = delete;

    /// Base64 of the gzip of a text, and back. The empty text stays empty.
    static std::string EncodeGZipString(std::string_view text);
    static std::string DecodeGZipString(std::string_view text);

    static std::string Compress(std::string_view bytes);
    static std::string DeCompress(std::string_view bytes);
};

class KMD5Help {
public:
    KMD5Help() = delete;

    /// 32 lowercase hexadecimal digits.
    static std::string getMd5Hash(std::string_view text);
    /// The hash may be in either case.
    static bool verifyMd5Hash(std::string_view text, std::string_view hash);
};

/// Builds a message for a script: {key: {members...}}.
class KNetInfo : public Object {
public:
    explicit KNetInfo(std::string key);
    KNetInfo(std::string key, Json members);

    void Add(const std::string& name, Json value);
    Json GetInfo() const;

private:
    std::string key;
    Json members;
};

}  // namespace selvarn
