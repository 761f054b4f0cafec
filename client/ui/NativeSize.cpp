/*
 * The sprite is set first because the native size is then taken from it.
 */
#include "client/ui/NativeSize.h"

#include "engine/render/Image.h"

namespace selvarn {

void ShowAtNativeSize(const Ref<Image>& image, Shared<Sprite> sprite) {
    image->SetSprite(std::move(sprite));
    image->SetNativeSize();
}

}  // namespace selvarn
