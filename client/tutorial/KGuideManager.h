#pragma once

#include "client/core/MonoSingleton.h"

namespace selvarn {

/// Walks the player through the steps of the tutorial.
class KGuideManager : public MonoSingleton<KGuideManager> {
public:
    /// The main stage: 1 is the first, and 4 means that the tutorial is over.
    int GetCurProgress() const;
    /// Whether the guide to skills has been finished.
    bool GetSkillGuide() const;
    /// Destroys the guide overlay, if there is one.
    void ClearScene();

    /// In the first stage, the number of finished fights after which the skill button may show.
    static constexpr int SkillGuide = 3;

private:
    friend MonoSingleton;
    KGuideManager() = default;
};

}  // namespace selvarn
