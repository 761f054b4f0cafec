/*
 * Plays one animation at a time on a figure's skeleton. `Play` replaces the current entry and
 * remembers the present pose to fade from, and `Advance` moves the time on, refreshes the pose and
 * then reports the events and ends that were passed. Handlers run in the middle of `Report` and
 * may start or clear an animation, so it goes on only while its entry is still the current one.
 */
#include "engine/skeleton/AnimationState.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "engine/scene/Time.h"

namespace selvarn {
namespace {

/// Each loop is reported, so an absurd speed would otherwise never let the frame end.
constexpr float kMostLoopsAtOnce = 1000;

// Summed frame times can fall a hair short of a moment that they should meet, so a small tolerance
// counts as reached.
bool HasReached(float time, float moment) { return time + Time::kTolerance >= moment; }

}  // namespace

TrackEntry::TrackEntry(Shared<const FigureData> data, const Animation& animation, bool loop)
    : data(std::move(data)), animation(animation), loop(loop) {}

std::optional<std::vector<std::string>> TrackEntry::GetAnims() const {
    if (animation.events.empty()) return std::nullopt;
    std::vector<std::string> names;
    for (const AnimationEvent& event : animation.events) names.push_back(event.name);
    return names;
}

AnimationState::AnimationState(Shared<const FigureData> data)
    : data(std::move(data)), skeleton(*this->data), pose(this->data->bones.size()) {}

Shared<TrackEntry> AnimationState::Play(std::string_view name, bool loop) {
    const Animation* animation = data->FindAnimation(name);
    if (!animation) throw Error("the figure {} has no animation {}", data->GetName(), name);
    // The pose on show is kept even if it is itself half blended, so a change during a fade does
    // not jump.
    fadingPose = pose;
    // With no current animation there is nothing to fade from, and the new one starts at full
    // strength.
    blendLeft = current ? data->blend : 0;
    current = MakeShared<TrackEntry>(data, *animation, loop);
    RefreshPose();
    return current;
}

void AnimationState::Clear() {
    current = nullptr;
    pose.assign(data->bones.size(), {});
    skeleton.Apply(pose);
}

std::optional<std::vector<std::string>> AnimationState::GetCurAnims() const {
    return current ? current->GetAnims() : std::nullopt;
}

void AnimationState::Advance(float seconds, Vec2 travel) {
    if (!current || seconds <= 0) return;
    blendLeft = std::max(blendLeft - seconds, 0.0f);
    const float duration = current->animation.duration;
    current->time += current->loop && duration > 0 ? std::min(seconds, kMostLoopsAtOnce * duration) : seconds;
    RefreshPose(seconds, travel);
    // A copy is passed because a handler may replace `current`. A reference to `current` itself
    // would follow that change, and the comparison in `Report` could not notice it.
    Report(Shared<TrackEntry>(current));
}

void AnimationState::Report(const Shared<TrackEntry>& entry) {
    const Animation& animation = entry->animation;
    while (entry == current) {
        if (entry->nextEvent < animation.events.size()) {
            const AnimationEvent& event = animation.events[entry->nextEvent];
            if (!HasReached(entry->time, event.time)) return;
            // The entry moves on before the handler runs, so the event is not reported again if
            // the handler advances the animation.
            ++entry->nextEvent;
            Guarded([&] { onEvent.Raise(entry, event); });
            continue;
        }
        if (!HasReached(entry->time, animation.duration)) return;
        if (!entry->loop) {
            // The time stays at the end, where later calls arrive again, and `finished` limits the
            // completion to one report.
            entry->time = animation.duration;
            if (!std::exchange(entry->finished, true)) Guarded([&] { onComplete.Raise(entry); });
            return;
        }
        // A loop of no length goes round once a frame.
        const bool isInstant = HasReached(0, animation.duration);
        // The surplus carries over into the next round: with a duration of 2, a time of 5 becomes
        // 3 and then 1, with two completions. The lower limit covers an end that was reached only
        // through the tolerance.
        entry->time = isInstant ? 0 : std::max(entry->time - animation.duration, 0.0f);
        entry->nextEvent = 0;
        Guarded([&] { onComplete.Raise(entry); });
        if (isInstant) return;
    }
}

void AnimationState::RefreshPose(float seconds, Vec2 travel) {
    const Animation& animation = current->animation;
    const bool wraps = current->loop && animation.duration > 0;
    // The time is brought into the loop here because `Report` takes off the finished rounds only
    // after the pose is made.
    animation.Sample(wraps ? std::fmod(current->time, animation.duration) : current->time, pose);
    // The old pose's share falls from 1 to 0: with a blend of 0.2 seconds and 0.05 left, it is a
    // quarter. Time left implies a blend above zero, so the division is defined.
    if (blendLeft > 0) BlendPose(pose, fadingPose, blendLeft / data->blend);
    skeleton.Apply(pose, seconds, travel);
}

}  // namespace selvarn
