/*
 * Draws one hero slot of the machine and starts the placing or removing of a hero. The list calls
 * ScrollCellInit for the kind of slot and the delegates, and ScrollCellIndex works out the slot's
 * state from the machine record. A click on a free slot offers the heroes that pass the test, and
 * a click on a filled one offers removal; both end in OpenSoul, which hands on the delegate that
 * asks the server.
 */
#include "client/robot/machine/RobotHeroItem.h"

#include <algorithm>

#include "client/core/tools/KTool.h"
#include "client/game/GameHeroModel.h"
#include "client/game/GamePlayerMng.h"
#include "client/heroes/list/AllHeroUICtr.h"
#include "client/i18n/I18n.h"
#include "client/net/records/robot/MachineRecords.h"
#include "client/tables/heroes/TplHero.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/widgets/GoodUICtr.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {

SELVARN_COMPONENT(RobotHeroItem);

void RobotHeroItem::ScrollCellInit(const std::vector<Value>& args) {
    // Cells are used again for other fills, so the buttons are bound on the first one alone.
    if (!btnAdd) Bind();
    heroType = args.at(0).As<bool>() ? kMain : kMinor;
    haveHero = args.at(1).As<bool>();
    delHave = args.at(2).As<Test>();
    delChangeHero = args.at(3).As<HeroWuHunUICtr::Change>();
}

void RobotHeroItem::Bind() {
    btnAdd = InitBtnHaveSound("imgAdd", {this, &RobotHeroItem::BtnAddClick});
    gooduiCtr = GetGo<GoodUICtr>("GoodUICtr");
    gooduiCtr->Init({this, &RobotHeroItem::BtnGoodClick});
    KTool::DoImgRedPoint(imgRedPoint, false);
}

void RobotHeroItem::ScrollCellIndex(int index) {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    const Shared<JsonMachineModel> machine = player.robots.GetMachine();
    const std::vector<int> heros = !machine ? std::vector<int>() : heroType == kMain ? machine->Hero1 : machine->Hero2;
    // Capped at the list's size, so that heros[index] below stays in range. Without a machine it
    // is 0 and the slot shows as closed.
    const int openCount = machine ? std::min(machine->GetCanHaveHeroNum(heroType == kMain), int(heros.size())) : 0;
    const auto firstFree = std::ranges::find(heros, 0) - heros.begin();
    // With {12, 15, 0, 0} and 3 open slots, 0 and 1 are filled, 2 can be added to and 3 is closed.
    // If there is no zero, firstFree is the list's size and nothing can be added.
    const bool canAdd = index < openCount && index == firstFree;
    btnAdd->GetNode()->SetActive(canAdd);
    imgRedPoint->GetNode()->SetActive(canAdd && haveHero);

    const bool isFilled = index < openCount && index < firstFree;
    const Shared<GameHeroModel> hero = isFilled ? player.heroes.GetHero(heros[index]) : nullptr;
    gooduiCtr->GetNode()->SetActive(hero != nullptr);
    if (hero) gooduiCtr->ShowInfo(hero, GoodUICtr::kOwnCount);
}

void RobotHeroItem::BtnAddClick() {
    AllHeroUICtr::Heroes canSelectHero;
    for (const auto& [id, hero] : GamePlayerMng::Instance().heroes.GetHeros()) {
        const Shared<TplHero> row = hero->GetTplHero();
        // A main slot needs a hero whose row has a robot skill; a minor one takes heroes without
        // it.
        const bool fits = heroType == kMinor || (row && row->robotSkill > 0);
        if (fits && delHave(id)) canSelectHero[id] = hero;
    }
    if (canSelectHero.IsEmpty()) return KMoveInfoMng::Instance().ShowInfo(I18n::GetText("完成武侠的全部故事后可上阵"));
    const eHeroFaction faction = canSelectHero.begin()->second->GetFaction();
    // The list stays open after a pick, until MachineHeroUICtr::SetMachineHeroRes closes it.
    AllHeroUICtr::ShowInfoOne(canSelectHero, {this, [this](int heroId) { OpenSoul(heroId, kPlace); }},
                              {.closeSelf = false})
        ->SetFaction(faction);
}

void RobotHeroItem::BtnGoodClick(Ref<GoodUICtr> cell) {
    if (const auto hero = cell->GetGood().As<GameHeroModel>()) OpenSoul(hero->GetId(), kRemove);
}

void RobotHeroItem::OpenSoul(int heroId, eSetType change) {
    HeroWuHunUICtr::Open(heroId, heroType, change, delChangeHero);
}

}  // namespace selvarn
