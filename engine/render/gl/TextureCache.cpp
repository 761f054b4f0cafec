#include "engine/render/gl/TextureCache.h"

#include <algorithm>

#include <GLES3/gl3.h>
#include <SDL.h>

#include "engine/render/pictures/DistanceField.h"
#include "engine/render/pictures/Texture.h"

namespace selvarn {
namespace {

/// Halved twice. Any further, and the neighbours in an atlas would bleed into each other.
constexpr GLint kSmallestLevel = 2;

void Upload(const Texture& texture) {
    Bitmap bitmap = texture.Decode();
    // The format only has to put the alpha last, since the other three channels are treated alike.
    const int pitch = bitmap.width * Bitmap::kChannels;
    SDL_PremultiplyAlpha(bitmap.width, bitmap.height, SDL_PIXELFORMAT_BGRA32, bitmap.bytes.data(), pitch,
                         SDL_PIXELFORMAT_BGRA32, bitmap.bytes.data(), pitch);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, bitmap.width, bitmap.height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                 bitmap.bytes.data());
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, kSmallestLevel);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
    glGenerateMipmap(GL_TEXTURE_2D);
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
    for (const Copy& copy : copies) glDeleteTextures(1, &copy.name);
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
    const auto copy = std::ranges::find_if(copies, [&](const Copy& known) { return known.original == &original; });
    const bool isNew = copy == copies.end();
    if (isNew) {
        copies.push_back({&original, CreateTexture(GL_LINEAR)});
    } else {
        glBindTexture(GL_TEXTURE_2D, copy->name);
    }

    if (auto* field = dynamic_cast<DistanceField*>(&original)) {
        Upload(*field, isNew);
    } else if (isNew) {
        Upload(dynamic_cast<const Texture&>(original));
    }
}

void TextureCache::Sweep() {
    std::erase_if(copies, [](const Copy& copy) {
        if (!copy.original) glDeleteTextures(1, &copy.name);
        return !copy.original;
    });
}

}  // namespace selvarn
