/*
 * Lists the scene's graphics in the order they are drawn, and finds those under a point. Collect
 * walks the tree from the root, parents before children, and Visit hands each child a copy of what
 * it inherits, so siblings do not affect each other. Masks become clips that point to their outer
 * clip by index. GraphicsAt collects a list of its own and puts each entry to Hits.
 */
#include "engine/render/DrawOrder.h"

#include <algorithm>

#include "engine/render/Image.h"
#include "engine/render/canvas/Canvas.h"
#include "engine/render/canvas/CanvasGroup.h"
#include "engine/render/canvas/Mask.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Screen.h"

namespace selvarn {
namespace {

/// Where a mask's picture is fainter than this, what it clips cannot be hit.
constexpr float kShapeHitAlpha = 0.1f;

Visual* LiveVisual(Component& component) { return component.IsActiveAndEnabled() ? component.AsVisual() : nullptr; }

}  // namespace

/// What a node hands down to its children.
struct DrawOrder::Inherited {
    // Null until a canvas is met; graphics outside any canvas are left out.
    const Canvas* canvas = nullptr;
    bool revealing = false;
    float alpha = 1;
    bool hittable = true;
    int clip = kUnclipped;
};

std::vector<Ref<Graphic>> DrawOrder::GraphicsAt(Vec2 screenPoint) {
    DrawOrder order;
    order.Collect();
    std::vector<Ref<Graphic>> found;
    // Backwards, so that the topmost graphic comes first. Those that reveal are not searched.
    for (auto entry = order.entries.rbegin(); entry != order.entries.rend(); ++entry) {
        if (order.Hits(*entry, screenPoint)) found.emplace_back(entry->graphic);
    }
    return found;
}

void DrawOrder::Collect() {
    worldToScreen = Screen::GetWorldToScreen();
    entries.clear();
    reveals.clear();
    clips.clear();
    Visit(Scene::Get().GetRoot(), {});
    // The sort must be stable to keep the order of the tree among equals: 0, 5, 0 becomes 0, 0, 5
    // with both zeros in their old order.
    if (!std::ranges::is_sorted(entries, {}, &Entry::sortingOrder)) {
        std::ranges::stable_sort(entries, {}, &Entry::sortingOrder);
    }
}

void DrawOrder::Visit(const Node& node, Inherited inherited) {
    const Mask* mask = nullptr;
    // All components are read before any graphic is listed, so a group or mask counts wherever it
    // stands on the node.
    for (const auto& component : node.ViewComponents()) {
        const Visual* visual = LiveVisual(*component);
        if (!visual) continue;
        switch (visual->GetRole()) {
            case Visual::Role::Canvas:
                inherited.canvas = static_cast<const Canvas*>(visual);
                inherited.revealing |= inherited.canvas->IsRevealing();
                // A canvas leaves the masks around it, but keeps the alpha and the revealing it
                // inherits.
                inherited.clip = kUnclipped;
                break;
            case Visual::Role::Group:
                inherited.alpha *= static_cast<const CanvasGroup*>(visual)->GetAlpha();
                inherited.hittable &= static_cast<const CanvasGroup*>(visual)->BlocksHits();
                break;
            case Visual::Role::Mask:
                mask = static_cast<const Mask*>(visual);
                break;
            case Visual::Role::Graphic:
                break;
        }
    }

    for (const auto& component : node.ViewComponents()) {
        Visual* visual = LiveVisual(*component);
        if (!visual || visual->GetRole() != Visual::Role::Graphic || !inherited.canvas) continue;
        // A mask that hides its own graphic leaves it in the list with alpha 0: it is not drawn,
        // but can still be hit.
        const float alpha = mask && !mask->ShowsGraphic() ? 0 : inherited.alpha;
        (inherited.revealing ? reveals : entries)
            .push_back({static_cast<Graphic*>(visual), alpha, inherited.canvas->GetSortingOrder(), inherited.clip,
                        inherited.hittable});
    }

    // Only after the node's own graphics, as a mask clips the children alone.
    if (mask) inherited.clip = AddClip(node, *mask, inherited.clip);
    for (const auto& child : node.ViewChildren()) {
        if (child->IsActiveSelf()) Visit(*child, inherited);
    }
}

int DrawOrder::AddClip(const Node& node, const Mask& mask, int outer) {
    const Image* shape = mask.IsShaped() ? node.FindComponent<Image>() : nullptr;
    // Without a live picture the mask falls back on the node's rectangle.
    if (shape && (!shape->IsEnabled() || !shape->GetSprite())) shape = nullptr;

    const Rect rect = shape ? shape->GetPictureRect() : node.GetRect();
    // An empty rectangle gives empty bounds, which hide everything below the mask.
    Rect bounds = rect.IsEmpty() ? Rect() : (worldToScreen * node.GetLocalToWorld()).Bounds(rect);
    if (outer != kUnclipped) bounds = bounds.Intersection(clips[outer].bounds);
    clips.push_back({bounds, &node, &mask, shape, outer});
    return static_cast<int>(clips.size()) - 1;
}

bool DrawOrder::Hits(const Entry& entry, Vec2 screenPoint) const {
    if (!entry.hittable || !entry.graphic->IsHitTarget()) return false;
    const Vec2 point = worldToScreen.Inverse().Apply(screenPoint);
    const Node& node = *entry.graphic->GetNode();
    // At scale 0 every point would map onto the pivot.
    if (node.GetLocalToWorld().Determinant() == 0 || !entry.graphic->Contains(node.WorldToLocal(point))) return false;

    // The point must lie within every mask up to the outermost.
    for (int index = entry.clip; index != kUnclipped; index = clips[index].outer) {
        const Clip& clip = clips[index];
        const Vec2 local = clip.node->WorldToLocal(point);
        // The rectangle is tested in the mask's own space, since the bounds of a turned mask also
        // take in the corners around it.
        if (clip.bounds.IsEmpty() || !clip.node->GetRect().Contains(local)) return false;
        if (clip.shape && clip.shape->GetAlphaAt(local) < kShapeHitAlpha) return false;
    }
    return true;
}

}  // namespace selvarn
