#pragma once

#include "engine/base/lifetime/Ref.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class Image;
class Sprite;

/// Gives the image that sprite, and the sprite's own size.
void ShowAtNativeSize(const Ref<Image>& image, Shared<Sprite> sprite);

}  // namespace selvarn
