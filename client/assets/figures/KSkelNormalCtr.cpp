/*
 * Drives the `Figure` component of one node and passes its animation events on to callbacks.
 * `Init` comes first: it attaches the figure and subscribes to its events, and until then `anim`
 * is empty and the methods that need it return nothing or zero. `PlayAnim` then shows the figure
 * and picks the animation. Position, rotation, scale and parent belong to the node, so those
 * methods work without a figure.
 */
#include "client/assets/figures/KSkelNormalCtr.h"

#include <algorithm>

#include "client/assets/MaterialTool.h"
#include "client/core/tools/KTool.h"
#include "engine/base/Strings.h"
#include "engine/scene/Node.h"
#include "engine/skeleton/Figure.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

constexpr std::string_view kStandby = "standby";
constexpr std::string_view strComob = "combo";
constexpr float kFadeSeconds = 0.5f;

}  // namespace

void KSkelNormalCtr::Init(Shared<FigureData> asset, std::string defaultAnim, bool isLoop) {
    if (!asset) return GetNode()->SetActive(false);
    // The cached bones belong to the skeleton of the earlier data, so a rebuild has to drop them.
    dic.clear();
    anim = GetNode()->GetOrAddComponent<Figure>();
    anim->SetData(std::move(asset));
    anim->SetStartingAnimation(std::move(defaultAnim), isLoop);
    // The two handlers read `delCustom` and `delFinsh` when an event arrives, so the callbacks can
    // be set or replaced after `Init`.
    anim->GetState()->onEvent.Add({this, &KSkelNormalCtr::CustomEvent});
    anim->GetState()->onComplete.Add({this, &KSkelNormalCtr::EventFinsh});
    SetMaterial(eCustomMaterial::SkelMaterial);
    // This holds for a rebuild too: a view that was clickable needs `SetClick` or
    // `SetRaycastTarget` again afterwards.
    SetRaycastTarget(false);
    ShowOrHide(false);
}

void KSkelNormalCtr::End() { GetNode()->Destroy(); }

void KSkelNormalCtr::PlayAnim(std::string_view animName, bool isLoop, bool clearInfo) {
    // Only a loop is left running; a request without `isLoop` starts again even when that
    // animation is the current one.
    if (!anim || (isLoop && PlayingAnim(animName))) return;
    // Clearing has to come before `Play`, as it would otherwise wipe the animation just started.
    if (clearInfo) ClearPosInfo();
    ShowOrHide(true);
    // When the skeleton has neither the name nor "standby", nothing new is played, but the figure
    // is shown all the same.
    if (anim->HasAnimation(animName)) {
        anim->GetState()->Play(animName, isLoop);
    } else if (anim->HasAnimation(kStandby)) {
        anim->GetState()->Play(kStandby, true);
    }
}

bool KSkelNormalCtr::PlayingAnim(std::string_view animName) const {
    const Shared<TrackEntry> current = GetCurrent();
    return current && current->GetName() == animName;
}

Shared<TrackEntry> KSkelNormalCtr::GetCurrent() const { return anim ? anim->GetState()->GetCurrent() : nullptr; }

Shared<AnimationState> KSkelNormalCtr::GetCurState() const { return anim ? anim->GetState() : nullptr; }

void KSkelNormalCtr::ClearPosInfo() {
    if (anim) anim->GetState()->Clear();
}

void KSkelNormalCtr::SetTimeScale(float factor) {
    if (anim) anim->SetTimeScale(factor);
}

// Events "combo2", "combo3" and "hit" give 2, 3 and nothing, so the count is 3. A lone "combo"
// gives 0, and the starting value of 1 stands, as it does when there are no events or no figure.
int KSkelNormalCtr::GetComboCount() const {
    int count = 1;
    if (const auto names = anim ? anim->GetState()->GetCurAnims() : std::nullopt) {
        for (const std::string& name : *names) count = std::max(count, GetComboNumber(name).value_or(0));
    }
    return count;
}

std::optional<int> KSkelNormalCtr::GetComboNumber(std::string_view eventName) {
    // "combo3" loses the word and leaves "3", which gives 3. The empty result lets a caller tell
    // some other event from a combo event without a number.
    if (!Contains(eventName, strComob)) return std::nullopt;
    return ParseInt(ReplaceAll(eventName, strComob, "")).value_or(0);
}

