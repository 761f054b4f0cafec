/*
 * Adds a skill and a talent to the page whose base class fills in the properties. The picture and
 * the texts are members bound by name, while the help button is a plain reference that stays empty
 * until it is assigned.
 */
#pragma once

#include "client/heroes/detail/HeroAttributesPage.h"

namespace selvarn {

class SkillModel;

/// The tab with a hero's attributes, skill and talent.
class GameHeroRightInfoUICtr : public HeroAttributesPage {
public:
    void Init() override;
    void Enter(int heroId) override;

    void UpdateInfo(int heroId);
    void BtnHelpClick();
    void UpgradeHeroStarRes(const Json& body);

private:
    void UpdateSkillDes(const Shared<SkillModel>& skill);
    void UpdataTalentInfo(const GameHeroModel& hero);

    Child<Image> imgSkill{this, "imgSkill"};
    Child<Text> texSkillLevel{this, "TexSkillLevel"};
    Child<Text> texSkillDesc{this, "texSkillDesc"};
    Child<Text> texTalentLevel{this, "TexTalentLevel"};
    Child<Text> texTalentDesc{this, "texTalentDesc"};
    Ref<Button> btnHelp;
    int heroId = 0;
};

}  // namespace selvarn
