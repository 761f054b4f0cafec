/*
 * Plays one message from below its resting line to its fade-out. ShowInfo resets what the last
 * showing left behind and builds the tween sequence, whose completion calls Finish. Finish hides
 * the item and hands it back through the callback, so one item can serve many messages.
 */
#include "client/ui/messages/NormalMoveInfoItem.h"

#include "client/ui/effects/RichTextAlphaUpdater.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "engine/render/Image.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

constexpr float kMargins = 50;
constexpr float kRise = 100;
constexpr float kArriveSeconds = 0.3f;
// Shares of the hold time.
constexpr float kStay = 0.7f;
constexpr float kLeave = 0.7f;
constexpr float kFade = 0.3f;

}  // namespace

void NormalMoveInfoItem::Init() {
    if (texRichDeal) return;
    texRichDeal = texInfo->GetNode()->GetComponent<RichTextAlphaUpdater>();
    pos = GetNode()->GetWorldPosition();
}

void NormalMoveInfoItem::ShowInfo(const std::string& text, float timer, Action<Ref<NormalMoveInfoItem>> done) {
    const Ref<Node> item = GetNode();
    item->SetActive(true);
    del = std::move(done);
    Init();
    item->SetWorldPosition(pos);

    texInfo->SetText(text);
    // The text is set first, since the preferred width depends on it.
    item->SetWidth(texInfo->GetPreferredWidth() + kMargins);
    // The last showing faded both to 0.
    image->SetAlpha(1);
    texInfo->SetAlpha(1);

    const float line = KMoveInfoMng::GetLineHeight();
    item->SetLocalY(line - kRise);
    const Tween textFade = Tweens::Fade(texInfo, 0, kFade * timer);
    if (texRichDeal) textFade.OnStep({texRichDeal, &RichTextAlphaUpdater::CheckTexFade});
    // With a timer of 1 it rises 100 units in 0.3 s, stays 0.7 s and rises 100 more in 0.7 s,
    // fading during the first 0.3 s of that: 1.7 s in all.
    Sequence(this)
        .Append(Tweens::MoveLocalY(item, line, kArriveSeconds))
        .AppendInterval(kStay * timer)
        .Append(Tweens::MoveLocalY(item, line + kRise, kLeave * timer))
        .Join(Tweens::Fade(image, 0, kFade * timer))
        .Join(textFade)
        .OnComplete({this, &NormalMoveInfoItem::Finish});
}

void NormalMoveInfoItem::Finish() {
    GetNode()->SetActive(false);
    // Comes last, as the receiver may reuse the item from here on.
    del(this);
}

}  // namespace selvarn
