#pragma once

#include "client/tables/BattleEnums.h"

namespace selvarn {

/// One hit, as the damage computation fills it in and triggers see it. A value: it is copied, not shared.
struct AttackInfo {
    AttackInfo() = default;
    AttackInfo(eHurtType type, int damage, eActorType target, bool isCalcul);

    void SetMpInfo(int spent, int absorbed);

    eHurtType type = eHurtType::All;
    int damage = 0;
    /// Only worked out for the number on a card: it uses up no buff and no shield.
    bool isCalcul = false;
    bool isPlayCard = false;
    eActorType target = eActorType::None;
    /// The inner energy that its shield spends on this hit, and the damage that the shield absorbs.
    int mp = 0;
    int mpDun = 0;
};

}  // namespace selvarn
