#pragma once

#include <cstddef>
#include <string>
#include <string_view>

// Digests, signatures and password hashes. Keys, digests and signatures are raw bytes; Encoding.h makes texts of them.

namespace selvarn {

/// 16 bytes. MD5 tells files apart and serves the wire format; it proves nothing against an attacker.
std::string Md5(std::string_view bytes);
/// The same as 32 lowercase hexadecimal digits.
std::string Md5Hex(std::string_view bytes);

/// From the system's generator, for keys and salts.
std::string RandomBytes(std::size_t count);

/// Takes as long wherever the two differ.
bool EqualsInConstantTime(std::string_view a, std::string_view b);

namespace Ed25519 {

/// 32 bytes each.
struct KeyPair {
    std::string privateKey;
    std::string publicKey;
};

KeyPair GenerateKeys();
/// Throws for a key of the wrong length, as does `Sign`.
std::string PublicKeyOf(std::string_view privateKey);
/// 64 bytes.
std::string Sign(std::string_view privateKey, std::string_view message);
/// False also for a malformed key or signature.
bool Verify(std::string_view publicKey, std::string_view message, std::string_view signature);

}  // namespace Ed25519

/// The usual cost of a password hash: 2^15 rounds take 32 MB and about a tenth of a second.
inline constexpr int kPasswordCost = 15;

/// A text to store in place of the password: the scrypt hash with its cost and a fresh salt.
std::string HashPassword(std::string_view password, int cost = kPasswordCost);
/// Throws when `stored` did not come from `HashPassword`.
bool VerifyPassword(std::string_view password, std::string_view stored);

}  // namespace selvarn
