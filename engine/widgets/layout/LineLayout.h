#pragma once

#include "engine/widgets/layout/LayoutGroup.h"

namespace selvarn {

/// What size a row or a column gives its children: the one they have, the one they would like, or all the room there
/// is (which along the line they share equally).
SELVARN_ENUM(ChildSize, Own, Content, Fill);

/// Puts its children one after another.
///
/// Fields: `spacing`, `childWidth` and `childHeight` (own, content or fill), and those of `LayoutGroup`.
class LineLayout : public LayoutGroup {
public:
    float GetSpacing() const { return spacing; }
    void SetSpacing(float value);
    void SetChildSizes(ChildSize width, ChildSize height);

    float Measure(Axis axis) const override;
    void Arrange(Axis axis) override;
    void DeclareFields(Fields& fields) override;

protected:
    LineLayout(Axis along, Alignment alignment) : LayoutGroup(alignment), along(along) {}

private:
    float WantedSize(const Node& child, Axis axis) const;
    void ArrangeAlong();
    void ArrangeAcross(Axis axis);

    Axis along;
    float spacing = 0;
    ChildSize childSizes[2] = {ChildSize::Own, ChildSize::Own};
};

/// From left to right; by default aligned left.
class RowLayout : public LineLayout {
public:
    RowLayout() : LineLayout(kHorizontal, {{0, 0.5f}}) {}
};

/// From top to bottom; by default aligned top.
class ColumnLayout : public LineLayout {
public:
    ColumnLayout() : LineLayout(kVertical, {{0.5f, 1}}) {}
};

}  // namespace selvarn
