#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/base/Service.h"
#include "engine/tween/Tween.h"

namespace selvarn {

/// Owns the running tweens and advances them once a frame, in the order in which they were made.
class TweenPlayer : public Service<TweenPlayer> {
public:
    Tween Play(std::shared_ptr<Playback> playback);

    /// Tweens that a callback makes meanwhile begin on the next frame.
    void Update(float seconds);

    /// Kills those of the present tweens that match.
    void KillAll(const std::function<bool(const Playback&)>& matches, Completion completion);

    int CountActive() const;

private:
    std::vector<std::shared_ptr<Playback>> playing;
};

}  // namespace selvarn
