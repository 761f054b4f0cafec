/*
 * Keeps the hero buttons and the single hero view in step. A button's index is also the hero's
 * place in the team, and it travels from the click to the view. `Init` must come first, and
 * `UpdateInfo` then fills the buttons and selects the first hero; changes of equipment are passed
 * straight on to the view.
 */
#include "client/screens/dreamland/equipment/MapEquipPageLeftUICtr.h"

#include "client/dreamland/party/DreamHeroModel.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/screens/dreamland/equipment/MapEquipHeroUICtr.h"
#include "client/tables/heroes/TplHero.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(MapEquipBtnUICtr);
SELVARN_COMPONENT(MapEquipPageLeftUICtr);

void MapEquipPageLeftUICtr::Init(const Ref<MapEquipPageUICtr>& root) {
    infoCtr = GetNode()->GetComponentsInChildren<MapEquipBtnUICtr>(Search::All);
    for (int i = 0; i < std::ssize(infoCtr); ++i) infoCtr[i]->Init(i, {this, &MapEquipPageLeftUICtr::BtnClick});
    heroUICtr = GetGo<MapEquipHeroUICtr>("Info");
    heroUICtr->Init(root);
}

void MapEquipPageLeftUICtr::UpdateInfo() {
    const auto& heroes = DreamPlayerMng::Instance().heroes.GetHeroes();
    for (std::size_t i = 0; i < infoCtr.size(); ++i) {
        // With three heroes and five buttons, the last two buttons are hidden.
        if (i < heroes.size()) {
            infoCtr[i]->UpdateInfo(heroes[i]->GetTplHero()->GetHeroIcon(eHeroIconType::Fang));
        } else {
            infoCtr[i]->HideInfo();
        }
    }
    BtnClick(0);
}

void MapEquipPageLeftUICtr::BtnClick(int index) { SelectHeroInfo(index); }

void MapEquipPageLeftUICtr::SelectHeroInfo(int index) {
    const Shared<DreamHeroModel> hero = DreamPlayerMng::Instance().heroes.GetHero(index);
    if (!hero) return;
    // The figure is replaced only for a different hero. The rest is redrawn even for the same one,
    // since his equipment may have changed since.
    if (hero != CurHero()) heroUICtr->SetHero(hero);
    heroUICtr->UpdateHeroUIInfo(index);
    for (int i = 0; i < std::ssize(infoCtr); ++i) infoCtr[i]->ShowChosen(i == index);
}

Shared<DreamHeroModel> MapEquipPageLeftUICtr::CurHero() const { return heroUICtr->Data(); }

Shared<EquipModel> MapEquipPageLeftUICtr::DressEquip(const Shared<EquipModel>& piece) {
    return heroUICtr->DressEquip(piece);
}

void MapEquipPageLeftUICtr::DisDressEquip(eEquipPos slot) { heroUICtr->DisDressEquip(slot); }

}  // namespace selvarn
