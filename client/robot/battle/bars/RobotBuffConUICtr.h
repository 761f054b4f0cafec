#pragma once

#include "client/ui/Child.h"
#include "client/ui/lists/RowList.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class RobotBuffDescItem;
class RobotTopInfoUICtr;

/// A machine's states in full, beside its head while that is pressed.
class RobotBuffConUICtr : public KUIPanel {
public:
    static void Open(const Ref<RobotTopInfoUICtr>& bar);

    void Init() override;
    /// Takes the machine's bar.
    void Enter(const PanelArgs& args) override;

private:
    Child<Node> parent{this, "parent"};
    RowList<RobotBuffDescItem> list;
};

}  // namespace selvarn
