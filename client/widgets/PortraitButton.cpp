/*
 * Reports its place number when tapped: Init stores the number and the callback, and BtnAddClick
 * joins them. The portrait and the chosen mark are switched independently of each other.
 */
#include "client/widgets/PortraitButton.h"

#include "engine/widgets/Button.h"

namespace selvarn {

void PortraitButton::Init(int place, Action<int> choose) {
    index = place;
    del = std::move(choose);
    InitBtnHaveSound("btnInfo", {this, &PortraitButton::BtnAddClick});
    HideInfo();
}

void PortraitButton::UpdateInfo(Shared<Sprite> portrait) {
    imgIcon->SetSprite(std::move(portrait));
    imgIcon->GetNode()->SetActive(true);
}

void PortraitButton::HideInfo() { imgIcon->GetNode()->SetActive(false); }

void PortraitButton::ShowChosen(bool chosen) { goChosen->SetActive(chosen); }

void PortraitButton::BtnAddClick() { del(index); }

}  // namespace selvarn
