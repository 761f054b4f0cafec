/*
 * Keeps cells for reuse in pools that live in the app's state. A cell is spare as long as it is a
 * child of its pool's hidden shelf: TakeCell lifts it off, ReturnCell puts it back. ClearPool only
 * empties the map and remembers the shelves, which the next InitPool that makes a pool destroys.
 */
#include "client/ui/lists/RecyclingScrollCellPools.h"

#include <algorithm>
#include <map>
#include <vector>

#include "client/assets/KLoad.h"
#include "engine/base/Lists.h"
#include "engine/base/lifetime/AppState.h"
#include "engine/bundle/Template.h"
#include "engine/scene/Node.h"

namespace selvarn {
namespace {

struct CellPool {
    Shared<Template> plan;
    /// Hidden; its children are the spare cells.
    Ref<Node> shelf;
    /// Spare or in use. Those in use may be destroyed with their list.
    std::vector<Ref<Node>> cells;
};

struct CellPools {
    std::map<std::string, CellPool> byName;
    std::vector<Ref<Node>> forgottenShelves;
};

CellPools& Pools() { return AppState<CellPools>::Get(); }

void Grow(CellPool& pool, int count) {
    for (int i = 0; i < count; ++i) pool.cells.push_back(pool.plan->Instantiate(pool.shelf));
}

}  // namespace

bool RecyclingScrollCellPools::HasPool(const std::string& name) { return Pools().byName.contains(name); }

void RecyclingScrollCellPools::InitPool(eABType kind, const std::string& name, int size) {
    if (HasPool(name)) return;
    const Shared<Template> plan = KLoad::LoadGo(kind, name);
    if (!plan) throw Error("there is no cell template {} in {}", name, EnumName(kind));

    for (const Ref<Node>& shelf : std::exchange(Pools().forgottenShelves, {})) {
        // A shelf may have been destroyed in the meantime, so its reference is tested first.
        if (shelf) shelf->Destroy();
    }
    const Ref<Node> shelf = Node::Create(name + "Cells");
    // Hidden before it is filled, so that new cells do not show.
    shelf->SetActive(false);
    Grow(Pools().byName[name] = {plan, shelf, {}}, size);
}

Ref<Node> RecyclingScrollCellPools::TakeCell(const std::string& name) {
    if (!HasPool(name)) throw Error("there is no pool of the cell {}", name);
    CellPool& pool = Pools().byName[name];
    if (pool.shelf->GetChildCount() == 0) {
        // Dead cells are dropped first, so that only living ones count for the doubling: of 5
        // cells with 2 destroyed, 3 remain and 3 are added. The minimum of 1 serves a pool that
        // has none left.
        std::erase_if(pool.cells, [](const Ref<Node>& cell) { return !cell; });
        Grow(pool, std::max(static_cast<int>(pool.cells.size()), 1));
    }
    const Ref<Node> cell = pool.shelf->GetChild(pool.shelf->GetChildCount() - 1);
    cell->SetParent({});
    cell->SetActive(true);
    return cell;
}

void RecyclingScrollCellPools::ReturnCell(const Ref<Node>& cell) {
    for (const auto& [name, pool] : Pools().byName) {
        // Looks for the cell itself, not a name: a cell from before ClearPool is not in a newer
        // pool of the same name, and so is destroyed.
        if (!Contains(pool.cells, cell)) continue;
        cell->SetParent(pool.shelf);
        return;
    }
    cell->DestroyImmediate();
}

void RecyclingScrollCellPools::ClearPool() {
    for (const auto& [name, pool] : std::exchange(Pools().byName, {})) Pools().forgottenShelves.push_back(pool.shelf);
}

}  // namespace selvarn
