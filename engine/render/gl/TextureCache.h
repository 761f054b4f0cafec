#pragma once

#include <cstddef>
#include <cstdint>
#include <unordered_map>
#include <vector>

#include "engine/base/lifetime/Ref.h"

namespace selvarn {

/// The driver's copies of textures and distance fields. Each is made when it is first drawn, and goes with its
/// original, or when memory is short and it has not been drawn for long. It lives within one GL context.
class TextureCache {
public:
    /// Above that many bytes it frees what has not been drawn for the longest time.
    explicit TextureCache(std::size_t limit) : limit(limit) {}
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
    using Copies = std::unordered_map<const Object*, Copy>;

    void Free(Copies::iterator copy);

    std::size_t limit;
    Copies copies;
    std::size_t bytes = 0;
    int frame = 0;
    std::vector<std::uint8_t> memory;  // Of the last picture that was decoded.
};

}  // namespace selvarn
