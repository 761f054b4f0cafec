/*
 * Shows an icon beside a signed number, either standing still or as a message that rises, waits
 * and fades. ShowInfo first resets position, colours and icon, so one item can be shown again and
 * again.
 */
#include "client/ui/messages/IconMoveInfoItem.h"

#include "client/assets/KLoad.h"
#include "client/ui/KExtend.h"
#include "client/ui/NativeSize.h"
#include "client/ui/messages/PropertyIcons.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

// The seconds of the rise and of the fade.
constexpr float moveTimer = 0.5f;
constexpr float disTimer = 1;

}  // namespace

SELVARN_COMPONENT(IconMoveInfoItem);

void IconMoveInfoItem::Init() {
    // The icon doubles as the mark of a finished setup. The world position is thus taken once,
    // before any rise, and each ShowInfo starts from it.
    if (imgIcon) return;
    imgIcon = GetImg("imgInfo");
    texInfo = GetTex("texInfo");
    pos = GetNode()->GetWorldPosition();
}

void IconMoveInfoItem::Init(const std::string& name) {
    Init();
    if (const auto icon = KLoad::FindSprite(eABType::DreamAndGameSpriteCommon, name)) SetSpr(icon, kIconScale, false);
}

void IconMoveInfoItem::SetSpr(const Shared<Sprite>& spr, float scale, bool hide) {
    ShowAtNativeSize(imgIcon, spr);
    // Brings back the alpha that an earlier fade took to 0.
    imgIcon->SetColor(kWhite);
    imgIcon->SetEnabled(bool(spr));  // Else it would be a white box.
    imgIcon->GetNode()->SetLocalScale(scale);
    imgIcon->GetNode()->SetActive(!hide);
}

void IconMoveInfoItem::UpdateInfo(int num) { texInfo->SetText(PropertyIcons::SignedText(num)); }

void IconMoveInfoItem::ShowInfo(const KMoveInfoMng::IconHelpInfo& info, float timer,
                                Action<Ref<IconMoveInfoItem>> done) {
    Init();
    GetNode()->SetActive(true);
    GetNode()->SetWorldPosition(pos);
    del = std::move(done);
    SetSpr(info.Spr, info.scale, info.haveBg);
    UpdateInfo(info.Num);
    texInfo->SetColor(KExtend::HexToColor(info.Color));

    // With a `timer` of 2 the whole takes 0.5 + 2 + 1 = 3.5 seconds. The line height is the local
    // y to reach, not a distance to add.
    Sequence(this)
        .Append(Tweens::MoveLocalY(GetNode(), KMoveInfoMng::GetLineHeight(), moveTimer).SetEase(Ease::InCubic))
        .AppendInterval(timer)
        .Append(Tweens::Fade(imgIcon, 0, disTimer).SetEase(Ease::Linear))
        .Join(Tweens::Fade(texInfo, 0, disTimer).SetEase(Ease::Linear))
        .OnComplete({this, &IconMoveInfoItem::Finish});
}

void IconMoveInfoItem::Finish() {
    // Hidden before the callback, which may therefore show the item again at once.
    GetNode()->SetActive(false);
    del(this);
}

}  // namespace selvarn
