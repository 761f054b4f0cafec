/*
 * Fills one cell of the store from a table row and acts on the clicks on its button and picture.
 * UpdateInfo stores the row in the member of its tab, and that tab then decides which Show method
 * runs and which row the clicks read later, so UpdateInfo has to come before a click. Buying
 * leaves the cell as it is: it goes through the SDK, the gift pack code or a request to the
 * server, and new counts appear when UpdateInfo runs again and reads them from the account.
 */
#include "client/store/TopupItemUICtr.h"

#include "client/assets/KLoad.h"
#include "client/assets/SpriteGetTool.h"
#include "client/core/KApp.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/net/KSDKManager.h"
#include "client/net/records/JsonItemModel.h"
#include "client/store/GiftPackUICtr.h"
#include "client/store/PriceLabel.h"
#include "client/tables/goods/TplItem.h"
#include "client/tables/store/StoreRows.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "client/ui/NativeSize.h"
#include "client/ui/dialogs/CommonSureUICtr.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/widgets/iteminfo/EquipItemUIMng.h"
#include "engine/base/Strings.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

constexpr int kJadeLeafId = 18;
/// `ShopType` of the daily offers.
constexpr int kSpecialShop = 6;
/// The monthly top-ups have larger pictures.
constexpr int kLastMonthlyTopUp = 2;

constexpr int kPriceSizeBesideIcon = 20;
/// Of the word for an advert.
constexpr int kWatchSize = 24;

constexpr const char* kDaily = "每日限";
constexpr const char* kRenewedDaily = "每日0点更新";

/// By the limit of a gift pack.
constexpr const char* kLimitNames[] = {"", "限", "30日限", "7日限", kDaily};

// With 每日限, 2 left and a limit of 3 this gives 每日限3次(2/3) before translation. The opening bracket
// belongs to the translated word and the closing one to the format, so a translation has to keep
// its bracket.
std::string DescribeLimit(std::string_view period, int left, int limit) {
    return fmt::format("{}{}{}{}/{})", I18n::GetText(period), limit, I18n::GetText("次("), left, limit);
}

std::string Marked(const std::string& text) { return KExtend::ChangeStrColor(text, ColorConst::Orange); }

}  // namespace

SELVARN_COMPONENT(TopupItemUICtr);

void TopupItemUICtr::Init() {
    // Kept in a member because UpdateInfo and SellOut switch it on and off, so Init must run
    // before the first UpdateInfo.
    btnBuy = InitBtnHaveSound("btnBuy", {this, &TopupItemUICtr::BtnBuyClick});
    InitBtnHaveSound("Image", {this, &TopupItemUICtr::ImageClick});
}

void TopupItemUICtr::UpdateInfo(TopupTabType _type, const Shared<TplData>& row) {
    type = _type;
    // A cell can be filled again with another row, and the Show methods do not clean up after each
    // other: SellOut hides the button and shows desc, ShowTopup may shrink the icon, and texTwo is
    // written only when there is something to say. These four lines undo all that first.
    btnBuy->GetNode()->SetActive(true);
    desc->GetNode()->SetActive(false);
    icon->GetNode()->SetLocalScale(1);
    texTwo->SetText("");
    switch (type) {
        case TopupTabType::Topup:
            topUpData = row.As<TplTopup>();
            return ShowTopup();
        case TopupTabType::GiftPack:
            giftPackData = row.As<TplGiftPack>();
            return ShowGiftPack();
        case TopupTabType::Special:
            specialData = row.As<TplStoreSpecial>();
            return ShowSpecial();
        case TopupTabType::Skin:
            skinData = row.As<TplStoreSkin>();
            return ShowSkin();
    }
}

// The counterpart of ShowPrice: each switches on its own label and switches off the other's, so
// calling either one is enough to change the kind of price.
void TopupItemUICtr::ShowMoney(float price) {
    texPrice->GetNode()->SetActive(true);
    texPrice2->GetNode()->SetActive(false);
    diamond->GetNode()->SetActive(false);
    PriceLabel::ShowMoney(texPrice, price);
}

// Sets the label's font and size and the icon's scale as well, so a caller that wants another look
// must change them after this call, as ShowSpecial does for adverts.
void TopupItemUICtr::ShowPrice(std::string_view currency, const std::string& price) {
    texPrice->GetNode()->SetActive(false);
    texPrice2->GetNode()->SetActive(true);
    diamond->GetNode()->SetActive(true);
    texPrice2->SetFont(KLoad::LoadFont(true));
    texPrice2->SetFontSize(kPriceSizeBesideIcon);
    texPrice2->SetText(price);
    diamond->GetNode()->SetLocalScale(0.5f);
    ShowAtNativeSize(diamond, KLoad::LoadSprite(eABType::DreamAndGameSpriteCommon, std::string(currency)));
}

