#pragma once

#include <string>

#include "client/assets/eABType.h"
#include "engine/base/lifetime/Ref.h"

namespace selvarn {

class Node;

/// The spare cells of all recycling lists: one pool for each cell template, named after it.
class RecyclingScrollCellPools {
public:
    RecyclingScrollCellPools() = delete;

    static bool HasPool(const std::string& name);
    /// Makes the pool with `size` cells, unless it exists. Throws when the template is not loaded.
    static void InitPool(eABType kind, const std::string& name, int size);

    /// An active cell. A pool that has run out doubles first.
    static Ref<Node> TakeCell(const std::string& name);
    /// A cell whose pool has been forgotten meanwhile is destroyed.
    static void ReturnCell(const Ref<Node>& cell);

    /// Forgets every pool, at a change of scene. It destroys no cell; the spare ones go when a pool is next made.
    static void ClearPool();
};

}  // namespace selvarn
