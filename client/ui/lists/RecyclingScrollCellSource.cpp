/*
 * Holds the kind, name and starting size of a cell template, and hands requests on to the shared
 * pools.
 */
#include "client/ui/lists/RecyclingScrollCellSource.h"

#include "client/ui/lists/RecyclingScrollCellPools.h"

namespace selvarn {

void RecyclingScrollCellSource::SetInfo(eABType cellKind, std::string cellName, int poolSize) {
    kind = cellKind;
    name = std::move(cellName);
    size = poolSize;
}

Ref<Node> RecyclingScrollCellSource::TakeCell() const {
    if (name.empty()) throw Error("a recycling list needs a cell template before it can show anything");
    // Returns at once while the pool exists, so it can precede each request.
    RecyclingScrollCellPools::InitPool(kind, name, size);
    return RecyclingScrollCellPools::TakeCell(name);
}

}  // namespace selvarn
