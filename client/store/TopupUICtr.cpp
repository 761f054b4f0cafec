/*
 * Runs the store panel: it lists the rows of the current tab, hands each to a cell, and takes in
 * the server's answers about purchases. UpdatePanel rebuilds everything from currentType and the
 * account, so a handler that brings new data writes it to the account first and refreshes after.
 * Handlers that report purchases to the SDK also need the old values, which they take before
 * overwriting them.
 */
#include "client/store/TopupUICtr.h"

#include <algorithm>

#include "client/assets/KLoad.h"
#include "client/core/KApp.h"
#include "client/core/KEventName.h"
#include "client/core/settings/CustomInfos.h"
#include "client/core/settings/KGameSetupSingleton.h"
#include "client/core/tools/KTool.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetName.h"
#include "client/net/KSDKManager.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/ServerRecords.h"
#include "client/net/records/StoreRecords.h"
#include "client/tables/TplTool.h"
#include "client/tables/store/StoreRows.h"
#include "client/ui/NativeSize.h"
#include "client/ui/dialogs/CommonSureUICtr.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

/// The first rows of the top-up table are never listed.
constexpr int kUnlistedTopUps = 2;
/// They leave the right half of the second line to the picture behind them.
constexpr int kMostBesideLake = 6;
/// From one tab to the next.
constexpr float kTabHeight = 66;

ITplList::Rows GetRows(TopupTabType type) {
    const auto rowsOf = [](eTplType table) { return TplTool::Instance().GetTplDatas(table); };
    ITplList::Rows rows;
    switch (type) {
        case TopupTabType::Topup:
            rows = rowsOf(eTplType::Topup);
            // Cuts at most as many rows as there are, so a table of one row yields an empty list
            // instead of an iterator past the end. The cut is made in the local list, and the
            // table keeps its rows.
            rows.erase(rows.begin(), rows.begin() + std::min<std::ptrdiff_t>(kUnlistedTopUps, std::ssize(rows)));
            return rows;
        case TopupTabType::GiftPack:
            rows = rowsOf(eTplType::GiftPack);
            std::erase_if(rows,
                          [](const auto& row) { return GamePlayerMng::Instance().store.IsGiftPackInvalid(row->id); });
            return rows;
        case TopupTabType::Special:
            return rowsOf(eTplType::StoreSpecial);
        case TopupTabType::Skin:
            return rowsOf(eTplType::StoreSkin);
    }
    // Reached only with a value outside the four tabs, which is possible because tabs are also
    // cast from plain numbers. The list is then empty.
    return rows;
}

void TrackTopUp(int topUpId) {
    static constexpr std::pair<int, StandardEventType> kEvents[] = {{3, StandardEventType::AddPaymentInfo},
                                                                    {4, StandardEventType::AddToCard},
                                                                    {5, StandardEventType::AddToWishList},
                                                                    {6, StandardEventType::InitiatedCheckout}};
    KSDKManager& sdk = KSDKManager::Instance();
    // Ids 3 to 6 send one standard event each, in addition to the purchase below. Other ids send
    // the purchase alone.
    for (const auto& [id, event] : kEvents) {
        if (id == topUpId) sdk.TrackStandardEvent(event);
    }
    // An id without a row has no price to report, so nothing is sent for it.
    if (const auto row = TplTopup::GetTpl(topUpId)) sdk.TrackPurchaseEvent(row->GetPrice());
}

/// The pack that has just been bought has more days to come than before.
void TrackGiftPack(const std::vector<Shared<GiftPackModel>>& before, const std::vector<Shared<GiftPackModel>>& now) {
    const auto grew = [](const auto& one, const auto& other) { return other->LeftDays > one->LeftDays; };
    // mismatch stops at the first pair that fails its test, and the test is "has not grown", so it
    // stops at the first pack whose days went up. From days 0, 0, 0 to 0, 0, 30 it stops at the
    // third pair.
    const auto [old, bought] = std::ranges::mismatch(before, now, std::not_fn(grew));
    // If no pack has grown, the search runs to the end of the shorter list, which may be either
    // one. An empty old list ends here too, so a first answer is not taken for a purchase.
    if (old == before.end() || bought == now.end()) return;
    // The lists hold packs in the order of their ids, counted from 1, so the third place is pack
    // 3.
    const int id = static_cast<int>(bought - now.begin()) + 1;
    const Shared<TplGiftPack> row = TplGiftPack::GetTpl(id);
    // The first top-up pack is a gift and not a sale. Its claim is reported by FirstChargeGiftRes.
    if (id == TplGiftPack::kFirstTopUpId || !row) return;
    KSDKManager& sdk = KSDKManager::Instance();
    sdk.TrackPurchaseEvent(row->GetPrice());
    if (id == 3) sdk.TrackStandardEvent(StandardEventType::SpentCredits);
    if (id == 4) sdk.TrackStandardEvent(StandardEventType::Rate);
}

