#pragma once

#include <span>

#include "engine/base/Color.h"
#include "engine/base/Math.h"
#include "engine/render/Material.h"

namespace selvarn {

class Sprite;
class Texture;

/// What a graphic draws into. Shapes are in the space of the graphic's node, and later ones lie over earlier ones.
/// Their colours are multiplied by the graphic's. A null texture is plain white.
class DrawList {
public:
    struct Vertex {
        Vec2 position;
        Vec2 coordinates;
        Color color;
    };

    /// Stretches the sprite over `rect`, in nine slices when it has a border.
    void AddSprite(const Sprite& sprite, const Rect& rect, const Color& color = kWhite);
    /// The same with `rect` moved, turned and scaled by `placement` first: a limb, a particle.
    void AddSprite(const Sprite& sprite, const Affine& placement, const Rect& rect, const Color& color = kWhite);
    /// `coordinates` are those of the lower left corner (`min`) and of the upper right one (`max`).
    void AddQuad(const Texture* texture, const Rect& rect, const Rect& coordinates, const Color& color = kWhite);
    /// Three indices into `vertices` for each triangle.
    void AddTriangles(const Texture* texture, std::span<const Vertex> vertices, std::span<const int> indices);

    // These last until the end of the graphic's `Draw`.

    /// Takes the following shapes in another space than the node's; `Affine()` is the world's own.
    void SetSpace(const Affine& toWorld);
    /// In place of the graphic's material.
    void SetShading(Shading shading, float amount = 0);
    /// In place of the graphic's colour.
    void SetTint(const Color& tint);
};

}  // namespace selvarn
