/*
 * Registers the component; what it does comes from Graphic.
 */
#include "engine/widgets/HitArea.h"

#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(HitArea);

}  // namespace selvarn
