/*
 * Shows the player's VIP progress, and below it one level at a time with its gift. Opening the
 * panel sends two requests and draws at once from what is already known; the achievement reply
 * draws everything again. Paging moves curSeeLevel and redraws only the lower part. Taking a gift
 * sends that level, and the reply notes it in the player's record, from which the button and the
 * marks are set anew. Levels serve directly as positions in the level table, the gift states and
 * the list of fetched gifts, so these must all count from level 0 without gaps.
 */
#include "client/store/vip/GameVipUICtr.h"

#include <algorithm>

#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/net/records/AchieveInfo.h"
#include "client/net/records/JsonItemModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/StoreRecords.h"
#include "client/store/vip/VipPowerItemUICtr.h"
#include "client/tables/store/VipRows.h"
#include "client/ui/panels/KUISingleton.h"
#include "client/widgets/GoodUICtr.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Slider.h"

namespace selvarn {

SELVARN_COMPONENT(GameVipUICtr);

void GameVipUICtr::Open() { KUISingleton::Instance().OpenPopupNormal(KUIName_Game::GameVipUICtr); }

void GameVipUICtr::Init() {
    KUIPanel::Init();
    InitBtnHaveSound("btnPre", {this, &GameVipUICtr::BtnPreClick});
    InitBtnHaveSound("btnNext", {this, &GameVipUICtr::BtnNextClick});
    InitBtnHaveSound("btnClose", {this, &KUIPanel::CloseSelf});
    btnGet = InitBtnHaveSound("btnGet", {this, &GameVipUICtr::BtnGetClick});
    GetTex("texGet")->SetText(I18n::GetText("领取"));
    powerArray = GetGo("middle")->GetComponentsInChildren<VipPowerItemUICtr>(Search::All);
    giftsUICtr = GetGo("gift")->GetComponentsInChildren<GoodUICtr>(Search::All);
    // Gives each gift cell the standard click handler once; UpdateBottomInfo later changes only
    // what the cells show.
    for (const Ref<GoodUICtr>& cell : giftsUICtr) cell->Init(&GoodUICtr::NormalShowInfo);
    Hear(KNetName::CallBack::GetVipInfoRes, {this, &GameVipUICtr::CallBackGetVipInfo});
    Hear(KNetName::CallBack::GetAchieveRes, {this, &GameVipUICtr::CallBackGetAchieve});
    Hear(KNetName::CallBack::FetchVipGiftRes, {this, &GameVipUICtr::CallBackFetchGift});
}

void GameVipUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    KNetMng::Instance().RequireInfo(KNetName::Require::GetVipInfoReq, {}, true);
    KNetMng::Instance().RequireInfo(KNetName::Require::GetAchieveReq, {}, true);
    UpdateAllInfo();
}

void GameVipUICtr::AccountReplaced() { UpdateAllInfo(); }

void GameVipUICtr::UpdateAllInfo() {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    const auto& sources = TplVipExp::GetAll();
    // Stops at the shorter of the two, so table rows without a cell are not shown and cells
    // without a row stay untouched.
    for (std::size_t k = 0; k < std::min(sources.size(), powerArray.size()); ++k) {
        powerArray[k]->UpdateInfo(sources[k]);
    }
    if (listVip.empty()) listVip = TplVip::GetAll();

    const int total = player.vip.GetVipAllExp();
    const int goal = player.vip.GetNextVip()->exp;
    // A full refresh leaves the page that the player had turned to, so an achievement reply that
    // arrives while he is paging brings him back to his own level.
    curSeeLevel = player.vip.GetCurVip()->level;
    texNowName->SetText(player.vip.GetCurVip()->name);
    sliderExp->SetRange(0, static_cast<float>(goal));
    sliderExp->SetValue(static_cast<float>(total));
    texProgram->SetText(fmt::format("{}/{}", total, goal));
    UpdateBottomInfo();
}

