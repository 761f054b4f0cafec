/*
 * Works out from the elapsed time what a tween shows and when it completes. Advance and a
 * completing Kill go through PlayTo, which takes off the delay and finds the share of the way;
 * ShowAt eases that share, passes it to Show and runs `onStep`. A sequence drives its steps
 * through the same PlayTo, or through RewindTo on the way back. Callbacks may kill the tween at
 * several points, so IsActive is asked again along the way.
 */
#include "engine/tween/Playback.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/base/Log.h"
#include "engine/scene/Time.h"

namespace selvarn {

Playback::Playback(Ref<const Object> target) : target(std::move(target)) {
    // An expired target passes: the tween is then inactive from the start and shows nothing.
    if (!this->target && !this->target.IsExpired()) throw Error("a tween needs a target");
}

void Playback::Advance(float seconds) {
    elapsed += seconds;
    PlayTo(elapsed);
}

void Playback::Kill(Completion completion) {
    if (completion == Completion::Run && (!loop || nested)) {
        // The callbacks on the way to the end may ask for the same again.
        if (std::exchange(completing, true)) return;
        PlayTo(std::numeric_limits<double>::infinity());
    }
    killed = true;
}

void Playback::PlayTo(double time) {
    time -= delay;
    if (!IsActive() || finished || time < -Time::kTolerance) return;
    const double length = GetLength();
    if (loop && !nested && length > 0) return PlayLoopTo(std::max(time, 0.0), length);

    // A length of 0 is at its end at once, so it never becomes a divisor.
    const bool atEnd = time >= length - Time::kTolerance;
    ShowAt(atEnd ? 1 : time / length, false);
    // A callback of the step just shown may have killed this tween, with or without completing it.
    if (!atEnd || !IsActive() || std::exchange(finished, true)) return;
    Guarded(onComplete);
}

void Playback::RewindTo(double time) {
    if (!IsActive() || !begun) return;
    time -= delay;
    const double length = GetLength();
    if (time > length + Time::kTolerance) return;
    finished = false;
    // Back at its start, the step counts as not begun, and further rewinding leaves it alone.
    begun = time > 0;
    ShowAt(length > 0 ? time / length : 0, true);
}

void Playback::PlayLoopTo(double time, double length) {
    const auto isReturning = [this] { return loop == Loop::BackAndForth && pass % 2 == 1; };
    if (const auto current = static_cast<long long>(time / length); current != pass) {
        ShowAt(isReturning() ? 0 : 1, isReturning());
        pass = current;
        // Going back to the start also clears `finished` in a sequence's steps; without that they
        // would sit out the next pass.
        if (!isReturning()) ShowAt(0, true);
    }
    const double fraction = time / length - static_cast<double>(pass);
    // Back and forth over 2 seconds, time 2.5 is pass 1 with fraction 0.25, shown as 0.75.
    ShowAt(isReturning() ? 1 - fraction : fraction, isReturning());
}

void Playback::ShowAt(double fraction, bool backwards) {
    if (!IsActive()) return;
    begun = begun || !backwards;
    try {
        // Keeps the target alive until Show returns, even if a callback in there lets go of it.
        const auto keptTarget = target->weak_from_this().lock();
        Show(ApplyEase(ease, static_cast<float>(std::clamp(fraction, 0.0, 1.0))), backwards);
    } catch (const std::exception&) {
        Log::CurrentException();
        killed = true;
    }
    if (IsActive()) Guarded(onStep);
}

CurvePlayback::CurvePlayback(Ref<const Object> target, float seconds, std::function<Curve()> begin)
    : Playback(std::move(target)), length(seconds > 0 ? seconds : 0), begin(std::move(begin)) {}

void CurvePlayback::Show(float progress, bool) {
    // Emptied before the call, so the start value is read once and rewinding returns to that same
    // value.
    if (begin) curve = std::exchange(begin, nullptr)();
    if (curve) curve(progress);
}

SequencePlayback::SequencePlayback(Ref<const Object> target) : Playback(std::move(target)) { ease = Ease::Linear; }

void SequencePlayback::Add(std::shared_ptr<Playback> step, bool joined) {
    if (step->nested || step.get() == this) throw Error("a tween can be a step of only one other sequence");
    step->nested = true;
    steps.push_back({std::move(step), joined});
}

double SequencePlayback::GetLength() const {
    double start = 0;
    double end = 0;
    for (const Step& step : steps) {
        // Steps of 2 seconds, a joined 3 and an appended 1 start at 0, 0 and 3, and the whole
        // lasts 4.
        if (!step.joined) start = end;
        step.start = start;
        end = std::max(end, start + step.playback->delay + step.playback->GetLength());
    }
    return end;
}

// By index and by copy, because a step's callback may add further steps.
void SequencePlayback::Show(float progress, bool backwards) {
    const double time = progress * GetLength();
    for (std::size_t i = 0; i < steps.size() && IsActive(); ++i) {
        // Backwards the last step goes first, so where steps share a value, the earliest has the
        // final word.
        const Step step = steps[backwards ? steps.size() - 1 - i : i];
        backwards ? step.playback->RewindTo(time - step.start) : step.playback->PlayTo(time - step.start);
    }
}

}  // namespace selvarn
