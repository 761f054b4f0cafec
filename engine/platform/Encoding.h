#pragma once

#include <cstddef>
#include <string>
#include <string_view>

// Reversible encodings of bytes. A decoder throws an `Error` for input that is not of its kind.

namespace selvarn {

/// Two lowercase digits for each byte.
std::string HexEncode(std::string_view bytes);

/// The standard alphabet, with "=" padding and no line breaks. The decoder also skips blanks and line breaks.
std::string Base64Encode(std::string_view bytes);
std::string Base64Decode(std::string_view text);

/// One segment of a web address (RFC 3986): everything but letters, digits and "-._~" becomes "%XX".
std::string PercentEncode(std::string_view text);
std::string PercentDecode(std::string_view text);

/// One gzip stream (RFC 1952).
std::string GzipCompress(std::string_view bytes);
/// Also throws once the content passes `maxSize` bytes: a small hostile stream can unfold a thousandfold.
std::string GzipDecompress(std::string_view stream, std::size_t maxSize);

}  // namespace selvarn
