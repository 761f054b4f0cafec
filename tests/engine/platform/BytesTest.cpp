/*
 * Checks text encodings, gzip, hashes, signatures and passwords against known results and against
 * damaged input. Malformed encodings and streams throw, while a signature or password that does
 * not fit just gives false.
 */
#include "engine/platform/Crypto.h"
#include "engine/platform/Encoding.h"
#include "tests/support/EngineTest.h"

namespace selvarn {
namespace {

// Puts a percent sign before each pair of digits, so 9d61 becomes %9d%61, and lets PercentDecode
// do the rest. An odd last digit would throw there, as %4 does below.
std::string FromHex(std::string_view digits) {
    std::string escaped;
    for (std::size_t at = 0; at < digits.size(); at += 2) escaped.append("%").append(digits.substr(at, 2));
    return PercentDecode(escaped);
}

TEST(Encoding, Base64FollowsItsStandard) {
    const std::pair<std::string, std::string> cases[] = {
        {"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {"foobar", "Zm9vYmFy"}, {"\xFB\xFF\xFE", "+//+"}};
    for (const auto& [bytes, text] : cases) {
        EXPECT_EQ(Base64Encode(bytes), text);
        EXPECT_EQ(Base64Decode(text + "\n"), bytes);
    }
    // Missing, short or surplus padding, text after the padding, a character of the URL alphabet
    // and a byte beyond ASCII.
    for (const char* broken : {"Zg", "Zg=", "Z===", "Zg==Zg==", "Zm9v=", "Zm-v", "Zm9\xFF"}) {
        EXPECT_THAT([&] { Base64Decode(broken); }, FailsWith("not Base64")) << broken;
    }
}

TEST(Encoding, PercentEncodingLeavesOnlyUnreservedCharacters) {
    EXPECT_EQ(PercentEncode("a-Z_9.~ /+%好"), "a-Z_9.~%20%2F%2B%25%E5%A5%BD");
    // A plus stays a plus here and does not become a space.
    EXPECT_EQ(PercentDecode("%e5%A5%BD+"), "好+");
    for (const char* broken : {"%", "%4", "%4g", "%-1"}) EXPECT_THROW(PercentDecode(broken), Error) << broken;
}

TEST(Encoding, GzipStopsAtItsCapAndAtDamage) {
    const std::string text(100'000, 'a');
    const std::string stream = GzipCompress(text);
    EXPECT_TRUE(stream.starts_with("\x1F\x8B"));
    EXPECT_TRUE(GzipDecompress(stream, text.size()) == text);
    EXPECT_EQ(GzipDecompress(GzipCompress(""), 0), "");
    EXPECT_THAT([&] { GzipDecompress(stream, text.size() - 1); }, FailsWith("more than 99999 bytes"));

    for (std::size_t size = 0; size < stream.size(); size += 3) {
        EXPECT_THAT([&] { GzipDecompress(stream.substr(0, size), text.size()); }, FailsWith("cut short"));
    }
    std::string flipped = stream;
    // A gzip stream ends with a four-byte checksum and a four-byte length, so the fifth byte from
    // the end is part of the checksum; the packed text itself is unharmed.
    flipped[flipped.size() - 5] ^= 1;
    EXPECT_THAT([&] { GzipDecompress(flipped, text.size()); }, FailsWith("broken gzip stream"));
}

TEST(Crypto, Md5FollowsItsStandard) {
    EXPECT_EQ(Md5Hex(""), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(Md5Hex("abc"), "900150983cd24fb0d6963f7d28e17f72");
}

TEST(Crypto, ASignatureHoldsOnlyForItsKeyAndMessage) {
    // The first example of RFC 8032.
    EXPECT_EQ(
        HexEncode(Ed25519::PublicKeyOf(FromHex("9d61b19deffd5a60ba844af492ec2cc44449c5697b326919703bac031cae7f60"))),
        "d75a980182b10ab7d54bfed3c964073a0ee172f3daa62325af021a68f707511a");

    const auto keys = Ed25519::GenerateKeys();
    const std::string signature = Ed25519::Sign(keys.privateKey, "letter");
    EXPECT_TRUE(Ed25519::Verify(keys.publicKey, "letter", signature));
    EXPECT_FALSE(Ed25519::Verify(keys.publicKey, "latter", signature));
    EXPECT_FALSE(Ed25519::Verify(Ed25519::GenerateKeys().publicKey, "letter", signature));
    // A signature one byte short is refused without an error.
    EXPECT_FALSE(Ed25519::Verify(keys.publicKey, "letter", signature.substr(1)));
    EXPECT_FALSE(Ed25519::Verify("", "letter", signature));
    EXPECT_THAT([] { Ed25519::Sign("short", "letter"); }, FailsWith("32 bytes, not 5"));
}

TEST(Crypto, APasswordHashIsSaltedAndCarriesItsCost) {
    const std::string stored = HashPassword("口令");
    EXPECT_TRUE(VerifyPassword("口令", stored));
    EXPECT_FALSE(VerifyPassword("口令 ", HashPassword("口令", 2)));
    // The salt makes two hashes of one password differ, so a password has to be checked through
    // VerifyPassword and not by comparing hashes.
    EXPECT_NE(HashPassword("口令", 2), HashPassword("口令", 2));
    EXPECT_FALSE(VerifyPassword("", "scrypt$2$$"));
    // The cost comes from the stored text, so an excessive one must be refused.
    EXPECT_THAT([] { VerifyPassword("", "scrypt$60$$"); }, FailsWith("cost 60"));
    EXPECT_THAT([] { VerifyPassword("plain", "plain"); }, FailsWith("malformed"));
}

}  // namespace
}  // namespace selvarn
