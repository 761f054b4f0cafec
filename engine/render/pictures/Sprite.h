#pragma once

#include <string>

#include "engine/base/Asset.h"
#include "engine/base/Math.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class Texture;

/// The widths of the four edges of a nine-slice picture, which keep their thickness when it is stretched.
struct Border {
    float left = 0;
    float bottom = 0;
    float right = 0;
    float top = 0;

    bool operator==(const Border&) const = default;
};

/// A named picture: a region of a texture.
class Sprite final : public Asset {
public:
    /// In the texture's pixels, from its upper left corner. Shrunken pictures are sampled up to four pixels beyond
    /// their region, so an atlas repeats each region's outermost pixels that far.
    struct Region {
        int x = 0;
        int y = 0;
        int width = 0;
        int height = 0;
    };

    /// The middle slice, in fractions of the rectangle that is drawn and of the sprite itself.
    struct Slices {
        Rect drawn{{0, 0}, {1, 1}};
        Rect source{{0, 0}, {1, 1}};

        /// The fraction of the sprite that shows at a fraction of the drawn rectangle.
        Vec2 ToSource(Vec2 fraction) const;
    };

    /// The whole texture, one pixel to a canvas unit.
    Sprite(std::string name, Shared<Texture> texture);
    /// `density` is pixels to a canvas unit: 2 for art rendered at twice its size. `border` is in canvas units.
    /// Throws when the region is empty or leaves the texture, or the border does not fit it.
    Sprite(std::string name, Shared<Texture> texture, const Region& region, float density = 1,
           const Border& border = {});

    const Shared<Texture>& GetTexture() const { return texture; }
    /// The native size, in canvas units.
    Vec2 GetSize() const { return size; }
    const Border& GetBorder() const { return border; }
    bool HasBorder() const { return border != Border(); }
    /// When it is drawn at that size. Borders that do not fit shrink.
    Slices GetSlices(Vec2 drawnSize) const;

    /// The texture coordinates of its lower left corner (`min`) and its upper right one (`max`).
    const Rect& GetCoordinates() const { return coordinates; }

private:
    Shared<Texture> texture;
    Rect coordinates;
    Vec2 size;
    Border border;
};

}  // namespace selvarn
