#pragma once

#include <vector>

namespace selvarn::packer {

struct Note;

/// Of everything that is synthesised, in samples a second.
inline constexpr int kSoundSampleRate = 44100;

/// The note alone, in one channel, until it has died away. The same note and seed always give the same samples.
std::vector<float> PlayNote(const Note& note, unsigned seed);

}  // namespace selvarn::packer
