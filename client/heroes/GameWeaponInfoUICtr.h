#pragma once

#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class JsonWeaponModel;

/// A divine weapon's detail screen, where it is forged, raised and repaired.
class GameWeaponInfoUICtr : public KUIPanel {
public:
    static void ShowInfo(const Shared<JsonWeaponModel>& weapon);
    /// Whether the bag holds the drawings and the ores that forge the weapon, or raise it by a star.
    static bool CanUpgrade(int weaponId);
    /// How much of one ore it takes to reach that star, or to repair a weapon of that star.
    static int GetNeedOreCount(int star, int oreId, bool repair);
};

}  // namespace selvarn
