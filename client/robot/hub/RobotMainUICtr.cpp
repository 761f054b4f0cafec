/*
 * Runs the hub's screen: the machine's numbers, a countdown to the next point of energy, and
 * buttons that open panels or turn the view held by explore. Enter refreshes explore and then the
 * numbers, since UpdatePanel doesn't redraw the event in view. UpdateEnergy and IeAp feed each
 * other: the first starts the countdown, the second books the points that fell due and calls the
 * first again. The explore button offers maps not yet shown before it explores.
 */
#include "client/robot/hub/RobotMainUICtr.h"

#include <algorithm>

#include "client/core/KApp.h"
#include "client/core/tools/KTool.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetName.h"
#include "client/net/records/JsonApModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/robot/MachineRecords.h"
#include "client/robot/RobotMng.h"
#include "client/robot/hub/ExploreUICtr.h"
#include "client/robot/machine/MachineUICtr.h"
#include "client/store/ApLessUICtr.h"
#include "client/tables/RobotEnums.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/panels/KUISingleton.h"
#include "client/widgets/SkillInfoDescUICtr.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

constexpr int kSecondsPerMinute = 60;
constexpr Vec2 kTipOffset{0, -30};

/// A part of the mode that a level opens. Its map shows once, in place of exploring.
struct RobotMap {
    eTplType opened;
    eTriggerGuideType shown;
    eRobotSys system;
    /// Where the marker stands.
    Vec2 mapPos;
};

// The order matters: GetExploreIndex offers the first open entry that hasn't shown, and
// UpdateMapState takes the number of shown entries as the place of the newest. Entries have to
// stand in the order in which they get shown.
constexpr RobotMap kMaps[] = {
    {eTplType::Tutorial_robot_4Ji, eTriggerGuideType::Robot4Ji, eRobotSys::Expedition, {-145, 310}},
    {eTplType::Tutorial_robot_6Ji, eTriggerGuideType::Robot6Ji, eRobotSys::Arena, {-145, 220}},
};

bool HasShown(const RobotMap& map) { return KGuideManager::Instance().GetIsTriggerGuide(map.shown); }

void OpenPanel(KUIName_Robot panel) { KUISingleton::Instance().OpenPopupNormal(panel); }

}  // namespace

SELVARN_COMPONENT(RobotMainUICtr);

void RobotMainUICtr::Init() {
    KUIPanel::Init();
    explore = GetGo<ExploreUICtr>("ExploreCtr");
    // ExploreUICtr is no panel of its own, so its Init and Enter are called from here.
    explore->Init();
    KTool::DoImgRedPoint(imgPoint, false);

    InitBtnHaveSound("btnClose", {this, &RobotMainUICtr::BtnBackClick});
    InitBtnHaveSound("btnMachine", {this, &RobotMainUICtr::BtnMachineClick});
    InitBtnHaveSound("btnBank", {this, &RobotMainUICtr::BtnBankClick});
    InitBtnHaveSound("btnSports", {this, &RobotMainUICtr::BtnSportsClick});
    InitBtnHaveSound("btnExpedition", {this, &RobotMainUICtr::BtnExpeditionClick});
    InitBtnHaveSound("btnExplore", {this, &RobotMainUICtr::BtnExploreClick});
    // A tap on the number explains it as well.
    const auto explain = [this](std::string_view value, void (RobotMainUICtr::*click)()) {
        InitBtnHaveSound(fmt::format("tex{}", value), {this, click});
        // Only the icon's button is returned, because Explain places the tip by it.
        return InitBtnHaveSound(fmt::format("img{}", value), {this, click});
    };
    btnPower = explain("Power", &RobotMainUICtr::BtnPowerClick);
    btnMain = explain("Main", &RobotMainUICtr::BtnMainClick);
    btnMinor = explain("Minor", &RobotMainUICtr::BtnMinorClick);
    btnAp = explain("Ap", &RobotMainUICtr::BtnApClick);

    // The machine's own screen keeps the record.
    Hear(KNetName::CallBack::MachinePropChangeRes,
         {this, [this](const Json& body) { texPower->SetText(std::to_string(body.Get<int>("Power"))); }});
}

void RobotMainUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    explore->Enter();
    UpdatePanel();
}

void RobotMainUICtr::AccountReplaced() {
    explore->Enter();
    KUIPanel::AccountReplaced();
}

void RobotMainUICtr::UpdatePanel() {
    KUIPanel::UpdatePanel();
    const Shared<JsonMachineModel> machine = GamePlayerMng::Instance().robots.GetMachine();
    // Without a machine nothing below is refreshed, the energy and the map marker included.
    if (!machine) return;
    texPower->SetText(std::to_string(machine->power));
    texMain->SetText(fmt::format("{}/6", machine->GetHero1Num()));
    texMinor->SetText(std::to_string(machine->GetHero2Num()));
    if (const Shared<JsonApModel> energy = GamePlayerMng::Instance().model->Energy) UpdateEnergy(energy, 0);
    imgPoint->GetNode()->SetActive(MachineUICtr::HavePoint());
    UpdateMapState();
}

// ---- Black fire ----

