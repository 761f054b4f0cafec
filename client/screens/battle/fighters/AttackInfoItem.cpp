/*
 * Shows one intent as an icon with a number, which stays blank below 1. HideAnim swells and fades
 * the entry with a single tween. ResetState tells whether that still runs, and otherwise restores
 * size and opacity, so it is to be called before the entry is filled again.
 */
#include "client/screens/battle/fighters/AttackInfoItem.h"

#include "client/ui/NativeSize.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

constexpr float kLeavingGrowth = 4;
constexpr float kLeavingSeconds = 0.3f;

}  // namespace

SELVARN_COMPONENT(AttackInfoItem);

void AttackInfoItem::Init() {}

void AttackInfoItem::UpdateInfo(const Intent& intent) {
    ShowAtNativeSize(imgAtk, intent.GetIcon());
    texCount->SetText(intent.value < 1 ? "" : std::to_string(intent.value));
}

void AttackInfoItem::ShowOrHide(bool show) { GetNode()->SetActive(show); }

bool AttackInfoItem::ResetState() {
    if (leaving.IsActive()) return true;
    imgAtk->SetAlpha(1);
    texCount->SetAlpha(1);
    SetScale(localScale);
    return false;
}

void AttackInfoItem::HideAnim() {
    const auto step = [this](float progress) {
        // Grows from 0.8 to 3.2; halfway the scale is 2 and the opacity 0.5.
        SetScale(localScale + (localScale * kLeavingGrowth - localScale) * progress);
        imgAtk->SetAlpha(1 - progress);
        texCount->SetAlpha(1 - progress);
        ShowOrHide(true);
    };
    // The old tween must go first, or two would set the scale and opacity of one entry.
    ClearAnim();
    leaving = Tweens::Number(this, 0, 1, kLeavingSeconds, {this, step}).SetEase(Ease::Linear);
}

void AttackInfoItem::ClearAnim() { leaving.Kill(); }

void AttackInfoItem::SetScale(float scale) {
    imgAtk->GetNode()->SetLocalScale(scale);
    texCount->GetNode()->SetLocalScale(scale);
}

}  // namespace selvarn
