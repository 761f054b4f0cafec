#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/lifetime/Event.h"
#include "engine/skeleton/Skeleton.h"

namespace selvarn {

/// One playing of an animation. Playing the same animation again makes a new entry.
class TrackEntry : public Object {
public:
    /// `animation` belongs to `data`.
    TrackEntry(Shared<const FigureData> data, const Animation& animation, bool loop);

    const Animation& GetAnimation() const { return animation; }
    const std::string& GetName() const { return animation.name; }
    bool IsLooping() const { return loop; }
    /// Seconds into the animation, or into the present loop.
    float GetTime() const { return time; }

    /// The names of the animation's events in order, once for each key; nothing when it has none.
    std::optional<std::vector<std::string>> GetAnims() const;

private:
    friend class AnimationState;

    Shared<const FigureData> data;
    const Animation& animation;
    bool loop;
    float time = 0;
    size_t nextEvent = 0;
    bool finished = false;
};

/// Plays a figure's animations, one at a time, and tells of their events.
/// A listener may play another animation or clear the state; the one that was replaced then reports nothing more.
class AnimationState : public Object {
public:
    explicit AnimationState(Shared<const FigureData> data);

    /// Starts the animation, blending from the pose that shows. Played once, it holds its last pose.
    /// Throws when the figure has no animation of that name.
    Shared<TrackEntry> Play(std::string_view name, bool loop);
    /// Stops playing and goes back to the setup pose.
    void Clear();

    /// Empty when nothing has been played since the last `Clear`.
    const Shared<TrackEntry>& GetCurrent() const { return current; }
    /// `TrackEntry::GetAnims` of the current entry; nothing without one.
    std::optional<std::vector<std::string>> GetCurAnims() const;
    /// Always in step with the animation, also for listeners.
    const Skeleton& GetSkeleton() const { return skeleton; }

    /// Moves time on, and reports in order every event and completion that it passes.
    /// `travel` is how far the whole figure has moved meanwhile, which its cloth trails behind.
    void Advance(float seconds, Vec2 travel = {});

    Event<Shared<TrackEntry>, const AnimationEvent&> onEvent;
    /// At the end of an animation, and of every loop of one.
    Event<Shared<TrackEntry>> onComplete;

private:
    void Report(const Shared<TrackEntry>& entry);
    void RefreshPose(float seconds = 0, Vec2 travel = {});

    Shared<const FigureData> data;
    Shared<TrackEntry> current;
    Skeleton skeleton;
    Pose pose;
    Pose fadingPose;      // What showed when the current entry began.
    float blendLeft = 0;  // Seconds.
};

}  // namespace selvarn
