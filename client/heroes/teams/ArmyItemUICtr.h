#pragma once

#include <vector>

#include "client/heroes/teams/ArmySelectUICtr.h"
#include "client/ui/Child.h"

namespace selvarn {

class ArmyHeroHeadUICtr;

/// A row of the team picker: a team to choose, or the offer to build one.
class ArmyItemUICtr : public KUIBase {
public:
    void Init(int team, ArmySelectUICtr::Callback pick);
    /// The team that is in use looks chosen, but can be picked like any other.
    void UpdateInfo(std::vector<int> heroIds, bool isCur);
    /// Shows the offer.
    void HideInfo();

    void BtnSureClick();
    void BtnNewArmyClick();

private:
    Child<Node> goHave{this, "goHave"};
    Child<Node> goNew{this, "goNo"};
    Child<Image> imgFaction{this, "imgFaction"};
    std::vector<Ref<ArmyHeroHeadUICtr>> array;
    Ref<Button> btnSure;
    Child<Text> okText{this, "okText"};

    int index = 0;
    ArmySelectUICtr::Callback del;
    std::vector<int> listInfo;
};

}  // namespace selvarn
