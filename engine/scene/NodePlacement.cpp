// The rectangle and the placement of a node. Sizes are kept current at once; world transforms when they are asked for.

#include "engine/scene/LayoutElement.h"
#include "engine/scene/Node.h"

namespace selvarn {
namespace {

/// Below a mirrored parent a turn appears reversed.
float Handedness(Vec2 scale) { return scale.x * scale.y < 0 ? -1.0f : 1.0f; }

}  // namespace

void Node::SetAnchors(Vec2 min, Vec2 max) {
    if (placement.anchorMin == min && placement.anchorMax == max) return;
    placement.anchorMin = min;
    placement.anchorMax = max;
    RefreshRect();
}

void Node::SetPivot(Vec2 pivot) {
    // A new pivot leaves the size as it was, so the flag keeps RefreshRect from stopping at its
    // size comparison.
    if (std::exchange(placement.pivot, pivot) != pivot) RefreshRect(true);
}

void Node::SetSizeDelta(Vec2 sizeDelta) {
    if (std::exchange(placement.sizeDelta, sizeDelta) != sizeDelta) RefreshRect();
}

// Inverts the sum in RefreshRect: with an anchor span of 100, a size of 120 is stored as a delta
// of 20.
void Node::SetSize(Vec2 newSize) { SetSizeDelta(newSize - GetAnchorSpan()); }

void Node::SetAnchoredPosition(Vec2 position) {
    if (std::exchange(placement.anchoredPosition, position) != position) InvalidateWorld();
}

void Node::SetWorldPosition(Vec2 position) { SetLocalPosition(parent ? parent->WorldToLocal(position) : position); }

void Node::SetLocalRotation(float degrees) {
    if (std::exchange(placement.rotation, degrees) != degrees) InvalidateWorld();
}

float Node::GetWorldRotation() const {
    if (!parent) return placement.rotation;
    return parent->GetWorldRotation() + Handedness(parent->GetWorldScale()) * placement.rotation;
}

void Node::SetWorldRotation(float degrees) {
    // Handedness is 1 or -1, so multiplying by it a second time undoes it. Below a mirrored parent
    // turned by 30, a world angle of 50 becomes a local -20, which GetWorldRotation reads back as
    // 30 + 20.
    SetLocalRotation(parent ? (degrees - parent->GetWorldRotation()) * Handedness(parent->GetWorldScale()) : degrees);
}

void Node::RotateAround(Vec2 worldPoint, float degrees) {
    SetWorldPosition(worldPoint + Rotated(GetWorldPosition() - worldPoint, degrees));
    SetWorldRotation(GetWorldRotation() + degrees);
}

void Node::SetLocalScale(Vec2 scale) {
    if (std::exchange(placement.scale, scale) != scale) InvalidateWorld();
}

Vec2 Node::GetWorldScale() const { return parent ? parent->GetWorldScale() * placement.scale : placement.scale; }

Vec2 Node::GetAnchorPoint() const {
    if (!parent) return {};
    // The pivot picks the point between the two anchors: 0.2 and 0.6 with a pivot of 0.5 give 0.4.
    return parent->GetRect().At(placement.anchorMin + (placement.anchorMax - placement.anchorMin) * placement.pivot);
}

Vec2 Node::GetAnchorSpan() const {
    return parent ? parent->size * (placement.anchorMax - placement.anchorMin) : Vec2();
}

void Node::RefreshRect(bool pivotChanged) {
    InvalidateWorld();
    const Vec2 newSize = GetAnchorSpan() + placement.sizeDelta;
    // The new size is stored before the children refresh, because their GetAnchorSpan reads it.
    // World transforms are already stale by now, even when the size turns out unchanged.
    if (std::exchange(size, newSize) == newSize && !pivotChanged) return;
    // By index, so that the loop survives a rect hook further down that adds a child here.
    for (std::size_t i = 0; i < children.size(); ++i) children[i]->RefreshRect();
    Notify(&Component::OnRectChanged);
    MarkLayoutDirty(*this);
}

void Node::InvalidateWorld() {
    // A stale node is taken to have only stale descendants, so the walk can end here.
    if (std::exchange(worldStale, true)) return;
    for (const auto& child : children) child->InvalidateWorld();
}

void Node::RefreshWorld() const {
    const Affine local = Affine::From(GetLocalPosition(), placement.rotation, placement.scale);
    localToWorld = parent ? parent->GetLocalToWorld() * local : local;
    worldStale = false;
}

}  // namespace selvarn
