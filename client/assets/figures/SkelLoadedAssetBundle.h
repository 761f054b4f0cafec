#pragma once

#include "client/assets/NormalLoadedAssetBundle.h"

namespace selvarn {

/// A hero's bundle, which stays loaded for as long as it has users.
class SkelLoadedAssetBundle : public NormalLoadedAssetBundle {
public:
    using NormalLoadedAssetBundle::NormalLoadedAssetBundle;

    /// One more user.
    void Enter();
    /// One user less. True when that was the last, and the bundle has been unloaded.
    bool Exit();

private:
    int useCount = 0;
};

}  // namespace selvarn
