/*
 * Lists the weapons of the template table and opens the detail screen when a found card is tapped.
 * UpdatePanel first makes up missing records, then sorts the ids and fills a card for each; Enter
 * does this too and goes back to the start of the list.
 */
#include "client/heroes/weapons/GameWeaponUICtr.h"

#include <algorithm>

#include "client/assets/KLoad.h"
#include "client/game/GamePlayerMng.h"
#include "client/heroes/weapons/GameWeaponInfoUICtr.h"
#include "client/heroes/weapons/GameWeaponItemUICtr.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonWeaponModel.h"
#include "client/tables/heroes/TplWeapon.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(GameWeaponUICtr);

void GameWeaponUICtr::Init() {
    KUIPanel::Init();
    InitBtnHaveSound("btnClose", {this, &KUIPanel::CloseSelf});
    GetTex("titleText")->SetText(I18n::GetText("神兵"));
    listUICtr.Init(GetGo("Parent"), KLoad::LoadGo(eABType::GamePrefab, "WeaponItem"),
                   {this, [](GameWeaponItemUICtr& card, int) { card.Init(&GameWeaponInfoUICtr::ShowInfo); }});
}

void GameWeaponUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    UpdatePanel();
    listUICtr.ScrollToStart();
}

void GameWeaponUICtr::UpdatePanel() {
    KUIPanel::UpdatePanel();
    // Has to precede the sort and the fill, which both ask the account which weapons it has.
    AddUnforged();
    const GamePlayerMng& player = GamePlayerMng::Instance();
    std::vector<int> allWeaponId;
    for (const auto& row : TplWeapon::GetAll()) allWeaponId.push_back(row->id);
    // False sorts before true, hence the negation: of 1, 3 and 7 with 3 and 7 in the account, the
    // order is 3, 7, 1.
    std::ranges::sort(allWeaponId, {}, [&](int id) { return std::pair(!player.weapons.IsHaveWeapon(id), id); });
    listUICtr.Fill(allWeaponId, [&](GameWeaponItemUICtr& card, int id) {
        if (const auto weapon = player.weapons.GetWeapon(id)) {
            card.OpenWeapon(weapon);
        } else {
            card.CloseWeapon(id);
        }
    });
}

void GameWeaponUICtr::AddUnforged() {
    GamePlayerMng& player = GamePlayerMng::Instance();
    for (const int id : player.weapons.GetAllWeaponItemId()) {
        if (!player.weapons.IsHaveWeapon(id)) player.weapons.SetWeapon(MakeShared<JsonWeaponModel>(id, 0, 0));
    }
}

}  // namespace selvarn
