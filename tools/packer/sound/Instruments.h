#pragma once

#include <vector>

namespace selvarn::packer {

struct Note;

/// Of everything that is synthesised, in samples a second. These instruments have little above 9 kHz, and every clip
/// is read at start-up, so a higher rate would only cost time.
inline constexpr int kSoundSampleRate = 22050;

/// The note alone, in one channel, until it has died away. The same note and seed always give the same samples.
std::vector<float> PlayNote(const Note& note, unsigned seed);

}  // namespace selvarn::packer
