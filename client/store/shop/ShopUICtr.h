#pragma once

#include <vector>

#include "client/store/shop/eShopType.h"
#include "client/ui/Child.h"
#include "client/ui/Countdown.h"
#include "client/ui/TabButtons.h"
#include "client/ui/lists/RowList.h"
#include "client/ui/panels/KUIPanel.h"
#include "engine/base/OrderedMap.h"

namespace selvarn {

class JsonCardShop;
class JsonHeroShopItemModel;
class JsonHeroShopModel;
class JsonMapShop;
class JsonMysteriousShop;
class ShopItemUICtr;

/// The shop in town. The mystery tab sells goods at a discount; the others sell card fragments and souls, and need a
/// ticket. The server owns the offers, which change at noon and at midnight, and decides every purchase.
class ShopUICtr : public KUIPanel {
public:
    void Init() override;
    void Enter(const PanelArgs& args) override;
    void AccountReplaced() override;

    /// Shows that tab, if it is open.
    void BtnInfoClick(eShopType type);
    void BtnRefreshClick();
    void RequreBuy(Ref<ShopItemUICtr> row);

    void CallBackGetShopInfo(const Json& body);
    void CallBackRefreshShop(const Json& body);
    /// The diamond store hears the same reply, and this shop hears that of the store.
    void CallBackShopBuy(const Json& body);

private:
    using Offers = std::vector<Shared<JsonHeroShopItemModel>>;

    void AskForOffers();
    void ShowBalances();
    void ShowTabs();
    void ShowOffers(const Offers& offers);
    /// Chooses anew which spare fragments each offer takes.
    void GenerateUseItems();
    void ShowTimeLeft(std::int64_t seconds);

    eShopType curType = eShopType::None;
    /// The tabs that are open.
    std::vector<eShopType> curInfo;
    OrderedMap<eShopType, Ref<Button>> btnTabs;
    Shared<JsonMysteriousShop> mys;
    Shared<JsonCardShop> cards;
    Shared<JsonHeroShopModel> hero;
    Shared<JsonMapShop> map;

    /// The offer that is being bought, or none.
    Ref<ShopItemUICtr> item;
    RowList<ShopItemUICtr> arrayUICtr;
    TabButtons tabs{TabSize::Large};
    Countdown countdown;

    Child<Text> texUpdateTimer{this, "texUpdateTimer"};
    Child<Text> texLeftDiammon{this, "texLeftDiammon"};
    Child<Text> texBall{this, "texBall"};
};

}  // namespace selvarn
