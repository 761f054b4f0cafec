#pragma once

#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class TplTutorial;

/// All that `KGuideManager` knows of the one who points things out on the screens.
class IGuide {
public:
    virtual ~IGuide() = default;

    /// A login has begun, and the bundles are there.
    virtual void Prepare() = 0;
    /// Waits until the step can show, and shows it. Answered with `KGuideManager::SaveProfress` when the player has
    /// followed it.
    virtual void Lead(const Shared<TplTutorial>& step) = 0;
    /// Leaves the step, whether it shows or is still waited for.
    virtual void Stop() = 0;
    /// Leaves the screens too.
    virtual void ClearScene() = 0;
};

}  // namespace selvarn
