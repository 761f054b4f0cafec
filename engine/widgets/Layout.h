#pragma once

#include <vector>

#include "engine/base/Ref.h"
#include "engine/base/Service.h"

namespace selvarn {

class Node;

/// Runs the rows, columns, grids and size fitters: once a frame, and only where something has changed.
class Layout : public Service<Layout> {
public:
    /// Makes all sizes and positions at and below the node valid now instead of at the end of the frame.
    static void RebuildImmediate(const Ref<Node>& node);

    /// Has the layout that the node is part of rebuilt at the end of the frame.
    static void MarkDirty(Node& node);

    void RebuildDirty();

private:
    std::vector<Ref<Node>> dirty;
    const Node* rebuilding = nullptr;
};

}  // namespace selvarn
