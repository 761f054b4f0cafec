/*
 * Wraps OpenSSL so that callers pass and receive strings of raw bytes. `Require` turns a failed
 * call into an `Error`, whereas `Ed25519::Verify` answers false. `Key` and `Context` free their
 * OpenSSL objects on every way out. Both password functions go through `Scrypt`; the stored text
 * carries the cost and salt needed to repeat the hash.
 */
#include "engine/platform/Crypto.h"

#include <cstdint>
#include <memory>

#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/rand.h>

#include "engine/base/Error.h"
#include "engine/base/Strings.h"
#include "engine/platform/Encoding.h"

namespace selvarn {
namespace {

constexpr std::size_t kMd5Size = 16;
constexpr std::size_t kKeySize = 32;
constexpr std::size_t kSignatureSize = 64;

constexpr std::string_view kScryptTag = "scrypt";
constexpr std::size_t kSaltSize = 16;
constexpr std::size_t kHashSize = 32;
constexpr int kScryptBlockSize = 8;
// The cost is an exponent: 20 means 2^20 rounds, which at block size 8 take 128 * 8 * 2^20 bytes,
// or 1 GiB.
constexpr int kHighestCost = 20;

using Key = std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)>;
using Context = std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)>;

const unsigned char* In(std::string_view bytes) { return reinterpret_cast<const unsigned char*>(bytes.data()); }

// OpenSSL writes through this pointer, so the string must already have its full size.
unsigned char* Out(std::string& bytes) { return reinterpret_cast<unsigned char*>(bytes.data()); }

void Require(int status, std::string_view what) {
    // OpenSSL reports some failures as 0 and others as negative numbers, so only 1 passes.
    if (status != 1) throw Error("the cryptography library cannot {}", what);
}

Key PrivateKey(std::string_view bytes) {
    Key key(EVP_PKEY_new_raw_private_key(EVP_PKEY_ED25519, nullptr, In(bytes), bytes.size()), EVP_PKEY_free);
    if (!key) throw Error("an Ed25519 key has {} bytes, not {}", kKeySize, bytes.size());
    return key;
}

std::string Scrypt(std::string_view password, std::string_view salt, int cost) {
    if (cost < 1 || cost > kHighestCost) throw Error("a password hash cannot have the cost {}", cost);
    std::string hash(kHashSize, '\0');
    // The 1 is scrypt's parallelism. UINT64_MAX lifts OpenSSL's default memory limit, which a cost
    // of 15 would already exceed.
    Require(EVP_PBE_scrypt(password.data(), password.size(), In(salt), salt.size(), std::uint64_t{1} << cost,
                           kScryptBlockSize, 1, UINT64_MAX, Out(hash), hash.size()),
            "hash a password");
    return hash;
}

}  // namespace

std::string Md5(std::string_view bytes) {
    std::string digest(kMd5Size, '\0');
    Require(EVP_Digest(bytes.data(), bytes.size(), Out(digest), nullptr, EVP_md5(), nullptr), "compute MD5");
    return digest;
}

std::string Md5Hex(std::string_view bytes) { return HexEncode(Md5(bytes)); }

std::string RandomBytes(std::size_t count) {
    std::string bytes(count, '\0');
    Require(RAND_bytes(Out(bytes), static_cast<int>(count)), "draw random bytes");
    return bytes;
}

bool EqualsInConstantTime(std::string_view a, std::string_view b) {
    // The sizes must be compared first, since `CRYPTO_memcmp` reads `a.size()` bytes from both.
    return a.size() == b.size() && CRYPTO_memcmp(a.data(), b.data(), a.size()) == 0;
}

Ed25519::KeyPair Ed25519::GenerateKeys() {
    // Any 32 random bytes can serve as an Ed25519 private key; the public key follows from them.
    const std::string privateKey = RandomBytes(kKeySize);
    return {privateKey, PublicKeyOf(privateKey)};
}

std::string Ed25519::PublicKeyOf(std::string_view privateKey) {
    std::string publicKey(kKeySize, '\0');
    std::size_t size = publicKey.size();
    Require(EVP_PKEY_get_raw_public_key(PrivateKey(privateKey).get(), Out(publicKey), &size), "derive a public key");
    return publicKey;
}

std::string Ed25519::Sign(std::string_view privateKey, std::string_view message) {
    const Key key = PrivateKey(privateKey);
    const Context context(EVP_MD_CTX_new(), EVP_MD_CTX_free);
    std::string signature(kSignatureSize, '\0');
    std::size_t size = signature.size();
    // The digest stays null because Ed25519 does its own hashing. It also needs the whole message
    // in one call.
    Require(EVP_DigestSignInit(context.get(), nullptr, nullptr, nullptr, key.get()), "sign");
    Require(EVP_DigestSign(context.get(), Out(signature), &size, In(message), message.size()), "sign");
    return signature;
}

bool Ed25519::Verify(std::string_view publicKey, std::string_view message, std::string_view signature) {
    if (publicKey.size() != kKeySize || signature.size() != kSignatureSize) return false;
    const Key key(EVP_PKEY_new_raw_public_key(EVP_PKEY_ED25519, nullptr, In(publicKey), kKeySize), EVP_PKEY_free);
    const Context context(EVP_MD_CTX_new(), EVP_MD_CTX_free);
    // A missing key stops the chain before it is used, and an error counts as false just like a
    // mismatch.
    return key && EVP_DigestVerifyInit(context.get(), nullptr, nullptr, nullptr, key.get()) == 1 &&
           EVP_DigestVerify(context.get(), In(signature), kSignatureSize, In(message), message.size()) == 1;
}

std::string HashPassword(std::string_view password, int cost) {
    const std::string salt = RandomBytes(kSaltSize);
    // At cost 15 this gives "scrypt$15$", 24 Base64 characters of salt, "$" and 44 of hash. Base64
    // has no "$", so splitting is unambiguous.
    return fmt::format("{}${}${}${}", kScryptTag, cost, Base64Encode(salt), Base64Encode(Scrypt(password, salt, cost)));
}

bool VerifyPassword(std::string_view password, std::string_view stored) {
    const auto parts = SplitViews(stored, "$");
    if (parts.size() != 4 || parts[0] != kScryptTag) throw Error("the stored password hash is malformed");
    // The cost comes from the text, so hashes made with another cost still verify. An unreadable
    // cost becomes 0, which `Scrypt` refuses.
    const std::string hash = Scrypt(password, Base64Decode(parts[2]), ParseInt(parts[1]).value_or(0));
    return EqualsInConstantTime(hash, Base64Decode(parts[3]));
}

}  // namespace selvarn
