/*
 * Lists the account's teams and hands the chosen one to the opener. The rows are made once, on the
 * first `Enter`, and refilled from the player's data on each opening. A row reports to `Pick`,
 * which calls the opener's callback and then closes the panel.
 */
#include "client/heroes/teams/ArmySelectUICtr.h"

#include <algorithm>

#include "client/assets/KLoad.h"
#include "client/game/GamePlayerMng.h"
#include "client/heroes/teams/ArmyItemUICtr.h"
#include "client/net/records/HeroRecords.h"
#include "engine/bundle/Template.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {

SELVARN_COMPONENT(ArmySelectUICtr);

void ArmySelectUICtr::Init() {
    KUIPanel::Init();
    InitBtnHaveSound("btnClose", {this, &ArmySelectUICtr::CloseSelf});
}

void ArmySelectUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    // The rows must exist before `realEnter`, which ends by filling them.
    if (list.empty()) MakeRows();
    realEnter(args);
}

void ArmySelectUICtr::MakeRows() {
    const Shared<Template> rowTemplate = KLoad::LoadGo(eABType::GamePrefab, "AymyItem");
    for (int index = 0; index < JsonTeamModel::MaxTeamLength; ++index) {
        list.push_back(rowTemplate->Instantiate(parent)->GetComponent<ArmyItemUICtr>());
        list.back()->Init(index, {this, &ArmySelectUICtr::Pick});
    }
}

void ArmySelectUICtr::realEnter(const PanelArgs& args) {
    // Without arguments the panel keeps the callback and team number that it had.
    if (!args.empty()) {
        del = args[0].TryAs<Callback>().value_or(nullptr);
        curTeamIndex = args.at(1).As<int>();
    }
    UpdatePanel();
}

void ArmySelectUICtr::UpdatePanel() {
    KUIPanel::UpdatePanel();
    for (int index = 0; index < std::ssize(list); ++index) {
        const std::vector<int> heroIds = GamePlayerMng::Instance().teams.GetArmyHeros(index);
        // Ids {0, 12, 0} still count as a team, while {0, 0, 0} or an empty list shows the offer.
        if (std::ranges::any_of(heroIds, [](int heroId) { return heroId > 0; })) {
            list[index]->UpdateInfo(heroIds, index == curTeamIndex);
        } else {
            list[index]->HideInfo();
        }
    }
    parent->SetAnchoredPosition({});
}

void ArmySelectUICtr::Pick(int teamIndex, const std::vector<int>& heroIds) {
    del(teamIndex, heroIds);
    CloseNow();
}

}  // namespace selvarn
