/*
 * Scales world units by the pixel height and centres them; sizes below one pixel become one.
 */
#include "engine/scene/Screen.h"

#include <algorithm>

namespace selvarn {

Affine Screen::GetWorldToScreen() { return Affine::From(Size() * 0.5f, 0, Vec2(Size().y / kWorldHeight)); }

void Screen::Resize(int width, int height) { size = Vec2(std::max(width, 1), std::max(height, 1)); }

}  // namespace selvarn