// The result may come as the number 1 or as true, and both count as success.
bool HasSucceeded(const Json& body) { return body["Result"] == 1 || body["Result"] == true; }

}  // namespace

SELVARN_COMPONENT(TopupUICtr);

void TopupUICtr::Open(TopupTabType tab) {
    // The tab travels as a number, which Enter turns back into a TopupTabType.
    KUISingleton::Instance().OpenPopupNormal(KUIName_UnLessLogin::TopupUICtr, {ToInt(tab)});
}

void TopupUICtr::CheckNoEnough() {
    CommonSureUICtr::ShowInfo(I18n::GetText("金叶子不足，是否前往商城?"), I18n::GetText("前往"),
                              Unowned([] { Open(); }));
}

void TopupUICtr::Init() {
    KUIPanel::Init();
    InitBtnHaveSound("btnClose", {this, &KUIPanel::CloseSelf});
    for (int i = 0; i < kTabs; ++i) {
        // Nodes are numbered from 1 and tabs from 0, so btn4 belongs to Skin, whose value is 3.
        // HideSkins relies on the same numbering.
        const std::string number = std::to_string(i + 1);
        tabBtns[i] = InitBtnHaveSound("btn" + number, {this, [this, i] { ChangeTapType(TopupTabType(i)); }});
        tabImages[i] = GetImg("Img" + number);
        redPoints[i] = GetImg("redPoint" + number);
        KTool::DoImgRedPoint(redPoints[i], true);
    }
    arrayUICtr.Init(GetGo("AllItem"), KLoad::LoadGo(eABType::UnlessLoginPrefab, "TopupItem"),
                    {this, [](TopupItemUICtr& cell, int) { cell.Init(); }});
    KTool::DoImgFade(imgShader, 0.4f, 2);
    if (!GamePlayerMng::Instance().heroes.DoesSkinOpened()) HideSkins();
    titleText->SetText(I18n::GetText("Selvarn商城"));

    Hear(KNetName::CallBack::AppChargeRes, {this, &TopupUICtr::AppChargeRes});
    Hear(KNetName::CallBack::TopUpRes, {this, &TopupUICtr::TopUpRes});
    Hear(KNetName::CallBack::ShopBuyRes, {this, &TopupUICtr::ShopBuyRes});
    Hear(KNetName::CallBack::GiftPackShopRes, {this, &TopupUICtr::GiftPackShopRes});
    Hear(KNetName::CallBack::SpecialShopRes, {this, &TopupUICtr::SpecialShopRes});
    Hear(KNetName::CallBack::FirstChargeGiftRes, {this, &TopupUICtr::FirstChargeGiftRes});
    Hear(KNetName::CallBack::BuySkinRes, {this, [this](const Json&) { UpdatePanel(); }});
    HearEvent(KEventName::SdkTopUpRes, Action<const Value&>{this, [this](const Value&) { UpdatePanel(); }});
}

// Switches off the fourth tab with its rope and lifts the last rope into the gap. The rope moves
// by an offset from where it stands, so a second call would lift it by another 66.
void TopupUICtr::HideSkins() {
    GetGo("btn4")->SetActive(false);
    GetGo("rope4")->SetActive(false);
    const Ref<Node> end = GetGo("rope5");
    end->SetLocalY(end->GetLocalPosition().y + kTabHeight);
}

void TopupUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    // Without arguments the panel keeps the tab it had. ChangeTapType returns early for the
    // current tab and for closed skins, so the refresh below is needed in any case.
    if (!args.empty()) ChangeTapType(TopupTabType(KTool::TranToInt(args.front())));
    UpdatePanel();
    KGameSetupSingleton::Instance().GetPlayerInfo()->adRedPointTime = KApp::GetZeroTimeLong();
    KGameSetupSingleton::Instance().SaveInfo();
}

