/*
 * Draws a goods cell with two texts and, where the template has one, a block for using or earning
 * a ball. UpdateGoodUI draws the goods and hides the ball's button, then CheckIsBall decides
 * between advert and use and keeps the result in `item`, `index` and `isAds`. The tap handler acts
 * on that state. After an advert, LookBack asks the server for the reward, and the answer redraws
 * the block.
 */
#include "client/widgets/iteminfo/EquipOneUICtr.h"

#include "client/assets/KLoad.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/net/KSDKManager.h"
#include "client/net/records/JsonItemModel.h"
#include "client/tables/KLangeage.h"
#include "client/tables/goods/TplItem.h"
#include "client/ui/NativeSize.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/widgets/GoodUICtr.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

/// How a ball is earned. The SDK and the server number the same advert differently.
struct BallAdvert {
    // Goes to the SDK to start the advert; `addsType` is what the server is sent afterwards.
    int sdkKind;
    int addsType;
    int viewsADay;
};

constexpr BallAdvert kSteleAdvert{.sdkKind = 7, .addsType = 2, .viewsADay = 1};
constexpr BallAdvert kTaskAdvert{.sdkKind = 8, .addsType = 1, .viewsADay = 2};
// For all other goods, so that GetAdvert has a row to return for any id.
constexpr BallAdvert kNoAdvert{.sdkKind = -1, .addsType = 0, .viewsADay = 0};

constexpr float kBallIconScale = 0.5f;

const BallAdvert& GetAdvert(int goodsId) {
    if (goodsId == TplItem::shibeiBall) return kSteleAdvert;
    return goodsId == TplItem::taskBall ? kTaskAdvert : kNoAdvert;
}

}  // namespace

SELVARN_COMPONENT(EquipOneUICtr);

// LookBack also compares this number to tell which advert was watched.
int EquipOneUICtr::GetAdsIndex(const Shared<JsonItemModel>& record) { return GetAdvert(record->Tid).sdkKind; }

int EquipOneUICtr::GetMaxCount(int goodsId) { return GetAdvert(goodsId).viewsADay; }

void EquipOneUICtr::Init() {
    goodUICtr = GetGo<GoodUICtr>("GoodUICtr");
    goodUICtr->Init(nullptr);
    texOne = GetTex("TexOne");
    texTwo = GetTex("TexTwo");
    BtnUseBall = InitOptionalBtn("BtnUseBall", {this, &EquipOneUICtr::BtnUseBallClick});

    // Without the block, imgBall stays null, which CheckIsBall tests, and no reward answers are
    // heard. The button is looked up before this, as it is optional by itself.
    if (!GetOptionalGo("imgBall")) return;
    imgBall = GetImg("imgBall");
    texBall = GetTex("texBall");
    texCountDesc = GetTex("texCountDesc");
    texUseCount = GetTex("texUseCount");
    Hear(KNetName::CallBack::AddsRewardsRes, {this, &EquipOneUICtr::AddsRewardsRes});
}

EquipOneUICtr& EquipOneUICtr::UpdateOne(std::string text) {
    texOne->SetText(std::move(text));
    return *this;
}

EquipOneUICtr& EquipOneUICtr::UpdateTwo(const std::string& text, eFiveQuationType quality) {
    texTwo->SetText(KLangeage::AddQuaColor(text, quality));
    return *this;
}

void EquipOneUICtr::UpdateGoodUI(const Shared<IGoodUI>& good) {
    goodUICtr->ShowInfo(good, GoodUICtr::kOwnCount);
    // Hidden for each new good, so SetBallSure has to be called after this.
    if (BtnUseBall) BtnUseBall->GetNode()->SetActive(false);
    CheckIsBall(good);
}

EquipOneUICtr& EquipOneUICtr::ShowOrHide(bool show) {
    GetNode()->SetActive(show);
    return *this;
}

void EquipOneUICtr::ShowOrHideCount(bool show) { goodUICtr->ShowOrHideCount(show); }

void EquipOneUICtr::SetBallSure(Action<> use) {
    delFisnh = std::move(use);
    if (BtnUseBall) BtnUseBall->GetNode()->SetActive(true);
}

void EquipOneUICtr::BtnUseBallClick() {
    // Null when the good shown is not a JsonItemModel.
    if (!item) return;
    if (isAds) {
        KSDKManager::Instance().StartLookAds(index, {this, &EquipOneUICtr::LookBack});
    } else if (GamePlayerMng::Instance().bag.HaveGood(item->Tid)) {
        delFisnh();
    } else {
        KMoveInfoMng::Instance().ShowInfo(item->Tpl()->name + I18n::GetText("不足，无法使用"));
    }
}

void EquipOneUICtr::SetCaption(std::string_view name, std::string_view caption) const {
    if (const Ref<Text> label = GetOptionalTex(name)) label->SetText(I18n::GetText(caption));
}

void EquipOneUICtr::CheckIsBall(const Shared<IGoodUI>& good) {
    item = good.As<JsonItemModel>();
    // The item is stored even when the template has no ball block, because the button's handler
    // needs it.
    if (!item || !imgBall) return;

    const GamePlayerMng& player = GamePlayerMng::Instance();
    const int left = player.store.GetBallAdsCount(item->Tid);
    index = GetAdsIndex(item);
    // An advert is offered only while the player has none of these balls and a view is left today;
    // a held ball is used first.
    isAds = left >= 1 && !player.bag.HaveGood(item->Tid);

    ShowAtNativeSize(imgBall,
                     isAds ? KLoad::LoadSprite(eABType::DreamAndGameSpriteCommon, "adsshipin") : item->GetIcon());
    // The advert's picture keeps its native size, while the ball's icon is halved.
    imgBall->GetNode()->SetLocalScale(isAds ? 1 : kBallIconScale);
    texBall->SetText(I18n::GetText(isAds ? "观看" : "使用"));
    texUseCount->SetText(isAds ? "" : "x1");
    const int most = GetMaxCount(item->Tid);
    // For a task ball with one of its two views left, this reads 每日2次(1/2) before translation.
    texCountDesc->SetText(
        isAds ? fmt::format("{}{}{}{}/{})", I18n::GetText("每日"), most, I18n::GetText("次("), left, most) : "");
}

void EquipOneUICtr::LookBack() {
    // Turns the SDK's number back into the server's: 7 gives 2, and anything else gives 1.
    const int addsType = (index == kSteleAdvert.sdkKind ? kSteleAdvert : kTaskAdvert).addsType;
    KNetMng::Instance().RequireInfo(KNetName::Require::AddsRewardsReq, Json::Object({{"AddsType", addsType}}), true);
}

// Ignores the body and reads store and bag again, so the block changes only if these have been
// updated by then.
void EquipOneUICtr::AddsRewardsRes(const Json&) { CheckIsBall(item); }

}  // namespace selvarn
