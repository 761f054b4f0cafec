/*
 * Sets a node's width, height or both to its preferred size, one axis for each call to `Apply`.
 */
#include "engine/widgets/layout/SizeFitter.h"

#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Fields.h"

namespace selvarn {

SELVARN_COMPONENT(SizeFitter);

void SizeFitter::SetFit(Fit value) {
    fit = value;
    MarkDirty();
}

bool SizeFitter::Fits(Axis axis) const {
    return fit == Fit::Both || fit == (axis == kHorizontal ? Fit::Width : Fit::Height);
}

void SizeFitter::Apply(Axis axis) {
    // `Layout` calls this for both axes; an axis that isn't fitted keeps its size.
    if (!Fits(axis)) return;
    Vec2 size = GetNode()->GetSize();
    size[axis] = Layout::PreferredSize(*GetNode(), axis);
    GetNode()->SetSize(size);
}

void SizeFitter::DeclareFields(Fields& fields) {
    LayoutController::DeclareFields(fields);
    fields.Add("fit", fit);
}

}  // namespace selvarn
