#pragma once

#include <string_view>

#include "client/store/shop/eShopType.h"
#include "client/ui/Child.h"
#include "client/widgets/GoodUICtr.h"

namespace selvarn {

class JsoMysteriousItemModel;
class JsonHeroShopItemModel;
class JsonItemModel;

/// One offer of the shop. An advert, gold leaves or spare fragments pay for it, and its button asks for whichever it
/// is.
class ShopItemUICtr : public KUIBase {
public:
    using Callback = Action<Ref<ShopItemUICtr>>;

    /// `buy` runs once the player has watched the advert, or has enough leaves.
    void Init(Callback buy);
    void UpdateMysInfo(int position, Shared<JsoMysteriousItemModel> offer);
    /// Of the card shop or the hero shop. An offer without goods hides the cell.
    void UpdateInfo(int position, Shared<JsonHeroShopItemModel> offer);
    void HideInfo();
    /// Marks the offer as bought, in its record too.
    void BuySus();
    void BtnBuyClick();

    /// In the shop's list.
    int GetIndex() const;
    /// How many the request asks for: the pieces, or one mystery offer as a whole.
    int GetCount() const;
    /// The goods that are given for it.
    int GetId() const;
    /// How many of those; 0 for an advert.
    int GetPrice() const;

private:
    bool IsAdvert() const;
    void ShowGood(const Shared<JsonItemModel>& good);
    void ShowPrice(std::string_view advertText);

    int index = 0;
    int price = 0;
    int useId = 0;
    /// `Hero` for the card shop as well.
    eShopType shopType = eShopType::None;
    Shared<JsonHeroShopItemModel> buyItemInfo;
    Shared<JsoMysteriousItemModel> mysterInfo;
    Callback del;

    Child<Text> texPrice{this, "texPrice"};
    Child<Text> texName{this, "texName"};
    Child<Text> texSalePrice{this, "TexSalePrice"};
    Child<Image> imgDiammon{this, "imgDiammon"};
    Child<GoodUICtr> target{this, "target"};
    /// The fragments that are given in exchange.
    Child<GoodUICtr> now{this, "now"};
    Child<Node> goSale{this, "goSale"};
    /// Covers the button.
    Child<Node> goBuyed{this, "goBuyed"};
};

}  // namespace selvarn
