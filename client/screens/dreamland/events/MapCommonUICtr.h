#pragma once

#include "client/ui/Child.h"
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
    Child<Text> texFood{this, "TexFood"};
    Child<Text> texGold{this, "TexGold"};
    Child<Text> texHp{this, "texHp"};
    Child<Text> texAtk{this, "texAtk"};
    Child<Text> texDef{this, "texDef"};
    Child<Text> texAp{this, "texAp"};
    Child<Image> imgHp{this, "imgHp"};
    Child<Image> imgHead{this, "imgHead"};
    Child<Image> imgFood{this, "imgFood"};
    Child<Image> imgUsePrice{this, "imgUsePrice"};
    Child<Node> goPower{this, "imgAp"};
    Child<Node> goAtk{this, "imgAtk"};
    Child<Node> goDef{this, "imgDef"};
    Child<Node> goGold{this, "imgGold"};
    Child<Node> goFood{this, "imgFood"};
};

}  // namespace selvarn
