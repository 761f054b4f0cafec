#pragma once

#include "client/ui/lists/RowList.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class GameWeaponItemUICtr;

/// The divine weapons: first those that the player has or has drawings of, then the rest, each by their ids.
class GameWeaponUICtr : public KUIPanel {
public:
    void Init() override;
    void Enter(const PanelArgs& args) override;
    void UpdatePanel() override;

private:
    /// Gives the player a record of star 0 for each weapon of which he has only drawings.
    static void AddUnforged();

    RowList<GameWeaponItemUICtr> listUICtr;
};

}  // namespace selvarn
