/*
 * Advances the frame count and both clocks together in BeginFrame; the setters throw on unusable
 * values and keep the old ones.
 */
#include "engine/scene/Time.h"

namespace selvarn {

void Time::SetScale(float scale) {
    // Written as a negation so that NaN is refused as well.
    if (!(scale >= 0)) throw Error("the time scale cannot be {}", scale);
    Get().scale = scale;
}

void Time::SetTargetFrameRate(int framesPerSecond) {
    if (framesPerSecond <= 0) throw Error("the frame rate cannot be {}", framesPerSecond);
    Get().targetFrameRate = framesPerSecond;
}

void Time::BeginFrame(float realSeconds) {
    ++frameCount;
    unscaledDelta = realSeconds;
    unscaledNow += unscaledDelta;
    delta = realSeconds * scale;
    now += delta;
}

}  // namespace selvarn
