#include "client/ui/TabButtons.h"

#include "client/assets/KLoad.h"
#include "client/ui/NativeSize.h"
#include "engine/render/Image.h"
#include "engine/widgets/Button.h"

namespace selvarn {

TabButtons::TabButtons(eABType bundle, std::string normal, std::string pressed)
    : bundle(bundle), normal(std::move(normal)), pressed(std::move(pressed)) {}

void TabButtons::Choose(const Ref<Button>& tab) {
    if (chosen) Dress(normal);
    chosen = tab;
    Dress(pressed);
}

const Ref<Button>& TabButtons::GetChosen() const { return chosen; }

void TabButtons::Dress(const std::string& sprite) const {
    ShowAtNativeSize(chosen->GetNode()->GetComponent<Image>(), KLoad::LoadSprite(bundle, sprite));
}

}  // namespace selvarn
