/*
 * Fills one list with the goods of the chosen tab and keeps the pane beside it on one of them.
 * Opening, a tab click and a successful use all end in `ShowItemInfo`, which reads the bag anew.
 * `curType` and `preTid` carry the player's choice from one refresh to the next.
 */
#include "client/heroes/bag/GamePageUICtr.h"

#include <algorithm>

#include "client/game/GamePlayerMng.h"
#include "client/net/KNetName.h"
#include "client/net/records/JsonItemModel.h"
#include "client/ui/lists/RecyclingScrollList.h"
#include "client/widgets/GoodUICtr.h"
#include "client/widgets/iteminfo/GameBagLeftUICtr.h"
#include "engine/json/Json.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

constexpr std::pair<const char*, eBagType> kBagTabs[] = {{"BtnItem", eBagType::Item},
                                                         {"BtnHero", eBagType::Hero},
                                                         {"BtnCard", eBagType::Card},
                                                         {"BtnDrug", eBagType::Drug},
                                                         {"BtnAre", eBagType::Weapon}};
constexpr int kPooledCells = 5;
constexpr float kCellScale = 1.1f;

}  // namespace

SELVARN_COMPONENT(GamePageUICtr);

void GamePageUICtr::Init() {
    KUIPanel::Init();
    leftUICtr = GetGo<GameBagLeftUICtr>("Left");
    leftUICtr->Init();
    loop = GetGo<RecyclingScrollList>("VerticalScroll_Grid");
    loop->cellSource.SetInfo(eABType::UnlessLoginPrefab, "GoodUICtr", kPooledCells);
    for (const auto& [name, type] : kBagTabs) {
        // The button is looked up at the click, because its map entry is filled only after this
        // call returns.
        buttons[type] = InitBtnHaveSound(name, {this, [this, type] { ShowItemInfo(buttons[type], type); }});
    }
    InitBtnHaveSound("BtnClose", {this, &KUIPanel::CloseSelf});
    Hear(KNetName::CallBack::UseItemRes, {this, &GamePageUICtr::UseItemRes});
}

void GamePageUICtr::End() {
    KUIPanel::End();
    leftUICtr->End();
}

void GamePageUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    UpdatePanel();
}

void GamePageUICtr::UpdatePanel() {
    KUIPanel::UpdatePanel();
    // `None` lasts only until a tab has been shown. Later updates stay on the current tab, even if
    // it has become empty.
    if (curType == eBagType::None) {
        ShowFirstTab();
    } else {
        ShowItemInfo(tabs.GetChosen(), curType);
    }
    texInfo->SetActive(!GamePlayerMng::Instance().bag.GetHaveBagGood());
}

void GamePageUICtr::ShowFirstTab() {
    for (const auto& [type, button] : buttons) {
        // If no tab has goods, the last one tried stays chosen and the pane is hidden.
        if (ShowItemInfo(button, type)) return;
    }
}

bool GamePageUICtr::ShowItemInfo(const Ref<Button>& button, eBagType type) {
    // The choice is stored before the goods are read, so an empty tab that the player clicks is
    // still the one the next update returns to.
    tabs.Choose(button);
    curType = type;
    const PlayerBag::Goods goods = GamePlayerMng::Instance().bag.GetGoods(type);
    loop->Fill(goods.size(), {goods, GoodUICtr::Callback(this, &GamePageUICtr::BtnRightItemClick), kCellScale});
    goEmpty->SetActive(goods.empty());
    if (goods.empty()) {
        leftUICtr->Hide();
        return false;
    }
    // With goods 11, 12 and 13 and `preTid` 12, the pane stays on 12. Once 12 is used up, or on a
    // tab without it, the first goods are shown. The early return above ensures that there is a
    // first.
    const auto shown = std::ranges::find(goods, preTid, [](const Shared<JsonItemModel>& good) { return good->Tid; });
    ShowGood(shown == goods.end() ? goods.front() : *shown);
    return true;
}

void GamePageUICtr::BtnRightItemClick(Ref<GoodUICtr> cell) {
    if (const auto good = cell->GetGood().As<JsonItemModel>()) ShowGood(good);
}

void GamePageUICtr::ShowGood(const Shared<JsonItemModel>& good) {
    preTid = good->Tid;
    leftUICtr->ShowInfo(good);
}

void GamePageUICtr::UseItemRes(const Json& body) {
    // A missing `Result` reads as 0 and changes nothing. A hidden bag can skip the refresh, since
    // `Enter` does it on the next opening.
    if (body.GetOr("Result", 0) == 1 && GetNode()->IsActiveInHierarchy()) UpdatePanel();
}

}  // namespace selvarn
