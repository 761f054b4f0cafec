/*
 * Finds a tab's container, button and selected image in the panel by name, then switches the tab
 * between its two looks by moving the container and toggling that image.
 */
#include "client/screens/dreamland/lobby/SuitTagButton.h"

#include "client/ui/panels/KUIPanel.h"
#include "engine/render/Image.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

constexpr float kSelectedX = 10;

}  // namespace

SuitTagButton::SuitTagButton() = default;

SuitTagButton::SuitTagButton(const Ref<KUIPanel>& parent, const std::string& name, Action<> act)
    : container(parent->GetGo("btn_suit_" + name)),
      btn(parent->InitBtnHaveSound("Image_suit_" + name, std::move(act))),
      image_after(parent->GetImg("Image_suit_" + name + "_after")) {}

void SuitTagButton::select() {
    // The shift is measured from local x 0, so repeated calls do not add up.
    container->SetLocalX(kSelectedX);
    image_after->GetNode()->SetActive(true);
}

void SuitTagButton::unselect() {
    container->SetLocalX(0);
    image_after->GetNode()->SetActive(false);
}

}  // namespace selvarn
