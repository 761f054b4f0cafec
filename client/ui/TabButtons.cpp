/*
 * Marks one button of a row as chosen by swapping sprites. `Choose` puts the normal sprite back on
 * the former tab, then the pressed one on the new tab, each loaded by name from the same bundle.
 */
#include "client/ui/TabButtons.h"

#include "client/assets/KLoad.h"
#include "client/ui/NativeSize.h"
#include "engine/render/Image.h"
#include "engine/widgets/Button.h"

namespace selvarn {

TabButtons::TabButtons(TabSize size)
    : TabButtons(size == TabSize::Large
                     ? TabButtons(eABType::UnlessLoginSpriteCommon, "bigLeftBtnNormal", "bigLeftBtnPress")
                     : TabButtons(eABType::CommonSprite, "smallLeftBtnNormal", "smallLeftBtnPress")) {}

TabButtons::TabButtons(eABType bundle, std::string sprNormal, std::string sprPress)
    : bundle(bundle), sprNormal(std::move(sprNormal)), sprPress(std::move(sprPress)) {}

void TabButtons::Choose(const Ref<Button>& tab) {
    // Must precede the assignment, since `Dress` paints whichever button `preBtn` holds. The first
    // choice has no former tab.
    if (preBtn) Dress(sprNormal);
    preBtn = tab;
    Dress(sprPress);
}

const Ref<Button>& TabButtons::GetChosen() const { return preBtn; }

void TabButtons::Dress(const std::string& sprite) const {
    ShowAtNativeSize(preBtn->GetNode()->GetComponent<Image>(), KLoad::LoadSprite(bundle, sprite));
}

}  // namespace selvarn
