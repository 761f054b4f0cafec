#pragma once

#include <string>
#include <vector>

#include "engine/audio/AudioClip.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn::TestSound {

/// A WAV file of silence: one channel, 8,000 samples a second, behind a header of 44 bytes.
std::string MakeWav(float seconds);
Shared<AudioClip> MakeClip(std::string name, float seconds = 1);

/// The names of the clips that are sounding, oldest first.
std::vector<std::string> Playing();

}  // namespace selvarn::TestSound
