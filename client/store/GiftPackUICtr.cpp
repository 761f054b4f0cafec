/*
 * Shows one gift pack and starts its purchase. InitWithGiftPackId loads the table row into
 * `giftPackData`, and the drawing steps read it from there, so it has to run before UpdatePanel or
 * a click. Buy and ClaimFirstTopUp are static and need no open popup. `items` and `everydayTags`
 * run in parallel, with `used` as the next free cell of both.
 */
#include "client/store/GiftPackUICtr.h"

#include "client/assets/KLoad.h"
#include "client/core/KApp.h"
#include "client/core/tools/KTool.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/net/KSDKManager.h"
#include "client/net/records/JsonItemModel.h"
#include "client/store/PriceLabel.h"
#include "client/tables/goods/TplItem.h"
#include "client/tables/store/StoreRows.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "client/widgets/GoodUICtr.h"
#include "engine/base/Strings.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

/// `ShopType` of the gift packs.
constexpr int kGiftPackShop = 5;

// ShowRandomGoods takes this many cells with at(), so a layout with fewer would throw.
constexpr std::size_t kRandomCells = 3;
constexpr int kRandomCount = 20;
// Pack ids with the name shown for their random goods. An id that is not listed keeps the name
// AddGood wrote.
constexpr std::pair<int, const char*> kRandomNames[] = {
    {5, "随机神兵矿石"}, {6, "随机绿色药材"}, {7, "随机蓝色药材"}, {8, "随机紫色药材"}};

/// What Taiwan gives at once with the packs that deliver daily; 0 for the others.
int GetInstantLeaves(int packId) {
    // Outside Taiwan the answer is 0 for each pack, which callers take as no instant part.
    if (!KApp::IsRegionType(eRegionType::TW)) return 0;
    return packId == 3 ? 300 : packId == 4 ? 600 : 0;
}

}  // namespace

SELVARN_COMPONENT(GiftPackUICtr);

void GiftPackUICtr::PopUp(int giftPackId) {
    KUISingleton::Instance().OpenPopupNormal(KUIName_UnLessLogin::GiftPackUICtr, {giftPackId});
}

void GiftPackUICtr::Buy(const TplGiftPack& pack) {
    // Has to come before the other tests, because this gift is claimed and not bought.
    if (pack.id == TplGiftPack::kFirstTopUpId) return ClaimFirstTopUp();
    // Packs for money go to the SDK's payment; those for diamonds go to the game server below.
    if (!pack.IsForDiamonds()) return KSDKManager::Instance().Pay(pack.id, eTplType::GiftPack);
    // The request counts packs from 0 while the table's ids start one higher: pack 5 is sent as 4.
    KNetMng::Instance().RequireInfo(KNetName::Require::ShopBuyReq,
                                    Json::Object({{"ShopType", kGiftPackShop}, {"ItemIdOrItemIndex", pack.id - 1}}),
                                    true);
}

void GiftPackUICtr::ClaimFirstTopUp() {
    // Without a payment no request is sent, just a message that any amount in the store will do.
    if (GamePlayerMng::Instance().store.GetTopUpCount() <= 0) {
        return KMoveInfoMng::Instance().ShowInfo(I18n::GetText("在金叶商城充值任意金额即可领取！"));
    }
    KNetMng::Instance().RequireInfo(KNetName::Require::FirstChargeGiftReq, Json::Object({{"FetchHero", 1}}), true);
}

void GiftPackUICtr::Init() {
    KUIPanel::Init();
    KExtend::GetCom(GetGo("items"), items);
    for (const Ref<GoodUICtr>& cell : items) {
        cell->Init({this, &GiftPackUICtr::ItemClick});
        // Pushed in the order of `items`, so one index finds a cell and its tag.
        everydayTags.push_back(cell->GetImg("everydayTag"));
    }
    buyBtn = InitBtnHaveSound("buyBtn", {this, &GiftPackUICtr::BuyBtnClick});
    InitBtnHaveSound("btnClose", {this, &KUIPanel::CloseSelf});
}

void GiftPackUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    InitWithGiftPackId(KTool::TranToInt(args.at(0)));
}

void GiftPackUICtr::UpdatePanel() {
    KUIPanel::UpdatePanel();
    // Draws the same pack again with the current stock and remaining days.
    InitWithGiftPackId(giftPackData->id);
}

void GiftPackUICtr::InitWithGiftPackId(int id) {
    giftPackData = TplGiftPack::GetTpl(id);
    title->SetText(I18n::GetText(giftPackData->name));
    desc->SetText(DescribeDelivery());
    ShowPrice();
    ShowButton();
    ShowGoods();
}

