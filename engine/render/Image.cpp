/*
 * Turns a node's rectangle and a sprite into shapes, and answers hits and layout questions from
 * the same two. Drawing and alpha lookups both start from `GetPictureRect`, so a tested point
 * matches the pixel that is seen there. Straight fills cut a rectangle out of the picture, while
 * round ones build a fan of triangles. The fill has no say in hits.
 */
#include "engine/render/Image.h"

#include <algorithm>

#include "engine/render/DrawList.h"
#include "engine/render/pictures/Sprite.h"
#include "engine/render/pictures/Texture.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Fields.h"

namespace selvarn {
namespace {

/// The fractions of the picture that a straight fill shows.
Rect FilledPart(FillFrom side, float amount) {
    switch (side) {
        case FillFrom::Left:
            return {{0, 0}, {amount, 1}};
        case FillFrom::Right:
            return {{1 - amount, 0}, {1, 1}};
        case FillFrom::Bottom:
            return {{0, 0}, {1, amount}};
        case FillFrom::Top:
            return {{0, 1 - amount}, {1, 1}};
        // The round fills get here when they are full, and then the whole picture shows.
        default:
            return {{0, 0}, {1, 1}};
    }
}

/// Where the unit square's edge lies at that angle from the top, counter-clockwise.
Vec2 EdgeAt(float degrees) {
    const Vec2 direction = Rotated({0, 1}, degrees);
    // Dividing by the longer component pushes the direction out to the square's edge: at 45
    // degrees it gives the corner (0, 1), at 90 the middle of the left side, (0, 0.5).
    return 0.5f + direction * 0.5f / std::max(std::abs(direction.x), std::abs(direction.y));
}

}  // namespace

SELVARN_COMPONENT(Image);

void Image::SetSprite(Shared<Sprite> value) {
    const Vec2 before = GetPreferredSize();
    sprite = std::move(value);
    // Layout depends on the preferred size alone, so a swap between sprites of equal size, or of
    // equal border sums, costs no new layout.
    if (GetPreferredSize() != before) MarkLayoutDirty(*GetNode());
}

void Image::SetNativeSize() {
    if (!sprite) return;
    Node& node = *GetNode();
    const Vec2 place = node.GetLocalPosition();
    // Stretched anchors shrink to the one point between them that the pivot marks: 0 and 1 with a
    // pivot of 0.5 become 0.5. The position is read before and set again after, so that the node
    // stays in place.
    const Vec2 anchor = glm::mix(node.GetAnchorMin(), node.GetAnchorMax(), node.GetPivot());
    if (node.GetAnchorMin() != node.GetAnchorMax()) {
        node.SetAnchors(anchor, anchor);
        node.SetLocalPosition(place);
    }
    node.SetSize(sprite->GetSize());
}

// A NaN fails the comparison and so becomes 0.
void Image::SetFillAmount(float amount) { fill = amount > 0 ? std::min(amount, 1.0f) : 0; }

Rect Image::GetPictureRect() const {
    const Rect rect = GetNode()->GetRect();
    if (!keepAspect || !sprite) return rect;
    const Vec2 ratio = rect.Size() / sprite->GetSize();
    // The smaller ratio makes both sides fit: a 50 x 50 sprite in 200 x 100 has the ratios 4 and
    // 2, and is shown at 100 x 100. The pivot is the origin of the node's space, so the picture
    // shrinks towards it.
    const Vec2 size = sprite->GetSize() * std::min(ratio.x, ratio.y);
    const Vec2 pivot = GetNode()->GetPivot();
    return {-pivot * size, (1.0f - pivot) * size};
}

float Image::GetAlphaAt(Vec2 point) const {
    const Rect rect = GetPictureRect();
    // An empty rectangle must leave here, since its size is a divisor below.
    if (rect.IsEmpty() || !rect.Contains(point)) return 0;
    if (!sprite) return 1;
    const Vec2 source = sprite->GetSlices(rect.Size()).ToSource((point - rect.min) / rect.Size());
    return sprite->GetTexture()->GetAlpha(sprite->GetCoordinates().At(source));
}

bool Image::Contains(Vec2 point) {
    // With no threshold the sprite's pixels are not looked at, which spares decoding the texture.
    return Graphic::Contains(point) && (hitAlpha <= 0 || GetAlphaAt(point) >= hitAlpha);
}

void Image::Draw(DrawList& list) {
    if (fill <= 0) return;
    const Rect rect = GetPictureRect();
    if (fill < 1 && (fillFrom == FillFrom::Clockwise || fillFrom == FillFrom::CounterClockwise)) {
        DrawSector(list, rect);
        return;
    }
    // The `fill` field is bound without the setter's clamp, so both ends are guarded here as well.
    const Rect part = FilledPart(fillFrom, std::min(fill, 1.0f));
    if (sprite) {
        list.AddSpritePart(*sprite, rect, part);
    } else {
        list.AddQuad(nullptr, {rect.At(part.min), rect.At(part.max)}, {});
    }
}

void Image::DrawSector(DrawList& list, const Rect& rect) const {
    const Rect coordinates = sprite ? sprite->GetCoordinates() : Rect();
    const float sense = fillFrom == FillFrom::Clockwise ? -1 : 1;
    const float sweep = fill * 360;

    std::vector<DrawList::Vertex> fan;
    const auto add = [&](Vec2 fraction) { fan.push_back({rect.At(fraction), coordinates.At(fraction), kWhite}); };
    add(Vec2(0.5f));
    add(EdgeAt(0));
    // The corners that the sweep has passed must be points of the fan, or its outline would cut
    // across them. A fill of 0.5 sweeps 180 degrees and takes in the corners at 45 and 135.
    for (float corner = 45; corner < sweep; corner += 90) add(EdgeAt(sense * corner));
    add(EdgeAt(sense * sweep));

    std::vector<int> indices;
    for (int i = 2; i < std::ssize(fan); ++i) indices.insert(indices.end(), {0, i - 1, i});
    list.AddTriangles(sprite ? sprite->GetTexture().Get() : nullptr, fan, indices);
}

float Image::GetPreferredWidth() { return GetPreferredSize().x; }

float Image::GetPreferredHeight() { return GetPreferredSize().y; }

Vec2 Image::GetPreferredSize() const {
    if (!sprite) return Vec2(-1);
    const Border& border = sprite->GetBorder();
    // A sliced sprite can shrink until just its borders are left, so they are its size.
    return sprite->HasBorder() ? Vec2(border.left + border.right, border.bottom + border.top) : sprite->GetSize();
}

void Image::DeclareFields(Fields& fields) {
    Graphic::DeclareFields(fields);
    fields.Add("sprite", sprite);
    fields.Add("fill", fill);
    fields.Add("fillFrom", fillFrom);
    fields.Add("keepAspect", keepAspect);
    fields.Add("hitAlpha", hitAlpha);
}

}  // namespace selvarn
