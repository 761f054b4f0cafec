/*
 * Opens a popup for an [id, level] pair and fills its texts from the skill table. OpenInfo checks
 * the pair before it travels through the panel arguments, and Enter unpacks it and relies on that
 * check.
 */
#include "client/robot/skills/RobotSkillUICtr.h"

#include "client/i18n/I18n.h"
#include "client/tables/heroes/TplHero.h"
#include "client/tables/robot/RobotRows.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/base/Strings.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(RobotSkillUICtr);

void RobotSkillUICtr::OpenInfo(const std::vector<int>& pair) {
    // Enter reads both entries and uses the table row without testing it, so a short pair or an
    // unknown id has to be stopped here.
    if (pair.size() < 2 || !TplRobotSkill::GetTpl(pair[0])) return;
    KUISingleton::Instance().OpenPopupNormal(KUIName_Robot::RobotSkillUICtr, {pair});
}

void RobotSkillUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    const auto pair = args.at(0).As<std::vector<int>>();
    const int level = pair.at(1);
    const Shared<TplRobotSkill> skill = TplRobotSkill::GetTpl(pair[0]);

    imgSkill->SetSprite(TplHero::GetSkillIdIcon(pair[0]));
    texName->SetText(fmt::format("{}({}{})", skill->GetName(), level, I18n::GetText("级")));
    texType->SetText(I18n::GetText("技能类型:") + skill->GetSkillType());
    texUse->SetText(I18n::GetText("能量消耗:") + std::to_string(skill->GetUse()));
    texTimer->SetText(I18n::GetText("发动时机:") + skill->GetTimer());
    // The table counts levels from 0.
    texRange->SetText(I18n::GetText("发动几率:") + FormatFloat(skill->GetRangeInfo(level - 1) * 100) + "%");
    // The same shift as for the chance above: a skill at level 3 reads entry 2, while the title
    // still shows 3.
    texDesc->SetText(skill->GetDesc(level - 1));
}

}  // namespace selvarn
