#pragma once

#include <optional>

#include "engine/base/Enum.h"
#include "engine/input/PointerEvent.h"
#include "engine/scene/Component.h"
#include "engine/widgets/layout/Spacing.h"

namespace selvarn {

SELVARN_ENUM(ScrollDirection, None = 0, Horizontal = 1, Vertical = 2, Both = 3);

/// Shows a larger content through a window, and moves it by drag, fling and wheel. The window is the content's parent,
/// which gets a `RectMask` unless it has a mask. Content that does not fill the window rests at its top or left, and
/// content that changes its size keeps that edge where it is. It runs on real time, whatever the time scale.
///
/// Fields: `content` (by default the node named "content", else the last child), `direction` (vertical, horizontal or
/// both), `elastic` (whether it can be pulled past its ends), `inertia`, `wheelStep` (units a notch).
class ScrollView : public Component, public DragHandler, public ScrollHandler {
public:
    const Ref<Node>& GetContent() const { return content; }

    bool IsHorizontal() const { return Scrolls(kHorizontal); }
    bool IsVertical() const { return Scrolls(kVertical); }
    /// Along a direction that is switched off the content returns to its start.
    void SetHorizontal(bool scrolls) { SetDirections(scrolls, IsVertical()); }
    void SetVertical(bool scrolls) { SetDirections(IsHorizontal(), scrolls); }

    /// How far the window is from the content's left and top edges.
    Vec2 GetOffset() const;
    /// The offset at the far ends.
    Vec2 GetMaxOffset() const;
    /// Jumps there, or as near as the ends allow, and stops.
    void ScrollTo(Vec2 offset);
    void ScrollToStart() { ScrollTo({}); }

    /// Whether it is being dragged, glides, or has yet to spring back.
    bool IsMoving() const;

    void DeclareFields(Fields& fields) override;
    void OnInitializePotentialDrag(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    void OnScroll(const PointerEvent& event) override;

protected:
    void Awake() override;
    void OnDisable() override;
    void LateUpdate() override;

    Vec2 GetWindowSize() const;

private:
    struct Grab {
        int pointerId;
        Vec2 pointer;
        Vec2 offset;
    };

    /// Where the content was left, to tell a change of its size from a move by somebody else.
    struct Rest {
        Vec2 offset;
        Vec2 anchoredPosition;
    };

    bool Scrolls(Axis axis) const { return (ToInt(direction) >> axis & 1) != 0; }
    /// Zero along the axes that do not scroll.
    Vec2 Restricted(Vec2 vector) const;
    void SetDirections(bool horizontal, bool vertical);
    void MoveTo(Vec2 offset);
    Vec2 Clamped(Vec2 offset) const;
    Vec2 PointerOffset(const PointerEvent& event) const;
    void Glide(float seconds);

    Ref<Node> content;
    ScrollDirection direction = ScrollDirection::Vertical;
    bool elastic = true;
    bool inertia = true;
    float wheelStep = 60;

    std::optional<Grab> grab;
    Rest rest;
    Vec2 lastFrameOffset;
    Vec2 velocity;  // Of the offset, in units a second.
};

}  // namespace selvarn
