/*
 * Registers the team button, which adds nothing to `PortraitButton`, as a component.
 */
#include "client/heroes/teams/ArmyBtnUICtr.h"

#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(ArmyBtnUICtr);

}  // namespace selvarn
