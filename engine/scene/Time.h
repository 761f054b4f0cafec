#pragma once

#include "engine/base/Service.h"

namespace selvarn {

/// Game time, which moves only from one frame to the next. Every wait, tween and animation runs on it.
class Time : public Service<Time> {
public:
    /// Sums of frame lengths are a hair off; a deadline this close counts as reached.
    static constexpr double kTolerance = 1e-4;

    /// Scaled seconds since the engine started.
    static float Now() { return static_cast<float>(Get().now); }
    static double PreciseNow() { return Get().now; }
    /// The length of this frame in scaled seconds.
    static float Delta() { return Get().delta; }

    /// The same without the time scale, for what follows the finger rather than the game.
    static float UnscaledNow() { return static_cast<float>(Get().unscaledNow); }
    static float UnscaledDelta() { return Get().unscaledDelta; }

    /// The number of the current frame; the first is 1.
    static int FrameCount() { return Get().frameCount; }

    /// 0 stops the game, 2 doubles its speed. A change shows from the next frame.
    static float GetScale() { return Get().scale; }
    static void SetScale(float scale);

    static int GetTargetFrameRate() { return Get().targetFrameRate; }
    static void SetTargetFrameRate(int framesPerSecond);

    void BeginFrame(float realSeconds);

private:
    double now = 0;
    double unscaledNow = 0;
    float delta = 0;
    float unscaledDelta = 0;
    float scale = 1;
    int frameCount = 0;
    int targetFrameRate = 30;
};

}  // namespace selvarn
