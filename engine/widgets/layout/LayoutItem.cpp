/*
 * Holds a node's exceptions to layout, which other layout code reads through `Of`. Enabling,
 * disabling or `SetIgnored` marks the layout dirty, since each can change the outcome.
 */
#include "engine/widgets/layout/LayoutItem.h"

#include <algorithm>

#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Fields.h"
#include "engine/scene/LayoutElement.h"

namespace selvarn {

SELVARN_COMPONENT(LayoutItem);

const LayoutItem* LayoutItem::Of(const Node& node) {
    const auto* item = node.FindComponent<LayoutItem>();
    // A disabled item counts as none, so its limits and its `ignore` have no effect.
    return item && item->IsEnabled() ? item : nullptr;
}

void LayoutItem::SetIgnored(bool value) {
    if (std::exchange(ignore, value) != value) MarkLayoutDirty(*GetNode());
}

float LayoutItem::Constrain(float size, Axis axis) const {
    // The minimum is applied last and wins over a smaller maximum: size 500 with maximum 300 and
    // minimum 400 gives 400.
    return std::max(maxSize[axis] > 0 ? std::min(size, maxSize[axis]) : size, minSize[axis]);
}

void LayoutItem::DeclareFields(Fields& fields) {
    Component::DeclareFields(fields);
    fields.Add("ignore", ignore);
    fields.Add("minSize", minSize);
    fields.Add("maxSize", maxSize);
    fields.Add("grow", grow);
}

void LayoutItem::OnEnable() { MarkLayoutDirty(*GetNode()); }

void LayoutItem::OnDisable() { MarkLayoutDirty(*GetNode()); }

}  // namespace selvarn
