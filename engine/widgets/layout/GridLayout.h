#pragma once

#include "engine/widgets/layout/LayoutGroup.h"

namespace selvarn {

/// Gives its children equal cells and fills row after row; by default aligned top-left. The block of cells is aligned
/// as a whole, so a short last row starts under the first cell.
///
/// Fields: `cell` and `spacing` (each "x y"), `columns` (by default as many as fit) or else `rows`, and those of
/// `LayoutGroup`.
class GridLayout : public LayoutGroup {
public:
    GridLayout() : LayoutGroup({{0, 1}}) {}

    Vec2 GetCellSize() const { return cell; }
    void SetCellSize(Vec2 size);
    Vec2 GetSpacing() const { return spacing; }
    void SetSpacing(Vec2 value);
    /// 0 for as many as fit.
    void SetColumns(int count);

    float Measure(Axis axis) const override;
    void Arrange(Axis axis) override;
    void DeclareFields(Fields& fields) override;

private:
    int CountColumns(int itemCount) const;
    float BlockLength(int itemCount, Axis axis) const;

    Vec2 cell{100};
    Vec2 spacing;
    int columns = 0;
    int rows = 0;
};

/// How many cells fit side by side; at least one.
int CountFittingCells(float room, float cell, float spacing);

}  // namespace selvarn
