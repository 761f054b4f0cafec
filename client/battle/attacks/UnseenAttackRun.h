#pragma once

#include <deque>

#include "client/battle/attacks/AttackRun.h"

namespace selvarn {

/// The attacks of a side that has no figure: each lands as one hit on the next frame, and a frame later the run is
/// over.
class UnseenAttackRun : public AttackRun {
public:
    void Init(const Shared<ActorAttackInfo>& info, Action<> onBack) override;
    void Continue(const Shared<ActorAttackInfo>& info) override;

protected:
    void Update() override;

private:
    std::deque<Shared<ActorAttackInfo>> que;
    Action<> delBack;
};

}  // namespace selvarn
