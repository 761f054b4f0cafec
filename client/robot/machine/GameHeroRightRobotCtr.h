#pragma once

#include "client/heroes/detail/GameHeroRightCommonUICtr.h"
#include "client/ui/Child.h"

namespace selvarn {

class KTexsCtr;

/// A hero's war soul: what it adds to the machine, its skill, and its next level.
class GameHeroRightRobotCtr : public GameHeroRightCommonUICtr {
public:
    /// Whether the player owns the hero, and his war soul has levels left.
    static bool IsHunOk(int heroId);
    /// Whether he also has the fragments for the next one.
    static bool HaveFinsh(int heroId);

    void Init() override;
    void Enter(int heroId) override;

    void UpdateInfo();
    void BtnUpgrade();
    void BtnMainClick();
    void BtnMairClick();
    void UpgradeZhanHunStarRes(const Json& body);

private:
    void ShowAttributes(const GameHeroModel& hero);
    void ShowSouls();

    Child<Text> texName{this, "texName"};
    Child<Image> imgHeadInfo{this, "imgHeadInfo"};
    Child<Text> texHp{this, "texHp"};
    Child<Text> texAtk{this, "texAtk"};
    Child<Text> texPower{this, "texMp"};
    Child<Text> texDef{this, "texDef"};
    Child<Image> imgSkillInfo{this, "imgSkill"};
    Child<Text> texSkillName{this, "texSkillName"};
    Child<Text> texSkillType{this, "texSkillType"};
    Child<Text> texSkillLevel{this, "texSkillLevel"};
    Child<Text> texSkillDesc{this, "texSkillDesc"};
    Child<Text> texSkillRangeDesc{this, "texSkillRangeDesc"};
    Child<Image> imgProgress{this, "imgItemProgress"};
    Child<Image> imgHunRedPoint{this, "imgHunRedPoint"};
    Ref<Button> btnMain;
    Ref<Button> btnMair;
    /// The glow of the souls that have been gathered.
    Ref<KTexsCtr> texCtr;
    int heroId = 0;
};

}  // namespace selvarn
