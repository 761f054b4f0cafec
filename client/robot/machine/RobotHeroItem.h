#pragma once

#include "client/ui/Child.h"
#include "client/ui/lists/ScrollCell.h"

namespace selvarn {

class GoodUICtr;
class MachineHeroUICtr;

/// A war-soul slot of the machine: filled, free or not yet open. Of the free ones, only the first can be filled.
class RobotHeroItem : public ScrollCell {
public:
    /// Takes the tab, whether it is a main slot, and whether there is a hero for a free one.
    void ScrollCellInit(const std::vector<Value>& args) override;
    void ScrollCellIndex(int index) override;

    void BtnAddClick();
    void BtnGoodClick(Ref<GoodUICtr> cell);

private:
    /// As requests name them.
    enum eHeroType { kMain = 1, kMinor = 2 };
    enum eSetType { kPlace = 1, kRemove = 2 };

    void Bind();
    /// Asks to place or to remove the hero.
    void OpenSoul(int heroId, eSetType change);

    Ref<Button> btnAdd;
    Ref<GoodUICtr> gooduiCtr;
    Child<Image> imgRedPoint{this, "imgRedPoint"};
    Ref<MachineHeroUICtr> pane;
    eHeroType heroType = kMain;
    bool haveHero = false;
};

}  // namespace selvarn
