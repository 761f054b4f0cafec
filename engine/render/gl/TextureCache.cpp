#include "engine/render/gl/TextureCache.h"

#include <GLES3/gl3.h>

#include "engine/render/pictures/DistanceField.h"
#include "engine/render/pictures/Texture.h"

namespace selvarn {
namespace {

/// Halved twice. Any further, and the neighbours in an atlas would bleed into each other.
constexpr GLint kSmallestLevel = 2;
/// Above it, those that have not been drawn for so many frames are freed.
constexpr std::size_t kManyBytes = 128 << 20;
constexpr int kFramesKept = 300;

/// Gives the number of bytes, smaller levels aside.
std::size_t Upload(const Bitmap& bitmap) {
    // Known beforehand, so that the driver finds room for all levels at once.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, kSmallestLevel);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, bitmap.width, bitmap.height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                 bitmap.bytes.data());
    glGenerateMipmap(GL_TEXTURE_2D);
    return bitmap.bytes.size();
}

std::size_t Upload(DistanceField& field, bool whole) {
    constexpr int kSide = DistanceField::kSide;
    const DistanceField::Rows rows = field.TakeChangedRows();
    if (whole) {
        glTexImage2D(GL_TEXTURE_2D, 0, GL_R8, kSide, kSide, 0, GL_RED, GL_UNSIGNED_BYTE, field.GetBytes().data());
    } else if (rows.first < rows.end) {
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, rows.first, kSide, rows.end - rows.first, GL_RED, GL_UNSIGNED_BYTE,
                        &field.GetBytes()[rows.first * kSide]);
    }
    return field.GetBytes().size();
}

}  // namespace

// Only what is ever written to takes memory, so there is room for the largest picture from the start.
TextureCache::TextureCache() { bitmap.bytes.reserve(Texture::kMaxSide * Texture::kMaxSide * Bitmap::kChannels); }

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
    const bool isNew = copy.name == 0;
    if (isNew) {
        copy = {&original, CreateTexture(GL_LINEAR)};
    } else {
        glBindTexture(GL_TEXTURE_2D, copy.name);
    }
    copy.lastFrame = frame;

    if (auto* field = dynamic_cast<DistanceField*>(&original)) {
        copy.bytes = Upload(*field, isNew);
    } else if (isNew) {
        bitmap = dynamic_cast<const Texture&>(original).Decode(std::move(bitmap.bytes));
        copy.bytes = Upload(bitmap);
    }
}

void TextureCache::Sweep() {
    ++frame;
    std::size_t bytes = 0;
    for (const auto& [original, copy] : copies) bytes += copy.bytes;
    std::erase_if(copies, [&](const auto& entry) {
        const Copy& copy = entry.second;
        const bool isNeeded = copy.original && !(bytes > kManyBytes && frame - copy.lastFrame > kFramesKept);
        if (!isNeeded) glDeleteTextures(1, &copy.name);
        return !isNeeded;
    });
}

}  // namespace selvarn
