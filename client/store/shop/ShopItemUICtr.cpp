/*
 * Shows one offer of either the mystery shop or the hero shop and passes a tap on to the shop's
 * callback. UpdateMysInfo and UpdateInfo each set one of the two records and clear the other, and
 * IsAdvert, BuySus and GetCount tell the kinds apart by that. One of the updates must therefore
 * run before any of these. A tap does not mark the offer as bought; BuySus does.
 */
#include "client/store/shop/ShopItemUICtr.h"

#include "client/assets/KLoad.h"
#include "client/core/tools/KTool.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/KSDKManager.h"
#include "client/net/records/StoreRecords.h"
#include "client/tables/goods/TplItem.h"
#include "client/ui/NativeSize.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/widgets/GoodUICtr.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

constexpr int kMysteryAdvert = 3;
constexpr int kFragmentAdvert = 4;
constexpr float kLeafScale = 0.5f;
constexpr int kFullPrice = 10;

}  // namespace

SELVARN_COMPONENT(ShopItemUICtr);

void ShopItemUICtr::Init(Callback buy) {
    del = std::move(buy);
    target->Init(&GoodUICtr::NormalShowInfo);
    now->Init(&GoodUICtr::NormalShowInfo);
    GetTex("goBuyed/Text")->SetText(I18n::GetText("已购买"));
    InitBtnHaveSound("btnBuy", {this, &ShopItemUICtr::BtnBuyClick});
}

void ShopItemUICtr::UpdateMysInfo(int position, Shared<JsoMysteriousItemModel> offer) {
    index = position;
    shopType = eShopType::Mystery;
    buyItemInfo = nullptr;
    mysterInfo = std::move(offer);
    useId = TplItem::jinyezi;
    const float talentCut = GamePlayerMng::Instance().talents.shopCutScale;
    price = mysterInfo->GetPrice(talentCut);
    // ShowGood hides the sale label and the bought mark left by the previous offer, so both are
    // decided after it.
    ShowGood(mysterInfo->item);
    ShowPrice("观看");

    // The label gives the part still to be paid in tenths, rounded down: a scale of 0.75 shows 7折.
    // A scale of 1 gives 10, and the label stays hidden.
    const int tenths = KTool::FloatFloor(mysterInfo->GetScaleInfo(talentCut) * kFullPrice);
    texSalePrice->SetText(std::to_string(tenths) + I18n::GetText("折"));
    goSale->SetActive(tenths < kFullPrice && !IsAdvert());
    if (mysterInfo->status == 1) BuySus();
}

void ShopItemUICtr::UpdateInfo(int position, Shared<JsonHeroShopItemModel> offer) {
    index = position;
    shopType = eShopType::Hero;
    mysterInfo = nullptr;
    buyItemInfo = std::move(offer);
    const Shared<JsonItemModel> good = buyItemInfo->BuyItem;
    // An offer without goods hides the whole cell. ShowGood switches it on again for the next one.
    if (!good || good->Tid == 0) return HideInfo();

    // An advert takes precedence: its exchange item, if there is one, is ignored.
    const Shared<JsonItemModel> exchange = IsAdvert() ? nullptr : buyItemInfo->UseItem;
    useId = exchange ? exchange->Tid : TplItem::jinyezi;
    // An exchange costs the number of its item and an advert nothing. Otherwise the unit price is
    // rounded up before it is multiplied: 4 pieces at 2.5 cost 12, not 10.
    price = exchange ? exchange->Num : IsAdvert() ? 0 : KTool::FloatCelling(good->Tpl()->price) * good->Num;
    ShowGood(good);
    ShowPrice("广告");
    now->GetNode()->SetActive(exchange != nullptr);
    if (exchange) {
        now->ShowInfo(exchange, GoodUICtr::kOwnCount);
        now->ShowOrHideCount(false);
    }
    if (buyItemInfo->Status == 1) BuySus();
}

void ShopItemUICtr::ShowGood(const Shared<JsonItemModel>& good) {
    GetNode()->SetActive(true);
    goBuyed->SetActive(false);
    goSale->SetActive(false);
    now->GetNode()->SetActive(false);
    target->ShowInfo(good, GoodUICtr::kOwnCount);
    texName->SetText(good->GetGoodName());
}

void ShopItemUICtr::ShowPrice(std::string_view advertText) {
    const bool isAdvert = IsAdvert();
    // Font, text, icon and scale are all set in both cases, because the cell may have shown the
    // other kind before.
    texPrice->SetFont(KLoad::LoadFont(!isAdvert));
    texPrice->SetText(isAdvert ? I18n::GetText(advertText) : std::to_string(price));
    ShowAtNativeSize(imgDiammon, KLoad::LoadSprite(eABType::DreamAndGameSpriteCommon, isAdvert ? "adsshipin" : "1"));
    imgDiammon->GetNode()->SetLocalScale(isAdvert ? 1 : kLeafScale);
}

void ShopItemUICtr::HideInfo() { GetNode()->SetActive(false); }

// The status is written into the offer's own record, so a later update with that record shows it
// as bought again.
void ShopItemUICtr::BuySus() {
    (mysterInfo ? mysterInfo->status : buyItemInfo->Status) = 1;
    goBuyed->SetActive(true);
    goSale->SetActive(false);
    now->GetNode()->SetActive(false);
}

void ShopItemUICtr::BtnBuyClick() {
    if (IsAdvert()) {
        const int advert = shopType == eShopType::Mystery ? kMysteryAdvert : kFragmentAdvert;
        // With an advert the callback is handed over to StartLookAds instead of being called here,
        // and no balance is checked.
        return KSDKManager::Instance().StartLookAds(advert, {this, [this] { del(this); }});
    }
    // The check covers gold leaves. An offer paid for with another item goes straight to the
    // callback.
    if (useId == TplItem::jinyezi && !GamePlayerMng::Instance().HaveDammon(price)) {
        return KMoveInfoMng::Instance().ShowInfo(I18n::GetText("金叶子不足"));
    }
    del(this);
}

int ShopItemUICtr::GetIndex() const { return index; }

// A mystery offer counts as one purchase, whatever number its item has.
int ShopItemUICtr::GetCount() const { return mysterInfo ? 1 : buyItemInfo->BuyItem->Num; }

// The id of what is paid with, not of the goods on sale.
int ShopItemUICtr::GetId() const { return useId; }

int ShopItemUICtr::GetPrice() const { return price; }

bool ShopItemUICtr::IsAdvert() const { return mysterInfo ? mysterInfo->IsAdds() : buyItemInfo->IsAdds == 1; }

}  // namespace selvarn
