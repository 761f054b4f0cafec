#pragma once

#include <vector>

#include "client/widgets/PortraitButton.h"

namespace selvarn {

class DreamHeroModel;
class EquipModel;
class MapEquipHeroUICtr;
class MapEquipPageUICtr;
enum class eEquipPos;

/// The button of one place in the team.
class MapEquipBtnUICtr : public PortraitButton {};

/// The heroes' side of the equipment page: a button for each, and the one who is chosen.
class MapEquipPageLeftUICtr : public KUIBase {
public:
    void Init(const Ref<MapEquipPageUICtr>& root);
    /// Shows the run's team, and chooses its first hero.
    void UpdateInfo();
    void BtnClick(int index);
    /// Nothing changes for a place without a hero.
    void SelectHeroInfo(int index);
    Shared<DreamHeroModel> CurHero() const;

    // As those of `MapEquipHeroUICtr`.
    Shared<EquipModel> DressEquip(const Shared<EquipModel>& piece);
    void DisDressEquip(eEquipPos slot);

private:
    std::vector<Ref<MapEquipBtnUICtr>> infoCtr;
    Ref<MapEquipHeroUICtr> heroUICtr;
};

}  // namespace selvarn
