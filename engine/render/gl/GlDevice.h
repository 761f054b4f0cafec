#pragma once

#include <chrono>
#include <map>
#include <utility>

#include "engine/render/Mesh.h"
#include "engine/render/gl/Shader.h"
#include "engine/render/gl/TextureCache.h"
#include "engine/render/pictures/Bitmap.h"

namespace selvarn {

/// Draws meshes with the current OpenGL ES 3 context, which must outlive it.
class GlDevice {
public:
    GlDevice();
    GlDevice(const GlDevice&) = delete;
    GlDevice& operator=(const GlDevice&) = delete;
    ~GlDevice();

    /// Whether the driver draws on the processor, for want of a graphics card.
    bool IsSoftware() const;

    /// Onto black, at that size in pixels: into the display's own surface, or into a picture. A frame is given up when
    /// its new pictures take too long, and false; the next one goes on with them.
    bool DrawFrame(const Mesh& mesh, Vec2 size);
    Bitmap DrawPicture(const Mesh& mesh, Vec2 size);

private:
    /// A texture to draw into.
    struct Target {
        Target();
        Target(const Target&) = delete;
        Target& operator=(const Target&) = delete;
        ~Target();

        /// Binds the texture to the active unit, and the framebuffer.
        void Bind(glm::ivec2 wantedSize);

        unsigned texture = 0;
        unsigned framebuffer = 0;
        glm::ivec2 size;
    };

    using Clock = std::chrono::steady_clock;

    /// Hands the pictures to the driver; false when that is not done by then.
    bool Prepare(const Mesh& mesh, Clock::time_point end);
    void Draw(const Mesh& mesh, Vec2 size, unsigned framebuffer);
    void Upload(const Mesh& mesh);
    void DrawBatches(const Mesh& mesh, Vec2 size, bool reveals);
    const Shader& GetShader(const Mesh::Batch& batch);

    TextureCache textures;
    std::map<std::pair<int, bool>, Shader> shaders;
    Target revealed;
    Target picture;
    unsigned vertexArray = 0;
    unsigned vertexBuffer = 0;
    unsigned indexBuffer = 0;
    unsigned clipTexture = 0;
};

}  // namespace selvarn
