#pragma once

#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

enum class ePlayerProperty;

/// The strip of the run's numbers above the walk to a cell and its event screen. It follows the property events, also
/// while it is hidden, and gained icons fly to it.
class MapCommonUICtr : public KUIPanel {
public:
    /// `extraFood` is added to the food that it shows, until that next changes. Empty when the panel cannot be made.
    static Ref<MapCommonUICtr> OpenInfo(int extraFood);
    static void CloseInfo();

    void Init() override;
    /// Never, whatever is tapped during the walk.
    bool GetCanClose() const override;
    void End() override;
    void Enter(const PanelArgs& args) override;

    void UpdateFood();
    void UpdateGold();
    void UpdateHp();
    void UpdateAtk();
    void UpdateDef();
    /// Rage or inner energy, whichever the team pays with.
    void UpdateAp();

    /// Where a flying icon lands; none for a property that the strip does not show.
    Ref<Node> GetPlayerProPos(ePlayerProperty property) const;
    /// Its scale on arrival.
    Vec2 GetCurScale(ePlayerProperty property) const;

private:
    Ref<Text> texFood, texGold, texHp, texAtk, texDef, texAp;
    Ref<Image> imgHp, imgHead, imgFood, imgUsePrice;
    Ref<Node> goPower, goAtk, goDef, goGold, goFood;
};

}  // namespace selvarn
