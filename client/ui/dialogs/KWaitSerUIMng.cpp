/*
 * Covers the interface with a waiting view, built on first use. `Show` raises the overlay at once
 * but may put off its visible part, `goLoding`, by a timer; `Hide` cancels that timer and hides
 * both.
 */
#include "client/ui/dialogs/KWaitSerUIMng.h"

#include "client/assets/KLoad.h"
#include "client/assets/figures/KTexsCtr.h"
#include "client/core/tools/KTool.h"
#include "client/i18n/I18n.h"
#include "engine/bundle/Template.h"
#include "engine/render/Image.h"
#include "engine/scene/Node.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

constexpr const char* kWaitId = "kwaittween";
constexpr float kSecondsBeforeSpinner = 2;
constexpr int kWheelFrames = 22;

}  // namespace

KWaitSerUIMng::KWaitSerUIMng() = default;

void KWaitSerUIMng::Init() {
    if (go) return;
    go = KLoad::LoadGo(eABType::CommonPrefab, "WaitSerUICtr")->Instantiate(KTool::GetUIParent());
    goLoding = go->Find("loading");
    imgLoading = go->Find("loading/ImgLoading")->GetComponent<Image>();
    go->Find("loading/Text")->GetComponent<Text>()->SetText(I18n::GetText("请稍候……"));

    // Cleared so that building the view a second time does not double the 22 frames, "rotate0" to
    // "rotate21".
    sprs.clear();
    for (int i = 0; i < kWheelFrames; ++i) {
        sprs.push_back(KLoad::LoadSprite(eABType::CommonSprite, "rotate" + std::to_string(i)));
    }
    ctr = go->AddComponent<KTexsCtr>();
    ctr->SetSave();
    ctr->SetLoop(true);
}

void KWaitSerUIMng::Show(bool now, bool showAnim) {
    Init();
    go->MoveToFront();
    go->SetActive(true);
    goLoding->SetActive(now);
    ctr->PlayAnim(sprs, imgLoading, 0);
    // Only the wheel depends on `showAnim`; the text beside it belongs to `goLoding` and appears
    // either way.
    imgLoading->GetNode()->SetActive(showAnim);
    if (!now) KTool::WaitTime(kSecondsBeforeSpinner, {this, &KWaitSerUIMng::ShowSpinner}, kWaitId);
}

void KWaitSerUIMng::ShowSpinner() { goLoding->SetActive(true); }

void KWaitSerUIMng::Hide() {
    // The timer goes first: left running after a quick answer, it would switch `goLoding` on
    // again, and the next `Show` would begin with the spinner visible.
    Tweens::KillById(kWaitId);
    if (!go) return;
    go->SetActive(false);
    goLoding->SetActive(false);
}

const std::vector<Shared<Sprite>>& KWaitSerUIMng::GetLoadingSpr() const { return sprs; }

}  // namespace selvarn
