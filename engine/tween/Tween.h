#pragma once

#include <memory>
#include <string>

#include "engine/base/lifetime/Delegate.h"
#include "engine/tween/Ease.h"

namespace selvarn {

class Playback;

/// How an endless tween goes on when it reaches its end.
enum class Loop { Restart, BackAndForth };

/// Whether a killed tween first jumps to its end and runs the callbacks that it still owes.
enum class Completion { Drop, Run };

/// A handle to a change over game time; `Tweens.h` makes them. A tween plays by itself from the next tween update and
/// never completes inside the call that makes it. It dies silently with its target. Once it has ended, and for a
/// default handle, every operation does nothing.
class Tween {
public:
    Tween() = default;
    explicit Tween(std::weak_ptr<Playback> playback) : playback(std::move(playback)) {}

    bool IsActive() const;

    /// `OutQuad` unless set; a sequence as a whole is linear.
    Tween SetEase(Ease ease) const;
    Tween SetDelay(float seconds) const;
    /// Makes it endless: it then never completes. Inside a sequence it still plays once.
    Tween SetLoop(Loop loop) const;
    /// For `Tweens::KillById`. Any number of tweens may share an id.
    Tween SetId(std::string id) const;
    /// Runs after each change of the value.
    Tween OnStep(Action<> callback) const;
    Tween OnComplete(Action<> callback) const;

    void Kill(Completion completion = Completion::Drop) const;

protected:
    friend class Sequence;

    std::weak_ptr<Playback> playback;
};

/// Tweens played after and beside each other as one. Each step reads its start value when its turn comes. Steps are
/// added in the frame in which they are made; they then answer to the sequence, not to their own id or target.
class Sequence : public Tween {
public:
    Sequence() = default;
    /// An empty sequence with `owner` as its target.
    explicit Sequence(Ref<const Object> owner);

    /// After everything added so far.
    Sequence Append(const Tween& step) const;
    /// Together with the last appended step.
    Sequence Join(const Tween& step) const;
    Sequence AppendInterval(float seconds) const;
    Sequence AppendCallback(Action<> callback) const;

private:
    Sequence Add(const Tween& step, bool joined) const;
};

}  // namespace selvarn
