#pragma once

#include "engine/base/Math.h"
#include "engine/render/DrawList.h"

namespace selvarn {

/// The program that draws a `Mesh`, cut down to what one kind of batch needs. It lives within one GL context.
class Shader {
public:
    /// The texture units after those of a batch's slots.
    static constexpr int kClipUnit = DrawList::kMaxSlots;
    static constexpr int kRevealUnit = kClipUnit + 1;
    /// The clips lie in a texture, a pixel to each four numbers.
    static constexpr int kPixelsPerClip = 7;
    static constexpr int kClipsPerRow = 64;

    /// Throws when the driver refuses it.
    Shader(int slotCount, bool elaborate);
    Shader(const Shader&) = delete;
    Shader& operator=(const Shader&) = delete;
    ~Shader();

    /// Tells the bound vertex array where the parts of a `Mesh::Vertex` are in the bound buffer.
    static void DescribeVertices();

    void Use(Vec2 screenSize) const;

private:
    unsigned program;
    int screenLocation;
};

}  // namespace selvarn
