/*
 * Joins the engine's recycling list to the shared cell pools. The base class asks for cells, shows
 * entries in them and gives them back through the three overrides, which speak to a cell only by
 * messages.
 */
#include "client/ui/lists/RecyclingScrollList.h"

#include "client/ui/lists/RecyclingScrollCellPools.h"
#include "client/ui/lists/ScrollCell.h"
#include "engine/base/Log.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Node.h"

namespace selvarn {

SELVARN_COMPONENT(RecyclingScrollList);

void RecyclingScrollList::Fill(std::size_t count, std::vector<Value> args) {
    SetTotalCount(static_cast<int>(count));
    // Must come before the refill, because TakeCell sends these arguments to each cell it fetches.
    ScrollCellInitSendMessage(std::move(args));
    RefillCells();
}

void RecyclingScrollList::ScrollCellInitSendMessage(std::vector<Value> args) { cellArgs = std::move(args); }

void RecyclingScrollList::UpdateItemInfo() {
    for (const Ref<Node>& cell : GetContent()->GetChildren()) {
        if (cell) cell->Send(ScrollCell::kUpdateItemInfo, {});
    }
}

Ref<Node> RecyclingScrollList::GetItemByIndex(int index) const { return GetContent()->GetChild(index); }

Ref<Node> RecyclingScrollList::TakeCell() {
    const Ref<Node> cell = cellSource.TakeCell();
    cell->SetParent(GetContent());
    // ScrollCell reads the argument as a vector, so an unset value is replaced by one.
    if (cellArgs.IsNone()) cellArgs = std::vector<Value>{0};
    // A cell that fails is still the list's to place and to give back.
    Guarded([&] { cell->Send(ScrollCell::kInit, cellArgs); });
    return cell;
}

void RecyclingScrollList::ShowEntry(const Ref<Node>& cell, int entry) { cell->Send(ScrollCell::kIndex, entry); }

void RecyclingScrollList::ReturnCell(const Ref<Node>& cell) {
    // The cell can let go of its data while it is still in the list; a failure there does not keep
    // it from the pool.
    Guarded([&] { cell->Send(ScrollCell::kReturn, {}); });
    RecyclingScrollCellPools::ReturnCell(cell);
}

}  // namespace selvarn
