/*
 * Fills one row of the team picker. `Init` fixes the team number and prepares the heads without
 * weapon changes; after that the row switches between a team and the offer to build one. The
 * choice goes back through `del` with the ids from the last `UpdateInfo`.
 */
#include "client/heroes/teams/ArmyItemUICtr.h"

#include "client/assets/KLoad.h"
#include "client/heroes/teams/ArmyHeroHeadUICtr.h"
#include "client/heroes/teams/GameArmyUICtr.h"
#include "client/i18n/I18n.h"
#include "client/tables/heroes/TplHero.h"
#include "client/ui/NativeSize.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"

namespace selvarn {

SELVARN_COMPONENT(ArmyItemUICtr);

void ArmyItemUICtr::Init(int team, ArmySelectUICtr::Callback pick) {
    index = team;
    del = std::move(pick);
    btnSure = InitBtnHaveSound("btnSure", {this, &ArmyItemUICtr::BtnSureClick});
    InitBtnHaveSound("btnNew", {this, &ArmyItemUICtr::BtnNewArmyClick});
    array = GetNode()->GetComponentsInChildren<ArmyHeroHeadUICtr>(Search::All);
    for (int slot = 0; slot < std::ssize(array); ++slot) array[slot]->Init(slot, false);
}

void ArmyItemUICtr::UpdateInfo(std::vector<int> heroIds, bool isCur) {
    goHave->SetActive(true);
    goNew->SetActive(false);
    listInfo = std::move(heroIds);
    // The heads read the team by its number from the player's data; the ids serve the faction
    // image and the callback.
    for (const auto& head : array) head->UpdateInfo(index);

    okText->SetText(isCur ? I18n::GetText("当前阵容") : I18n::GetText("选择"));
    ShowAtNativeSize(btnSure->GetNode()->GetComponent<Image>(),
                     KLoad::LoadSprite(eABType::CommonSprite, isCur ? "btnDisable" : "btnNormal"));

    // `at` throws on an empty list, so the caller must pass at least one id. The first may be 0
    // while another slot is filled, and the faction image is hidden if no hero is found for it.
    const Shared<TplHero> leader = TplHero::GetTpl(listInfo.at(0));
    imgFaction->GetNode()->SetActive(bool(leader));
    if (!leader) return;
    ShowAtNativeSize(imgFaction, KLoad::LoadSprite(eABType::DreamAndGameSpriteCommon, EnumName(leader->GetFaction())));
}

void ArmyItemUICtr::HideInfo() {
    goHave->SetActive(false);
    goNew->SetActive(true);
    imgFaction->GetNode()->SetActive(false);
}

void ArmyItemUICtr::BtnSureClick() { del(index, listInfo); }

void ArmyItemUICtr::BtnNewArmyClick() { GameArmyUICtr::ShowGameArmyUI(); }

}  // namespace selvarn
