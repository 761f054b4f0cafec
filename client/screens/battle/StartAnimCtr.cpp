/*
 * Plays the clash that opens a battle, with four numbers riding on the bones of a skeleton
 * animation. StartBattle shows the real attack and defence and keeps the callback; the animation's
 * impact event swaps in the calculated values, and its completion hides everything and runs the
 * callback. Init must come first, since it creates the skeleton and hooks up both events.
 * LateUpdate keeps the numbers on their bones.
 */
#include "client/screens/battle/StartAnimCtr.h"

#include "client/assets/audio/KAudioSingleton.h"
#include "client/assets/eABType.h"
#include "client/assets/figures/KSkelNormalCtr.h"
#include "client/battle/DreamBattleMng.h"
#include "client/dreamland/figures/KSkelMng.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/skeleton/Animation.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

/// Those that the numbers follow.
constexpr std::array<const char*, 4> kBones = {"5", "7", "8", "6"};
/// The moment at which the attacks strike.
constexpr char kImpactEvent[] = "whatever";
constexpr float kSwollenScale = 2;
constexpr float kSwellSeconds = 0.15f;
constexpr float kSettleSeconds = 0.1f;

}  // namespace

SELVARN_COMPONENT(StartAnimCtr);

void StartAnimCtr::Init() {
    skelCtr = KSkelMng::Instance().GetNormalAnimObj(eABType::DreamSkel, "atkdef_SkeletonData", GetNode());
    const auto finish = [this](Ref<KSkelNormalCtr>, Shared<TrackEntry>) { SkelAnimFinish(); };
    const auto onEvent = [this](Ref<KSkelNormalCtr>, Shared<TrackEntry>, const AnimationEvent& event) {
        CustomEvent(event);
    };
    skelCtr->SetCompleteFinsh({this, finish});
    skelCtr->SetCustonEvent({this, onEvent});
    // Under the skeleton's node the numbers share its space, so LateUpdate can use bone positions
    // as they are.
    for (const Ref<Text>& number : GetNumbers()) number->GetNode()->SetParent(skelCtr->GetNode());
}

// This order is shared with `kBones` and with the arrays that UpdateInfo receives; all three are
// matched by index.
std::array<Ref<Text>, 4> StartAnimCtr::GetNumbers() const { return {texLeftAtk, texLeftDef, texRightAtk, texRightDef}; }

void StartAnimCtr::StartBattle(Action<> finish) {
    ShowOrHide(true);
    skelCtr->PlayAnim("animation", false);
    delFinsh = std::move(finish);
    // Or the last battle's would show for a moment.
    for (const Ref<Text>& number : GetNumbers()) number->SetText("");
    UpdateInfo(DreamBattleMng::Instance().GetRealAtkDefInfo());
}

void StartAnimCtr::ShowOrHide(bool show) { GetNode()->SetActive(show); }

void StartAnimCtr::LateUpdate() {
    // There is nothing to follow until Init has made the skeleton.
    if (!skelCtr) return;
    const auto numbers = GetNumbers();
    // Pairs left attack with bone "5", left defence with "7", right attack with "8" and right
    // defence with "6".
    for (std::size_t i = 0; i < numbers.size(); ++i)
        numbers[i]->GetNode()->SetAnchoredPosition(skelCtr->GetBonePos(kBones[i]));
}

void StartAnimCtr::UpdateInfo(const std::array<int, 4>& values) {
    const auto numbers = GetNumbers();
    for (std::size_t i = 0; i < numbers.size(); ++i) {
        const Ref<Text> number = numbers[i];
        const Ref<Node> node = number->GetNode();
        // The text changes at full size, 0.15 seconds in, and the whole takes 0.25. The value is
        // captured by copy because the callback runs after `values` may be gone.
        Sequence(node)
            .Append(Tweens::Scale(node, kSwollenScale, kSwellSeconds).SetEase(Ease::OutQuint))
            .AppendCallback({number, [number, value = values[i]] { number->SetText(std::to_string(value)); }})
            .Append(Tweens::Scale(node, 1, kSettleSeconds).SetEase(Ease::Linear));
    }
}

void StartAnimCtr::CustomEvent(const AnimationEvent& event) {
    // Other events of the animation are ignored; only this one plays the sound and brings the
    // calculated numbers.
    if (event.name != kImpactEvent) return;
    KAudioSingleton::Instance().PlayEffectAudioByIndex(KAudioName::dream_damage_daojian);
    UpdateInfo(DreamBattleMng::Instance().GetCalAtkDefInfo());
}

void StartAnimCtr::SkelAnimFinish() {
    ShowOrHide(false);
    // The member is emptied before the call, so a callback that starts another battle can store a
    // new one without losing it.
    std::exchange(delFinsh, {})();
}

}  // namespace selvarn
