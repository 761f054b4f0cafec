/*
 * Provides what rows, columns and grids share: which children take part, how much room there is,
 * and how an offset becomes a position. Derived layouts get a start from `AlignedStart` and hand
 * each child to `Place`.
 */
#include "engine/widgets/layout/LayoutGroup.h"

#include "engine/scene/Fields.h"
#include "engine/widgets/layout/LayoutItem.h"

namespace selvarn {

void LayoutGroup::SetPadding(const Padding& value) {
    padding = value;
    MarkDirty();
}

void LayoutGroup::SetAlignment(Alignment value) {
    alignment = value;
    MarkDirty();
}

void LayoutGroup::DeclareFields(Fields& fields) {
    SizeFitter::DeclareFields(fields);
    fields.Add("padding", padding);
    fields.Add("align", alignment);
}

std::vector<Ref<Node>> LayoutGroup::GetItems() const {
    std::vector<Ref<Node>> items;
    for (const auto& child : GetNode()->ViewChildren()) {
        const LayoutItem* item = LayoutItem::Of(*child);
        if (child->IsActiveSelf() && !(item && item->IsIgnored())) items.emplace_back(child.get());
    }
    return items;
}

float LayoutGroup::GetRoom(Axis axis) const { return GetNode()->GetSize()[axis] - padding.Total()[axis]; }

float LayoutGroup::AlignedStart(float length, Axis axis) const {
    // Offsets run downwards while the fraction's y runs upwards, hence the `1 -`. With 100 units
    // to spare, y = 1 starts at 0 and y = 0.5 at 50. Content longer than the room gives a start of
    // zero or less.
    return (GetRoom(axis) - length) * (axis == kHorizontal ? alignment.fraction.x : 1 - alignment.fraction.y);
}

void LayoutGroup::Place(Node& child, Axis axis, float offset, float size) const {
    // A child that stretched with its parent would feed the parent's size back into it.
    Vec2 childSize = child.GetSize();
    // Only this axis changes; the other keeps the size read before the anchors are touched.
    childSize[axis] = size;
    if (child.GetAnchorMin() != child.GetAnchorMax()) child.SetAnchors({0, 1}, {0, 1});
    child.SetSize(childSize);

    const Rect inner = padding.Inside(GetNode()->GetRect());
    // An upper edge at 0, offset 10 and size 50 put the low edge at -60; a pivot of 0.5 then puts
    // the position at -35.
    const float lowEdge = axis == kHorizontal ? inner.min.x + offset : inner.max.y - offset - size;
    Vec2 position = child.GetLocalPosition();
    position[axis] = lowEdge + size * child.GetPivot()[axis];
    child.SetLocalPosition(position);
}

}  // namespace selvarn
