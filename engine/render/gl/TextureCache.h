#pragma once

#include <cstddef>
#include <unordered_map>

#include "engine/base/lifetime/Ref.h"
#include "engine/render/pictures/Bitmap.h"

namespace selvarn {

/// The driver's copies of textures and distance fields. Each is made when it is first drawn, and goes with its
/// original, or when it has not been drawn for long and there are many. It lives within one GL context.
class TextureCache {
public:
    TextureCache();
    TextureCache(const TextureCache&) = delete;
    TextureCache& operator=(const TextureCache&) = delete;
    ~TextureCache();

    /// A new texture without pixels, bound to the active unit, that does not repeat. The caller deletes it.
    static unsigned CreateTexture(int filter);

    /// Binds the up-to-date copy of a `Texture` or a `DistanceField` to the active unit.
    void Bind(Object& original);

    /// Frees what is no longer needed. To be called before each frame.
    void Sweep();

private:
    struct Copy {
        Ref<Object> original;
        unsigned name = 0;
        std::size_t bytes = 0;
        int lastFrame = 0;
    };

    std::unordered_map<const Object*, Copy> copies;
    int frame = 0;
    Bitmap bitmap;  // The last one, kept for its memory.
};

}  // namespace selvarn
