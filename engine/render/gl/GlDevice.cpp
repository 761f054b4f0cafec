/*
 * Turns a mesh into draw calls, for the display or for a bitmap. Both ways go through `Prepare`,
 * which hands the textures to the cache, and `Draw`, which uploads the geometry, renders the
 * revealing batches into a small texture and then the other batches over black. Buffers and the
 * clip texture stay bound from the constructor on, and texture units are shared, so a unit is
 * selected before a texture is bound to it.
 */
#include "engine/render/gl/GlDevice.h"

#include <algorithm>

#include <GLES3/gl3.h>

#include "engine/base/Strings.h"

namespace selvarn {
namespace {

/// The holes in the darkness have soft edges, so they are drawn at a fraction of the screen's size.
constexpr int kRevealShrink = 2;
/// For new pictures, out of the 33 ms that a frame has.
constexpr std::chrono::milliseconds kPictureTime(16);
/// What pictures may take on a graphics card, and what they may take of the game's own memory.
constexpr std::size_t kPictureBytes = 256 << 20;
constexpr std::size_t kSoftwarePictureBytes = 96 << 20;

// Sets the viewport too, which the batches drawn next rely on.
void Clear(glm::ivec2 size, float alpha) {
    glViewport(0, 0, size.x, size.y);
    glClearColor(0, 0, 0, alpha);
    glClear(GL_COLOR_BUFFER_BIT);
}

template <class T>
void Fill(GLenum buffer, const std::vector<T>& items) {
    glBufferData(buffer, static_cast<GLsizeiptr>(items.size() * sizeof(T)), items.data(), GL_STREAM_DRAW);
}

/// GL counts rows from the bottom.
void FlipRows(Bitmap& bitmap) {
    const int rowSize = bitmap.width * Bitmap::kChannels;
    // The middle row of an odd height stays: with 3 rows only rows 0 and 2 change places.
    for (int y = 0; y < bitmap.height / 2; ++y) {
        const auto row = bitmap.bytes.begin() + y * rowSize;
        std::swap_ranges(row, row + rowSize, bitmap.bytes.end() - (y + 1) * rowSize);
    }
}

}  // namespace

GlDevice::Target::Target() : texture(TextureCache::CreateTexture(GL_LINEAR)) { glGenFramebuffers(1, &framebuffer); }

GlDevice::Target::~Target() {
    glDeleteFramebuffers(1, &framebuffer);
    glDeleteTextures(1, &texture);
}

void GlDevice::Target::Bind(glm::ivec2 wantedSize) {
    glBindTexture(GL_TEXTURE_2D, texture);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    if (size == wantedSize) return;
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, wantedSize.x, wantedSize.y, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
    if (glGetError() != GL_NO_ERROR || glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE) {
        throw Error("the graphics driver cannot draw a picture of {} x {} pixels", wantedSize.x, wantedSize.y);
    }
    // Noted only after the checks, so a size that failed is not taken for a finished one.
    size = wantedSize;
}

// `IsSoftware` runs before any member exists, which works because it asks only the driver.
GlDevice::GlDevice() : textures(IsSoftware() ? kSoftwarePictureBytes : kPictureBytes) {
    glGenVertexArrays(1, &vertexArray);
    glGenBuffers(1, &vertexBuffer);
    glGenBuffers(1, &indexBuffer);
    glBindVertexArray(vertexArray);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);
    // The vertex array records the buffer bound at this moment, so both have to be bound first.
    Shader::DescribeVertices();

    // `Upload` selects this unit but binds nothing, so the clip texture must stay bound here.
    glActiveTexture(GL_TEXTURE0 + Shader::kClipUnit);
    clipTexture = TextureCache::CreateTexture(GL_NEAREST);

