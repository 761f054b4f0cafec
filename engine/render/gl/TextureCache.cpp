#include "engine/render/gl/TextureCache.h"

#include <algorithm>
#include <bit>

#include <GLES3/gl3.h>

#include "engine/render/pictures/Bitmap.h"
#include "engine/render/pictures/DistanceField.h"
#include "engine/render/pictures/Texture.h"

namespace selvarn {
namespace {

/// Each of half the size of the one before. Any further, and the neighbours in an atlas would bleed into each other.
constexpr int kMostLevels = 3;
/// What has been drawn within so many frames stays, however short memory is.
constexpr int kFramesKept = 30;

/// Uses the bitmap up, and gives the number of bytes. A driver that draws on the processor would compile a shader for
/// each kind of size if it were to make the smaller levels itself, and wait for the last frame.
std::size_t Upload(Bitmap& bitmap) {
    const int levels = std::min<int>(kMostLevels, std::bit_width<unsigned>(std::min(bitmap.width, bitmap.height)));
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
    glTexStorage2D(GL_TEXTURE_2D, levels, GL_RGBA8, bitmap.width, bitmap.height);
    std::size_t bytes = 0;
    for (int level = 0; level < levels; ++level) {
        if (level > 0) bitmap.Halve();
        glTexSubImage2D(GL_TEXTURE_2D, level, 0, 0, bitmap.width, bitmap.height, GL_RGBA, GL_UNSIGNED_BYTE,
                        bitmap.bytes.data());
        bytes += bitmap.bytes.size();
    }
    return bytes;
}

void Upload(DistanceField& field, bool whole) {
    constexpr int kSide = DistanceField::kSide;
    const DistanceField::Rows rows = field.TakeChangedRows();
    if (whole) {
        glTexImage2D(GL_TEXTURE_2D, 0, GL_R8, kSide, kSide, 0, GL_RED, GL_UNSIGNED_BYTE, field.GetBytes().data());
    } else if (rows.first < rows.end) {
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, rows.first, kSide, rows.end - rows.first, GL_RED, GL_UNSIGNED_BYTE,
                        &field.GetBytes()[rows.first * kSide]);
    }
}

}  // namespace

TextureCache::~TextureCache() {
    for (const auto& [original, copy] : copies) glDeleteTextures(1, &copy.name);
}

unsigned TextureCache::CreateTexture(int filter) {
    GLuint name = 0;
    glGenTextures(1, &name);
    glBindTexture(GL_TEXTURE_2D, name);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    return name;
}

void TextureCache::Bind(Object& original) {
    Copy& copy = copies[&original];
    copy.lastFrame = frame;
    const bool isNew = copy.name == 0;
    if (isNew) {
        copy.original = &original;
        copy.name = CreateTexture(GL_LINEAR);
    } else {
        glBindTexture(GL_TEXTURE_2D, copy.name);
    }

    if (auto* field = dynamic_cast<DistanceField*>(&original)) {
        Upload(*field, isNew);
        if (isNew) copy.bytes = field->GetBytes().size();
    } else if (isNew) {
        Bitmap bitmap = dynamic_cast<const Texture&>(original).Decode(std::move(memory));
        copy.bytes = Upload(bitmap);
        memory = std::move(bitmap.bytes);
    }
    if (isNew) bytes += copy.bytes;
}

void TextureCache::Sweep() {
    ++frame;
    for (auto copy = copies.begin(); copy != copies.end();) {
        const auto next = std::next(copy);
        if (!copy->second.original) Free(copy);
        copy = next;
    }
    while (bytes > limit) {
        const auto oldest =
            std::ranges::min_element(copies, {}, [](const auto& entry) { return entry.second.lastFrame; });
        if (frame - oldest->second.lastFrame <= kFramesKept) break;
        Free(oldest);
    }
}

void TextureCache::Free(Copies::iterator copy) {
    glDeleteTextures(1, &copy->second.name);
    bytes -= copy->second.bytes;
    copies.erase(copy);
}

}  // namespace selvarn
