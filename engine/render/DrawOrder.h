#pragma once

#include <span>
#include <vector>

#include "engine/base/Math.h"
#include "engine/base/lifetime/Ref.h"

namespace selvarn {

class Graphic;
class Image;
class Mask;
class Node;

/// The scene's shown graphics from back to front, each with what its ancestors do to it. Drawing and hit-testing both
/// read this, so what is seen on top is what is hit. It is good until the scene next changes.
class DrawOrder {
public:
    static constexpr int kUnclipped = -1;

    /// What a mask leaves of the screen.
    struct Clip {
        /// In screen pixels, already cut by the masks around it.
        Rect bounds;
        const Node* node;
        const Mask* mask;
        /// The image whose shape it has, or null for the node's rectangle.
        const Image* shape;
        /// The mask around it, as an index into `GetClips`.
        int outer;
    };

    struct Entry {
        Graphic* graphic;
        /// The product of its groups' alphas.
        float alpha;
        int sortingOrder;
        /// An index into `GetClips`.
        int clip;
        /// False where a group lets the pointer through.
        bool hittable;
    };

    /// The hit targets under a screen point, top first.
    static std::vector<Ref<Graphic>> GraphicsAt(Vec2 screenPoint);

    /// Walks the scene as it is now.
    void Collect();

    std::span<const Entry> GetEntries() const { return entries; }
    /// The graphics of revealing canvases, which are not among the entries.
    std::span<const Entry> GetReveals() const { return reveals; }
    std::span<const Clip> GetClips() const { return clips; }

    /// Whether a pointer there would hit the entry, were nothing above it.
    bool Hits(const Entry& entry, Vec2 screenPoint) const;

private:
    struct Inherited;

    void Visit(const Node& node, Inherited inherited);
    int AddClip(const Node& node, const Mask& mask, int outer);

    Affine worldToScreen;
    std::vector<Entry> entries;
    std::vector<Entry> reveals;
    std::vector<Clip> clips;
};

}  // namespace selvarn
