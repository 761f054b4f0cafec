#pragma once

#include <string>

namespace selvarn::packer {

struct Score;

/// Names this way of playing in the packer's cache. Raise its number with every change to what a score sounds like.
inline constexpr const char* kSynthesiserVersion = "synthesiser 2";

/// Plays the score into the bytes of a WAV file whose loudest sample is at the score's level.
/// A sound has one channel and ends in silence. A loop has two, and what rings past its end sounds on in its beginning.
std::string Synthesise(const Score& score);

}  // namespace selvarn::packer
