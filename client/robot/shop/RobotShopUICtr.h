#pragma once

#include "client/ui/Child.h"
#include "client/ui/TabButtons.h"
#include "client/ui/lists/RowList.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class RobotShopItem;
enum class eRobotShopType;

/// The shop of robot mode: one counter for the coins of the arena, and one for those of the expedition.
class RobotShopUICtr : public KUIPanel {
public:
    static void Show();

    void Init() override;
    void Enter(const PanelArgs& args) override;
    void UpdatePanel() override;

    /// The counter for the arena's coins.
    void BtnOneClick();
    /// The counter for the expedition's, which shows first.
    void BtnTwoClick();
    /// The daily counter isn't open.
    void BtnMapClick();
    /// Asks for that row of the open counter.
    void BuyInfo(int id);

private:
    void BtnInfo(const Ref<Button>& tab, eRobotShopType type);
    void UpdatePriceNum();

    Ref<Button> btnOne;
    Ref<Button> btnTwo;
    TabButtons tabs{TabSize::Large};
    Child<Image> imgPriceType{this, "imgPriceType"};
    Child<Text> texPriceNum{this, "texPriceNum"};
    RowList<RobotShopItem> uiInfo;
    eRobotShopType shopType{};
};

}  // namespace selvarn
