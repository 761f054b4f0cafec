#pragma once

#include <string>

#include "engine/base/Object.h"

namespace selvarn {

/// One skill of a combatant. Its cooldown is counted in battles.
class SkillModel : public Object {
public:
    SkillModel(int id, int level);

    int GetLevel() const;
    /// Keeps it between 1 and the highest.
    void SetLevel(int newLevel);
    /// The full cooldown; `isReal` leaves out the run's adjustments.
    int GetMaxCd(bool isReal) const;
    int GetCurCd() const;
    void SetCurCd(int cd);
    /// Whether it has a cooldown at all, and that is over.
    bool GetCanUse() const;
    /// Activates it and starts its cooldown. True when its effect fires at once.
    bool Use();
    /// What it does, with its cooldown.
    std::string GetNormalSkillDescHaveCd(bool isMp, bool haveColor) const;

    int id;
    int level = 1;

private:
    int curCdCool = 0;
};

}  // namespace selvarn
