/*
 * Cuts a picture out of a texture and works out how its nine slices stretch. The constructor
 * checks region and density first, because they give the size in canvas units that the border must
 * fit. GetSlices sets that border against a drawn size, and ToSource uses the result to lead a
 * drawn fraction back to the sprite.
 */
#include "engine/render/pictures/Sprite.h"

#include <algorithm>

#include "engine/render/pictures/Texture.h"

namespace selvarn {
namespace {

// An empty range gives newFrom instead of dividing by zero.
float Remap(float value, float from, float to, float newFrom, float newTo) {
    return to > from ? newFrom + (value - from) / (to - from) * (newTo - newFrom) : newFrom;
}

}  // namespace

Vec2 Sprite::Slices::ToSource(Vec2 fraction) const {
    Vec2 result;
    for (int axis = 0; axis < 2; ++axis) {
        const float at = fraction[axis];
        const float low = drawn.min[axis];
        const float high = drawn.max[axis];
        // With a left border of 10 on a sprite 40 wide, drawn 100 wide, 0.05 becomes 0.125.
        result[axis] = at < low    ? Remap(at, 0, low, 0, source.min[axis])
                       : at > high ? Remap(at, high, 1, source.max[axis], 1)
                                   : Remap(at, low, high, source.min[axis], source.max[axis]);
    }
    return result;
}

Sprite::Sprite(std::string name, Shared<Texture> whole)
    : Sprite(std::move(name), whole, {0, 0, whole->GetWidth(), whole->GetHeight()}) {}

Sprite::Sprite(std::string name, Shared<Texture> atlas, const Region& region, float density, const Border& border)
    : Asset(std::move(name)), texture(std::move(atlas)), border(border) {
    const Vec2 corner(region.x, region.y);
    const Vec2 pixels(region.width, region.height);
    const Rect whole{{}, texture->GetSize()};
    if (pixels.x < 1 || pixels.y < 1 || !whole.Contains(corner) || !whole.Contains(corner + pixels)) {
        throw Error("the sprite {} is not within its texture {}", GetName(), texture->GetName());
    }
    // Put this way round, the test also refuses NaN.
    if (!(density > 0)) throw Error("the sprite {} has the density {}", GetName(), density);
    size = pixels / density;
    const bool fits = border.left + border.right <= size.x && border.bottom + border.top <= size.y;
    if (!fits || std::min({border.left, border.bottom, border.right, border.top}) < 0) {
        throw Error("the border of the sprite {} does not fit its size of {} x {}", GetName(), size.x, size.y);
    }
    // Rows count from the top, so min.y is the larger of the two.
    coordinates = {(corner + Vec2(0, pixels.y)) / whole.max, (corner + Vec2(pixels.x, 0)) / whole.max};
}

Sprite::Slices Sprite::GetSlices(Vec2 drawnSize) const {
    if (!HasBorder() || drawnSize.x <= 0 || drawnSize.y <= 0) return {};
    const Vec2 low(border.left, border.bottom);
    const Vec2 high(border.right, border.top);
    // Borders of 10 and 30 drawn 20 wide get a room of 40: both slices end at 0.25, and the middle
    // vanishes.
    const Vec2 room = glm::max(drawnSize, low + high);
    return {{low / room, 1.0f - high / room}, {low / size, 1.0f - high / size}};
}

}  // namespace selvarn