void GameVipUICtr::UpdateBottomInfo() {
    // Throws if the level lies outside the table, so the paging buttons keep curSeeLevel within
    // it.
    const TplVip& level = *listVip.at(curSeeLevel);
    const bool isReached = GamePlayerMng::Instance().vip.GetCurVip()->level >= level.level;
    texBottomName->SetText(level.alias);
    texDesc1->SetText(isReached ? level.GetDesc1() : level.GetNoLookDesc());
    texDesc2->SetText(level.GetDesc2());
    // The panel has a fixed set of cells. With four cells and two gifts, the last two are hidden;
    // gifts beyond the number of cells are not shown.
    for (std::size_t k = 0; k < giftsUICtr.size(); ++k) {
        const bool isUsed = k < level.gift.size();
        giftsUICtr[k]->GetNode()->SetActive(isUsed);
        if (!isUsed) continue;
        const auto& pair = level.gift[k];
        giftsUICtr[k]->ShowInfo(MakeShared<JsonItemModel>(pair.at(0), pair.at(1)), pair.at(1));
    }
    UpdateGiftState();
    // Must follow UpdateGiftState, whose result it overrides: a level without gifts shows neither
    // the button nor the marks, whatever state is recorded for it.
    if (level.gift.empty()) ShowOrHideGet(PlayerVip::kNoVipGift);
}

void GameVipUICtr::UpdateGiftState() {
    const std::vector<int> states = GamePlayerMng::Instance().vip.GetVipState();
    // A level past the end of the states counts as having no gift to take: with three states,
    // levels 0 to 2 are looked up and level 3 is not.
    ShowOrHideGet(curSeeLevel < std::ssize(states) ? states[curSeeLevel] : PlayerVip::kNoVipGift);
}

void GameVipUICtr::ShowOrHideGet(int state) {
    btnGet->GetNode()->SetActive(state == PlayerVip::kVipGiftWaits);
    img1Get->GetNode()->SetActive(state == PlayerVip::kVipGiftTaken);
    img2Get->GetNode()->SetActive(state == PlayerVip::kVipGiftTaken);
}

void GameVipUICtr::BtnPreClick() {
    if (curSeeLevel > 0) --curSeeLevel;
    UpdateBottomInfo();
}

void GameVipUICtr::BtnNextClick() {
    // The signed size keeps the subtraction from wrapping on an empty list, where the limit
    // becomes -1. With 16 levels, paging stops at 15.
    if (curSeeLevel < std::ssize(listVip) - 1) ++curSeeLevel;
    UpdateBottomInfo();
}

void GameVipUICtr::BtnGetClick() {
    // Remembered apart from curSeeLevel, because the player may turn the page before the reply
    // comes.
    fetchedLevel = curSeeLevel;
    KNetMng::Instance().RequireInfo(KNetName::Require::FetchVipGiftReq, Json::Object({{"FetchLevel", fetchedLevel}}),
                                    true);
}

void GameVipUICtr::CallBackGetVipInfo(const Json& body) {
    if (!GetNode()->IsActiveInHierarchy()) return;
    // Only stores the record; the screen follows with the next UpdateAllInfo, such as the one in
    // CallBackGetAchieve.
    GamePlayerMng::Instance().model->Vip = body.Get<Shared<JsonVipModel>>("Vip");
}

void GameVipUICtr::CallBackGetAchieve(const Json& body) {
    if (!GetNode()->IsActiveInHierarchy()) return;
    GamePlayerMng::Instance().achievements.UpdtaeAchieveInfo(body.As<AchieveInfo>());
    UpdateAllInfo();
}

void GameVipUICtr::CallBackFetchGift(const Json& body) {
    // There is no check for a visible panel here, since the gift must be noted even after the
    // panel was closed. A reply without a result counts as a failure.
    if (body.GetOr("Result", 0) != 1) return;
    std::vector<int>& fetched = GamePlayerMng::Instance().model->Vip->VipFetch;
    // The list may be shorter than the level. With two entries and level 4 it grows to five, and
    // the skipped levels 2 and 3 are filled with 0.
    if (std::ssize(fetched) <= fetchedLevel) fetched.resize(fetchedLevel + 1);
    fetched[fetchedLevel] = 1;
    UpdateGiftState();
}

}  // namespace selvarn
