#pragma once

#include "client/core/MonoSingleton.h"

namespace selvarn {

/// Covers the screen for a moment, so that what lies beneath can change unseen.
class BlackMng : public MonoSingleton<BlackMng> {
public:
    /// Begins to fade in.
    void Show(bool black);
    /// Calls `covered` when nothing can be seen, and `finish` when the cover has gone; both at once without a fade.
    void Hide(Action<> covered, Action<> finish);

private:
    friend MonoSingleton;
    BlackMng() = default;
};

}  // namespace selvarn
