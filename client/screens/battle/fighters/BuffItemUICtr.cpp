#include "client/screens/battle/fighters/BuffItemUICtr.h"

#include "client/battle/triggers/Buff.h"
#include "client/ui/NativeSize.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"

namespace selvarn {
namespace {

constexpr float kIconWidth = 30;

}  // namespace

SELVARN_COMPONENT(BuffItemUICtr);

void BuffItemUICtr::Init() {
    imgIcon = GetImg("ImgIcon");
    texDesc = GetTex("TexDesc");
    GetNode()->SetActive(false);
}

void BuffItemUICtr::SetBuffInfo(const Shared<Buff>& shown) {
    ReleaseBuff();
    buff = shown;
    buff->SetBuffUI(this);
    UpdateUI();
}

void BuffItemUICtr::Clear() {
    ReleaseBuff();
    UpdateUI();
}

void BuffItemUICtr::ReleaseBuff() {
    if (buff && buff->uiCtr.Get() == this) buff->SetBuffUI({});
    buff = nullptr;
}

void BuffItemUICtr::UpdateUI() {
    GetNode()->SetActive(buff && buff->uiCtr);
    if (!buff) return;
    texDesc->SetText(buff->GetBuffCountInfo());
    if (const Shared<Sprite> icon = buff->GetIcon()) ShowAtNativeSize(imgIcon, icon);
}

float BuffItemUICtr::GetWidth() const { return texDesc->GetPreferredWidth() + kIconWidth; }

}  // namespace selvarn
