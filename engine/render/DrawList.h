#pragma once

#include <span>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Math.h"
#include "engine/render/DrawOrder.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"

namespace selvarn {

class DistanceField;
class Texture;

/// How shapes are gathered into draw calls.
enum class Batching {
    /// As few calls as can be, each with many textures: for a graphics card.
    Wide,
    /// A call for each change of texture, with the simplest shader that will do: for drawing on the processor.
    Narrow,
};

/// What a graphic draws into. Shapes are in the space of the graphic's node, and later ones lie over earlier ones.
/// Their colours are multiplied by the graphic's. A null texture is plain white. Turned rectangles get smooth edges.
class DrawList {
public:
    /// The most textures in one draw call.
    static constexpr int kMaxSlots = 14;

    struct Vertex {
        Vec2 position;
        Vec2 coordinates;
        Color color;
    };

    /// How a shape of a distance field is drawn.
    struct FieldStyle {
        Color color;
        /// The distance at which it has its edge; below a half it is thicker.
        float edge = 0.5f;
        /// How many of the node's units make a distance of 1.
        float range = 1;
    };

    explicit DrawList(Batching batching = Batching::Wide) : batching(batching) {}

    /// Has every shown graphic of the scene draw itself. The mesh is good until the next call.
    const Mesh& RecordScene();

    /// Stretches the sprite over `rect`, in nine slices when it has a border.
    void AddSprite(const Sprite& sprite, const Rect& rect, const Color& color = kWhite);
    /// The same with `rect` moved, turned and scaled by `placement` first: a limb, a particle.
    void AddSprite(const Sprite& sprite, const Affine& placement, const Rect& rect, const Color& color = kWhite);
    /// Only that part of it, in fractions of `rect`.
    void AddSpritePart(const Sprite& sprite, const Rect& rect, const Rect& part, const Color& color = kWhite);
    /// `coordinates` are those of the lower left corner (`min`) and of the upper right one (`max`).
    void AddQuad(const Texture* texture, const Rect& rect, const Rect& coordinates, const Color& color = kWhite);
    /// Three indices into `vertices` for each triangle.
    void AddTriangles(const Texture* texture, std::span<const Vertex> vertices, std::span<const int> indices);
    void AddFieldShape(const DistanceField& field, const Rect& rect, const Rect& coordinates, const FieldStyle& style);

    /// False when nothing in `rect` would show, so that it need not be prepared.
    bool IsVisible(const Rect& rect) const;
    /// Screen pixels to one of the node's units.
    float GetPixelScale() const { return pixelScale; }

    // These last until the end of the graphic's `Draw`.

    /// Takes the following shapes in another space than the node's; `Affine()` is the world's own.
    void SetSpace(const Affine& toWorld);
    /// In place of the graphic's material.
    void SetShading(Shading shading, float amount = 0);
    /// In place of the graphic's colour.
    void SetTint(const Color& value) { tint = value; }

private:
    struct GridLines;

    /// What the vertices under one mask share.
    struct Clipping {
        std::uint16_t index = 0;
        bool shaped = false;
        const Texture* texture = nullptr;
    };

    void Record(const DrawOrder::Entry& entry);
    /// Draws the graphic once more, as light on top of itself.
    void AddLight(Graphic& graphic, float strength);
    Clipping ResolveClip(int index);
    /// Readies `paint` and the batch for a shape. False when the shape would not show.
    bool BeginShape(const Object* texture, const Color& color);
    void ChooseSlots(const Object* texture);
    void StartBatch();
    void AddGrid(GridLines& columns, GridLines& rows);

    Batching batching;
    DrawOrder order;
    Mesh mesh;
    std::vector<Clipping> clippings;  // For each clip of `order`; index 0 until it is first used.
    Affine worldToScreen;
    bool revealing = false;

    // Of the graphic that is drawing.
    Affine toScreen;
    float pixelScale = 1;
    Color tint;
    Color shade;
    Clipping clipping;
    Mesh::Vertex::Paint paint;
};

}  // namespace selvarn
