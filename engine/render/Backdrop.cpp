/*
 * Draws the picture and then its mirror image on either side, each as wide as the picture's
 * rectangle.
 */
#include "engine/render/Backdrop.h"

#include "engine/render/DrawList.h"
#include "engine/render/pictures/Sprite.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(Backdrop);

void Backdrop::Draw(DrawList& list) {
    Image::Draw(list);
    if (!GetSprite()) return;
    Rect reflected = GetSprite()->GetCoordinates();
    // With its sides swapped the texture runs backwards, so at each seam the copy starts with the
    // column where the picture ends.
    std::swap(reflected.min.x, reflected.max.x);
    const Rect rect = GetPictureRect();
    const Vec2 aside{rect.Size().x, 0};
    for (const Rect& beside : {Rect{rect.min - aside, rect.max - aside}, Rect{rect.min + aside, rect.max + aside}})
        list.AddQuad(GetSprite()->GetTexture().Get(), beside, reflected);
}

}  // namespace selvarn
