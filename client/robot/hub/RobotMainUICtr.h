#pragma once

#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class JsonApModel;

/// The hub of robot mode. It only leads back to the menu so far.
class RobotMainUICtr : public KUIPanel {
public:
    void Init() override;
    /// Shows the black fire that is left, and how it has changed.
    void UpdateEnergy(const Shared<JsonApModel>& energy, int change);
    void BtnCloseClick();
};

}  // namespace selvarn
