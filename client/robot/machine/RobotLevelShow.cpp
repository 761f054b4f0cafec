/*
 * Opens a window that compares the machine before and after a level gained, and starts a tutorial
 * at two of the levels. Enter takes the numbers from the machine record and adds the fixed gains
 * itself, so it has to open while the record holds the new level but the old numbers.
 */
#include "client/robot/machine/RobotLevelShow.h"

#include "client/core/tools/KTool.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/records/robot/MachineRecords.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

/// From here on, a level opens a minor war-soul slot and no main one.
constexpr int kFirstMinorLevel = 7;

void StartGuide(eTplType guide) {
    KGuideManager::Instance().TriggerTutorial(guide);
    // Saves both.
    KGuideManager::Instance().OpenGameSysInfo(guide);
}

}  // namespace

SELVARN_COMPONENT(RobotLevelShow);

void RobotLevelShow::ShowInfo() { KUISingleton::Instance().OpenPopupNormal(KUIName_Robot::RobotLevelShow); }

void RobotLevelShow::Init() {
    KUIPanel::Init();
    KTool::DoImgRotate(GetImg("imgZhong"));
}

void RobotLevelShow::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    const Shared<JsonMachineModel> machine = GamePlayerMng::Instance().robots.GetMachine();
    if (!machine) return;
    const int level = machine->Level;
    texLevel->SetText(fmt::format("{}{}", I18n::GetText("等级:"), level - 1));
    texNexLevel->SetText(fmt::format("{}{}", I18n::GetText("等级:"), level));

    const int hp = machine->GetNumByType(eRobotProperty::Hp);
    texHp->SetText(fmt::format("{}{}", I18n::GetText("生命:"), hp));
    texNexHp->SetText(fmt::format("{}{}", I18n::GetText("生命:"), hp + hpAdd));
    const int min = machine->GetNumByType(eRobotProperty::MinAtk);
    const int max = machine->GetNumByType(eRobotProperty::MaxAtk);
    texAtk->SetText(fmt::format("{}{}~{}", I18n::GetText("攻击:"), min, max));
    // Both ends of the attack rise by the same amount, so 10~14 becomes 12~16.
    texNexAtk->SetText(fmt::format("{}{}~{}", I18n::GetText("攻击:"), min + atkAdd, max + atkAdd));
    texNum->SetText(I18n::GetText(level >= kFirstMinorLevel ? "从战战魂数量+1" : "主战战魂数量+1"));

    // Tested for equality, so that a guide starts at its own level and not again at later ones.
    if (level == 4) StartGuide(eTplType::Tutorial_robot_4Ji);
    if (level == 6) StartGuide(eTplType::Tutorial_robot_6Ji);
}

}  // namespace selvarn
