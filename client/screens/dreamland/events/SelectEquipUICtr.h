#pragma once

#include <string>

#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class EquipModel;
class GoodUICtr;
class InventoryUICtr;

/// Lets the player pick one piece of the run's equipment.
class SelectEquipUICtr : public KUIPanel {
public:
    /// The piece, and the text to show.
    using Callback = Action<Shared<EquipModel>, const std::string&>;

    /// With `isUpgrade` it lists the pieces that can still rise, and raises the chosen one by a level.
    /// `finish` never runs when there is no piece to list, or when the player closes the popup.
    static void UpgeadeEquip(bool isUpgrade, Callback finish);

    void Init() override;
    void Enter(const PanelArgs& args) override;

private:
    void CheckShowLevel();
    void SelectFinsh(Ref<GoodUICtr> cell);

    Ref<InventoryUICtr> inventory;
    Callback delFinshStr;
    bool isUpgrade = false;
};

}  // namespace selvarn
