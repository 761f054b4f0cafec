#include "client/robot/machine/MachineHeroUICtr.h"

#include <algorithm>

#include "client/game/GamePlayerMng.h"
#include "client/heroes/detail/GameHeroRightStoryUICtr.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/net/records/robot/MachineRecords.h"
#include "client/robot/hub/RobotMainUICtr.h"
#include "client/robot/machine/MachineUICtr.h"
#include "client/robot/machine/RobotHeroItem.h"
#include "client/ui/lists/RecyclingScrollList.h"
#include "client/ui/panels/KUISingleton.h"
#include "client/widgets/SkillInfoDescUICtr.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

constexpr int hero1Count = 6;
constexpr int hero2Count = 24;
constexpr int kPooledSouls = 5;

Ref<RecyclingScrollList> PrepareSouls(const Ref<RecyclingScrollList>& list, int count) {
    list->cellSource.SetInfo(eABType::RobotPrefab, "RobotHeroItem", kPooledSouls);
    list->SetTotalCount(count);
    return list;
}

}  // namespace

SELVARN_COMPONENT(MachineHeroUICtr);

bool MachineHeroUICtr::HaveRedPoint() {
    const Shared<JsonMachineModel> machine = GamePlayerMng::Instance().GetMachine();
    return machine && (HeroHave(*machine, /*main=*/true) || HeroHave(*machine, /*main=*/false));
}

bool MachineHeroUICtr::HeroHave(const JsonMachineModel& machine, bool main) {
    const std::vector<int>& slots = main ? machine.Hero1 : machine.Hero2;
    const auto free = std::ranges::find(slots, 0);
    if (free == slots.end() || free - slots.begin() >= machine.GetCanHaveHeroNum(main)) return false;
    const int placed = machine.GetHero1Num() + (main ? 0 : machine.GetHero2Num());
    return placed < GamePlayerMng::Instance().GetHeroFinshStoryCount();
}

void MachineHeroUICtr::Init(Ref<MachineUICtr> root) {
    MachineRightCommon::Init(std::move(root));
    loop1 = PrepareSouls(GetGo<RecyclingScrollList>("VerticalScroll_Grid1"), hero1Count);
    loop2 = PrepareSouls(GetGo<RecyclingScrollList>("VerticalScroll_Grid2"), hero2Count);
    imgHelp1 = InitBtnHaveSound("img1Help", {this, &MachineHeroUICtr::BtnHelp1Click});
    imgHelp2 = InitBtnHaveSound("img2Help", {this, &MachineHeroUICtr::BtnHelp2Click});
    Hear(KNetName::CallBack::SetMachineHeroRes, {this, &MachineHeroUICtr::SetMachineHeroRes});
}

void MachineHeroUICtr::Show() {
    MachineRightCommon::Show();
    UpdateHeroes(/*main=*/true);
    UpdateHeroes(/*main=*/false);
    const Shared<JsonMachineModel> machine = GamePlayerMng::Instance().GetMachine();
    texNoMinor->SetActive(!machine || machine->GetCanHaveHeroNum(/*main=*/false) < 1);
}

void MachineHeroUICtr::UpdateHeroes(bool main) {
    const Shared<JsonMachineModel> machine = GamePlayerMng::Instance().GetMachine();
    if (!machine) return;
    const Ref<RecyclingScrollList>& loop = main ? loop1 : loop2;
    loop->ScrollCellInitSendMessage({Ref(this), main, HeroHave(*machine, main)});
    loop->RefillCells();
}

bool MachineHeroUICtr::CanSelectHero(int heroId) const {
    const Shared<JsonMachineModel> machine = GamePlayerMng::Instance().GetMachine();
    return machine && std::ranges::count(machine->Hero1, heroId) + std::ranges::count(machine->Hero2, heroId) == 0 &&
           GameHeroRightStoryUICtr::HeroOpenAnim(heroId);
}

void MachineHeroUICtr::SetMachineHeroReq(int setType, int heroType, int heroId) {
    KNetMng::Instance().RequireInfo(KNetName::Require::SetMachineHeroReq,
                                    Json::Object({{"SetType", setType}, {"HeroType", heroType}, {"HeroId", heroId}}),
                                    true);
}

void MachineHeroUICtr::SetMachineHeroRes(const Json& body) {
    // The list from which the hero was picked waits for this answer.
    KUISingleton::Instance().ClosePopupPanel(KUIName_RobotAndGame::AllHeroUICtr, /*update=*/true);
    if (body.Get<int>("Result") != 1) return;
    GamePlayerMng::Instance().UpdateMachine(body.Get<Shared<JsonMachineModel>>("Machine"));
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