// Builds the text from the instant part and the daily part. Pack 3 in Taiwan with a `time` of 30
// gives "立即获得300金叶；连续30日，每日首次登录发送". The first top-up names its hero as the instant part, and a
// `time` below 1 leaves just "at once".
std::string GiftPackUICtr::DescribeDelivery() const {
    const std::string atOnce = I18n::GetText("立即获得");
    if (giftPackData->time < 1) return atOnce;
    const std::string daily =
        I18n::GetText("连续") + std::to_string(giftPackData->time) + I18n::GetText("日，每日首次登录发送");
    if (const int leaves = GetInstantLeaves(giftPackData->id); leaves > 0) {
        return atOnce + std::to_string(leaves) + I18n::GetText("金叶") + "；" + daily;
    }
    if (giftPackData->id != TplGiftPack::kFirstTopUpId) return daily;
    return atOnce + KExtend::ChangeStrColor(I18n::GetText("剑圣"), ColorConst::GreenLow) + "；" + daily;
}

void GiftPackUICtr::ShowPrice() {
    const bool isForDiamonds = giftPackData->IsForDiamonds();
    // Money and diamonds have separate labels. Both are written below, but only the fitting one is
    // visible.
    price1->GetNode()->SetActive(!isForDiamonds);
    price2->GetNode()->SetActive(isForDiamonds);
    diamond->GetNode()->SetActive(isForDiamonds);
    PriceLabel::ShowMoney(price1, giftPackData->GetPrice());
    price2->SetText(FormatFloat(giftPackData->GetPrice()));
}

void GiftPackUICtr::ShowButton() {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    const int id = giftPackData->id;
    const bool isOpen = player.store.GetGiftPackNum(id) > 0 || giftPackData->IsUnlimited();
    // A pack still being delivered can't be bought again: with 3 days left the button is hidden
    // even if stock remains.
    const bool isDelivering = player.store.GetGiftPackLeftDay(id) > 0 && giftPackData->time > 0;
    buyBtn->GetNode()->SetActive(isOpen && !isDelivering);
    // Must run after ShowPrice, which writes the price into the same label.
    if (id == TplGiftPack::kFirstTopUpId) PriceLabel::ShowClaim(price1);
}

void GiftPackUICtr::ShowGoods() {
    // Cells are hidden first, so a pack with fewer goods shows none of the last pack's.
    for (const Ref<GoodUICtr>& cell : items) cell->ShowHide(false);
    used = 0;
    // What arrives at once takes the first cell, without the daily tag; the table's goods follow.
    if (const int leaves = GetInstantLeaves(giftPackData->id); leaves > 0) {
        AddGood(TplItem::jinyezi, leaves, false);
    } else if (giftPackData->id == TplGiftPack::kFirstTopUpId &&
               GamePlayerMng::Instance().store.DoesFirstTopUpHeroOpened()) {
        AddGood(TplGiftPack::kFirstTopUpHeroGoods, 1, false);
    }
    if (giftPackData->items.empty()) return ShowRandomGoods();
    for (const std::vector<int>& good : giftPackData->items) AddGood(good.at(0), good.at(1), giftPackData->time > 0);
}

void GiftPackUICtr::ShowRandomGoods() {
    const int id = giftPackData->id;
    // The loop has no step of its own: AddGood advances `used`.
    for (used = 0; used < kRandomCells;) {
        // Taken before AddGood, which moves `used` on to the next cell.
        const Ref<GoodUICtr> cell = items.at(used);
        AddGood(TplItem::jinyezi, kRandomCount, false);
        // Replaces the picture that AddGood has just set, so the order can't be swapped.
        cell->ShowNormal(KLoad::LoadSprite(eABType::UnLessLoginTopup, "giftpack_" + std::to_string(id)));
        for (const auto& [packId, name] : kRandomNames) {
            if (packId == id) cell->GetTexGoodName()->SetText(I18n::GetText(name));
        }
    }
}

void GiftPackUICtr::AddGood(int goodsId, int count, bool isDaily) {
    // Goods beyond the last cell are left out without a message.
    if (used == items.size()) return;
    const Ref<GoodUICtr> cell = items[used];
    cell->ShowInfo(MakeShared<JsonItemModel>(goodsId, count), count);
    cell->ShowGoodName(true);
    // Indexes the tag of the cell just filled, and only then moves on.
    everydayTags[used++]->GetNode()->SetActive(isDaily);
}

void GiftPackUICtr::BuyBtnClick() {
    Buy(*giftPackData);
    // The first top-up's popup stays, since its claim may end in a mere message; other packs close
    // as soon as the request is out.
    if (giftPackData->id != TplGiftPack::kFirstTopUpId) CloseNow();
}

void GiftPackUICtr::ItemClick(Ref<GoodUICtr> item) {
    // Random goods have no fixed item behind the cell, so a click on them opens no details.
    if (!giftPackData->items.empty()) GoodUICtr::NormalShowInfo(item);
}

}  // namespace selvarn
