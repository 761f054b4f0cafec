/*
 * Collects nodes whose layout has changed and rebuilds them from the top down. `MarkDirty` queues
 * nodes, `RebuildDirty` drains the queue in rounds, and `RebuildImmediate` runs one pass for each
 * axis over a subtree. In a pass, a node first takes its own size, then places its children, then
 * descends into them. `rebuilding` holds the root of the running pass, so that marks from within
 * it are dropped.
 */
#include "engine/widgets/layout/Layout.h"

#include <unordered_set>

#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "engine/scene/Node.h"
#include "engine/widgets/layout/LayoutGroup.h"
#include "engine/widgets/layout/LayoutItem.h"
#include "engine/widgets/layout/SizeFitter.h"

namespace selvarn {
namespace {

/// A rebuild may dirty layouts above it, and a component may react to its new size. What still changes after this
/// many rounds waits for the next frame.
constexpr int kMostRounds = 8;

// Returns the first enabled match. The cast also finds derived types, so a search for a
// `SizeFitter` can return a row or a grid.
template <class T>
T* FindEnabled(const Node& node) {
    for (const auto& component : node.ViewComponents()) {
        if (auto* typed = dynamic_cast<T*>(component.get()); typed && component->IsEnabled()) return typed;
    }
    return nullptr;
}

void Arrange(const Ref<Node>& node, Axis axis) {
    if (auto* fitter = FindEnabled<SizeFitter>(*node)) fitter->Apply(axis);
    if (auto* group = FindEnabled<LayoutGroup>(*node)) group->Arrange(axis);
    for (const Ref<Node>& child : node->GetChildren()) {
        if (child && child->IsActiveSelf()) Arrange(child, axis);
    }
}

bool HasAncestorAmong(const Node& node, const std::unordered_set<const Node*>& nodes) {
    for (Ref<Node> above = node.GetParent(); above; above = above->GetParent()) {
        if (nodes.contains(above.Get())) return true;
    }
    return false;
}

}  // namespace

void Layout::RebuildImmediate(const Ref<Node>& node) {
    // The previous root is put back afterwards, so a rebuild started inside another one doesn't
    // end the outer one's protection.
    const Node* outer = std::exchange(Get().rebuilding, &*node);
    Guarded([&] {
        Arrange(node, kHorizontal);
        Arrange(node, kVertical);
    });
    Get().rebuilding = outer;
}

float Layout::PreferredSize(const Node& node, Axis axis) {
    const LayoutItem* item = LayoutItem::Of(node);
    // Negative means no answer yet. An element that reports a negative size also falls back to the
    // node's present size.
    float size = -1;
    if (const auto* group = FindEnabled<LayoutGroup>(node)) {
        size = group->Measure(axis);
    } else if (auto* element = FindEnabled<LayoutElement>(node)) {
        size = axis == kHorizontal ? element->GetPreferredWidth() : element->GetPreferredHeight();
    }
    if (size < 0) size = node.GetSize()[axis];
    // Limits come last and hold for every source: a text that would like 340 with a maximum of 300
    // gets 300.
    return item ? item->Constrain(size, axis) : size;
}

void Layout::RebuildDirty() {
    for (int round = 0; round < kMostRounds && !dirty.empty(); ++round) {
        // Taking the whole list leaves `dirty` free to collect marks made during this round, which
        // the next round handles.
        auto nodes = std::exchange(dirty, {});
        std::erase_if(nodes, [](const Ref<Node>& node) { return !node || !node->IsActiveInHierarchy(); });
        std::unordered_set<const Node*> all;
        for (const Ref<Node>& node : nodes) all.insert(node.Get());
        for (const Ref<Node>& node : nodes) {
            // A dirty ancestor's rebuild covers this node too. The pointers in `all` are only
            // compared, never followed.
            if (node && !HasAncestorAmong(*node, all)) RebuildImmediate(node);
        }
    }
}

void Layout::MarkDirty(Node& node) {
    // The pass changes sizes below its root itself; queueing those changes would cause another
    // rebuild each time.
    if (rebuilding && node.IsWithin(*rebuilding)) return;
    if (!Contains(dirty, &node)) dirty.emplace_back(&node);
}

void LayoutController::OnLayoutDirty() {
    if (IsActiveAndEnabled()) Layout::Get().MarkDirty(*GetNode());
}

}  // namespace selvarn
