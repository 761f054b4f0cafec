#pragma once

#include "client/services/achievements/AchievePoolUICtr.h"
#include "client/tables/ServiceEnums.h"
#include "client/ui/Child.h"

namespace selvarn {

/// The achievements of the chosen tab. Those of heroes and cards are in pages by faction.
class AchieveRightUICtr : public KUIBase {
public:
    void Init();
    void UpdateInfo(eAchieveType type, const AchievePoolUICtr::Lines& lines);

private:
    Child<AchievePoolUICtr> hero{this, "1"};
    Child<AchievePoolUICtr> card{this, "2"};
    Child<AchievePoolUICtr> normal{this, "3"};
};

}  // namespace selvarn
