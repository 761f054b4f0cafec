#pragma once

#include <string>
#include <vector>

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class AttackInfoShow;
class BattleActorCtr;
class KSkelPeopleCtr;

/// The card beside a fighter while its figure is pressed: name, faction and skill, and below them a hero's set bonuses
/// or what the enemy has prepared.
class BattlingPeopleUICtr : public KUIPanel {
public:
    void Init() override;
    /// Takes the figure, and whether it is the player's.
    void Enter(const PanelArgs& args) override;

private:
    /// Fills the heading and the skill's block, and gives that block's height.
    float UpdateOne();
    std::string GetSkillText() const;
    /// Fills the block below.
    void UpdateTwo(float skillHeight);
    /// Both give the height of that block.
    float ShowSuits();
    float InsAttackInfoShow();

    Child<Image> imgFaction{this, "imgFaction"};
    Child<Text> texName{this, "texName"};
    Child<Node> parent{this, "parent"};
    Child<Node> traSkillDesc{this, "skillDesc"};
    Child<Node> traSuitDesc{this, "suitDesc"};
    Child<Node> skillBg{this, "imgSkillBg"};
    Child<Node> suitBg{this, "imgSuitBg"};
    Child<Image> imgSuit{this, "imgSuitIcon"};
    Child<Text> texSkill{this, "texSkillDesc"};
    Child<Text> texSuit{this, "texSuitDesc"};
    Child<Node> traAction{this, "traAction"};
    std::vector<Ref<AttackInfoShow>> shows;

    bool isLeft = false;
    Ref<KSkelPeopleCtr> Anim;
    Ref<BattleActorCtr> actor;
};

}  // namespace selvarn
