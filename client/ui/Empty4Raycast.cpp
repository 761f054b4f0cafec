/*
 * Registers the graphic as a component; the class adds no code.
 */
#include "client/ui/Empty4Raycast.h"

#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(Empty4Raycast);

}  // namespace selvarn
