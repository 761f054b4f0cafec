/*
 * Drives a shop popup with two working tabs and one list of offers that both share. Init wires the
 * buttons, the row template and the two purchase replies; Enter then opens on the expedition tab.
 * Choosing a tab stores its type in shopType, refills the rows and redraws the coin icon and
 * count. A row's purchase comes back through BuyInfo, which picks the request from shopType, and
 * the count is redrawn when the reply arrives.
 */
#include "client/robot/shop/RobotShopUICtr.h"

#include "client/assets/KLoad.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/robot/shop/RobotShopItem.h"
#include "client/tables/RobotEnums.h"
#include "client/tables/robot/RobotEquipRows.h"
#include "client/ui/NativeSize.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(RobotShopUICtr);

void RobotShopUICtr::Show() { KUISingleton::Instance().OpenPopupNormal(KUIName_Robot::RobotShopUICtr); }

void RobotShopUICtr::Init() {
    KUIPanel::Init();
    btnOne = InitBtnHaveSound("BtnOne", {this, &RobotShopUICtr::BtnOneClick});
    btnTwo = InitBtnHaveSound("BtnTwo", {this, &RobotShopUICtr::BtnTwoClick});
    InitBtnHaveSound("BtnDay", {this, &RobotShopUICtr::BtnMapClick});
    InitBtnHaveSound("btnClose", {this, &KUIPanel::CloseSelf});
    uiInfo.Init(GetGo("Parent"), KLoad::LoadGo(eABType::RobotPrefab, "RobotShopItem"),
                {this, [this](RobotShopItem& row, int) {
                     // The row hands over nothing but an id. Which counter it belongs to is read
                     // from shopType when the purchase runs, so shopType has to match the rows on
                     // show.
                     row.Init({this, &RobotShopUICtr::BuyInfo});
                 }});
    // Both replies are heard whichever tab is open. That does no harm, as the redraw reads the
    // count for the present shopType and not for the counter that replied.
    Hear(KNetName::CallBack::ArenaShopBuyRes, {this, [this](const Json&) { UpdatePriceNum(); }});
    Hear(KNetName::CallBack::ExpeditionShopBuyRes, {this, [this](const Json&) { UpdatePriceNum(); }});
}

void RobotShopUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    BtnTwoClick();
}

void RobotShopUICtr::UpdatePanel() {
    KUIPanel::UpdatePanel();
    UpdatePriceNum();
}

void RobotShopUICtr::BtnOneClick() { BtnInfo(btnOne, eRobotShopType::Arena); }

void RobotShopUICtr::BtnTwoClick() { BtnInfo(btnTwo, eRobotShopType::Expedition); }

void RobotShopUICtr::BtnMapClick() { KMoveInfoMng::Instance().ShowInfo(I18n::GetText("暂未开放")); }

void RobotShopUICtr::BtnInfo(const Ref<Button>& tab, eRobotShopType type) {
    tabs.Choose(tab);
    // Set before UpdatePriceNum below, which looks up its coin through shopType; the other way
    // round, the new icon would stand beside the old counter's count.
    shopType = type;
    uiInfo.Fill(TplRobotShop::GetAll(), [type](RobotShopItem& row, const auto& offer) { row.UpdateInfo(type, offer); });
    ShowAtNativeSize(imgPriceType, RobotShopItem::GetPriceDiammon(type));
    UpdatePriceNum();
}

void RobotShopUICtr::UpdatePriceNum() {
    texPriceNum->SetText(std::to_string(GamePlayerMng::Instance().bag.GetGoodNum(TplRobotShop::GetGoldId(shopType))));
}

void RobotShopUICtr::BuyInfo(int id) {
    const char* request = shopType == eRobotShopType::Arena ? KNetName::Require::ArenaShopBuyReq
                                                            : KNetName::Require::ExpeditionShopBuyReq;
    // Nothing is deducted here: the count on screen changes only with a redraw, such as the one
    // that the reply sets off.
    KNetMng::Instance().RequireInfo(request, Json::Object({{"ShopId", id}}), true);
}

}  // namespace selvarn
