#pragma once

#include <vector>

#include "engine/widgets/layout/SizeFitter.h"

namespace selvarn {

/// Places the active children of its node, in their order, from the top left. It goes by their sizes and ignores their
/// scales, so a child can pulse without pushing its neighbours.
///
/// Fields: `padding`, `align` (where the children lie in room that they do not fill), `fit` (none by default).
class LayoutGroup : public SizeFitter {
public:
    const Padding& GetPadding() const { return padding; }
    void SetPadding(const Padding& value);
    void SetAlignment(Alignment value);

    /// The room that the children and the padding need.
    virtual float Measure(Axis axis) const = 0;
    virtual void Arrange(Axis axis) = 0;

    void DeclareFields(Fields& fields) override;

protected:
    explicit LayoutGroup(Alignment alignment) : SizeFitter(Fit::None), alignment(alignment) {}

    void OnChildrenChanged() override { MarkDirty(); }

    /// The children that take part.
    std::vector<Ref<Node>> GetItems() const;
    /// The node's size without the padding.
    float GetRoom(Axis axis) const;
    /// The offset at which something of that length starts when it is aligned in the room.
    float AlignedStart(float length, Axis axis) const;
    /// Offsets run rightwards and downwards from the inner corner of the padding.
    void Place(Node& child, Axis axis, float offset, float size) const;

private:
    Padding padding;
    Alignment alignment;
};

}  // namespace selvarn
