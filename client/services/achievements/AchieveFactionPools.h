#pragma once

#include <map>

#include "client/services/achievements/AchievePoolUICtr.h"
#include "client/tables/HeroEnums.h"

namespace selvarn {

/// A list with a button for each faction, which opens on the rangers (`YouXia`).
class AchieveFactionPool : public AchievePoolUICtr {
public:
    void Init() override;
    void UpdateInfo(const Lines& lines) override;
    /// Shows the achievements of that faction. One without any hides the whole list.
    void BtnClick(eHeroFaction faction);

protected:
    virtual eHeroFaction GetFaction(const TplAchievement& line) const = 0;

private:
    std::map<eHeroFaction, Ref<Button>> buttons;
    std::map<eHeroFaction, Lines> dicInfo;
    Ref<Button> btnPre;
};

class AchievePoolHeroUICtr : public AchieveFactionPool {
    eHeroFaction GetFaction(const TplAchievement& line) const override;
};

class AchieveCardPoolUICtr : public AchieveFactionPool {
    eHeroFaction GetFaction(const TplAchievement& line) const override;
};

}  // namespace selvarn
