#pragma once

#include <string>
#include <string_view>

#include "client/ui/Child.h"
#include "engine/base/Enum.h"

namespace selvarn {

class TplData;
class TplGiftPack;
class TplStoreSkin;
class TplStoreSpecial;
class TplTopup;

SELVARN_ENUM(TopupTabType, Topup = 0, GiftPack = 1, Special = 2, Skin = 3);

/// One cell of the store: a top-up, a gift pack, a daily offer or a skin. Its button buys, and its picture explains.
class TopupItemUICtr : public KUIBase {
public:
    void Init();
    /// `row` is one of that tab's table.
    void UpdateInfo(TopupTabType _type, const Shared<TplData>& row);

    void BtnBuyClick();
    void ImageClick();
    /// The offer's advert has been watched.
    void StartLookAdsRes();

private:
    void ShowTopup();
    void ShowGiftPack();
    void ShowSpecial();
    void ShowSkin();

    void ShowMoney(float price);
    /// A price in the goods of that icon.
    void ShowPrice(std::string_view currency, const std::string& price);
    /// The label takes the place of the button.
    void SellOut(const std::string& label);
    void BuySpecial() const;
    void BuySkin() const;
    void ExplainTopup() const;

    Child<Text> texOne{this, "TexOne"};
    Child<Text> texTwo{this, "TexTwo"};
    Child<Text> desc{this, "Desc"};
    Child<Text> texPrice{this, "TexPrice"};
    Child<Text> texPrice2{this, "TexPrice2"};
    Child<Image> icon{this, "ImgIcon"};
    Child<Image> diamond{this, "Diamond"};
    Ref<Button> btnBuy;

    TopupTabType type = TopupTabType::Topup;
    // The row, by its kind.
    Shared<TplTopup> topUpData;
    Shared<TplGiftPack> giftPackData;
    Shared<TplStoreSpecial> specialData;
    Shared<TplStoreSkin> skinData;
};

}  // namespace selvarn
