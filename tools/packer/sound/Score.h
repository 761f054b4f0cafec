#pragma once

#include <string_view>
#include <vector>

#include "engine/base/Enum.h"

namespace selvarn::packer {

SELVARN_ENUM(Instrument, zither, flute, bell, block, drum, gong, swish, snap);

/// One sound of a score. Times are in seconds and pitches in hertz.
struct Note {
    Instrument instrument = Instrument::zither;
    float start = 0;
    /// How long a flute or a swish lasts. The struck instruments ring on regardless.
    float length = 0;
    float pitch = 0;
    /// Where it slides to; the same as `pitch` for a steady note.
    float endPitch = 0;
    float gain = 1;
    /// From -1 (left) to 1.
    float pan = 0;
    /// Stretches the time that a struck instrument takes to die away.
    float ring = 1;
};

/// A sound or a piece of music, as docs/content.md describes its text.
struct Score {
    /// Throws an error that starts with `file` and the line.
    static Score Parse(std::string_view text, std::string_view file);

    std::vector<Note> notes;
    /// In seconds; 0 for a sound that plays once.
    float loopLength = 0;
    /// How much of the room is heard, from 0 to 1.
    float reverb = 0.1f;
    /// The loudest sample, in decibels of full scale.
    float level = -6;
};

}  // namespace selvarn::packer
