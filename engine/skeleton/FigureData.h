#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Asset.h"
#include "engine/base/lifetime/Shared.h"
#include "engine/skeleton/Animation.h"

namespace selvarn {

class Texture;

/// Makes a bone trail behind the motion and stir in the wind, like cloth or hair.
struct Sway {
    /// Swings a second with which it seeks its place: 2 is a long ribbon, 6 a stiff hem.
    float spring = 3;
    /// Degrees that it may stray either way.
    float limit = 60;
    /// Degrees that the wind moves it either way.
    float wind = 0;
};

/// A bone in the setup pose. It names other bones by index, and only earlier ones.
struct BoneData {
    std::string name;
    std::optional<size_t> parent;
    /// The bone whose rotation and scale it follows; its position always follows the parent.
    std::optional<size_t> turnsWith;
    Vec2 at;
    float turn = 0;
    Vec2 scale{1};
    /// Its far end, in its own space.
    Vec2 tip;
    /// The bone that the tip points at.
    std::optional<size_t> aim;
    /// For the upper bone of a limb that aims: the length of the lower one. The sign chooses the side of the joint.
    float bend = 0;
    std::optional<Sway> sway;
};

/// A picture that hangs on one bone, or is stretched over several, as a grid of vertices.
struct SlotData {
    /// One bone's share in a vertex.
    struct Pull {
        /// The vertex in that bone's space.
        Vec2 point;
        float weight = 1;
    };

    std::string name;
    /// The first gives the slot its alpha.
    std::vector<size_t> bones;
    /// Vertices across and up.
    size_t columns = 2;
    size_t rows = 2;
    /// Row by row from the lower left: the place on the sheet, as fractions from its upper left corner.
    std::vector<Vec2> uvs;
    /// For each vertex, one for each of `bones`.
    std::vector<Pull> pulls;
};

/// What all instances of a figure share: bones, pictures and animations. Lengths are pixels of the canvas, y up.
/// docs/figures.md describes the format that `ReadFigure` makes it from.
class FigureData : public Asset {
public:
    /// Pixels to one unit, for callers that measure figures in units.
    static constexpr float kPixelsPerUnit = 100;

    using Asset::Asset;

    std::optional<size_t> FindBone(std::string_view boneName) const;
    /// Null when there is none of that name.
    const Animation* FindAnimation(std::string_view animationName) const;

    /// The room that the figure takes when it stands, centred on its origin.
    Vec2 size;
    /// Seconds over which one animation gives way to the next.
    float blend = 0;
    /// Parents before their children.
    std::vector<BoneData> bones;
    /// Back to front.
    std::vector<SlotData> slots;
    std::vector<Animation> animations;
    /// All pictures. Without it the figure moves but draws nothing.
    Shared<Texture> sheet;
};

}  // namespace selvarn
