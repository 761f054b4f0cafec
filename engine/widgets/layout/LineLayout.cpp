/*
 * Lines children up along one axis and aligns them one by one across it. `Measure` and `Arrange`
 * both take sizes from `WantedSize`, except that `Arrange` stretches children that grow or fill.
 * Along the line it collects the least sizes, shares out the spare room, and only then places the
 * children, as alignment needs the final length.
 */
#include "engine/widgets/layout/LineLayout.h"

#include <algorithm>

#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Fields.h"
#include "engine/widgets/layout/LayoutItem.h"

namespace selvarn {

SELVARN_COMPONENT(RowLayout);
SELVARN_COMPONENT(ColumnLayout);

namespace {

float GrowOf(const Node& child) {
    const LayoutItem* item = LayoutItem::Of(child);
    return item ? item->GetGrow() : 0;
}

float Constrain(const Node& child, float size, Axis axis) {
    const LayoutItem* item = LayoutItem::Of(child);
    return item ? item->Constrain(size, axis) : size;
}

}  // namespace

void LineLayout::SetSpacing(float value) {
    spacing = value;
    MarkDirty();
}

void LineLayout::SetChildSizes(ChildSize width, ChildSize height) {
    childSizes[kHorizontal] = width;
    childSizes[kVertical] = height;
    MarkDirty();
}

float LineLayout::Measure(Axis axis) const {
    const auto items = GetItems();
    float length = 0;
    for (const Ref<Node>& child : items) {
        const float size = WantedSize(*child, axis);
        // Along the line sizes add up, each with a spacing whose last one is taken off below;
        // across it the largest child counts. Three children of 50 with spacing 10 measure 170
        // along and 50 across, before padding.
        length = axis == along ? length + size + spacing : std::max(length, size);
    }
    if (axis == along && !items.empty()) length -= spacing;
    return length + GetPadding().Total()[axis];
}

void LineLayout::Arrange(Axis axis) { axis == along ? ArrangeAlong() : ArrangeAcross(axis); }

void LineLayout::DeclareFields(Fields& fields) {
    LayoutGroup::DeclareFields(fields);
    fields.Add("spacing", spacing);
    fields.Add("childWidth", childSizes[kHorizontal]);
    fields.Add("childHeight", childSizes[kVertical]);
}

float LineLayout::WantedSize(const Node& child, Axis axis) const {
    const auto* fitter = child.FindComponent<SizeFitter>();
    const bool fitsItself = fitter && fitter->IsEnabled() && fitter->Fits(axis);
    // A child's own fitter runs only after its parent has placed it, so its present size may be
    // out of date. Asking for the preferred size gives the one that the fitter will set.
    if (fitsItself || childSizes[axis] != ChildSize::Own) return Layout::PreferredSize(child, axis);
    return Constrain(child, child.GetSize()[axis], axis);
}

void LineLayout::ArrangeAlong() {
    const auto items = GetItems();
    if (items.empty()) return;

    // A growing child starts from its least size, not from the one that the last rebuild gave it.
    std::vector<float> sizes;
    std::vector<float> shares;
    float length = spacing * static_cast<float>(items.size() - 1);
    float allShares = 0;
    for (const Ref<Node>& child : items) {
        float share = GrowOf(*child);
        // An explicit `grow` takes precedence; filling children without one count as 1.
        if (share <= 0 && childSizes[along] == ChildSize::Fill) share = 1;
        allShares += shares.emplace_back(share);
        length += sizes.emplace_back(share > 0 ? Constrain(*child, 0, along) : WantedSize(*child, along));
    }
    // Never negative, so in a crowded line growing children keep their least size and the line
    // overflows.
    const float spare = std::max(GetRoom(along) - length, 0.0f);
    for (std::size_t i = 0; i < items.size(); ++i) {
        if (shares[i] <= 0) continue;
        // With room 420, spacing 10, a fixed child of 100 and two without limits that grow by 1
        // and 2, the length starts at 120. The spare 300 is split into 100 and 200.
        const float grown = Constrain(*items[i], sizes[i] + spare * shares[i] / allShares, along);
        // Adds only the growth. Room that a child's maximum keeps it from taking is not shared out
        // again; it stays spare for the alignment.
        length += grown - std::exchange(sizes[i], grown);
    }

    float offset = AlignedStart(length, along);
    for (std::size_t i = 0; i < items.size(); ++i) {
        Place(*items[i], along, offset, sizes[i]);
        offset += sizes[i] + spacing;
    }
}

void LineLayout::ArrangeAcross(Axis axis) {
    for (const Ref<Node>& child : GetItems()) {
        const float size =
            childSizes[axis] == ChildSize::Fill ? Constrain(*child, GetRoom(axis), axis) : WantedSize(*child, axis);
        // Each child is aligned by its own size, so children of different heights in a row can be
        // centred separately.
        Place(*child, axis, AlignedStart(size, axis), size);
    }
}

}  // namespace selvarn
