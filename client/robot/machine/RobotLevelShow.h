#pragma once

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

/// Shows what the machine gains with the level that it has just reached. Its record has the new level already, but not
/// yet the gain.
class RobotLevelShow : public KUIPanel {
public:
    static void ShowInfo();

    void Init() override;
    void Enter(const PanelArgs& args) override;

private:
    static constexpr int hpAdd = 20;
    static constexpr int atkAdd = 2;

    Child<Text> texLevel{this, "texLevel"};
    Child<Text> texNexLevel{this, "texNextLevel"};
    Child<Text> texHp{this, "texHp"};
    Child<Text> texNexHp{this, "texNextHp"};
    Child<Text> texAtk{this, "texAtk"};
    Child<Text> texNexAtk{this, "texNextAtk"};
    Child<Text> texNum{this, "texNum"};
};

}  // namespace selvarn
