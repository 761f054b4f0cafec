/*
 * Queues a side's attacks and lands them without figures; once an Update starts with an empty
 * queue, the run destroys itself and then calls back.
 */
#include "client/battle/attacks/UnseenAttackRun.h"

#include "client/battle/DreamBattleMng.h"
#include "client/battle/attacks/ActorAttackInfo.h"

namespace selvarn {

void UnseenAttackRun::Init(const Shared<ActorAttackInfo>& info, Action<> onBack) {
    delBack = std::move(onBack);
    Continue(info);
}

void UnseenAttackRun::Continue(const Shared<ActorAttackInfo>& info) { que.push_back(info); }

void UnseenAttackRun::Update() {
    if (que.empty()) {
        DestroyImmediate();
        delBack();
        return;
    }
    while (!que.empty() && !IsDestroyed()) {
        const Shared<ActorAttackInfo> attack = std::move(que.front());
        // An attack queued while this one lands joins the same loop.
        que.pop_front();
        if (!DreamBattleMng::Instance().BattleIsOver()) attack->DelAttack(1, 1);
    }
}

}  // namespace selvarn
