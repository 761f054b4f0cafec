/*
 * Holds what the main menu's pages share: a lookup of buttons, plates and names by id, and a fade
 * over the page's graphics. A derived page calls Init first and then AddEntry for each id, after
 * which ShowOpen and ShowName can change an entry's look. ShowDream replaces the fade in progress,
 * so one fade at most belongs to a page.
 */
#include "client/screens/menu/MainMenuTwoCommon.h"

#include "client/ui/KButton.h"
#include "client/ui/KExtend.h"
#include "engine/render/Image.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

namespace selvarn {

namespace {

constexpr float kFadeSeconds = 0.5f;
constexpr float kInstantFadeSeconds = 0.01f;

}  // namespace

// The graphics are gathered once, so one created after this call would not take part in the fades.
void MainMenuTwoCommon::Init() { KExtend::GetGraphics(GetNode(), listInfo); }

void MainMenuTwoCommon::End() {}

void MainMenuTwoCommon::UpdatePanel() {}

void MainMenuTwoCommon::AddInfo(int id, Ref<KButton> button, Ref<Image> plate, Ref<Text> name) {
    // Checking one map is enough, because the three are filled together here.
    if (dicBtn.Contains(id)) return;
    dicBtn.Add(id, std::move(button));
    dicBg.Add(id, std::move(plate));
    dicName.Add(id, std::move(name));
}

Ref<KButton> MainMenuTwoCommon::GetInfoBtn(int id) const { return dicBtn.GetOr(id); }

Ref<KButton> MainMenuTwoCommon::GetBtn(int id) const { return GetInfoBtn(id); }

Ref<Image> MainMenuTwoCommon::GetInfoBg(int id) const { return dicBg.GetOr(id); }

Ref<Text> MainMenuTwoCommon::GetInfoName(int id) const { return dicName.GetOr(id); }

void MainMenuTwoCommon::ShowOrHide(bool show) { GetNode()->SetActive(show); }

void MainMenuTwoCommon::ShowDream(bool show, bool atOnce, Action<> finish) {
    StopFade();
    // The joined fades run side by side, so `finish` comes once, after the whole page has changed.
    const Sequence all(this);
    for (const Ref<Graphic>& graphic : listInfo)
        all.Join(
            Tweens::Fade(graphic, show ? 1 : 0, atOnce ? kInstantFadeSeconds : kFadeSeconds).SetEase(Ease::Linear));
    fade = all.OnComplete(std::move(finish));
}

void MainMenuTwoCommon::StopFade() { fade.Kill(); }

void MainMenuTwoCommon::AddEntry(int id, std::string_view button, std::string_view plate, std::string_view nameText,
                                 std::string name, Action<> click) {
    AddInfo(id, InitKBtnHaveSound(button, std::move(click)), GetImg(plate), GetTex(nameText));
    GetInfoName(id)->SetText(std::move(name));
}

void MainMenuTwoCommon::ShowOpen(int id, bool open) {
    GetBtn(id)->HaveColor(open);
    ShowName(id, open);
}

void MainMenuTwoCommon::ShowName(int id, bool show) {
    // Hides the plate's picture but leaves the button alone, so a locked entry still takes taps.
    GetInfoBg(id)->SetEnabled(show);
    GetInfoName(id)->SetEnabled(show);
}

}  // namespace selvarn
