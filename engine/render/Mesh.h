#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "engine/base/Math.h"
#include "engine/base/lifetime/Ref.h"
#include "engine/render/pictures/Sprite.h"

namespace selvarn {

/// One frame as triangles, in the form that the shader reads. Each vertex carries its own texture, material and
/// clipping, so that a new draw call is needed only when a batch has no room for another texture.
struct Mesh {
    /// The slot of a shape without a texture.
    static constexpr std::uint8_t kNoSlot = 255;
    /// The steps of a vertex's `sharpness` to one pixel.
    static constexpr int kSharpnessSteps = 16;

    struct Vertex {
        /// In screen pixels.
        Vec2 position;
        Vec2 coordinates;

        struct Paint {
            /// The alpha is multiplied in.
            std::array<std::uint8_t, 4> color{};
            /// Indices into the batch's textures: the shape's own, and that of its mask.
            std::uint8_t slot = kNoSlot;
            std::uint8_t maskSlot = kNoSlot;
            std::uint8_t shading = 0;
            /// Whether its `Clip` has more to it than the bounds.
            std::uint8_t shaped = 0;
            /// An index into `clips`.
            std::uint16_t clip = 0;
            /// The material's amount, and the distance at which a distance field has its edge; 65535 is 1.
            std::uint16_t amount = 0;
            std::uint16_t edge = 0;
            /// Screen pixels to a distance of 1, in `kSharpnessSteps`. It is 0 for a picture.
            std::uint16_t sharpness = 0;
        } paint;
    };

    /// Seven groups of four numbers.
    struct Clip {
        /// In screen pixels.
        Rect bounds;
        /// Over how many pixels inside each of the bounds it fades out.
        Rect fade;
        /// From the screen to fractions of the mask's rectangle, and that rectangle's size in pixels.
        Affine toFraction;
        Vec2 size;
        /// Of the mask's sprite.
        Rect coordinates;
        Sprite::Slices slices;
    };

    /// One draw call.
    struct Batch {
        /// Each a `Texture` or a `DistanceField`.
        std::vector<Ref<Object>> textures;
        std::size_t firstIndex = 0;
        std::size_t indexCount = 0;
        /// It draws the holes in the darkness. Such batches come first.
        bool reveals = false;
        /// It has shaped clips, or materials that are patterns on the screen.
        bool elaborate = false;
    };

    std::vector<Vertex> vertices;
    std::vector<std::uint32_t> indices;
    /// The first is the whole screen.
    std::vector<Clip> clips;
    std::vector<Batch> batches;
};

}  // namespace selvarn
