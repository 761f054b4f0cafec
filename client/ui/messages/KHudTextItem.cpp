/*
 * Fills one floating text, pops it up over its target and runs it until it goes back to the pool.
 * Both Update methods pass through ShowGroup, which resets a reused item, and StartMove, which
 * places it and starts the flight. The flight is held in `se` and the fade in `fades`. They run
 * separately, so whoever restarts the item has to stop both, as Init does.
 */
#include "client/ui/messages/KHudTextItem.h"

#include "client/assets/KLoad.h"
#include "client/assets/pools/KPoolName.h"
#include "client/assets/pools/KPoolSingleton.h"
#include "client/core/tools/KTool.h"
#include "client/ui/KExtend.h"
#include "client/ui/NativeSize.h"
#include "client/ui/messages/IHudTarget.h"
#include "engine/render/Image.h"
#include "engine/text/Outline.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

constexpr float kWordSize = 30;
constexpr float kNumberBesideWordSize = 25;
constexpr float kPopScale = 2;
constexpr float kLineHeight = 30;

constexpr float kPopSeconds = 0.1f;
constexpr float kRiseSeconds = 1.5f;
// On a high rise the fade begins after 1 second and takes 0.5, so it ends together with the rise
// of 1.5.
constexpr float kSecondsBeforeFade = 1;
constexpr float kFadeSeconds = 0.5f;

/// A text floats over snow and over night alike, so a dark one gets a light edge and a light one a dark edge.
void Paint(Text& text, const std::string& hex) {
    constexpr Color kInk{0.11f, 0.12f, 0.14f};
    constexpr Color kPaper{0.98f, 0.96f, 0.9f};
    const Color color = KExtend::HexToColor(hex);
    // Weighs the channels by how bright they look: pure red gives 0.3 and gets the light edge,
    // pure green gives 0.59 and gets the dark one.
    const bool isDark = 0.3f * color.r + 0.59f * color.g + 0.11f * color.b < 0.5f;
    text.SetColor(color);
    if (const auto edge = text.GetNode()->GetComponent<Outline>()) edge->SetColor(isDark ? kPaper : kInk);
}

}  // namespace

void KHudTextItem::Init() {
    // The list is empty only before the first setup, so a filled one means that the item is being
    // reused.
    if (!listInfo.empty()) {
        // It may be in mid-flight: pushed, or taken back by whoever empties the pool.
        se.Kill();
        // Also kills a running fade, and with it the return to the pool that hangs on it, then
        // makes all graphics opaque at once.
        RealFade(1, 0, Then::Stay);
        return;
    }
    KExtend::GetGraphics(GetNode(), listInfo);
}

void KHudTextItem::ShowGroup(eHudType kind, const Ref<Node>& group, Callback done) {
    Init();
    type = kind;
    delFinsh = std::move(done);
    goWord->SetActive(group == goWord);
    goIcon->SetActive(group == goIcon);
}

void KHudTextItem::UpdateWordInfo(eHudType kind, const std::string& word, const std::string& num,
                                  const std::string& color, const Ref<Node>& target, Vec2 offset, Callback done) {
    ShowGroup(kind, goWord, std::move(done));
    for (const auto& [text, content] : {std::pair{texWordStr, word}, {texWordNum, num}}) {
        text->SetText(content);
        Paint(*text, color);
        text->SetFontSize(kWordSize);
        // An earlier use may have moved the two texts apart; a text that stands alone belongs in
        // the middle.
        text->GetNode()->SetAnchoredPosition({});
        text->GetNode()->SetActive(!content.empty());
    }
    StartMove(target, offset);
    if (word.empty() || num.empty()) return;

    // Puts the centres half the summed widths apart, so that centred texts just touch: widths 60
    // and 40 give 25, and the word ends at -25 + 30 = 5, where the number starts at 25 - 20 = 5.
    const float apart = (texWordStr->GetPreferredWidth() + texWordNum->GetPreferredWidth()) / 4;
    texWordStr->GetNode()->SetAnchoredPosition({-apart, 0});
    texWordNum->GetNode()->SetAnchoredPosition({apart, 0});
    // Shrunk only after the measuring, so the number is narrower than the room it got and a small
    // gap remains.
    texWordNum->SetFontSize(kNumberBesideWordSize);
}

void KHudTextItem::UpdateIconInfo(eHudType kind, const Shared<Sprite>& spr, const std::string& info,
                                  const std::string& color, const Ref<Node>& target, Vec2 offset, Callback done) {
    ShowGroup(kind, goIcon, std::move(done));
    ShowAtNativeSize(imgIcon, spr);
    imgIcon->SetEnabled(bool(spr));  // Else it would be a white box.
    texIconNum->SetText(info);
    Paint(*texIconNum, color);
    StartMove(target, offset);
}

void KHudTextItem::SetTexIsNum(bool isNum, int size) {
    texIconNum->SetFont(KLoad::LoadFont(isNum));
    texIconNum->SetFontSize(static_cast<float>(size));
}

void KHudTextItem::SetIconScale(float scale) { imgIcon->GetNode()->SetLocalScale(scale); }

