#pragma once

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class GameHeroRightRobotCtr;

/// Shows what a hero's war soul gives the machine, and places or removes it.
class HeroWuHunUICtr : public KUIPanel {
public:
    /// Gets the operation, the kind of slot and the hero's id.
    using Change = Action<int, int, int>;

    /// The operation is 1 to place him and 2 to remove him; the kind of slot 1 for a main and 2 for a minor one.
    static void Open(int heroId, int heroType, int opType, Change change);

    void Init() override;
    void End() override;
    void AccountReplaced() override;
    void BtnClick();

private:
    void ShowInfo(int shownId, int kind, int operation, Change change);

    Ref<GameHeroRightRobotCtr> robot;
    Child<Text> texBtnInfo{this, "texBtnInfo"};
    int heroId = 0;
    int heroType = 0;
    int opType = 0;
    Change delChangeHero;
};

}  // namespace selvarn
