#pragma once

#include "client/battle/TriggerChain.h"
#include "client/battle/actors/SideTopic.h"
#include "client/tables/BattleEnums.h"

namespace selvarn {

enum class Change { Add, Set };
/// Whether a change fires its timing.
enum class Reactions { Fire, None };
/// When the player sees a change: at once, or with the action that makes it.
enum class Shown { Now, WithAction };

/// The health of a side and its armour, "ExtraHp".
class SideHealth : public SideTopic {
public:
    int GetCurHp() const;
    int GetMaxHp() const;
    /// Without bounds.
    void OpCurHp(int hp, Change change);
    /// Health may go below 0. It is the screen's health bar that reports a death.
    void CutHp(eHurtType type, int hp);
    /// Gives the amount after `BattleActorCtr::ExtraOpCurHp`, even where the highest health cut the gain short.
    int AddCurHp(int value, Shown shown = Shown::Now, const TriggerChain& chain = {});

    int GetExtraHp() const;
    void OpExtraHp(int extra, Change change);
    void CutExtraHp(int hp, Reactions reactions = Reactions::Fire);
    /// Gives the amount after `BattleActorCtr::ExtraOpExtraHp`.
    int AddExtraHp(int value, Reactions reactions = Reactions::Fire, const TriggerChain& chain = {});
};

}  // namespace selvarn
