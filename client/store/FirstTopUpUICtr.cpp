/*
 * Shows the first top-up gift and steers its one button by whether the player has ever paid.
 * Before a payment the button leads to the store; afterwards it sends the claim through
 * GiftPackUICtr. The popup then waits for FirstChargeGiftRes, which marks the gift as fetched and
 * closes it.
 */
#include "client/store/FirstTopUpUICtr.h"

#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetName.h"
#include "client/net/records/JsonItemModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/ServerRecords.h"
#include "client/store/GiftPackUICtr.h"
#include "client/store/TopupUICtr.h"
#include "client/tables/store/StoreRows.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

constexpr float kTurnSeconds = 5;
constexpr int kScrollGoods = 11, kPotionGoods = 12;

// Builds an item record just for display; the player's bag is not touched.
void ShowGift(const Ref<GoodUICtr>& cell, int goodsId, int count) {
    cell->ShowInfo(MakeShared<JsonItemModel>(goodsId, count), GoodUICtr::kOwnCount);
    cell->ShowGoodName(true);
}

}  // namespace

SELVARN_COMPONENT(FirstTopUpUICtr);

void FirstTopUpUICtr::Open() { KUISingleton::Instance().OpenPopupNormal(KUIName_Game::FirstTopUpUICtr); }

void FirstTopUpUICtr::Init() {
    KUIPanel::Init();
    for (const Ref<GoodUICtr>& cell : {heroIcon, itemIcon1, itemIcon2}) cell->Init(&GoodUICtr::NormalShowInfo);
    InitBtnHaveSound("topUpBtn", {this, &FirstTopUpUICtr::TopUpClick});
    InitBtnHaveSound("closeBtn", {this, &KUIPanel::CloseSelf});
    // Restarting a full linear turn gives an even spin without a visible jump. It is set up once
    // in Init, not at each opening.
    Tweens::Rotate(effect->GetNode(), 360, kTurnSeconds, Turn::Full).SetEase(Ease::Linear).SetLoop(Loop::Restart);
    Hear(KNetName::CallBack::FirstChargeGiftRes, {this, &FirstTopUpUICtr::FirstChargeGiftRes});
}

void FirstTopUpUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    UpdatePanel();
}

void FirstTopUpUICtr::UpdatePanel() {
    KUIPanel::UpdatePanel();
    ShowGift(heroIcon, TplGiftPack::kFirstTopUpHeroGoods, 1);
    ShowGift(itemIcon1, kScrollGoods, 1);
    ShowGift(itemIcon2, kPotionGoods, 2);
    // Uses the same test as TopUpClick, so label and action agree: "领取" (claim) after a payment,
    // "充值" (top up) before one.
    topUpText->SetText(I18n::GetText(GamePlayerMng::Instance().store.GetTopUpCount() > 0 ? "领取" : "充值"));
}

void FirstTopUpUICtr::AccountReplaced() {
    GamePlayerMng::Instance().store.IsFirstTopUpFetched() ? CloseNow() : UpdatePanel();
}

void FirstTopUpUICtr::TopUpClick() {
    // After a claim the popup stays open until the reply, so a refused claim can be tried again.
    if (GamePlayerMng::Instance().store.GetTopUpCount() > 0) return GiftPackUICtr::ClaimFirstTopUp();
    TopupUICtr::Open();
    CloseNow();
}

void FirstTopUpUICtr::FirstChargeGiftRes(const Json& body) {
    // A reply without a Result counts as 0 and changes nothing.
    if (body.GetOr("Result", 0) != 1) return;
    // Marked before the check for visibility, so the record is right even when the popup is not
    // shown.
    GamePlayerMng::Instance().model->Statistics->FirstTopUpHero = 1;
    // The store's own button may have asked.
    if (GetNode()->IsActiveInHierarchy()) CloseNow();
}

}  // namespace selvarn
