#pragma once

#include "client/tables/ServiceEnums.h"
#include "client/ui/Child.h"
#include "client/ui/TabButtons.h"
#include "client/ui/lists/RowList.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class AchieveGetItemUICtr;
class AchieveRightUICtr;

/// The achievements, in five tabs, and below them the next rewards for their points. It opens on the statistics.
class AchieveUICtr : public KUIPanel {
public:
    void Init() override;
    void Enter(const PanelArgs& args) override;
    void AccountReplaced() override;

    /// Chooses a tab.
    void ShowItemInfo(const Ref<Button>& button, eAchieveType type);
    /// Draws the points and the rewards.
    void UpdateInfo();
    void CallBackGetAchieve(const Json& body);
    void CallBackGetReward(const Json& body);

private:
    void ShowLines() const;
    void BtnGetAchieve(int awardId);

    TabButtons tabs{TabSize::Small};
    Ref<Button> btnTongJi;
    eAchieveType curType = eAchieveType::None;
    Ref<AchieveRightUICtr> rightUICtr;
    Child<Text> texNowPoint{this, "TexNowPoint"};
    RowList<AchieveGetItemUICtr> listGets;
    /// The reward that was asked for last.
    int askedId = 0;
};

}  // namespace selvarn
