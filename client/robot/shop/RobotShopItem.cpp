/*
 * Shows one offer of a robot shop and passes a purchase on to its owner. Init stores the callback
 * and binds the buttons; UpdateInfo then sets the shop, row id and price that a later click relies
 * on.
 */
#include "client/robot/shop/RobotShopItem.h"

#include "client/assets/KLoad.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonItemModel.h"
#include "client/tables/RobotEnums.h"
#include "client/tables/goods/TplItem.h"
#include "client/tables/robot/RobotEquipRows.h"
#include "client/ui/NativeSize.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(RobotShopItem);

void RobotShopItem::Init(Action<int> buy) {
    del = std::move(buy);
    good->Init(&GoodUICtr::NormalShowInfo);
    InitBtnHaveSound("btnBuy", {this, &RobotShopItem::BtnBuyClick});
}

void RobotShopItem::UpdateInfo(eRobotShopType shop, const Shared<TplRobotShop>& row) {
    type = shop;
    id = row->id;
    // A row holds an offer for either shop. The first two numbers make the goods and the third is
    // the price, so {7, 5, 200} costs 200; at() throws if one is lacking.
    const std::vector<int>& offer = shop == eRobotShopType::Arena ? row->shop1 : row->shop2;
    const auto goods = MakeShared<JsonItemModel>(offer.at(0), offer.at(1));
    price = offer.at(2);
    good->ShowInfo(goods, GoodUICtr::kOwnCount);
    texName->SetText(goods->GetGoodName());
    texPrice->SetText(std::to_string(price));
    ShowAtNativeSize(imgType, GetPriceDiammon(shop));
}

void RobotShopItem::BtnBuyClick() {
    const int coin = TplRobotShop::GetGoldId(type);
    // Exactly the price is enough: 200 coins buy at 200, while 199 bring up the message.
    if (GamePlayerMng::Instance().bag.GetGoodNum(coin) >= price) return del(id);
    KMoveInfoMng::Instance().ShowInfo(TplItem::GetTpl(coin)->GetName() + I18n::GetText("不足，无法购买"));
}

Shared<Sprite> RobotShopItem::GetPriceDiammon(eRobotShopType shop) {
    if (shop == eRobotShopType::None) return nullptr;
    return KLoad::LoadSprite(eABType::RobotSpriteCommon, shop == eRobotShopType::Arena ? "wuDouBi" : "tongQian");
}

}  // namespace selvarn
