/*
 * Ties a pooled copy to KPoolSingleton: HideMySelf hands the copy back, and OnDestroy reports it
 * as really removed.
 */
#include "client/assets/pools/PoolGoCtr.h"

#include "client/assets/pools/KPoolSingleton.h"
#include "engine/scene/Node.h"

namespace selvarn {

void PoolGoCtr::Init(std::string poolName) { goName = std::move(poolName); }

void PoolGoCtr::StartAutoHide(float seconds) {
    // Drops the countdown of an earlier start, which would otherwise hide the copy too soon.
    EndAutoHide();
    CallAfter(seconds, {this, &PoolGoCtr::HideMySelf});
}

void PoolGoCtr::EndAutoHide() { CancelCalls(); }

void PoolGoCtr::HideMySelf() { KPoolSingleton::Instance().DisSpawnGo(goName, GetNode(), false); }

void PoolGoCtr::OnApplicationQuit() { quit = true; }

void PoolGoCtr::OnDestroy() {
    if (!quit && KPoolSingleton::Exists()) KPoolSingleton::Instance().DisSpawnGo(goName, GetNode(), true);
}

}  // namespace selvarn
