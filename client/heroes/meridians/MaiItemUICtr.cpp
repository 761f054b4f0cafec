/*
 * Draws one point of a meridian as open, next to be opened, or still waiting. `Init` fixes its
 * place in the line and its pictures, and `UpdateInfo` can then be called again for each change of
 * state. The tap passes on the state from the last update.
 */
#include "client/heroes/meridians/MaiItemUICtr.h"

#include "client/assets/MaterialTool.h"
#include "client/core/tools/KTool.h"
#include "client/heroes/detail/GameHeroRightMaiUICtr.h"
#include "client/tables/KLangeage.h"
#include "client/ui/NativeSize.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

constexpr float kRingSeconds = 2;

}  // namespace

SELVARN_COMPONENT(MaiItemUICtr);

// `sprState` needs three sprites in order: the unopened point, the ring and the opened point. `at`
// throws if one is lacking.
void MaiItemUICtr::Init(eHeroMaiType line, int indexInLine, const std::vector<Shared<Sprite>>& sprState, Click click) {
    type = line;
    index = indexInLine;
    del = std::move(click);
    InitBtnHaveSound("imgClick", {this, &MaiItemUICtr::BtnInfoClick});
    texName->SetText(KLangeage::GetMaiStr(type, index));
    ShowAtNativeSize(imgBg, sprState.at(0));
    ShowAtNativeSize(imgRotate, sprState.at(1));
    imgRotate->SetMaterial(MaterialTool::GetMaterial(eCustomMaterial::Addtive));
    sprFinsh = sprState.at(2);
}

void MaiItemUICtr::UpdateInfo(int heroId, bool open, bool next) {
    isOpen = open;
    // A point that is both open and next counts as open, so it gets neither ring nor dot.
    const bool canOpen = next && !open;
    const bool canPay = canOpen && GameHeroRightMaiUICtr::HaveInfo(heroId, type, index);
    imgRedPoint->GetNode()->SetActive(canPay);
    if (canPay) KTool::DoImgRedPoint(imgRedPoint, true);
    imgBg->GetNode()->SetActive(!open);
    imgFinsh->SetEnabled(open);
    if (open) AnimFinsh();

    const Ref<Node> ring = imgRotate->GetNode();
    ring->SetActive(canOpen);
    // Killed before the return, so that a point just opened stops turning, and repeated updates do
    // not stack tweens on one ring.
    twen.Kill();
    if (!canOpen) return;
    ring->SetLocalRotation(0);
    // A full turn at even speed ends where it began, so the restart shows no jump.
    twen = Tweens::Rotate(ring, 360, kRingSeconds, Turn::Full).SetEase(Ease::Linear).SetLoop(Loop::Restart);
}

// Resets the scale as well, in case the image was left at another size.
void MaiItemUICtr::AnimFinsh() {
    ShowAtNativeSize(imgFinsh, sprFinsh);
    imgFinsh->SetEnabled(true);
    imgFinsh->GetNode()->SetLocalScale(1);
}

void MaiItemUICtr::BtnInfoClick() { del(isOpen, type, index); }

Ref<Image> MaiItemUICtr::GetImgFinsh() const { return imgFinsh; }

}  // namespace selvarn
