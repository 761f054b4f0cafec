#pragma once

#include <vector>

#include "client/ui/Child.h"
#include "client/ui/TabButtons.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class GoodUICtr;
class RecyclingScrollList;
class RobotPageLeftUICtr;

/// The bag of machine equipment, by type. It opens on the type and the piece that were shown last.
class RobotPageUICtr : public KUIPanel {
public:
    void Init() override;
    void Enter(const PanelArgs& args) override;
    void UpdatePanel() override;

    /// Shows the pieces of that type, and of them the first, or after a mere change of the bag the same as before.
    void BtnInfoClick(int type, bool changed);
    void BtnGoodUIClick(Ref<GoodUICtr> cell);
    void EquipDecomposeRes(const Json& body);

private:
    void ShowPiece(int slotId);

    TabButtons tabs{TabSize::Small};
    /// By type, from 1.
    std::vector<Ref<Button>> buttons;
    Ref<RecyclingScrollList> loop;
    Child<Node> goEmpty{this, "goEmpty"};
    Ref<RobotPageLeftUICtr> left;
    int preSlot = -1;
    int curType = 1;
};

}  // namespace selvarn
