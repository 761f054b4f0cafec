/*
 * Finds what a finger could reach by going through the draw order from the top down and trying a
 * few points of each graphic against the hit targets above it. A free point is credited to the
 * node that would receive the touch, so several graphics of one button give one entry. The points
 * hold only until the screen changes.
 */
#include "tools/driver/monkey/Reach.h"

#include <algorithm>
#include <optional>

#include "engine/input/PointerDispatcher.h"
#include "engine/render/DrawOrder.h"
#include "engine/render/Graphic.h"
#include "engine/scene/Node.h"
#include "engine/scene/Screen.h"
#include "tools/driver/Sight.h"

namespace selvarn {
namespace {

/// As parts of a graphic's rectangle: the middle first, and then places near the edges.
constexpr Vec2 kPlaces[] = {{0.5f, 0.5f},  {0.2f, 0.8f},  {0.8f, 0.8f},  {0.5f, 0.15f},  {0.03f, 0.5f},
                            {0.97f, 0.5f}, {0.5f, 0.97f}, {0.5f, 0.03f}, {0.03f, 0.97f}, {0.97f, 0.03f}};

// Points into the entries of the DrawOrder, so it must not outlive it.
struct Target {
    const DrawOrder::Entry* entry;
    Rect bounds;
};

// A press target wins; otherwise the nearest node upwards that handles drags. Null if there is
// neither.
Ref<Node> FindReceiver(Ref<Node> node) {
    if (const Ref<Node> pressed = PointerDispatcher::PressTargetOf(node)) return pressed;
    while (node && !node->FindComponent<DragHandler>()) node = node->GetParent();
    return node;
}

// Places are taken within the visible part: a graphic from -100 to 100 across is first tried at
// 50, not at 0. The graphic must itself be hit there, as its bounds alone may promise too much.
std::optional<Vec2> FindFreePoint(const DrawOrder& order, const Target& target, std::span<const Target> above) {
    const Rect inView = target.bounds.Intersection({{}, Screen::Size()});
    if (inView.IsEmpty()) return std::nullopt;
    for (const Vec2& place : kPlaces) {
        const Vec2 point = inView.At(place);
        const auto covers = [&](const Target& other) {
            return other.bounds.Contains(point) && order.Hits(*other.entry, point);
        };
        if (std::ranges::none_of(above, covers) && covers(target)) return point;
    }
    return std::nullopt;
}

}  // namespace

std::vector<Touchable> FindTouchables() {
    DrawOrder order;
    order.Collect();
    std::vector<Target> above;
    std::vector<Touchable> found;
    for (auto entry = order.GetEntries().rbegin(); entry != order.GetEntries().rend(); ++entry) {
        if (!entry->hittable || !entry->graphic->IsHitTarget()) continue;
        const Target target{&*entry, ScreenBounds(*entry->graphic->GetNode())};
        if (const auto point = FindFreePoint(order, target, above)) {
            const Ref<Node> receiver = FindReceiver(entry->graphic->GetNode());
            if (receiver && std::ranges::count(found, receiver, &Touchable::node) == 0) {
                found.push_back({receiver, *point});
            }
        }
        // Added even without a receiver, because it still keeps touches from what lies below.
        above.push_back(target);
        // Nothing beneath a veil can be reached.
        if (target.bounds.Contains(Vec2(1)) && target.bounds.Contains(Screen::Size() - Vec2(1)) &&
            entry->clip == DrawOrder::kUnclipped && order.Hits(*entry, Vec2(1))) {
            break;
        }
    }
    return found;
}

}  // namespace selvarn
