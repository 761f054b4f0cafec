/*
 * Checks a rolling message against its time window, opens the panel with it as the first argument,
 * and slides the text line across the banner. `Enter` sets the text before it measures it, because
 * the measured width gives both the line's size and the end of its path.
 */
#include "client/game/ScrollMsgUICtr.h"

#include "client/core/KApp.h"
#include "client/net/records/RollingMsgModel.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/layout/Layout.h"

namespace selvarn {
namespace {

/// Whatever the text's length.
constexpr float kPassSeconds = 15;
// In effect a jump back to the start between the two passes.
constexpr float kReturnSeconds = 0.01f;

}  // namespace

SELVARN_COMPONENT(ScrollMsgUICtr);

void ScrollMsgUICtr::ShowScrollMsg(const Shared<RollingMsgModel>& message) {
    const std::int64_t now = KApp::GetNowTimeLong();
    // Both ends count: a message still shows at exactly `EndTime`.
    if (!message || now < message->BeginTime || now > message->EndTime) return;
    KUISingleton::Instance().OpenPanel(KUIName_Common::ScrollMsgUICtr, {message});
}

void ScrollMsgUICtr::Init() { KUIPanel::Init(); }

void ScrollMsgUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    // The sequence of an earlier message would go on moving the same line, and would call `Exit`
    // in the middle of this one.
    se.Kill();
    text->SetText(args.at(0).As<Shared<RollingMsgModel>>()->Message);

    const Ref<Node> line = text->GetNode();
    const float start = banner->GetNode()->GetSize().x / 2;
    const float width = GetPreferredSize(line).x;
    // With a banner of 400 and a text of 300, the line goes from 200 to -500.
    const float end = -start - width;
    line->SetWidth(width);
    line->SetLocalPosition({start, 0});
    se = Sequence(this)
             .Append(Tweens::MoveLocalX(line, end, kPassSeconds).SetEase(Ease::Linear))
             .Append(Tweens::MoveLocalX(line, start, kReturnSeconds))
             .Append(Tweens::MoveLocalX(line, end, kPassSeconds).SetEase(Ease::Linear))
             .AppendCallback({this, &ScrollMsgUICtr::Exit});
}

Vec2 ScrollMsgUICtr::GetPreferredSize(const Ref<Node>& obj) {
    Layout::RebuildImmediate(obj);
    return {HandleSelfFittingAlongAxis(kHorizontal, obj), HandleSelfFittingAlongAxis(kVertical, obj)};
}

float ScrollMsgUICtr::HandleSelfFittingAlongAxis(int axis, const Ref<Node>& obj) {
    // Whatever is not the horizontal axis counts as the vertical one.
    return Layout::PreferredSize(*obj, axis == kHorizontal ? kHorizontal : kVertical);
}

}  // namespace selvarn