void RobotMainUICtr::UpdateEnergy(const Shared<JsonApModel>& energy, int change) {
    explore->APAnim(change);
    texAp->SetText(fmt::format("{}/{}", energy->Num, energy->MaxNum));
    texApDesc->SetText(I18n::GetText("黑火"));
    // A running countdown still works towards the former time, so it ends before a new one may
    // start.
    cor.Stop();
    // With LastTime 1000, RecoveryTime 30 and the clock at 1600 this gives 1000 + 1800 - 1600 =
    // 1200 seconds. It is 0 or less when a point is already due.
    const std::int64_t seconds =
        energy->LastTime + std::int64_t{energy->RecoveryTime} * kSecondsPerMinute - KApp::GetNowTimeLong();
    // A point that fell due while the hub was hidden, as during a fight, comes at once.
    if (energy->GetCanAdd() && GetNode()->IsActiveInHierarchy())
        cor.Start(*this, seconds, {this, &RobotMainUICtr::IeAp});
}

// While time remains this only writes the label, so 65 seconds read as 01:05. At 0 or below it
// books the points in the player's model without a request to the server, and UpdateEnergy then
// starts the next wait.
void RobotMainUICtr::IeAp(std::int64_t seconds) {
    if (seconds > 0) {
        texApDesc->SetText(fmt::format("{}{:02}:{:02}", I18n::GetText("黑火:"), seconds / kSecondsPerMinute,
                                       seconds % kSecondsPerMinute));
        return;
    }
    const Shared<JsonApModel> energy = GamePlayerMng::Instance().model->Energy;
    // Several after a long absence.
    const std::int64_t period = std::max<std::int64_t>(energy->RecoveryTime, 1) * kSecondsPerMinute;
    // 4000 seconds since LastTime with a period of 1800 make 2 points. At least 1 is booked, in
    // case the countdown ends a moment ahead of the clock.
    const std::int64_t due = std::max<std::int64_t>((KApp::GetNowTimeLong() - energy->LastTime) / period, 1);
    energy->Num = static_cast<int>(std::min<std::int64_t>(energy->Num + due, energy->MaxNum));
    // Moves on by whole periods and not to the present, so the 400 seconds left over in that
    // example count towards the next point.
    energy->LastTime += due * period;
    UpdateEnergy(energy, 0);
}

// ---- Maps ----

void RobotMainUICtr::ShowInfo(eRobotSys system) { explore->EnterRobotSys(system); }

int RobotMainUICtr::GetExploreIndex() {
    const auto* const map = std::ranges::find_if(kMaps, [](const RobotMap& each) {
        return !HasShown(each) && KGuideManager::Instance().IsOpenedGameSys(each.opened);
    });
    // Counted from 1 so that 0 can mean none; ShowIndex takes the 1 off again.
    return map == std::end(kMaps) ? 0 : static_cast<int>(map - kMaps) + 1;
}

void RobotMainUICtr::ShowIndex(int index) {
    const RobotMap& map = kMaps[index - 1];
    // Has to come before UpdateMapState, which counts the guides already triggered.
    KGuideManager::Instance().TriggerGuide(map.shown);
    ShowInfo(map.system);
    UpdateMapState();
}

void RobotMainUICtr::UpdateMapState() {
    const auto shown = std::ranges::count_if(kMaps, HasShown);
    imgMp->SetActive(shown > 0);
    if (shown > 0) imgMp->SetAnchoredPosition(kMaps[shown - 1].mapPos);
}

// ---- Buttons ----

void RobotMainUICtr::BtnBackClick() {
    RobotMng::Instance().End();
    KApp::Instance().EnterScene(eSceneType::Game);
}

void RobotMainUICtr::BtnMachineClick() { OpenPanel(KUIName_Robot::MachineUICtr); }

void RobotMainUICtr::BtnBankClick() { OpenPanel(KUIName_Robot::RobotPageUICtr); }

void RobotMainUICtr::BtnSportsClick() { ShowInfo(eRobotSys::Arena); }

void RobotMainUICtr::BtnExpeditionClick() { ShowInfo(eRobotSys::Expedition); }

void RobotMainUICtr::BtnExploreClick() {
    // A new map takes the place of exploring and needs no energy. When energy is short,
    // ApLessUICtr gets this same method as its callback, so another try starts from the map check
    // again. Taps during a swing are dropped, so no further request goes out until it ends.
    if (const int index = GetExploreIndex()) return ShowIndex(index);
    const Shared<JsonApModel> energy = GamePlayerMng::Instance().model->Energy;
    if (!energy || !energy->HaveNum()) return ApLessUICtr::Show({this, &RobotMainUICtr::BtnExploreClick});
    if (!explore->IsAniming()) explore->ExploreReq();
}

// ---- What the numbers mean ----

std::string RobotMainUICtr::GetMainMinorInfo(bool main) {
    return I18n::GetText(main ? "主战战魂为机关甲提供强大的属性以及战斗技能。" : "从战战魂为机关甲提供强大的属性。");
}

// Expects text that is already translated.
void RobotMainUICtr::Explain(const Ref<Button>& icon, std::string text) {
    SkillInfoDescUICtr::OpenInfo(std::move(text), icon->GetNode()->GetWorldPosition(), kTipOffset);
}

void RobotMainUICtr::BtnPowerClick() {
    Explain(btnPower, I18n::GetText("战力：") + I18n::GetText("机关甲的总战斗力，具有一定的参考价值。"));
}

void RobotMainUICtr::BtnMainClick() { Explain(btnMain, I18n::GetText("主战：") + GetMainMinorInfo(true)); }

void RobotMainUICtr::BtnMinorClick() { Explain(btnMinor, I18n::GetText("从战：") + GetMainMinorInfo(false)); }

void RobotMainUICtr::BtnApClick() {
    Explain(btnAp, I18n::GetText("黑火：") + I18n::GetText("机关甲的主要能源，探索1次需要消耗1点，30分钟回复1点。"));
}

}  // namespace selvarn
