#include "client/screens/battle/popups/BuffDescItem.h"

#include <cmath>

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
    tra = GetTra("parent");
    imgIcon = GetImg("imgIcon");
    texDesc = GetTex("texDesc");
    haveImagePos = texDesc->GetNode()->GetAnchoredPosition();
    noImagePos = haveImagePos + kWithoutIcon;
}

void BuffDescItem::ShowInfo(const std::string& text) { ShowText(text, false); }

int BuffDescItem::ShowInfo(const Shared<Buff>& buff) {
    ShowAtNativeSize(imgIcon, buff->GetIcon());
    return static_cast<int>(std::ceil(ShowText(buff->GetDesc(), true)));
}

float BuffDescItem::ShowText(const std::string& text, bool withIcon) {
    GetNode()->SetActive(true);
    imgIcon->GetNode()->SetActive(withIcon);
    texDesc->SetText(text);
    texDesc->GetNode()->SetAnchoredPosition(withIcon ? haveImagePos : noImagePos);
    const float width = texDesc->GetPreferredWidth() + kMargins;
    tra->SetWidth(width);
    return width;
}

}  // namespace selvarn
