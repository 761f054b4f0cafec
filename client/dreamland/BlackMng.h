#pragma once

#include "client/core/MonoSingleton.h"
#include "engine/tween/Tween.h"

namespace selvarn {

class Image;

/// Covers the screen for a moment, so that what lies beneath can change unseen. It swallows every tap meanwhile.
class BlackMng : public MonoSingleton<BlackMng> {
public:
    /// Begins a fade to black, or else to white, and back. One that is running starts afresh.
    void Show(bool black);
    /// Calls `covered` when nothing can be seen, and `finish` when the cover has gone; both at once without a fade.
    /// Either may be empty.
    void Hide(Action<> covered, Action<> finish);

private:
    friend MonoSingleton;
    BlackMng() = default;

    Routine IeFade();
    void FadeTo(float alpha);

    Ref<Image> imgBlack;
    Tween tween;
    RoutineHandle cor;
    /// The seconds of each way, and of the full cover between them.
    float timer = 1;
    float waitTimer = 0.5f;
    Action<> delBlack;
    Action<> delFinsh;
};

}  // namespace selvarn
