#pragma once

#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

/// The wilderness behind every screen of robot mode.
class RobotBgUICtr : public KUIPanel {};

}  // namespace selvarn