    glEnable(GL_BLEND);
    // For colours with alpha multiplied in. A colour with alpha 0 is simply added to what is
    // there, which is how additive shading works.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}

GlDevice::~GlDevice() {
    glDeleteTextures(1, &clipTexture);
    glDeleteBuffers(1, &indexBuffer);
    glDeleteBuffers(1, &vertexBuffer);
    glDeleteVertexArrays(1, &vertexArray);
}

bool GlDevice::IsSoftware() const {
    const std::string_view name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    return Contains(name, "llvmpipe") || Contains(name, "softpipe");
}

bool GlDevice::DrawFrame(const Mesh& mesh, Vec2 size) {
    if (!Prepare(mesh, Clock::now() + kPictureTime)) return false;
    Draw(mesh, size, 0);
    return true;
}

Bitmap GlDevice::DrawPicture(const Mesh& mesh, Vec2 size) {
    // Without a deadline this cannot give up, so the result needs no look.
    Prepare(mesh, Clock::time_point::max());
    glActiveTexture(GL_TEXTURE0);
    picture.Bind(size);
    // Binding the target left its texture on unit 0, where a shader could sample it while it is
    // drawn into.
    glBindTexture(GL_TEXTURE_2D, 0);
    Draw(mesh, size, picture.framebuffer);

    Bitmap bitmap{picture.size.x, picture.size.y};
    bitmap.bytes.resize(static_cast<std::size_t>(bitmap.width) * bitmap.height * Bitmap::kChannels);
    glReadPixels(0, 0, bitmap.width, bitmap.height, GL_RGBA, GL_UNSIGNED_BYTE, bitmap.bytes.data());
    if (const GLenum error = glGetError()) throw Error("the graphics driver reports the error {:#x}", error);
    FlipRows(bitmap);
    return bitmap;
}

bool GlDevice::Prepare(const Mesh& mesh, Clock::time_point end) {
    textures.Sweep();
    glActiveTexture(GL_TEXTURE0);
    for (const Mesh::Batch& batch : mesh.batches) {
        for (const Ref<Object>& texture : batch.textures) {
            // The clock is read between textures, not during one, so a single slow picture can
            // overrun the end.
            if (Clock::now() > end) return false;
            if (texture) textures.Bind(*texture);
        }
    }
    return true;
}

void GlDevice::Draw(const Mesh& mesh, Vec2 size, unsigned framebuffer) {
    Upload(mesh);

    glActiveTexture(GL_TEXTURE0 + Shader::kRevealUnit);
    // Only the front batch is asked, so the mesh has to list revealing batches first.
    const bool hasReveals = !mesh.batches.empty() && mesh.batches.front().reveals;
    // A 1920 x 1080 screen gets 960 x 540. Without reveals one clear pixel is enough: its alpha of
    // 0 leaves the darkness whole.
    revealed.Bind(hasReveals ? glm::max(glm::ivec2(size) / kRevealShrink, 1) : glm::ivec2(1));
    glBindTexture(GL_TEXTURE_2D, 0);
    Clear(revealed.size, 0);
    // The full size is right even for the smaller target, since the shader turns positions into
    // fractions of it.
    DrawBatches(mesh, size, true);

    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glActiveTexture(GL_TEXTURE0 + Shader::kRevealUnit);
    glBindTexture(GL_TEXTURE_2D, revealed.texture);
    Clear(size, 1);
    DrawBatches(mesh, size, false);
}

void GlDevice::Upload(const Mesh& mesh) {
    Fill(GL_ARRAY_BUFFER, mesh.vertices);
    Fill(GL_ELEMENT_ARRAY_BUFFER, mesh.indices);

    std::vector<Mesh::Clip> clips = mesh.clips;
    const int rows = (static_cast<int>(clips.size()) + Shader::kClipsPerRow - 1) / Shader::kClipsPerRow;
    // The driver reads whole rows, so the last one is padded. If a row held 8 clips, 9 clips would
    // need (9 + 7) / 8 = 2 rows, or 16 entries.
    clips.resize(rows * Shader::kClipsPerRow);
    glActiveTexture(GL_TEXTURE0 + Shader::kClipUnit);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA32F, Shader::kClipsPerRow * Shader::kPixelsPerClip, rows, 0, GL_RGBA,
                 GL_FLOAT, clips.data());
}

void GlDevice::DrawBatches(const Mesh& mesh, Vec2 size, bool reveals) {
    for (const Mesh::Batch& batch : mesh.batches) {
        if (batch.reveals != reveals) continue;
        GetShader(batch).Use(size);
        for (std::size_t slot = 0; slot < batch.textures.size(); ++slot) {
            glActiveTexture(GL_TEXTURE0 + slot);
            if (batch.textures[slot]) textures.Bind(*batch.textures[slot]);
        }
        glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(batch.indexCount), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(batch.firstIndex * sizeof(std::uint32_t)));
    }
}

const Shader& GlDevice::GetShader(const Mesh::Batch& batch) {
    // Few forms, because each costs a moment to compile.
    const int used = static_cast<int>(batch.textures.size());
    // None or one texture takes the form with one slot, two take two, and three or more take the
    // largest.
    const int slotCount = used <= 2 ? std::max(used, 1) : DrawList::kMaxSlots;
    // Compiles only when the key is new; otherwise the shader made earlier is returned.
    return shaders.try_emplace({slotCount, batch.elaborate}, slotCount, batch.elaborate).first->second;
}

}  // namespace selvarn
