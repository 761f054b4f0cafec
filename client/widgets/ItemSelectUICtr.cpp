/*
 * Opens a popup for choosing from a set of records and reports the one whose cell is tapped. The
 * static openers pack the kind, the offer, the callback and the closing flag into PanelArgs, and
 * Enter unpacks them by position, so both sides have to change together. Init builds the grid,
 * Enter fills it for the given kind, and BtnClick hands the chosen record to del.
 */
#include "client/widgets/ItemSelectUICtr.h"

#include "client/game/GameHeroModel.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonMapModel.h"
#include "client/tables/KLangeage.h"
#include "client/tables/heroes/TplHero.h"
#include "client/ui/panels/KUISingleton.h"
#include "client/widgets/InventoryUICtr.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

constexpr int kCellsInRow = 4;

void Open(const PanelArgs& args) { KUISingleton::Instance().OpenPopupNormal(KUIName_Game::ItemSelectUICtr, args); }

InventoryUICtr::Goods ListLooks(int heroId) {
    // The id shifted by HeroAdd comes first and is there even for a hero that the player does not
    // own, so this list is never empty and Enter needs no empty check for skins.
    InventoryUICtr::Goods looks{MakeShared<JsonItemModel>(heroId + TplHero::HeroAdd, 1)};
    if (const auto hero = GamePlayerMng::Instance().heroes.GetHero(heroId)) {
        for (const int skinId : hero->GetSkins()) looks.push_back(MakeShared<JsonItemModel>(skinId, 1));
    }
    return looks;
}

}  // namespace

SELVARN_COMPONENT(ItemSelectUICtr);

void ItemSelectUICtr::ShowInfo(Weapons weapons, Callback callback) {
    Open({eItemSelectType::Weapon, std::move(weapons), std::move(callback), true});
}

void ItemSelectUICtr::ShowInfo(Maps maps, Callback callback) {
    Open({eItemSelectType::Maps, std::move(maps), std::move(callback), false});
}

void ItemSelectUICtr::ShowHeroSkins(int heroId, Callback callback) {
    Open({eItemSelectType::HeroSkin, heroId, std::move(callback), true});
}

void ItemSelectUICtr::Init() {
    KUIPanel::Init();
    InitBtnHaveSound("btnClose", {this, &ItemSelectUICtr::CloseSelf});
    inventory = GetNode()->AddComponent<InventoryUICtr>();
    inventory->Init({this, &ItemSelectUICtr::BtnClick}, kCellsInRow);
}

void ItemSelectUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    const auto type = args.at(0).As<eItemSelectType>();
    const Value& offer = args.at(1);
    del = args.at(2).As<Callback>();
    closeSelf = args.at(3).As<bool>();

    bool empty = false;
    if (type == eItemSelectType::HeroSkin) {
        inventory->UpdateGood(ListLooks(offer.As<int>()), nullptr);
    } else if (type == eItemSelectType::Maps) {
        const auto maps = offer.As<Maps>();
        empty = maps.empty();
        // The copy only changes the element type, because the grid takes pointers to IGoodUI.
        inventory->UpdateGood(InventoryUICtr::Goods(maps.begin(), maps.end()), nullptr);
    } else if (type == eItemSelectType::Weapon) {
        const auto weapons = offer.As<Weapons>();
        empty = weapons.IsEmpty();
        inventory->UpdateGood(weapons);
    }
    goEmpty->SetActive(empty);
    texDesc->SetText(I18n::GetText("请选择") + KLangeage::TranItemSelectTypeToStr(type));
}

void ItemSelectUICtr::AccountReplaced() { CloseNow(); }

void ItemSelectUICtr::BtnClick(Ref<GoodUICtr> cell) {
    // A cell that the fill has only just made is still empty.
    if (!cell->HaveGood()) return;
    // The record is read before the panel closes, and the callback runs last. A callback that
    // opens this panel again is therefore not undone by the close.
    const Value chosen = cell->GetGood().As<Object>();
    if (closeSelf) CloseNow();
    del(chosen);
}

}  // namespace selvarn
