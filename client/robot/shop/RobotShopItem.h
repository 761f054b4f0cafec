#pragma once

#include "client/ui/Child.h"
#include "client/widgets/GoodUICtr.h"

namespace selvarn {

class Sprite;
class TplRobotShop;
enum class eRobotShopType;

/// One offer of robot mode's shop.
class RobotShopItem : public KUIBase {
public:
    /// `buy` gets the row's id, once the player has coins enough.
    void Init(Action<int> buy);
    /// The row's offer at that counter.
    void UpdateInfo(eRobotShopType shop, const Shared<TplRobotShop>& row);
    void BtnBuyClick();

    /// The coin of that counter, or none.
    static Shared<Sprite> GetPriceDiammon(eRobotShopType shop);

private:
    Child<GoodUICtr> good{this, "GoodUICtr"};
    Child<Text> texName{this, "texName"};
    Child<Text> texPrice{this, "texPrice"};
    Child<Image> imgType{this, "imgDiammon"};
    Action<int> del;
    eRobotShopType type{};
    int id = 0;
    int price = 0;
};

}  // namespace selvarn
