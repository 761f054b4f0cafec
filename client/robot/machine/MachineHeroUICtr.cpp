/*
 * Fills two scrolling lists with the machine's main and minor hero slots, and carries a change of
 * hero to the server and back. Show reads the current machine record and hands the cells two
 * delegates: a test for which heroes may be picked, and the request that places or removes one.
 * The answer replaces the record, and Show then fills both lists again from it, so this tab holds
 * no copy of the machine. Init has to run first, since it sets the prefab that the lists are
 * filled with.
 */
#include "client/robot/machine/MachineHeroUICtr.h"

#include <algorithm>

#include "client/game/GamePlayerMng.h"
#include "client/heroes/detail/GameHeroRightStoryUICtr.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/net/records/robot/MachineRecords.h"
#include "client/robot/hub/RobotMainUICtr.h"
#include "client/robot/machine/HeroWuHunUICtr.h"
#include "client/robot/machine/MachineUICtr.h"
#include "client/robot/machine/RobotHeroItem.h"
#include "client/ui/panels/KUISingleton.h"
#include "client/widgets/SkillInfoDescUICtr.h"
#include "engine/base/Lists.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

constexpr int hero1Count = 6;
constexpr int hero2Count = 24;
constexpr int kPooledSouls = 5;

}  // namespace

SELVARN_COMPONENT(MachineHeroUICtr);

bool MachineHeroUICtr::HaveRedPoint() {
    const Shared<JsonMachineModel> machine = GamePlayerMng::Instance().robots.GetMachine();
    return machine && (HeroHave(*machine, /*main=*/true) || HeroHave(*machine, /*main=*/false));
}

bool MachineHeroUICtr::HeroHave(const JsonMachineModel& machine, bool main) {
    const std::vector<int>& slots = main ? machine.Hero1 : machine.Hero2;
    // The first zero is the next slot to fill, and its index must be below the number of open
    // slots. In {12, 0, 0} that index is 1: with one open slot the answer is false, with two the
    // heroes are counted next.
    const auto free = std::ranges::find(slots, 0);
    if (free == slots.end() || free - slots.begin() >= machine.GetCanHaveHeroNum(main)) return false;
    // For a minor slot the main heroes count as placed too, as CanSelectHero turns them down. With
    // 2 main and 3 minor ones placed, 6 finished heroes still leave one, since 5 < 6.
    const int placed = machine.GetHero1Num() + (main ? 0 : machine.GetHero2Num());
    return placed < GamePlayerMng::Instance().heroes.GetHeroFinshStoryCount();
}

void MachineHeroUICtr::Init(Ref<MachineUICtr> root) {
    MachineRightCommon::Init(std::move(root));
    for (const Ref<RecyclingScrollList>& loop : {loop1, loop2})
        loop->cellSource.SetInfo(eABType::RobotPrefab, "RobotHeroItem", kPooledSouls);
    imgHelp1 = InitBtnHaveSound("img1Help", {this, &MachineHeroUICtr::BtnHelp1Click});
    imgHelp2 = InitBtnHaveSound("img2Help", {this, &MachineHeroUICtr::BtnHelp2Click});
    Hear(KNetName::CallBack::SetMachineHeroRes, {this, &MachineHeroUICtr::SetMachineHeroRes});
}

void MachineHeroUICtr::Show() {
    MachineRightCommon::Show();
    const Shared<JsonMachineModel> machine = GamePlayerMng::Instance().robots.GetMachine();
    if (!machine) return;
    UpdateHero1(*machine);
    UpdateHero2(*machine);
}

void MachineHeroUICtr::UpdateHero1(const JsonMachineModel& machine) {
    // The count is that of the slots drawn, not of the open ones. RobotHeroItem decides from its
    // index whether it is filled, free or closed.
    loop1->Fill(hero1Count, GetCellArgs(machine, /*main=*/true));
}

void MachineHeroUICtr::UpdateHero2(const JsonMachineModel& machine) {
    loop2->Fill(hero2Count, GetCellArgs(machine, /*main=*/false));
    texNoMinor->SetActive(machine.GetCanHaveHeroNum(/*main=*/false) < 1);
}

// RobotHeroItem::ScrollCellInit reads these by position and type, so a change of order or type
// must be made in both places.
std::vector<Value> MachineHeroUICtr::GetCellArgs(const JsonMachineModel& machine, bool main) {
    return {main, HeroHave(machine, main), RobotHeroItem::Test(this, &MachineHeroUICtr::CanSelectHero),
            HeroWuHunUICtr::Change(this, &MachineHeroUICtr::SetMachineHeroReq)};
}

bool MachineHeroUICtr::CanSelectHero(int heroId) const {
    const Shared<JsonMachineModel> machine = GamePlayerMng::Instance().robots.GetMachine();
    return machine && !Contains(machine->Hero1, heroId) && !Contains(machine->Hero2, heroId) &&
           GamePlayerMng::Instance().heroes.HeroOpenAnim(heroId);
}

void MachineHeroUICtr::SetMachineHeroReq(int setType, int heroType, int heroId) {
    KNetMng::Instance().RequireInfo(KNetName::Require::SetMachineHeroReq,
                                    Json::Object({{"SetType", setType}, {"HeroType", heroType}, {"HeroId", heroId}}),
                                    true);
}

void MachineHeroUICtr::SetMachineHeroRes(const Json& body) {
    // The list from which the hero was picked waits for this answer.
    KUISingleton::Instance().ClosePopupPanel(KUIName_RobotAndGame::AllHeroUICtr, /*update=*/true);
    // A refusal leaves the record and the slots as they were.
    if (body.Get<int>("Result") != 1) return;
    // Must come before Show and UpdateInfo, which both read the machine back from the player's
    // data.
    GamePlayerMng::Instance().robots.UpdateMachine(body.Get<Shared<JsonMachineModel>>("Machine"));
    Show();
    rootUI->UpdateInfo();
}

void MachineHeroUICtr::BtnHelp1Click() { ShowHelp(imgHelp1, /*main=*/true); }

void MachineHeroUICtr::BtnHelp2Click() { ShowHelp(imgHelp2, /*main=*/false); }

void MachineHeroUICtr::ShowHelp(const Ref<Button>& button, bool main) {
    SkillInfoDescUICtr::OpenInfo(I18n::GetText(main ? "主战：" : "从战：") + RobotMainUICtr::GetMainMinorInfo(main),
                                 button->GetNode()->GetWorldPosition(), {-20, -10});
}

}  // namespace selvarn
