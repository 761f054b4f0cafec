/*
 * Counts users: after two `Enter` calls, the first `Exit` returns false and the second unloads.
 */
#include "client/assets/figures/SkelLoadedAssetBundle.h"

namespace selvarn {

void SkelLoadedAssetBundle::Enter() { ++useCount; }

bool SkelLoadedAssetBundle::Exit() {
    if (--useCount > 0) return false;
    Unload();
    return true;
}

}  // namespace selvarn
