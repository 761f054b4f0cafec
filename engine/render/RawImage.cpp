/*
 * Draws the whole texture over the node's rectangle, with the vertical coordinate running from 1
 * at the bottom to 0 at the top.
 */
#include "engine/render/RawImage.h"

#include "engine/render/DrawList.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Node.h"

namespace selvarn {

SELVARN_COMPONENT(RawImage);

void RawImage::Draw(DrawList& list) { list.AddQuad(texture.Get(), GetNode()->GetRect(), {{0, 1}, {1, 0}}); }

}  // namespace selvarn
