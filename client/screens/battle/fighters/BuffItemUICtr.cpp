/*
 * Binds one entry of a buff bar to one buff, with a link in each direction. SetBuffInfo releases
 * the old buff, links the new one and draws it; Clear releases and hides. The link must be set
 * before UpdateUI, which hides an entry whose buff has none.
 */
#include "client/screens/battle/fighters/BuffItemUICtr.h"

#include "client/ui/NativeSize.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

namespace selvarn {

namespace {

constexpr float kEntryScale = 1.3f;
/// Each way.
constexpr float kEntrySeconds = 0.2f;

}  // namespace

SELVARN_COMPONENT(BuffItemUICtr);

void BuffItemUICtr::Init(float length) {
    normalLength = length;
    ShowOrHide(false);
}

void BuffItemUICtr::SetBuffInfo(const Shared<Buff>& shown) {
    ReleaseBuff();
    buff = shown;
    buff->SetBuffUI(Ref<BuffItemUICtr>(this));
    UpdateUI();
}

void BuffItemUICtr::Clear() {
    ReleaseBuff();
    UpdateUI();
}

void BuffItemUICtr::ReleaseBuff() {
    // The buff may have moved to another entry meanwhile, and that newer link must not be cut.
    if (buff && buff->uiCtr.Get() == this) buff->SetBuffUI({});
    buff = nullptr;
}

void BuffItemUICtr::UpdateUI() {
    ShowOrHide(buff && buff->uiCtr);
    if (!buff) return;
    texDesc->SetText(buff->GetBuffCountInfo());
    // Without an icon the previous picture stays.
    if (const Shared<Sprite> icon = buff->GetIcon()) ShowAtNativeSize(imgIcon, icon);
}

void BuffItemUICtr::Pulse() {
    const Ref<Node> entry = GetNode();
    Sequence(entry)
        .Append(Tweens::Scale(entry, kEntryScale, kEntrySeconds))
        .Append(Tweens::Scale(entry, 1, kEntrySeconds));
}

void BuffItemUICtr::ShowOrHide(bool show) { GetNode()->SetActive(show); }

float BuffItemUICtr::GetWidth() const { return texDesc->GetPreferredWidth() + normalLength; }

}  // namespace selvarn
