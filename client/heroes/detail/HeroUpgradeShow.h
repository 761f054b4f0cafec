#pragma once

#include <vector>

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class GameHeroModel;

/// Shows what a hero has gained with his new star. There is none in a dreamland.
class HeroUpgradeShow : public KUIPanel {
public:
    static void Show(int heroId, int star);

    void Init() override;
    /// Takes the hero's id and his new star.
    void Enter(const PanelArgs& args) override;

private:
    void ShowProperties(const GameHeroModel& hero, int star);
    void ShowTalent(const GameHeroModel& hero);

    Child<Image> imgHeadInfo{this, "imgHeadInfo"};
    std::vector<Ref<Image>> starInfo;
    Child<Text> texHp{this, "texHp"};
    Child<Text> texNextHp{this, "texNextHp"};
    /// The line of attack or defence, whichever the star raises. Some raise neither.
    Child<Node> goAtk{this, "goAtk"};
    Child<Text> texAtk{this, "texAtk"};
    Child<Text> texNextAtk{this, "texNextAtk"};
    Child<Text> texTalent{this, "texTalent"};
    Child<Text> texNextTalent{this, "texNextTalent"};
    Child<Text> texTalentDesc{this, "texTalentDesc"};
};

}  // namespace selvarn
