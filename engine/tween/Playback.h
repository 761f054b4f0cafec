#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/tween/Tween.h"

namespace selvarn {

/// The state behind a `Tween`: its timing, its callbacks and how far it has come.
class Playback {
public:
    explicit Playback(Ref<const Object> target);
    virtual ~Playback() = default;

    bool IsActive() const { return !killed && (nested || !finished) && target; }
    /// Whether a sequence plays it, rather than the player.
    bool IsNested() const { return nested; }

    void Advance(float seconds);
    void Kill(Completion completion);

    const Ref<const Object> target;
    Ease ease = Ease::OutQuad;
    float delay = 0;
    std::optional<Loop> loop;
    std::string id;
    Action<> onStep;
    Action<> onComplete;

protected:
    /// The seconds of one pass, without the delay.
    virtual double GetLength() const = 0;
    /// Shows the state after that share of the way. On the way back nothing completes.
    virtual void Show(float progress, bool backwards) = 0;

private:
    friend class SequencePlayback;

    /// To `time` seconds after its start, the delay included.
    void PlayTo(double time);
    void RewindTo(double time);
    void PlayLoopTo(double time, double length);
    void ShowAt(double fraction, bool backwards);

    double elapsed = 0;
    long long pass = 0;
    bool begun = false;
    bool finished = false;
    bool completing = false;
    bool killed = false;
    bool nested = false;
};

/// Plays one function of the progress.
class CurvePlayback final : public Playback {
public:
    using Curve = std::function<void(float progress)>;

    /// `begin` runs once, when the tween's turn comes, and gives the curve; a wait has none.
    CurvePlayback(Ref<const Object> target, float seconds, std::function<Curve()> begin);

private:
    double GetLength() const override { return length; }
    void Show(float progress, bool backwards) override;

    float length;
    std::function<Curve()> begin;
    Curve curve;
};

/// Plays other playbacks on a common time line.
class SequencePlayback final : public Playback {
public:
    explicit SequencePlayback(Ref<const Object> target);

    void Add(std::shared_ptr<Playback> step, bool joined);

private:
    struct Step {
        std::shared_ptr<Playback> playback;
        bool joined;
        mutable double start = 0;
    };

    /// Also works out when each step starts: a step may still get a delay or steps of its own after it was added.
    double GetLength() const override;
    void Show(float progress, bool backwards) override;

    std::vector<Step> steps;
};

}  // namespace selvarn
