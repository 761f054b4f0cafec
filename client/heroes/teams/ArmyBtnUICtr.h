#pragma once

#include "client/widgets/PortraitButton.h"

namespace selvarn {

/// The button of one team on the team screen, with its leader's portrait.
class ArmyBtnUICtr : public PortraitButton {};

}  // namespace selvarn
