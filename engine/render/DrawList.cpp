/*
 * Turns the scene's graphics into one mesh of vertices, indices, batches and clip records.
 * RecordScene goes through the collected order twice, first for the graphics that reveal and then
 * for the others. Record sets clip, space, shading and colours, and the graphic's Draw then calls
 * back into the Add methods. These go through BeginShape, which fills `paint` and finds a batch
 * for the textures, before they append vertices that carry a copy of `paint`. The clip and the
 * shading must therefore be set before a shape begins.
 */
#include "engine/render/DrawList.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>

#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "engine/render/Image.h"
#include "engine/render/canvas/Mask.h"
#include "engine/render/pictures/DistanceField.h"
#include "engine/render/pictures/Texture.h"
#include "engine/scene/Node.h"
#include "engine/scene/Screen.h"

namespace selvarn {
namespace {

const Rect kWhole{{0, 0}, {1, 1}};

/// From 0 to 1 as a whole number that uses all of its range.
template <class Number>
Number Quantized(float fraction) {
    // The comparison also sends a fraction that is not a number to 0. In 8 bits, 0.5 becomes 127.5
    // + 0.5 = 128.
    return static_cast<Number>((fraction > 0 ? std::min(fraction, 1.0f) : 0) * std::numeric_limits<Number>::max() +
                               0.5f);
}

std::array<std::uint8_t, 4> Premultiplied(const Color& color) {
    // Alpha is limited before it multiplies, or an alpha of 2 would brighten the colour. Red at
    // half alpha becomes 128, 0, 0, 128.
    const float alpha = std::min(color.a, 1.0f);
    return {Quantized<std::uint8_t>(color.r * alpha), Quantized<std::uint8_t>(color.g * alpha),
            Quantized<std::uint8_t>(color.b * alpha), Quantized<std::uint8_t>(alpha)};
}

// Compares the slope of each axis with its own length, so the scale does not matter: a side of
// 1000 pixels may drift by 0.1 pixel and still count as upright. Mirroring is not turning.
bool IsTurned(const Affine& map) {
    constexpr float kUprightSlope = 1e-4f;
    return std::abs(map.x.y) > kUprightSlope * std::abs(map.x.x) ||
           std::abs(map.y.x) > kUprightSlope * std::abs(map.y.y);
}

/// A side that narrows the bounds brings its own fade.
void Fade(Mesh::Clip& record, const DrawOrder::Clip& clip, const Affine& nodeToScreen) {
    // A mirrored axis has a negative scale, while the width of a fade is a length.
    const Vec2 scale = glm::abs(Vec2(nodeToScreen.x.x, nodeToScreen.y.y));
    const Rect& fade = clip.mask->GetFade();
    for (int axis = 0; axis < 2; ++axis) {
        const auto narrow = [&](float inward, float outerFade, float units) {
            return inward > 0 ? units * scale[axis] : std::max(outerFade, units * scale[axis]);
        };
        // If this mask starts at 120 inside bounds that start at 100, its own fade counts, even
        // when it is narrower. If both start at 100, the wider fade wins.
        record.fade.min[axis] =
            narrow(clip.bounds.min[axis] - record.bounds.min[axis], record.fade.min[axis], fade.min[axis]);
        record.fade.max[axis] =
            narrow(record.bounds.max[axis] - clip.bounds.max[axis], record.fade.max[axis], fade.max[axis]);
    }
}

/// The index of the texture among the batch's, or their count when it is not there.
std::size_t FindSlot(const Mesh::Batch& batch, const Object* texture) {
    return std::find(batch.textures.begin(), batch.textures.end(), texture) - batch.textures.begin();
}

}  // namespace

/// Where a rectangle is cut along one axis: its two sides, two borders, and the fringes of smooth edges.
struct DrawList::GridLines {
    // A line that is not opaque gives its vertices no colour, so the cell between it and the next
    // line fades.
    struct Line {
        float position;
        float coordinate;
        bool opaque;
    };

    void Add(float position, float coordinate) { lines[count++] = {position, coordinate, true}; }

