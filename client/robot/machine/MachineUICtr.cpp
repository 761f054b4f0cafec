/*
 * Runs the machine screen: it draws the figure, name, level and stars itself and leaves the rest
 * to three panes, of which one is shown at a time. Entering and a change of account both go
 * through ShowAgain, which redraws the machine and the dots and then shows the last tab again. The
 * data comes from the player's machine record, so a server answer is written there first and drawn
 * afterwards.
 */
#include "client/robot/machine/MachineUICtr.h"

#include "client/assets/KLoad.h"
#include "client/assets/SpriteGetTool.h"
#include "client/assets/figures/KSkelNormalCtr.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/figures/KSkelMng.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetName.h"
#include "client/net/records/robot/MachineRecords.h"
#include "client/robot/equipment/MachineEquipUICtr.h"
#include "client/robot/machine/MachineHeroUICtr.h"
#include "client/robot/machine/RobotPropertyUICtr.h"
#include "client/robot/machine/RobotStarShow.h"
#include "client/tables/robot/RobotEquipRows.h"
#include "client/tables/robot/RobotRows.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {

SELVARN_COMPONENT(MachineUICtr);

bool MachineUICtr::HavePoint() { return MachineHeroUICtr::HaveRedPoint() || MachineEquipUICtr::HaveRedPoint(); }

void MachineUICtr::Init() {
    KUIPanel::Init();
    InitBtnHaveSound("btnClose", {this, &KUIPanel::CloseSelf});
    btnOne = InitBtnHaveSound("BtnOne", {this, &MachineUICtr::BtnOneClick});
    btnTwo = InitBtnHaveSound("BtnTwo", {this, &MachineUICtr::BtnTwoClick});
    btnThree = InitBtnHaveSound("BtnThree", {this, &MachineUICtr::BtnThreeClick});
    // The panes get their Init here, before ShowAgain can call Show on one of them.
    for (const Ref<MachineRightCommon>& pane : {properCtr, heroCtr, equipCtr}) pane->Init(Ref(this));
    for (const Ref<Image>& dot : {imgOnePoint, imgTwoPoint, imgThreePoint}) KTool::DoImgRedPoint(dot, false);
    imgStarArray = GetGo("StarItem")->GetComponentsInChildren<Image>(Search::All);
    Hear(KNetName::CallBack::UpgradeMachineStarRes, {this, &MachineUICtr::UpgradeMachineStarRes});
}

void MachineUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    ShowAgain();
}

void MachineUICtr::ShowAgain() {
    UpdateMachine();
    UpdateInfo();
    // None means that no tab has been chosen since the screen was made, so there is no button to
    // return to yet.
    if (machineType == eMachineType::None) return BtnOneClick();
    BtnInfo(tabs.GetChosen(), machineType);
}

// The hero pane is left out because it has no redraw of its own here: it fills its lists in Show.
void MachineUICtr::UpdatePanel() {
    KUIPanel::UpdatePanel();
    properCtr->UpdatePanel();
    equipCtr->UpdatePanel();
    UpdateInfo();
}

void MachineUICtr::AccountReplaced() { ShowAgain(); }

void MachineUICtr::BtnOneClick() { BtnInfo(btnOne, eMachineType::Property); }

void MachineUICtr::BtnTwoClick() { BtnInfo(btnTwo, eMachineType::Hero); }

void MachineUICtr::BtnThreeClick() { BtnInfo(btnThree, eMachineType::Equip); }

void MachineUICtr::BtnInfo(const Ref<Button>& tab, eMachineType type) {
    tabs.Choose(tab);
    machineType = type;
    using enum eMachineType;
    // Show runs even for the pane that is already visible, which is how ShowAgain brings its
    // contents up to date.
    for (const auto& [each, pane] : {std::pair(Property, properCtr), {Hero, heroCtr}, {Equip, equipCtr}})
        each == type ? pane->Show() : pane->Hide();
}

void MachineUICtr::UpdateInfo() {
    imgOnePoint->GetNode()->SetActive(RobotPropertyUICtr::HavePoint());
    imgTwoPoint->GetNode()->SetActive(MachineHeroUICtr::HaveRedPoint());
    imgThreePoint->GetNode()->SetActive(MachineEquipUICtr::HaveRedPoint());
}

void MachineUICtr::UpdateMachine() {
    const Shared<JsonMachineModel> machine = GamePlayerMng::Instance().robots.GetMachine();
    if (!machine) return;
    const Shared<TplRobotProp> row = machine->GetTpl();
    if (!row) return;
    texMachineName->SetText(row->GetName());
    ShowFigure(row->GetRobotType());
    UpdateBaseInfo(*machine);
}

void MachineUICtr::ShowFigure(eRobotType kind) {
    const eABType bundle = TplRobotProp::GetSkelType(kind);
    const std::string asset = TplRobotProp::GetSkelModle(kind);
    // A figure that exists is given the new skeleton data instead of being made a second time
    // under traSkel. Either way the standby animation is started afterwards.
    if (skelCtr) {
        skelCtr->Init(KLoad::LoadSDA(bundle, asset));
    } else {
        skelCtr = KSkelMng::Instance().GetNormalAnimObj(bundle, asset, traSkel);
    }
    if (skelCtr) skelCtr->PlayAnim("standby", /*isLoop=*/true);
}

void MachineUICtr::UpdateBaseInfo(const JsonMachineModel& machine) {
    texLevel->SetText(fmt::format("{}{}", machine.Level, I18n::GetText("级")));
    if (const Shared<TplRobotExp> row = TplRobotExp::GetTpl(machine.Level)) {
        // The casts keep the fraction, which integer division would drop: 30 of 120 fills 0.25 of
        // the bar, not 0. Without a row for the level, the bar and its text stay as they are.
        imgExp->SetFillAmount(static_cast<float>(machine.Exp) / static_cast<float>(row->levelExp));
        texExp->SetText(fmt::format("{}/{}", machine.Exp, row->levelExp));
    }
    SpriteGetTool::ShowStarInfo(imgStarArray, machine.GetStar(), eThreeQuationType::Orange);
}

void MachineUICtr::UpgradeMachineStarRes(const Json& body) {
    const Shared<JsonMachineModel> machine = GamePlayerMng::Instance().robots.GetMachine();
    if (!machine) return;
    // The star goes into the record first, because the property pane and the star window below
    // both read it from there.
    machine->SetStar(body.Get<int>("MachineId"), body.Get<int>("Star"));
    SpriteGetTool::ShowStarInfo(imgStarArray, machine->GetStar(), eThreeQuationType::Orange);
    properCtr->UpdatePanel();
    RobotStarShow::ShowStar();
}

}  // namespace selvarn
