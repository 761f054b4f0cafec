/*
 * Lays a mask beneath a popup and passes taps on it to the close action from SetDelInfo, which
 * must be set before the first tap. Init must precede Show, as it stores the template's colour
 * that Show restores.
 */
#include "client/ui/panels/KMaskInfo.h"

#include "client/ui/KExtend.h"
#include "engine/base/Lists.h"
#include "engine/render/RawImage.h"
#include "engine/widgets/Button.h"

namespace selvarn {

void KMaskInfo::Init() {
    btnClose = GetNode()->GetComponent<Button>();
    KExtend::AddEventOnBtnNoSound(btnClose, {this, &KMaskInfo::BtnCloseClick});
    color = GetFrosteImg()->GetColor();
    Hide();
}

Ref<RawImage> KMaskInfo::GetFrosteImg() {
    if (!img) img = GetNode()->GetComponent<RawImage>();
    return img;
}

void KMaskInfo::SetDelInfo(Action<> close) { delClose = std::move(close); }

void KMaskInfo::Show(const PopupTypes& types) {
    listType = types;
    Show();
}

void KMaskInfo::Show() {
    const bool invisible = HaveType(ePopupType::NoMask);
    // NoMask wins if both types are present: the mask is then active but transparent.
    // NoMaskNoCover alone hides it.
    if (!invisible && HaveType(ePopupType::NoMaskNoCover)) return Hide();
    GetFrosteImg()->SetTexture(nullptr);
    // The saved colour brings the alpha back after an opening with NoMask.
    img->SetColor(invisible ? img->GetColor().WithAlpha(0) : color);
    GetNode()->MoveToFront();
    GetNode()->SetActive(true);
}

void KMaskInfo::Hide() { GetNode()->SetActive(false); }

bool KMaskInfo::HaveType(ePopupType type) const { return Contains(listType, type); }

void KMaskInfo::Clear() {
    listType.clear();
    GetNode()->Destroy();
}

void KMaskInfo::BtnCloseClick() { delClose(); }

}  // namespace selvarn
