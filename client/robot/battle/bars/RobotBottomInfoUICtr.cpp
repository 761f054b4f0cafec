/*
 * Writes a machine's skills and properties into a plate when a battle starts. Init gathers the
 * skill items and has to run before BattlingStart, which fills them by position. Nothing here
 * follows the model afterwards, so the numbers stay until the next BattlingStart.
 */
#include "client/robot/battle/bars/RobotBottomInfoUICtr.h"

#include "client/i18n/I18n.h"
#include "client/robot/battle/RobotBattlingModelInfo.h"
#include "client/robot/skills/RobotSkillItem.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(RobotBottomInfoUICtr);

void RobotBottomInfoUICtr::Init() {
    skills = GetGo("skills")->GetComponentsInChildren<RobotSkillItem>(Search::All);
    for (const Ref<RobotSkillItem>& item : skills) item->Init();
}

void RobotBottomInfoUICtr::BattlingStart(const Shared<RobotBattlingModelInfo>& model) {
    for (std::size_t i = 0; i < skills.size(); ++i) {
        // Items without a skill are called too, with an empty list: of five items and three
        // skills, the last two get nothing. Skills beyond the number of items are not shown.
        skills[i]->Show(i < model->skill.size() ? model->skill[i] : std::vector<int>());
    }
    UpdateChange(*model);
}

void RobotBottomInfoUICtr::UpdateChange(const RobotBattlingModelInfo& model) {
    using enum eRobotProperty;
    // Attack is a range, so 10 and 15 read as 10-15 after the label.
    texAtk->SetText(
        fmt::format("{}{}-{}", I18n::GetText("攻击:"), model.GetProperty(MinAtk), model.GetProperty(MaxAtk)));
    const auto show = [&](const Ref<Text>& text, std::string_view label, eRobotProperty property) {
        text->SetText(I18n::GetText(label) + std::to_string(model.GetProperty(property)));
    };
    show(texHit, "命中:", Hit);
    show(texCrit, "暴击:", Crit);
    show(texDef, "防御:", Def);
    show(texSpeed, "速度:", Speed);
    show(texDodge, "闪避:", Dodge);
    show(texResi, "韧性:", Resi);
    show(texPtr, "破防:", Ptr);
}

}  // namespace selvarn
