#pragma once

#include <vector>

#include "engine/base/Service.h"
#include "engine/base/lifetime/Ref.h"
#include "engine/scene/Component.h"
#include "engine/scene/LayoutElement.h"
#include "engine/widgets/layout/Spacing.h"

namespace selvarn {

/// Runs the rows, columns, grids and size fitters: at the end of a frame, and only where something has changed.
/// All widths of a tree are settled before its heights, since the height of a text depends on its width.
class Layout : public Service<Layout> {
public:
    /// Makes all sizes and positions at and below the node valid now. The node itself may be hidden.
    static void RebuildImmediate(const Ref<Node>& node);

    /// How much room the node would like: what its `LayoutItem` says, else its layout, else its text or image, else
    /// what it has.
    static float PreferredSize(const Node& node, Axis axis);

    void RebuildDirty();

private:
    friend class LayoutController;

    void MarkDirty(Node& node);

    std::vector<Ref<Node>> dirty;
    const Node* rebuilding = nullptr;
};

/// A component that `Layout` runs.
class LayoutController : public Component, public LayoutListener {
public:
    void OnLayoutDirty() override;

protected:
    void OnEnable() override { MarkDirty(); }
    void OnDisable() override { MarkDirty(); }

    /// For whatever changes the outcome. Sizes, texts and sprites report themselves.
    void MarkDirty() const { MarkLayoutDirty(*GetNode()); }
};

}  // namespace selvarn