void TopupUICtr::ChangeTapType(TopupTabType type) {
    if (type == TopupTabType::Skin && !GamePlayerMng::Instance().heroes.DoesSkinOpened()) {
        return KMoveInfoMng::Instance().ShowInfo(I18n::GetText("易容尚未开放"));
    }
    // currentType starts as Topup, so opening that tab first sets no sprites here, and the panel
    // keeps the look it was built with.
    if (type == currentType) return;
    currentType = type;
    for (int i = 0; i < kTabs; ++i) {
        // The first number is the tab and the second its state, 1 for chosen and 2 for not.
        // Choosing Special gives tabImage3_1, and tabImage1_2, tabImage2_2 and tabImage4_2 for the
        // others.
        const std::string sprite = fmt::format("tabImage{}_{}", i + 1, i == ToInt(type) ? 1 : 2);
        ShowAtNativeSize(tabImages[i], KLoad::LoadSprite(eABType::UnLessLoginTopup, sprite));
    }
    imgShader->GetNode()->SetLocalPosition(tabBtns.at(ToInt(type))->GetNode()->GetLocalPosition());
    arrayUICtr.ScrollToStart();
    UpdatePanel();
}

void TopupUICtr::UpdatePanel() {
    KUIPanel::UpdatePanel();
    const ITplList::Rows rows = GetRows(currentType);
    // Six rows still leave room for the picture, and a seventh hides it.
    lake->SetActive(std::ssize(rows) <= kMostBesideLake);
    arrayUICtr.Fill(rows,
                    [this](TopupItemUICtr& cell, const Shared<TplData>& row) { cell.UpdateInfo(currentType, row); });
    UpdateRedPoints();
}

void TopupUICtr::UpdateRedPoints() {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    // All dots are put out first, because only gift packs and daily offers have a reason to light
    // one.
    for (const Ref<Image>& dot : redPoints) dot->GetNode()->SetActive(false);
    redPoints[ToInt(TopupTabType::GiftPack)]->GetNode()->SetActive(player.store.HasTopUpGift());
    redPoints[ToInt(TopupTabType::Special)]->GetNode()->SetActive(player.store.HasAdvertOffer());
}

void TopupUICtr::AppChargeRes(const Json& body) {
    // An answer without a code counts as success. This only shows the message, and the purchases
    // themselves arrive through TopUpRes.
    if (body.GetOr("Code", 0) == 0) KMoveInfoMng::Instance().ShowInfo(I18n::GetText("充值成功！"));
}

void TopupUICtr::TopUpRes(const Json& body) {
    // Written before the refresh, as the cells ask the account whether a top-up is still a first
    // one.
    GamePlayerMng::Instance().model->TopUpInfo = body.Get<std::vector<int>>("TopUpInfo");
    UpdatePanel();
    TrackTopUp(body.GetOr("ProductId", 0));
}

void TopupUICtr::ShopBuyRes(const Json& body) {
    // Takes nothing from the answer but its result. New counts for the daily offers come with
    // SpecialShopRes.
    if (HasSucceeded(body)) UpdatePanel();
}

void TopupUICtr::GiftPackShopRes(const Json& body) {
    const Shared<JsonPlayerModel> account = GamePlayerMng::Instance().model;
    // Puts the new list in place and keeps the old one in a single step, so the cells already see
    // the new counts while TrackGiftPack can still compare the two.
    const auto before = std::exchange(account->GiftPackShopInfo, body.Get<std::vector<Shared<GiftPackModel>>>("Info"));
    UpdatePanel();
    TrackGiftPack(before, account->GiftPackShopInfo);
}

void TopupUICtr::SpecialShopRes(const Json& body) {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    // Has to be read before SpecialShopInfo is replaced, since the getter looks at the account as
    // it is now.
    const std::array<int, 2> before = {player.store.GetSpecialStoreWatchNum(1),
                                       player.store.GetSpecialStoreWatchNum(2)};
    player.model->SpecialShopInfo = body.Get<std::vector<int>>("Info");
    UpdatePanel();
    // True only for the step from 1 to 0. A later answer that finds 0 again reports nothing, so
    // using up an offer is counted once.
    const auto wasTheLast = [&](int id) {
        return before.at(id - 1) == 1 && player.store.GetSpecialStoreWatchNum(id) == 0;
    };
    if (wasTheLast(1)) KSDKManager::Instance().TrackCustomEvent(CustomEventType::event2);
    if (wasTheLast(2)) KSDKManager::Instance().TrackCustomEvent(CustomEventType::event3);
}

void TopupUICtr::FirstChargeGiftRes(const Json& body) {
    if (!HasSucceeded(body)) return;
    // The popup that also hears this is not there in every scene.
    if (const auto& statistics = GamePlayerMng::Instance().model->Statistics) statistics->FirstTopUpHero = 1;
    // The claim has been marked in the account just above, so the refresh already takes it into
    // account.
    UpdatePanel();
    KMoveInfoMng::Instance().ShowInfo(I18n::GetText("领取成功！"));
    KSDKManager::Instance().TrackCustomEvent(CustomEventType::event1);
}

}  // namespace selvarn
