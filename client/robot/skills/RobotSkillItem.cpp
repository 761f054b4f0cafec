/*
 * Shows one skill as an icon button and passes the stored [id, level] pair to the tooltip when it
 * is clicked. Init has to run first, since Show and Hide both work on the button it finds.
 */
#include "client/robot/skills/RobotSkillItem.h"

#include "client/robot/skills/RobotSkillUICtr.h"
#include "client/tables/heroes/TplHero.h"
#include "client/ui/messages/KHudTextMng.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {

SELVARN_COMPONENT(RobotSkillItem);

void RobotSkillItem::Init() { btnSkill = InitBtnHaveSound("btnSkill", {this, &RobotSkillItem::BtnSkillClick}); }

void RobotSkillItem::Show(std::vector<int> pair) {
    // An id below 1 counts as no skill: [0, 1] hides the button, while [5, 2] goes on to show the
    // icon of skill 5.
    if (pair.empty() || pair[0] < 1) return Hide();
    skills = std::move(pair);
    // Reads from skills, because pair has just been moved from.
    btnSkill->GetNode()->GetComponent<Image>()->SetSprite(TplHero::GetSkillIdIcon(skills[0]));
    btnSkill->GetNode()->SetActive(true);
}

void RobotSkillItem::Hide() { btnSkill->GetNode()->SetActive(false); }

void RobotSkillItem::BtnSkillClick() {
    KHudTextMng::Instance().Clear();
    RobotSkillUICtr::OpenInfo(skills);
}

}  // namespace selvarn
