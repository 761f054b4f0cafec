/*
 * Passes the calls on a handle to the playback behind it, and builds sequences. A handle holds
 * only a weak pointer, so each call locks it first and does nothing once the playback is gone. The
 * setters return a copy of the handle to the same playback, which is what lets calls be chained.
 * Sequence wraps its pauses and callbacks as waits and sends every step through Add.
 */
#include "engine/tween/Tween.h"

#include <algorithm>

#include "engine/tween/Playback.h"
#include "engine/tween/TweenPlayer.h"
#include "engine/tween/Tweens.h"

namespace selvarn {

bool Tween::IsActive() const {
    const auto state = playback.lock();
    return state && state->IsActive();
}

Tween Tween::SetEase(Ease ease) const {
    if (const auto state = playback.lock()) state->ease = ease;
    return *this;
}

Tween Tween::SetDelay(float seconds) const {
    if (const auto state = playback.lock()) state->delay = std::max(0.0f, seconds);
    return *this;
}

Tween Tween::SetLoop(Loop loop) const {
    if (const auto state = playback.lock()) state->loop = loop;
    return *this;
}

Tween Tween::SetId(std::string id) const {
    if (const auto state = playback.lock()) state->id = std::move(id);
    return *this;
}

Tween Tween::OnStep(Action<> callback) const {
    if (const auto state = playback.lock()) state->onStep = std::move(callback);
    return *this;
}

Tween Tween::OnComplete(Action<> callback) const {
    // Replaces the earlier callback; there is room for only one.
    if (const auto state = playback.lock()) state->onComplete = std::move(callback);
    return *this;
}

void Tween::Kill(Completion completion) const {
    if (const auto state = playback.lock()) state->Kill(completion);
}

// The player runs a sequence like any other tween. While it is empty its length is 0, so it would
// complete at its first update.
Sequence::Sequence(Ref<const Object> owner)
    : Tween(TweenPlayer::Get().Play(std::make_shared<SequencePlayback>(std::move(owner)))) {}

Sequence Sequence::Append(const Tween& step) const { return Add(step, false); }

Sequence Sequence::Join(const Tween& step) const { return Add(step, true); }

Sequence Sequence::AppendInterval(float seconds) const {
    // The check comes first because a dead sequence may have no playback to take the target from.
    return IsActive() ? Append(Tweens::Wait(playback.lock()->target, seconds, {})) : *this;
}

Sequence Sequence::AppendCallback(Action<> callback) const {
    return IsActive() ? Append(Tweens::Wait(playback.lock()->target, 0, std::move(callback))) : *this;
}

Sequence Sequence::Add(const Tween& step, bool joined) const {
    const auto sequence = std::dynamic_pointer_cast<SequencePlayback>(playback.lock());
    if (!sequence || !sequence->IsActive()) {
        // The step is already with the player and would otherwise play on its own.
        step.Kill();
    } else if (step.IsActive()) {
        sequence->Add(step.playback.lock(), joined);
    }
    return *this;
}

}  // namespace selvarn
