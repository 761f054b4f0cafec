#pragma once

#include <vector>

#include "engine/base/lifetime/Ref.h"

namespace selvarn {

/// The driver's copies of textures and distance fields. Each is made when it is first drawn, and goes with its
/// original. It lives within one GL context.
class TextureCache {
public:
    TextureCache() = default;
    TextureCache(const TextureCache&) = delete;
    TextureCache& operator=(const TextureCache&) = delete;
    ~TextureCache();

    /// A new texture without pixels, bound to the active unit, that does not repeat. The caller deletes it.
    static unsigned CreateTexture(int filter);

    /// Binds the up-to-date copy of a `Texture` or a `DistanceField` to the active unit.
    void Bind(Object& original);

    /// Frees the copies whose originals are gone.
    void Sweep();

private:
    struct Copy {
        Ref<Object> original;
        unsigned name;
    };

    std::vector<Copy> copies;
};

}  // namespace selvarn
