#pragma once

#include <deque>

#include "engine/widgets/ScrollView.h"

namespace selvarn {

/// A scrolling list or grid of equal cells, of which only those in view exist. They are the content's children, in the
/// order of their entries. A subclass says where cells come from and what they show.
///
/// Fields: `cell` (the room of one, "width height"; by default the size of the first cell made), `spacing` ("x y"),
/// `padding`, `lanes` (the columns of a vertical list, the rows of a horizontal one; by default as many as fit), and
/// those of `ScrollView`. The lanes are centred, and each cell in its room.
class RecyclingList : public ScrollView {
public:
    int GetTotalCount() const { return totalCount; }
    /// The cells follow at the end of the frame, or at `RefillCells`. Those that stay are not told anything.
    void SetTotalCount(int count);

    /// Gives all cells back, jumps to the entry, and makes the cells in view anew.
    void RefillCells(int firstEntry = 0);

    /// The entry of the content's first child.
    int GetFirstEntry() const { return first; }

    void DeclareFields(Fields& fields) override;

protected:
    /// A shown cell, as the last child of the content.
    virtual Ref<Node> TakeCell() = 0;
    virtual void ShowEntry(const Ref<Node>& cell, int entry) = 0;
    /// Takes the cell out of the content.
    virtual void ReturnCell(const Ref<Node>& cell) = 0;

    void Awake() override;
    void LateUpdate() override;

private:
    Axis Along() const { return IsHorizontal() ? kHorizontal : kVertical; }
    Axis Across() const { return IsHorizontal() ? kVertical : kHorizontal; }
    int CountLanes() const;
    float LineStart(int line) const;

    void SizeContent();
    void MatchCellsToView();
    void KeepOnly(int begin, int end);
    Ref<Node> MakeCell(int entry, int siblingIndex);
    void Place(Node& cell, int entry) const;

    Vec2 cellSize;
    Vec2 spacing;
    Padding padding;
    int lanes = 0;

    int totalCount = 0;
    int first = 0;
    std::deque<Ref<Node>> cells;  // Of the entries from `first` on.
};

}  // namespace selvarn
