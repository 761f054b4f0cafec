/*
 * Fills and animates the rows shown when a run closes: lines of the score, and goals with a
 * progress bar. Both row types leave the fade to one shared helper and keep the tween that it
 * returns, so that the next animation can stop it. A goal has to get its data before it is
 * animated, because the bar is worked out from the numbers stored then.
 */
#include "client/screens/dreamland/end/EndRows.h"

#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/tables/dreamland/TplDreamlandEvent.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "engine/render/Image.h"
#include "engine/render/canvas/CanvasGroup.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Node.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

// Without seconds the opacity is set directly and an empty tween comes back, so callers can store
// the result in either case.
Tween FadeRow(const Ref<Node>& row, bool show, float seconds) {
    const Ref<CanvasGroup> group = row->GetComponent<CanvasGroup>();
    const float alpha = show ? 1 : 0;
    if (seconds > 0) return Tweens::FadeGroup(group, alpha, seconds).SetEase(Ease::Linear);
    group->SetAlpha(alpha);
    return {};
}

}  // namespace

SELVARN_COMPONENT(EndScoreItemUICtr);
SELVARN_COMPONENT(EndEventItemUICtr);

void EndScoreItemUICtr::Init() {
    texName = GetTex("texName");
    texScore = GetTex("texScore");
    Hide();
}

void EndScoreItemUICtr::Show(const std::string& label, int value) {
    GetNode()->SetActive(true);
    texName->SetText(label);
    texScore->SetText(std::to_string(value) + I18n::GetText("分"));
}

void EndScoreItemUICtr::Hide() { GetNode()->SetActive(false); }

void EndScoreItemUICtr::DoAnim(bool show, float seconds) {
    // A fade still under way would otherwise go on writing the same opacity as the new one.
    fade.Kill();
    fade = FadeRow(GetNode(), show, seconds);
}

void EndEventItemUICtr::Init() {
    texName = GetTex("texName");
    texProgress = GetTex("texProgress");
}

void EndEventItemUICtr::ShowInfo(const TplDreamlandEvent& goal) {
    GetNode()->SetActive(true);
    const int count = GamePlayerMng::Instance().dreamlands.GetDreamlandEventInfoByEvent(goal);
    texName->SetText(KExtend::ChangeStrColor(goal.GetDesc(count, false),
                                             goal.IsFinished(count) ? ColorConst::GreenLow : ColorConst::White));
    // Stored before the call below, which reads it to draw the empty bar.
    progress = goal.GetProgress(count);
    UpdateProgress(0);
}

void EndEventItemUICtr::Hide() { GetNode()->SetActive(false); }

void EndEventItemUICtr::DoAnim(bool show, float seconds) {
    fade.Kill();
    fill.Kill();
    fade = FadeRow(GetNode(), show, seconds);
    if (seconds <= 0) return;
    // The delay equals the length of the fade, so the bar starts once the fade has ended: with 0.4
    // seconds the row fades until 0.4 and the bar fills until 0.8.
    fill = Tweens::Number(this, 0, 1, seconds, {this, &EndEventItemUICtr::UpdateProgress})
               .SetDelay(seconds)
               .SetEase(Ease::Linear);
}

void EndEventItemUICtr::UpdateProgress(float fraction) {
    if (!imgSlider) return;
    const auto [count, target] = progress;
    const float shown = static_cast<float>(count) * fraction;
    // With 3 of 4 reached and a fraction of 0.5, `shown` is 1.5: the bar stands at 0.375 and the
    // text, cut to whole numbers, reads 1/4. A target of 0 would divide by zero, so the bar then
    // follows the fraction itself.
    imgSlider->SetFillAmount(target > 0 ? shown / static_cast<float>(target) : fraction);
    texProgress->SetText(fmt::format("{}/{}", static_cast<int>(shown), target));
}

}  // namespace selvarn
