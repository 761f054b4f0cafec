#pragma once

#include <string>

#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class EquipModel;
class GoodUICtr;
class InventoryUICtr;
class MapEquipPageLeftUICtr;
class Toggle;

/// Dresses the run's heroes, one at a time, and shows the run's bag. A piece goes from hero to hero through the bag.
/// Every change is made in `DreamPlayerMng` at once.
class MapEquipPageUICtr : public KUIPanel {
public:
    void Init() override;
    void Enter(const PanelArgs& args) override;

    void UpdateRightBag();

    /// A tap on a worn piece offers to take it off.
    void BtnLeftGoodUICtr(Ref<GoodUICtr> cell);
    /// A tap on a good in the bag explains it, and offers to put a piece on.
    void BtnRightGoodUICtr(Ref<GoodUICtr> cell);
    void BtnHelpOutClick();
    void BtnHelpOnClick();
    void BtnToggleClick(bool on);

private:
    /// Explains the piece, with one button.
    static void Offer(const Shared<EquipModel>& piece, const std::string& label, Action<> action);
    /// The piece that comes off takes the other's place in the bag's cell.
    void Replace(const Shared<EquipModel>& piece, const Ref<GoodUICtr>& cell);

    Ref<MapEquipPageLeftUICtr> leftUICtr;
    /// The goods that leave the dreamland with the player, and those that end with the run.
    Ref<InventoryUICtr> dreamOut, dreamOn;
    Ref<Button> btnHeplOut, btnHeplON;
    Ref<Toggle> togAuto;
};

}  // namespace selvarn
