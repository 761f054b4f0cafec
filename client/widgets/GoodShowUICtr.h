#pragma once

#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class GoodUICtr;

/// Shows the one good that a finished dreamland rewards. It is opened with a `JsonItemModel`.
class GoodShowUICtr : public KUIPanel {
public:
    void Init() override;
    void Enter(const PanelArgs& args) override;

private:
    Ref<GoodUICtr> normal;
};

}  // namespace selvarn
