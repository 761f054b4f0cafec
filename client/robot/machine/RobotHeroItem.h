#pragma once

#include "client/robot/machine/HeroWuHunUICtr.h"
#include "client/ui/Child.h"
#include "client/ui/lists/ScrollCell.h"

namespace selvarn {

class GoodUICtr;

/// A war-soul slot of the machine: filled, free or not yet open. Of the free ones, only the first can be filled.
class RobotHeroItem : public ScrollCell {
public:
    /// Whether the hero of that id may be placed.
    using Test = Delegate<bool(int)>;

    /// Takes whether it is a main slot, whether there is a hero for a free one, that test, and what asks the server.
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
    eHeroType heroType = kMain;
    bool haveHero = false;
    Test delHave;
    HeroWuHunUICtr::Change delChangeHero;
};

}  // namespace selvarn
