#pragma once

#include <string>

#include "client/assets/eABType.h"
#include "engine/base/lifetime/Ref.h"

namespace selvarn {

class Node;

/// Says which template a recycling list's cells are made from, and fetches them from its pool.
class RecyclingScrollCellSource {
public:
    /// Before the list makes any cell. `size` is how many cells a new pool starts with.
    void SetInfo(eABType kind, std::string name, int size);

    /// An active cell. The pool is made at the first request, and again after a change of scene.
    Ref<Node> TakeCell() const;

private:
    eABType kind = eABType::None;
    std::string name;
    int size = 0;
};

}  // namespace selvarn
