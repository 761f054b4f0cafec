/*
 * Lays items out in equal cells, one axis at a time. `CountColumns` settles the shape of the grid,
 * `BlockLength` its extent, and both `Measure` and `Arrange` build on them. When columns are
 * chosen by fit, the count depends on the node's current width, so the width must be settled
 * before the vertical pass.
 */
#include "engine/widgets/layout/GridLayout.h"

#include <algorithm>

#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Fields.h"

namespace selvarn {

SELVARN_COMPONENT(GridLayout);

void GridLayout::SetCellSize(Vec2 size) {
    cell = size;
    MarkDirty();
}

void GridLayout::SetSpacing(Vec2 value) {
    spacing = value;
    MarkDirty();
}

void GridLayout::SetColumns(int count) {
    columns = count;
    MarkDirty();
}

float GridLayout::Measure(Axis axis) const {
    return BlockLength(static_cast<int>(GetItems().size()), axis) + GetPadding().Total()[axis];
}

void GridLayout::Arrange(Axis axis) {
    const auto items = GetItems();
    const int count = static_cast<int>(items.size());
    const int perRow = CountColumns(count);
    const float start = AlignedStart(BlockLength(count, axis), axis);
    for (int i = 0; i < count; ++i) {
        // With three columns, item 4 lands in column 1 of row 1, counting from 0.
        const int place = axis == kHorizontal ? i % perRow : i / perRow;
        Place(*items[i], axis, start + static_cast<float>(place) * (cell[axis] + spacing[axis]), cell[axis]);
    }
}

void GridLayout::DeclareFields(Fields& fields) {
    LayoutGroup::DeclareFields(fields);
    fields.Add("cell", cell);
    fields.Add("spacing", spacing);
    fields.Add("columns", columns);
    fields.Add("rows", rows);
}

int GridLayout::CountColumns(int itemCount) const {
    if (columns > 0) return columns;
    // Rounds up, so 7 items in 2 rows need 4 columns. At least one, because callers divide by the
    // result.
    if (rows > 0) return std::max((itemCount + rows - 1) / rows, 1);
    return CountFittingCells(GetRoom(kHorizontal), cell.x, spacing.x);
}

float GridLayout::BlockLength(int itemCount, Axis axis) const {
    if (itemCount == 0) return 0;
    const int perRow = CountColumns(itemCount);
    // Two items in a grid of five columns make a block two cells wide, and it is that block which
    // gets aligned.
    const int cells = axis == kHorizontal ? std::min(perRow, itemCount) : (itemCount + perRow - 1) / perRow;
    return static_cast<float>(cells) * (cell[axis] + spacing[axis]) - spacing[axis];
}

int CountFittingCells(float room, float cell, float spacing) {
    constexpr float kSlack = 0.01f;  // An exact fit must not be lost to rounding.
    constexpr float kMost = 10000;
    if (cell + spacing <= 0) return 1;
    // The last cell needs no spacing after it, hence the added one: room 320, cells of 100 and
    // spacing 10 give 330 / 110 = 3. Clamping comes before the cast, since a float too large for
    // an `int` has no defined result.
    return static_cast<int>(std::clamp((room + spacing + kSlack) / (cell + spacing), 1.0f, kMost));
}

}  // namespace selvarn
