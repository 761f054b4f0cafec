/*
 * Shows one portrait on a button and hands its hero's id to the callback on a tap. Init must run
 * before Show, which draws on the button that Init finds. A hidden item can be shown again with
 * another portrait.
 */
#include "client/services/settings/ChangeIconItem.h"

#include "client/ui/NativeSize.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {

SELVARN_COMPONENT(ChangeIconItem);

void ChangeIconItem::Init(Action<int> callback) {
    del = std::move(callback);
    btnInfo = InitBtnHaveSound("imgIcon", {this, &ChangeIconItem::BtnInfoClick});
}

void ChangeIconItem::Show(int id, Shared<Sprite> portrait) {
    heroId = id;
    ShowAtNativeSize(btnInfo->GetNode()->GetComponent<Image>(), std::move(portrait));
    GetNode()->SetActive(true);
}

void ChangeIconItem::Hide() { GetNode()->SetActive(false); }

void ChangeIconItem::BtnInfoClick() { del(heroId); }

}  // namespace selvarn
