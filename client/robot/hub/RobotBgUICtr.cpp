#include "client/robot/hub/RobotBgUICtr.h"

#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(RobotBgUICtr);

}  // namespace selvarn
