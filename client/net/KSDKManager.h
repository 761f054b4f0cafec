#pragma once

#include "client/core/MonoSingleton.h"

namespace selvarn {

/// The bridge to the platform's SDK.
class KSDKManager : public MonoSingleton<KSDKManager> {
public:
    void Init();
    /// Asks whether the game may quit; the answer is `CanQuitGame`.
    void StartQuitGame();
    void RealQuitGame();

    bool CanQuitGame = false;

private:
    friend MonoSingleton;
    KSDKManager() = default;
};

}  // namespace selvarn
