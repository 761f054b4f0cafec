#include "engine/widgets/ScrollView.h"

#include <cmath>

#include "engine/render/canvas/Mask.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Time.h"
#include "engine/widgets/layout/Layout.h"

namespace selvarn {

SELVARN_COMPONENT(ScrollView);

namespace {

/// The part of its speed that a fling has left after a second.
constexpr float kGlideDecay = 0.1f;
/// How quickly content that is past an end comes back, and loses its speed there; in e-foldings a second.
constexpr float kSpringRate = 12;
constexpr float kBrakeRate = 25;
/// How quickly the fling speed follows the finger's.
constexpr float kTrackingRate = 15;
/// How much of a pull past the end shows at first; it yields ever less.
constexpr float kGive = 0.55f;
/// How far inside an edge the content fades out when there is more of it beyond.
constexpr float kFadeLength = 40;
constexpr float kStillSpeed = 5;
constexpr float kStillDistance = 0.5f;

/// Offsets grow rightwards and downwards.
Vec2 FlipY(Vec2 vector) { return {vector.x, -vector.y}; }

/// Given how much content there is before and after what shows.
void FadeWhereMoreFollows(Mask& window, Vec2 before, Vec2 after) {
    const Vec2 first = glm::clamp(before, 0.0f, kFadeLength);
    const Vec2 last = glm::clamp(after, 0.0f, kFadeLength);
    window.SetFade({first.x, last.y}, {last.x, first.y});
}

float Stretched(float pull, float window) {
    return window > 0 ? pull * kGive * window / (std::abs(pull) * kGive + window) : 0;
}

}  // namespace

Vec2 ScrollView::GetOffset() const {
    const Vec2 topLeft{0, 1};
    const Vec2 corner = content->GetLocalPosition() + content->GetRect().At(topLeft) * content->GetLocalScale();
    return FlipY(content->GetParent()->GetRect().At(topLeft) - corner);
}

Vec2 ScrollView::GetMaxOffset() const {
    return glm::max(content->GetSize() * content->GetLocalScale() - GetWindowSize(), Vec2());
}

void ScrollView::ScrollTo(Vec2 offset) {
    velocity = {};
    grab.reset();
    MoveTo(Clamped(offset));
}

bool ScrollView::IsMoving() const {
    const Vec2 beyond = Restricted(GetOffset() - Clamped(GetOffset()));
    return grab || velocity != Vec2() || glm::length(beyond) > kStillDistance;
}

void ScrollView::DeclareFields(Fields& fields) {
    Component::DeclareFields(fields);
    fields.Add("content", content);
    fields.Add("direction", direction);
    fields.Add("elastic", elastic);
    fields.Add("inertia", inertia);
    fields.Add("wheelStep", wheelStep);
}

void ScrollView::OnInitializePotentialDrag(const PointerEvent&) { velocity = {}; }

void ScrollView::OnBeginDrag(const PointerEvent& event) {
    // From where the finger was a frame ago, so that a flick of a single frame moves it too.
    PointerEvent before = event;
    before.position -= event.delta;
    lastFrameOffset = GetOffset();
    grab = {event.pointerId, PointerOffset(before), lastFrameOffset};
}

void ScrollView::OnDrag(const PointerEvent& event) {
    if (!grab || grab->pointerId != event.pointerId) return;
    const Vec2 wanted = grab->offset + grab->pointer - PointerOffset(event);
    Vec2 offset = Clamped(wanted);
    if (elastic) {
        const Vec2 pull = wanted - offset;
        offset += Vec2(Stretched(pull.x, GetWindowSize().x), Stretched(pull.y, GetWindowSize().y));
    }
    MoveTo(offset);
}

void ScrollView::OnEndDrag(const PointerEvent& event) {
    if (grab && grab->pointerId == event.pointerId) grab.reset();
}

void ScrollView::OnScroll(const PointerEvent& event) {
    Vec2 notches = FlipY(event.scroll);
    // Most mice have only the one wheel.
    if (!IsVertical()) notches.x += notches.y;
    ScrollTo(GetOffset() + notches * wheelStep);
}

void ScrollView::Awake() {
    Node& node = *GetNode();
    if (!content) content = node.FindRecursive("content");
    if (!content || content == &node) {
        content = node.GetChildCount() > 0 ? node.GetChild(node.GetChildCount() - 1) : Node::Create("content", &node);
    }
    if (const Ref<Node> window = content->GetParent(); !window->FindComponent<Mask>()) window->AddComponent<RectMask>();
    ScrollToStart();
}

void ScrollView::OnDisable() {
    velocity = {};
    grab.reset();
}

void ScrollView::LateUpdate() {
    Layout::Get().RebuildDirty();
    if (content->GetAnchoredPosition() == rest.anchoredPosition) MoveTo(rest.offset);
    const Ref<Mask> mask = content->GetParent()->GetComponent<Mask>();
    FadeWhereMoreFollows(*mask, Restricted(GetOffset()), Restricted(GetMaxOffset() - GetOffset()));

    const float seconds = Time::UnscaledDelta();
    if (seconds <= 0) return;
    if (!grab) {
        Glide(seconds);
    } else if (inertia) {
        const Vec2 speed = Restricted(GetOffset() - lastFrameOffset) / seconds;
        velocity = glm::mix(speed, velocity, std::exp(-kTrackingRate * seconds));
    }
    lastFrameOffset = GetOffset();
}

Vec2 ScrollView::GetWindowSize() const { return content->GetParent()->GetSize(); }

Vec2 ScrollView::Restricted(Vec2 vector) const { return vector * Vec2(IsHorizontal(), IsVertical()); }

void ScrollView::SetDirections(bool horizontal, bool vertical) {
    const Vec2 kept = GetOffset() * Vec2(horizontal, vertical);
    MoveTo(kept);
    direction = static_cast<ScrollDirection>(int{horizontal} | int{vertical} << kVertical);
    velocity = Restricted(velocity);
}

void ScrollView::MoveTo(Vec2 offset) {
    constexpr float kRounding = 1e-3f;
    const Vec2 way = Restricted(GetOffset() - offset);
    if (glm::length(way) > kRounding) content->SetAnchoredPosition(content->GetAnchoredPosition() + FlipY(way));
    rest = {GetOffset(), content->GetAnchoredPosition()};
}

Vec2 ScrollView::Clamped(Vec2 offset) const { return glm::clamp(offset, Vec2(), GetMaxOffset()); }

Vec2 ScrollView::PointerOffset(const PointerEvent& event) const {
    return FlipY(event.PositionIn(*content->GetParent()));
}

void ScrollView::Glide(float seconds) {
    Vec2 offset = GetOffset() + velocity * seconds;
    const Vec2 inside = Clamped(offset);
    for (const Axis axis : {kHorizontal, kVertical}) {
        const float beyond = offset[axis] - inside[axis];
        velocity[axis] *= beyond == 0 ? std::pow(kGlideDecay, seconds) : std::exp(-kBrakeRate * seconds);
        if (std::abs(velocity[axis]) < kStillSpeed || (beyond != 0 && !elastic)) velocity[axis] = 0;
        const float left = elastic ? beyond * std::exp(-kSpringRate * seconds) : 0;
        offset[axis] = inside[axis] + (std::abs(left) < kStillDistance ? 0 : left);
    }
    MoveTo(offset);
}

}  // namespace selvarn
