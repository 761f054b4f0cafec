#include "client/heroes/teams/ArmyBtnUICtr.h"

#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {

SELVARN_COMPONENT(ArmyBtnUICtr);

void ArmyBtnUICtr::Init(int team, Action<int> click) {
    index = team;
    del = std::move(click);
    InitBtnHaveSound("btnInfo", {this, &ArmyBtnUICtr::BtnAddClick});
    HideInfo();
}

void ArmyBtnUICtr::UpdateInfo(Shared<Sprite> portrait) {
    imgIcon->SetSprite(std::move(portrait));
    imgIcon->GetNode()->SetActive(true);
}

void ArmyBtnUICtr::HideInfo() { imgIcon->GetNode()->SetActive(false); }

void ArmyBtnUICtr::ShowChosen(bool chosen) { goChosen->SetActive(chosen); }

void ArmyBtnUICtr::BtnAddClick() { del(index); }

}  // namespace selvarn
