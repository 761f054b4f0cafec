/*
 * Runs a purchase popup with two options, whose index selects the count, the price and the type
 * sent to the server. Init wires the buttons and the fixed texts, Enter works out the prices, and
 * BuyInfo checks the stored price before it sends the request. The purchase itself changes nothing
 * here; the balance is drawn again when the diamond event arrives.
 */
#include "client/store/draw/ReelBuyUICtr.h"

#include <array>

#include "client/core/KApp.h"
#include "client/core/KEventName.h"
#include "client/core/tools/KTool.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/net/records/JsonItemModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/store/TopupUICtr.h"
#include "client/tables/goods/TplItem.h"
#include "client/ui/panels/KUISingleton.h"
#include "client/widgets/GoodUICtr.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

constexpr int kPotionId = 12;
/// Of a scroll without an item row.
constexpr float kDefaultPrice = 100;

/// What Chinese players get on top.
constexpr std::array kGiftParts = {"giftIcon1", "giftIcon2", "giftDesc1", "giftDesc2"};

std::string OfferToBuy(int count, std::string_view unit) {
    return I18n::GetText("购买") + std::to_string(count) + I18n::GetText(unit);
}

}  // namespace

SELVARN_COMPONENT(ReelBuyUICtr);

void ReelBuyUICtr::Show() { KUISingleton::Instance().OpenPopupEnterAnim(KUIName_Draw::ReelBuyUICtr); }

int ReelBuyUICtr::GetPrice(int count) {
    const Shared<TplItem> scroll = TplItem::GetTpl(TplItem::heroReelId);
    // Rounded up before the talent cut and once more after it. At a price of 100 and a cut of
    // 0.125, one scroll costs 88 (from 87.5) and ten cost 875, so ten are not simply ten times
    // one.
    const int full = KTool::FloatCelling((scroll ? scroll->price : kDefaultPrice) * static_cast<float>(count));
    return KTool::FloatCelling((1 - GamePlayerMng::Instance().talents.drawCutNum) * static_cast<float>(full));
}

void ReelBuyUICtr::Init() {
    KUIPanel::Init();
    InitBtnHaveSound("btnClose", {this, &KUIPanel::CloseSelf});
    InitBtnHaveSound("btn1", {this, [this] { BuyInfo(0); }});
    InitBtnHaveSound("btn2", {this, [this] { BuyInfo(1); }});
    const auto open = [](KUIName_Draw panel) {
        // The lambda captures the panel name and not this popup, so it needs no owner.
        return Unowned([panel] { KUISingleton::Instance().OpenPopupNormal(panel); });
    };
    InitBtnHaveSound("btnSee", open(KUIName_Draw::SeeHeroCardUICtr));
    InitBtnHaveSound("btnDropRecord", open(KUIName_Draw::SeeDropRecordUICtr));
    GetGo("btnSee")->SetActive(!KApp::IsGameType(eGameType::Version));
    GetGo("btnDropRecord")->SetActive(!KApp::IsRegionType(eRegionType::SG));
    GetTex("seeText")->SetText(I18n::GetText("预览"));
    tex1->SetText(OfferToBuy(nums[0], "卷"));
    tex2->SetText(OfferToBuy(nums[1], "卷"));

    for (const char* name : {"icon", "giftIcon1", "giftIcon2"}) {
        const auto cell = GetGo<GoodUICtr>(name);
        cell->Init(&GoodUICtr::NormalShowInfo);
        // All three icons start as the scroll. ShowPotions later changes the main icon alone,
        // which leaves the scrolls as the gift.
        cell->ShowInfo(MakeShared<JsonItemModel>(TplItem::heroReelId, 1), GoodUICtr::kOwnCount);
        cell->ShowOrHideCount(false);
    }
    // They stay hidden unless Enter calls ShowPotions.
    for (const char* part : kGiftParts) GetGo(part)->SetActive(false);

    // Keeps the shown balance right while the popup is open, for example after a purchase.
    HearEvent(KEventName::diammonUpdate, {this, &ReelBuyUICtr::UpdatePanel});
    // The goods and the new balance come by pushes of their own.
    Hear(KNetName::CallBack::BuyReelRes, Unowned([](const Json&) {}));
}

void ReelBuyUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    // Worked out at every opening, as the talents may have changed. The labels and the check in
    // BuyInfo use the same array, so the amount checked is the amount shown.
    price = {GetPrice(nums[0]), GetPrice(nums[1])};
    texDiammon1->SetText(std::to_string(price[0]));
    texDiammon2->SetText(std::to_string(price[1]));
    texDesc->SetText(I18n::GetText("武魂封印卷轴"));
    UpdatePanel();
    // Has to come after the description is set above, because ShowPotions replaces that text.
    if (KApp::IsRegionType(eRegionType::CN)) ShowPotions();
}

void ReelBuyUICtr::ShowPotions() {
    for (const char* part : kGiftParts) GetGo(part)->SetActive(true);
    texDesc->SetText(I18n::GetText("小瓶体力药水"));
    tex1->SetText(OfferToBuy(nums[0], "瓶"));
    tex2->SetText(OfferToBuy(nums[1], "瓶"));
    const auto icon = GetGo<GoodUICtr>("icon");
    icon->ShowInfo(MakeShared<JsonItemModel>(kPotionId, 1), GoodUICtr::kOwnCount);
    icon->ShowOrHideCount(false);
}

void ReelBuyUICtr::UpdatePanel() {
    KUIPanel::UpdatePanel();
    texReelCount->SetText(std::to_string(GamePlayerMng::Instance().model->Diamond));
}

void ReelBuyUICtr::BuyInfo(int option) {
    // Without enough gold leaves the request is not sent. An option other than 0 or 1 makes at()
    // throw.
    if (!GamePlayerMng::Instance().HaveDammon(price.at(option))) return TopupUICtr::CheckNoEnough();
    // BuyType counts from 1: option 0, a single one, sends 1, and option 1, ten of them, sends 2.
    // The price is not part of the request.
    KNetMng::Instance().RequireInfo(KNetName::Require::BuyReelReq,
                                    Json::Object({{"ReelType", 2}, {"BuyType", option + 1}}), true);
}

}  // namespace selvarn
