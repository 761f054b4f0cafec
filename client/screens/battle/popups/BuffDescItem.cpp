/*
 * Shows one line of text with or without an icon, and fits the ground to it. Both ShowInfo
 * overloads set the icon and leave the rest to ShowText, which also makes a hidden row visible
 * again. Init must run first, since it records the two places between which the text moves.
 */
#include "client/screens/battle/popups/BuffDescItem.h"

#include <cmath>

#include "client/assets/KLoad.h"
#include "client/battle/triggers/Buff.h"
#include "client/ui/NativeSize.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"

namespace selvarn {
namespace {

constexpr float kMargins = 50;
constexpr Vec2 kWithoutIcon{-20, 0};

}  // namespace

SELVARN_COMPONENT(BuffDescItem);

void BuffDescItem::Init() {
    haveImagePos = texDesc->GetNode()->GetAnchoredPosition();
    noImagePos = haveImagePos + kWithoutIcon;
}

void BuffDescItem::ShowInfo(const std::string& text, const std::string& iconName) {
    // With no name the old sprite stays in place, but ShowText hides it.
    if (!iconName.empty()) imgIcon->SetSprite(KLoad::LoadSprite(eABType::DreamSprite, iconName));
    ShowText(text, !iconName.empty());
}

int BuffDescItem::ShowInfo(const Shared<Buff>& buff) {
    ShowAtNativeSize(imgIcon, buff->GetIcon());
    // Rounding up keeps the whole number from being narrower than the row: 212.3 becomes 213.
    return static_cast<int>(std::ceil(ShowText(buff->GetDesc(), true)));
}

void BuffDescItem::ShowOrHide(bool show) { GetNode()->SetActive(show); }

void BuffDescItem::Hide() { ShowOrHide(false); }

float BuffDescItem::ShowText(const std::string& text, bool withIcon) {
    ShowOrHide(true);
    imgIcon->GetNode()->SetActive(withIcon);
    texDesc->SetText(text);
    texDesc->GetNode()->SetAnchoredPosition(withIcon ? haveImagePos : noImagePos);
    const float width = texDesc->GetPreferredWidth() + kMargins;
    tra->SetWidth(width);
    return width;
}

}  // namespace selvarn