void KHudTextItem::StartMove(const Ref<Node>& target, Vec2 offset) {
    parent = target;
    const auto* figure = target->FindComponent<IHudTarget>();
    // The parent is set first, because the local position below is meant in the target's space.
    GetNode()->SetParent(target);
    GetNode()->SetLocalPosition((figure ? figure->GetSkillPos() : Vec2(0, target->GetSize().y)) + offset);
    // Over a target with a negative x scale the two signs cancel out, so the text is not shown
    // mirrored.
    xNormal = {target->GetLocalScale().x > 0 ? 1 : -1, 1};
    xMax = xNormal * kPopScale;
    FlyInit();
}

void KHudTextItem::FlyInit() {
    const Ref<Node> node = GetNode();
    se = Sequence(this).Append(Tweens::Scale(node, xMax, kPopSeconds));
    // This kind stays in place. With no rise to report its end, the wait of 1 second starts the
    // fade and then tells the callback.
    if (type == eHudType::Fade) {
        node->SetLocalScale(xNormal);
        se.Join(Tweens::Wait(this, kSecondsBeforeFade, {this, [this] {
                                                            FadeAway();
                                                            AnimFinsh();
                                                        }}));
        se.Join(Tweens::Scale(node, xNormal, kPopSeconds).SetDelay(kPopSeconds));
        return;
    }
    if (type == eHudType::MoveSmall) {
        // A low rise finishes before it starts to fade: the wait is as long as the rise, 1.5
        // seconds.
        AppendRise(Ease::OutCirc, kRiseSeconds);
    } else {
        AppendRise(Ease::InCirc, kSecondsBeforeFade);
    }
    se.Join(Tweens::Scale(node, xNormal, kPopSeconds));
}

void KHudTextItem::MoveUp(int n) {
    if (type == eHudType::Fade) return;
    Init();  // A fade that has begun would give it back to the pool before its new rise has left the queue.
    // The pop may have been stopped halfway, which would leave the text too large.
    GetNode()->SetLocalScale(xNormal);
    // Two lines lift it by 60 units.
    const float lift = kLineHeight * static_cast<float>(n);
    Tweens::MoveLocalY(GetNode(), GetNode()->GetLocalPosition().y + lift, kPopSeconds);
    FlyContinue(lift);
}

void KHudTextItem::Dismiss() {
    // Stops the wait in the sequence too, which would otherwise start the slower fade over this
    // one.
    se.Kill();
    RealFade(0, kPopSeconds, Then::ReturnToPool);
}

void KHudTextItem::FlyContinue(float lift) {
    se = Sequence(this).AppendInterval(kPopSeconds);
    if (type == eHudType::MoveSmall) {
        // So short a rise would end on top of the newer text, unless this one keeps its lead and the same pace.
        AppendRise(Ease::OutCirc, kSecondsBeforeFade, lift);
    } else {
        AppendRise(Ease::InCirc, kSecondsBeforeFade);
    }
}

void KHudTextItem::AppendRise(Ease ease, float secondsBeforeFade, float lift) {
    // Worked out now, before the lift has moved the node, so a lift to be kept must be added: from
    // y 100 with a lift of 30 and a scale info of 80, a low rise ends at 100 + 30 + 40 = 170.
    const float tarPos = GetNode()->GetLocalPosition().y + lift + GetTarPos(type);
    se.Append(Tweens::MoveLocalY(GetNode(), tarPos, kRiseSeconds)
                  .SetEase(ease)
                  .OnComplete({this, &KHudTextItem::AnimFinsh}))
        .Join(KTool::WaitTime(secondsBeforeFade, {this, &KHudTextItem::FadeAway}));
}

float KHudTextItem::GetTarPos(eHudType type) {
    if (type == eHudType::MoveSmall) return KTool::GetScaleInfo() * 0.5f;
    return type == eHudType::MoveBig ? KTool::GetScaleInfo() * 2 : 0;
}

void KHudTextItem::AnimFinsh() { delFinsh(type, parent); }

void KHudTextItem::FadeAway() { RealFade(0, kFadeSeconds, Then::ReturnToPool); }

std::vector<Tween> KHudTextItem::RealFade(float alpha, float time, Then then) {
    // Two fades of one graphic would fight over its alpha, so the earlier ones end first.
    for (const Tween& fade : std::exchange(fades, {})) fade.Kill();
    if (time <= 0) {
        for (const Ref<Graphic>& graphic : listInfo) graphic->SetAlpha(alpha);
        if (then == Then::ReturnToPool) ReturnToPool();
        return {};
    }
    for (const Ref<Graphic>& graphic : listInfo) {
        fades.push_back(Tweens::Fade(graphic, alpha, time).SetEase(Ease::InCirc));
    }
    // All fades have the same length, so the return hangs on the last alone and happens once. This
    // needs at least one graphic in the list.
    if (then == Then::ReturnToPool) fades.back().OnComplete({this, &KHudTextItem::ReturnToPool});
    return fades;
}

// The item goes back transparent; the next Init makes it visible again.
void KHudTextItem::ReturnToPool() { KPoolSingleton::Instance().DisSpawnGo(KPoolName::hudText, GetNode()); }

}  // namespace selvarn