void KSkelNormalCtr::SetCustonEvent(EventCallback callback) { delCustom = std::move(callback); }

void KSkelNormalCtr::SetCompleteFinsh(FinishCallback callback) { delFinsh = std::move(callback); }

void KSkelNormalCtr::SetClick(Action<> click) {
    delClick = std::move(click);
    SetRaycastTarget(true);
}

void KSkelNormalCtr::SetRaycastTarget(bool value) {
    if (anim) anim->SetHitTarget(value);
}

void KSkelNormalCtr::ShowOrHide(bool show) {
    if (anim) anim->SetEnabled(show);
}

bool KSkelNormalCtr::GetShowOrHide() const { return anim && anim->IsEnabled(); }

void KSkelNormalCtr::SetMaterial(eCustomMaterial material) {
    if (anim) anim->SetMaterial(MaterialTool::GetMaterial(material));
}

void KSkelNormalCtr::SetColor(Color color) {
    if (anim) anim->SetColor(color);
}

Tween KSkelNormalCtr::DoFade(float target, bool now) {
    // A view without a figure gives an empty tween as well, so callers can't count on a running
    // one.
    if (!anim) return {};
    if (!now) return Tweens::Fade(anim, target, kFadeSeconds).SetEase(Ease::Linear);
    anim->SetAlpha(target);
    return {};
}

// The size comes from the skeleton data, so the node's scale isn't in it.
float KSkelNormalCtr::GetWidth() const { return anim ? anim->GetData()->size.x : 0; }

float KSkelNormalCtr::GetHeigth() const { return anim ? anim->GetData()->size.y : 0; }

Shared<const Bone> KSkelNormalCtr::GetBone(std::string_view name) {
    if (!anim) return nullptr;
    // The map's `std::less<>` lets `find` take the view as it is, and a string is built only when
    // a bone is first asked for.
    auto cached = dic.find(name);
    if (cached == dic.end()) cached = dic.emplace(name, anim->FindBone(name)).first;
    return cached->second;
}

Vec2 KSkelNormalCtr::GetBonePos(std::string_view name) {
    const Shared<const Bone> bone = GetBone(name);
    // Only the bone is cached; its position is read anew at each call.
    return bone ? bone->GetPosition() * (KTool::GetScaleInfo() / FigureData::kPixelsPerUnit) : Vec2(0);
}

Ref<KSkelNormalCtr> KSkelNormalCtr::SetParent(const Ref<Node>& parent, bool first) {
    GetNode()->SetParent(parent, Keep::World);
    // The order among siblings is relative to the parent, so it can be set only after the new
    // parent is.
    if (first) {
        GetNode()->MoveToBack();
    } else {
        GetNode()->MoveToFront();
    }
    return this;
}

Ref<KSkelNormalCtr> KSkelNormalCtr::SetPos(Vec2 position, Space space) {
    SetPosition(*GetNode(), position, space);
    return this;
}

Ref<KSkelNormalCtr> KSkelNormalCtr::SetRotate(float degrees, Space space) {
    if (space == Space::Self) {
        GetNode()->SetLocalRotation(degrees);
    } else {
        GetNode()->SetWorldRotation(degrees);
    }
    return this;
}

Ref<KSkelNormalCtr> KSkelNormalCtr::SetScale(Vec2 scale) {
    GetNode()->SetLocalScale(scale);
    return this;
}

Vec2 KSkelNormalCtr::GetSkelPos(Space space) const { return GetPosition(*GetNode(), space); }

void KSkelNormalCtr::SetDir(bool isRight) {
    const Vec2 scale = GetNode()->GetLocalScale();
    // Only the sign of x changes, so repeated calls don't flip the figure back: with a scale of
    // 0.8 the right side gives -0.8 and the left side 0.8, however often it is called.
    GetNode()->SetLocalScale({std::copysign(scale.x, isRight ? -1.0f : 1.0f), scale.y});
}

void KSkelNormalCtr::OnPointerUp(const PointerEvent&) { delClick(); }

void KSkelNormalCtr::CustomEvent(Shared<TrackEntry> entry, const AnimationEvent& event) {
    delCustom(this, std::move(entry), event);
}

// The view goes along with the entry, so one callback can serve several views.
void KSkelNormalCtr::EventFinsh(Shared<TrackEntry> entry) { delFinsh(this, std::move(entry)); }

}  // namespace selvarn