// Takes the untranslated label, as it is translated here. The button stays hidden until the next
// UpdateInfo.
void TopupItemUICtr::SellOut(const std::string& label) {
    btnBuy->GetNode()->SetActive(false);
    desc->GetNode()->SetActive(true);
    desc->SetText(I18n::GetText(label));
}

void TopupItemUICtr::ShowTopup() {
    const int id = topUpData->id;
    ShowMoney(topUpData->GetPrice());
    if (id <= kLastMonthlyTopUp) icon->GetNode()->SetLocalScale(0.6f);
    ShowAtNativeSize(icon, KLoad::LoadSprite(eABType::UnLessLoginTopup, "Popup" + std::to_string(id)));
    texOne->SetText(I18n::GetText(topUpData->GetName()));
    // The doubling of a first purchase goes before the extra leaves, so a row that has both
    // mentions the doubling. With neither, the text stays blank as UpdateInfo left it.
    if (GamePlayerMng::Instance().store.IsFirstTopUp(id)) {
        texTwo->SetText(I18n::GetText("首次购买双倍金叶!"));
    } else if (topUpData->GetExtra() != 0) {
        texTwo->SetText(I18n::GetText("额外赠送") + std::to_string(topUpData->GetExtra()) + I18n::GetText("金叶"));
    }
}

void TopupItemUICtr::ShowGiftPack() {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    const int id = giftPackData->id;
    const int limit = giftPackData->type;
    const int left = player.store.GetGiftPackNum(id);
    const int days = player.store.GetGiftPackLeftDay(id);

    if (giftPackData->IsForDiamonds()) {
        ShowPrice("1", FormatFloat(giftPackData->GetPrice()));
    } else {
        ShowMoney(giftPackData->GetPrice());
    }
    texOne->SetText(I18n::GetText(giftPackData->name));
    ShowAtNativeSize(icon, KLoad::LoadSprite(eABType::UnLessLoginTopup, "giftpack_" + std::to_string(id)));

    // The limit is used as an index, so it is checked against the array first. With five names, a
    // limit of 4 reads 每日限, while 5 gets no text instead of reading past the end.
    if (limit > TplGiftPack::kUnlimited && limit < std::ssize(kLimitNames)) {
        texTwo->SetText(DescribeLimit(kLimitNames[limit], left, giftPackData->num));
    }
    // Days still to come go before the count: with 12 left the text becomes 剩余12日 in place of the
    // limit, and the button gives way to 已购买 even if the count would allow another purchase.
    if (days > 0 && giftPackData->time > 0) {
        texTwo->SetText(I18n::GetText("剩余") + std::to_string(days) + I18n::GetText("日"));
        SellOut("已购买");
    } else if (left < 1 && !giftPackData->IsUnlimited()) {
        SellOut(limit == TplGiftPack::kInTotal ? "售罄" : limit == TplGiftPack::kInADay ? kRenewedDaily : "已购买");
    }
    // Comes last because it replaces both the price and the limit text written above. It writes to
    // texPrice, which ShowMoney makes visible, so it counts on this pack having a price in money.
    if (id != TplGiftPack::kFirstTopUpId || left < 1) return;
    PriceLabel::ShowClaim(texPrice);
    texTwo->SetText(I18n::GetText("在金叶商城首次充值"));
}

void TopupItemUICtr::ShowSpecial() {
    const int id = specialData->id;
    const int left = GamePlayerMng::Instance().store.GetSpecialStoreWatchNum(id);
    // In SG the day's first offer says how many leaves it brings.
    const bool isFirstInSG = KApp::IsRegionType(eRegionType::SG) && id == 1 && left == 3;
    texOne->SetText(I18n::GetText(isFirstInSG ? "10金叶" : specialData->name));
    ShowAtNativeSize(icon, SpriteGetTool::GetItemSpr(specialData->icon));
    if (specialData->IsForAdvert()) {
        ShowPrice("adsshipin", I18n::GetText("观看"));
        // ShowPrice has just set half scale, the font of numbers and size 20, none of which suits
        // a word beside the advert icon, so these lines have to follow it.
        diamond->GetNode()->SetLocalScale(0.9f);
        texPrice2->SetFont(KLoad::LoadFont(false));
        texPrice2->SetFontSize(kWatchSize);
    } else {
        ShowPrice("1", std::to_string(specialData->price));
    }
    // An offer with a limit of 0 or less has no daily count, so it shows no text and cannot sell
    // out.
    if (specialData->num <= 0) return;
    texTwo->SetText(DescribeLimit(kDaily, left, specialData->num));
    if (left < 1) SellOut(kRenewedDaily);
}

