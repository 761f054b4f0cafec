/*
 * Passes word of a changed layout wish up the tree, from a node through its ancestors, until one
 * has no listener.
 */
#include "engine/scene/LayoutElement.h"

#include "engine/scene/Node.h"

namespace selvarn {
namespace {

/// False when the node has no listener.
bool TellListeners(const Node& node) {
    bool told = false;
    for (const auto& component : node.ViewComponents()) {
        if (auto* listener = dynamic_cast<LayoutListener*>(component.get())) {
            listener->OnLayoutDirty();
            told = true;
        }
    }
    return told;
}

}  // namespace

void MarkLayoutDirty(const Node& node) {
    // The result is ignored, so the parent hears of it even when `node` itself has no listener.
    TellListeners(node);
    Ref<Node> ancestor = node.GetParent();
    while (ancestor && TellListeners(*ancestor)) ancestor = ancestor->GetParent();
}

}  // namespace selvarn