    /// Fades the two sides out over one pixel, which has that size.
    void Feather(float pixel) {
        // Both are copies, as the loop below moves the lines up by one and shifts them.
        const Line first = lines[0];
        const Line last = lines[count - 1];
        // Half a pixel at most, and never past the middle, so that the sides of a thin rectangle
        // do not cross. With a pixel of 1, sides at 0 and 10 become lines at -0.5, 0.5, 9.5 and
        // 10.5; sides at 0 and 0.4 both move to 0.2.
        const float inset = std::min(pixel, last.position - first.position) / 2;
        for (int i = count; i > 0; --i) {
            lines[i] = lines[i - 1];
            lines[i].position = std::min(std::max(lines[i].position, first.position + inset), last.position - inset);
        }
        lines[0] = {first.position - pixel / 2, first.coordinate, false};
        lines[count + 1] = {last.position + pixel / 2, last.coordinate, false};
        count += 2;
    }

    // Room for four calls of Add and the two lines of Feather; a fifth Add before Feather would
    // overrun it.
    std::array<Line, 6> lines;
    int count = 0;
};

const Mesh& DrawList::RecordScene() {
    order.Collect();
    worldToScreen = Screen::GetWorldToScreen();
    mesh.vertices.clear();
    mesh.indices.clear();
    mesh.batches.clear();
    // Record 0 is the whole screen, for all that is unclipped. Masks get their records from 1 on,
    // which lets index 0 in `clippings` mean not yet resolved.
    mesh.clips.assign(1, {.bounds = {{}, Screen::Size()}});
    clippings.assign(order.GetClips().size(), {});

    for (const bool reveals : {true, false}) {
        revealing = reveals;
        // Keeps the two passes out of each other's batches, and makes sure that ChooseSlots finds
        // a last batch to look at.
        StartBatch();
        for (const DrawOrder::Entry& entry : reveals ? order.GetReveals() : order.GetEntries()) Record(entry);
    }

    // A batch knows only where it starts, so its length is found from the back. Starts at 0, 30
    // and 90 with 120 indices give 30, 60 and 30.
    std::size_t end = mesh.indices.size();
    for (auto batch = mesh.batches.rbegin(); batch != mesh.batches.rend(); ++batch) {
        batch->indexCount = std::exchange(end, batch->firstIndex) - batch->firstIndex;
    }
    // Batches stay empty when a pass draws nothing, or when the first shape needs another kind of
    // batch. This must wait until the lengths are known.
    std::erase_if(mesh.batches, [](const Mesh::Batch& batch) { return batch.indexCount == 0; });
    return mesh;
}

void DrawList::Record(const DrawOrder::Entry& entry) {
    if (entry.alpha <= 0) return;
    clipping = ResolveClip(entry.clip);
    // The record's bounds already include those of all outer masks, so the graphic need not even
    // be asked to draw.
    if (mesh.clips[clipping.index].bounds.IsEmpty()) return;

    Graphic& graphic = *entry.graphic;
    const Material* material = graphic.GetMaterial().Get();
    SetSpace(graphic.GetNode()->GetLocalToWorld());
    SetShading(material ? material->GetShading() : Shading::Normal, material ? material->GetAmount() : 0);
    tint = graphic.GetColor();
    // No colour goes beyond white, so what is brighter than itself is drawn once more, as light.
    const float light = graphic.GetShade().r - 1;
    // Only red decides. A shade of 1.4 draws in plain white here and leaves a strength of 0.4 to
    // AddLight; a shade of 0.8 darkens the graphic and needs no second drawing.
    shade = (light > 0 ? kWhite : graphic.GetShade()) * kWhite.WithAlpha(entry.alpha);
    paint.clip = clipping.index;
    paint.shaped = clipping.shaped;
    Guarded([&] { graphic.Draw(*this); });
    if (light > 0) AddLight(graphic, light);
}

void DrawList::AddLight(Graphic& graphic, float strength) {
    // The first Draw may have changed the space, the shading and the tint, so all three are set
    // anew.
    SetSpace(graphic.GetNode()->GetLocalToWorld());
    SetShading(Shading::Additive);
    tint = graphic.GetColor();
    // Keeps the alpha of the entry: 0.5 with a strength of 0.4 leaves 0.2. Record sets the shade
    // afresh for the next graphic.
    shade.a *= strength;
    Guarded([&] { graphic.Draw(*this); });
}

// Makes the record of a clip when a graphic first needs it, after those of its outer clips, and
// remembers it for the graphics that follow.
DrawList::Clipping DrawList::ResolveClip(int index) {
    if (index == DrawOrder::kUnclipped) return {};
    if (clippings[index].index != 0) return clippings[index];

    const DrawOrder::Clip& clip = order.GetClips()[index];
    Clipping resolved = ResolveClip(clip.outer);
    // The next index would no longer fit into 16 bits, so the graphic makes do with the outer
    // clip.
    if (mesh.clips.size() > std::numeric_limits<std::uint16_t>::max()) return resolved;

    // An upright rectangle only narrows the bounds, and leaves the shape around it in force.
    Mesh::Clip record = mesh.clips[resolved.index];
    const Affine nodeToScreen = worldToScreen * clip.node->GetLocalToWorld();
    const bool turned = IsTurned(nodeToScreen);
    // Must come before the bounds are narrowed, since Fade compares the outer ones with those of
    // the clip.
    if (!turned) Fade(record, clip, nodeToScreen);
    // For a turned mask these are only the upright box around it; the shape below cuts along its
    // real sides.
    record.bounds = record.bounds.Intersection(clip.bounds);
    if (clip.shape || turned) {
        const Rect rect = clip.shape ? clip.shape->GetPictureRect() : clip.node->GetRect();
        const Affine fromFraction = nodeToScreen * Affine::From(rect.min, 0, rect.Size());
        // Leads from a place on the screen to a fraction of the mask's rectangle, 0 to 1 on both
        // axes.
        record.toFraction = fromFraction.Inverse();
        // In screen pixels: 100 by 50 units at 2 pixels each give 200 by 100.
        record.size = {glm::length(fromFraction.x), glm::length(fromFraction.y)};
        resolved.shaped = true;
        // A record has room for one shape. A shape inside another replaces it, and the outer one
        // then counts only through its bounds. Without this line a turned plain rectangle would
        // keep the outer mask's texture.
        resolved.texture = nullptr;
        if (clip.shape) {
            const Sprite& sprite = *clip.shape->GetSprite();
            record.coordinates = sprite.GetCoordinates();
            record.slices = sprite.GetSlices(rect.Size());
            resolved.texture = sprite.GetTexture().Get();
        }
    }
    resolved.index = static_cast<std::uint16_t>(mesh.clips.size());
    mesh.clips.push_back(record);
    return clippings[index] = resolved;
}

void DrawList::SetSpace(const Affine& toWorld) {
    toScreen = worldToScreen * toWorld;
    // The mean of both scales, by area: 2 across and 8 up give 4. The sign goes, as mirroring
    // makes the determinant negative.
    pixelScale = std::sqrt(std::abs(toScreen.Determinant()));
}

void DrawList::SetShading(Shading shading, float amount) {
    // The holes cannot be read while they are being drawn, and only their alpha counts.
    paint.shading = static_cast<std::uint8_t>(revealing ? Shading::Normal : shading);
    paint.amount = Quantized<std::uint16_t>(amount);
}

// Tests the upright box around the rectangle, so a turned one may pass though it lies just
// outside. A determinant of 0 means a space squashed flat, which AddGrid could not divide by.
bool DrawList::IsVisible(const Rect& rect) const {
    return !rect.IsEmpty() && toScreen.Determinant() != 0 &&
           !toScreen.Bounds(rect).Intersection(mesh.clips[clipping.index].bounds).IsEmpty();
}

bool DrawList::BeginShape(const Object* texture, const Color& color) {
    paint.color = Premultiplied(color * tint * shade);
    // Judged after rounding, so an alpha below about 0.002 is dropped here, before it takes a slot
    // or starts a batch.
    if (paint.color[3] == 0) return false;
    // Clears what an earlier AddFieldShape left in `paint`.
    paint.sharpness = 0;
    ChooseSlots(texture);
    return true;
}

// Finds a batch that can take the shape with its own texture and that of its mask, and notes their
// slots in `paint`. Slots count within one batch, so they are claimed only once the batch is
// settled.
void DrawList::ChooseSlots(const Object* texture) {
    const auto shading = static_cast<Shading>(paint.shading);
    const bool elaborate =
        clipping.shaped || shading == Shading::Frosted || shading == Shading::Dissolve || shading == Shading::Darkness;

    const Mesh::Batch& last = mesh.batches.back();
    const std::size_t used = last.textures.size();
    const auto isNew = [&](const Object* wanted) { return wanted && FindSlot(last, wanted) == used; };
    const std::size_t added = isNew(texture) + isNew(clipping.texture);
    // Wide: 13 textures used and 2 new ones exceed the 14 slots and start a batch. Narrow: a new
    // texture fits only into a batch that has none, and elaborate shapes never share one with
    // plain ones.
    const bool fits = batching == Batching::Wide ? used + added <= kMaxSlots
                                                 : last.elaborate == elaborate && (added == 0 || used == 0);
    if (!fits) StartBatch();

    // Fetched again, because StartBatch may have moved the batches and left `last` dangling.
    Mesh::Batch& batch = mesh.batches.back();
    batch.elaborate |= elaborate;
    const auto claim = [&](const Object* wanted) {
        if (!wanted) return Mesh::kNoSlot;
        const std::size_t slot = FindSlot(batch, wanted);
        if (slot == batch.textures.size()) batch.textures.emplace_back(const_cast<Object*>(wanted));
        return static_cast<std::uint8_t>(slot);
    };
    paint.slot = claim(texture);
    paint.maskSlot = claim(clipping.texture);
}

void DrawList::StartBatch() { mesh.batches.push_back({.firstIndex = mesh.indices.size(), .reveals = revealing}); }

void DrawList::AddSprite(const Sprite& sprite, const Rect& rect, const Color& color) {
    AddSpritePart(sprite, rect, kWhole, color);
}

void DrawList::AddSprite(const Sprite& sprite, const Affine& placement, const Rect& rect, const Color& color) {
    // The placement acts before the node's own transform. The old space is put back for the
    // graphic's next shapes.
    const Affine outer = std::exchange(toScreen, toScreen * placement);
    AddSpritePart(sprite, rect, kWhole, color);
    toScreen = outer;
}

// Cuts the rectangle at the sides of the part and at the borders between them, then pairs each cut
// with its place in the texture.
void DrawList::AddSpritePart(const Sprite& sprite, const Rect& rect, const Rect& part, const Color& color) {
    if (!IsVisible(rect) || !BeginShape(sprite.GetTexture().Get(), color)) return;

    const Sprite::Slices slices = sprite.GetSlices(rect.Size());
    const Rect source = part == kWhole ? kWhole : Rect{slices.ToSource(part.min), slices.ToSource(part.max)};
    GridLines lines[2];
    for (int axis = 0; axis < 2; ++axis) {
        const auto add = [&](Vec2 drawn, Vec2 shown) {
            lines[axis].Add(rect.At(drawn)[axis], sprite.GetCoordinates().At(shown)[axis]);
        };
        // A border on a side or outside the part adds no line. A part from 0 to 0.5 with borders
        // at 0.2 and 0.8 is cut at 0, 0.2 and 0.5.
        const auto cuts = [&](Vec2 drawn) { return drawn[axis] > part.min[axis] && drawn[axis] < part.max[axis]; };
        add(part.min, source.min);
        if (cuts(slices.drawn.min)) add(slices.drawn.min, slices.source.min);
        if (cuts(slices.drawn.max)) add(slices.drawn.max, slices.source.max);
        add(part.max, source.max);
    }
    AddGrid(lines[0], lines[1]);
}

void DrawList::AddQuad(const Texture* texture, const Rect& rect, const Rect& coordinates, const Color& color) {
    if (!IsVisible(rect) || !BeginShape(texture, color)) return;
    GridLines lines[2];
    for (int axis = 0; axis < 2; ++axis) {
        // Each side is simply paired with its coordinate, so a `min` above the `max` mirrors the
        // texture, as Backdrop needs.
        lines[axis].Add(rect.min[axis], coordinates.min[axis]);
        lines[axis].Add(rect.max[axis], coordinates.max[axis]);
    }
    AddGrid(lines[0], lines[1]);
}

void DrawList::AddGrid(GridLines& columns, GridLines& rows) {
    if (IsTurned(toScreen)) {
        // One screen pixel in units of the shape's space. The length is not 0, since the callers
        // have asked IsVisible.
        columns.Feather(1 / glm::length(toScreen.x));
        rows.Feather(1 / glm::length(toScreen.y));
    }
    // Read after Feather, which adds two lines.
    const std::uint32_t stride = columns.count;
    for (int y = 0; y < rows.count; ++y) {
        for (int x = 0; x < columns.count; ++x) {
            const GridLines::Line& column = columns.lines[x];
            const GridLines::Line& row = rows.lines[y];
            const auto corner = static_cast<std::uint32_t>(mesh.vertices.size());
            mesh.vertices.push_back(
                {toScreen.Apply({column.position, row.position}), {column.coordinate, row.coordinate}, paint});
            // Colours are premultiplied, so all zeros add nothing, and the blend towards the next
            // line gives the smooth edge.
            if (!column.opaque || !row.opaque) mesh.vertices.back().paint.color = {};
            // The first row and column close no cell. From then on each vertex closes the cell
            // before it: in a grid of 2 by 2, vertex 3 adds 0, 1, 3 and 0, 3, 2.
            if (x == 0 || y == 0) continue;
            const std::uint32_t below = corner - stride;
            mesh.indices.insert(mesh.indices.end(), {below - 1, below, corner, below - 1, corner, corner - 1});
        }
    }
}

void DrawList::AddTriangles(const Texture* texture, std::span<const Vertex> vertices, std::span<const int> indices) {
    const auto isCorner = [&](int index) { return HasIndex(vertices, index); };
    // Checked before anything is appended, so a bad list leaves the mesh as it was.
    if (indices.size() % 3 != 0 || !std::ranges::all_of(indices, isCorner)) {
        throw Error("{} indices make no triangles of {} vertices", indices.size(), vertices.size());
    }
    // White stands in for the colours of the vertices, so only tint and shade can rule the shape
    // out here.
    if (!BeginShape(texture, kWhite)) return;
    const auto first = static_cast<std::uint32_t>(mesh.vertices.size());
    for (const Vertex& vertex : vertices) {
        paint.color = Premultiplied(vertex.color * tint * shade);
        mesh.vertices.push_back({toScreen.Apply(vertex.position), vertex.coordinates, paint});
    }
    for (const int index : indices) mesh.indices.push_back(first + index);
}

void DrawList::AddFieldShape(const DistanceField& field, const Rect& rect, const Rect& coordinates,
                             const FieldStyle& style) {
    if (!BeginShape(&field, style.color)) return;
    paint.edge = Quantized<std::uint16_t>(style.edge);
    // How many pixels a distance of 1 covers, at least one: a range of 4 units at 2 pixels each
    // gives 8, times the steps.
    const float sharpness = std::max(style.range * pixelScale, 1.0f) * Mesh::kSharpnessSteps;
    // Limited first, as converting a float beyond the range of 16 bits is undefined.
    paint.sharpness = static_cast<std::uint16_t>(std::min<float>(sharpness, std::numeric_limits<std::uint16_t>::max()));

    const auto first = static_cast<std::uint32_t>(mesh.vertices.size());
    mesh.vertices.push_back({toScreen.Apply(rect.min), coordinates.min, paint});
    mesh.vertices.push_back({toScreen.Apply({rect.max.x, rect.min.y}), {coordinates.max.x, coordinates.min.y}, paint});
    mesh.vertices.push_back({toScreen.Apply(rect.max), coordinates.max, paint});
    mesh.vertices.push_back({toScreen.Apply({rect.min.x, rect.max.y}), {coordinates.min.x, coordinates.max.y}, paint});
    mesh.indices.insert(mesh.indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
}

}  // namespace selvarn