void TopupItemUICtr::ShowSkin() {
    const Shared<TplItem> skin = TplItem::GetTpl(skinData->itemId);
    // The id of the currency's goods is also the name of its sprite, here "18".
    ShowPrice(std::to_string(kJadeLeafId), std::to_string(skinData->price));
    texOne->SetText(I18n::GetText(skin->name));
    ShowAtNativeSize(icon, skinData->GetIcon());
    // One in the bag is enough to end the sale, since a skin is owned or not.
    if (GamePlayerMng::Instance().bag.GetGoodNum(skinData->itemId) > 0) SellOut("已拥有");
}

void TopupItemUICtr::BtnBuyClick() {
    switch (type) {
        case TopupTabType::Topup:
            return KSDKManager::Instance().Pay(topUpData->id, eTplType::Topup);
        case TopupTabType::GiftPack:
            return GiftPackUICtr::Buy(*giftPackData);
        case TopupTabType::Special:
            // An advert offer is requested from StartLookAdsRes, the callback handed to the SDK,
            // while a priced one is requested at once. Both end in the same BuySpecial.
            if (!specialData->IsForAdvert()) return BuySpecial();
            return KSDKManager::Instance().StartLookAds(specialData->id, {this, &TopupItemUICtr::StartLookAdsRes});
        case TopupTabType::Skin:
            return BuySkin();
    }
}

void TopupItemUICtr::StartLookAdsRes() { BuySpecial(); }

void TopupItemUICtr::BuySpecial() const {
    // The request counts offers from 0 and the table from 1, so the offer with id 1 is sent as 0.
    KNetMng::Instance().RequireInfo(
        KNetName::Require::ShopBuyReq,
        Json::Object({{"ShopType", kSpecialShop}, {"ItemIdOrItemIndex", specialData->id - 1}}), true);
}

void TopupItemUICtr::BuySkin() const {
    // Checked here so that the player learns where to get more leaves, and no request is sent.
    // Having exactly the price is enough: at a price of 100, 99 leaves are refused and 100 pass.
    if (GamePlayerMng::Instance().bag.GetGoodNum(kJadeLeafId) < skinData->price) {
        return KMoveInfoMng::Instance().ShowInfo(I18n::GetText("翡翠叶不足，可在幻境的") +
                                                 Marked(I18n::GetText("每日挑战")) + I18n::GetText("中获得"));
    }
    KNetMng::Instance().RequireInfo(KNetName::Require::BuySkinReq,
                                    Json::Object({{"SkinId", skinData->itemId}, {"UseGold", 0}}), true);
}

void TopupItemUICtr::ImageClick() {
    switch (type) {
        case TopupTabType::Topup:
            return ExplainTopup();
        case TopupTabType::GiftPack:
            return GiftPackUICtr::PopUp(giftPackData->id);
        case TopupTabType::Special:
            // The row's icon number is also the id of the goods, so it serves here as the item and
            // in ShowSpecial as the sprite.
            EquipItemUIMng::Instance().ShowInfo(MakeShared<JsonItemModel>(specialData->icon, 1));
            return;
        case TopupTabType::Skin:
            EquipItemUIMng::Instance().ShowInfo(MakeShared<JsonItemModel>(skinData->itemId, 1));
            return;
    }
}

// Follows the order of ShowTopup, with the doubling before the extra. For 60 leaves and 5 extra,
// no longer a first purchase, it reads 购买60金叶，额外赠送5金叶, with both amounts in orange.
void TopupItemUICtr::ExplainTopup() const {
    const std::string leaves = I18n::GetText("金叶");
    const std::string bonus = GamePlayerMng::Instance().store.IsFirstTopUp(topUpData->id)
                                  ? I18n::GetText("首次购买获得") + Marked(I18n::GetText("双倍金叶"))
                                  : I18n::GetText("额外赠送") + Marked(std::to_string(topUpData->GetExtra()) + leaves);
    CommonSureUICtr::ShowInfo(I18n::GetText("购买") + Marked(std::to_string(topUpData->GetDiamond()) + leaves + "，") +
                              bonus);
}

}  // namespace selvarn
