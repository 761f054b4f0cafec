/*
 * Runs the team screen, with the team buttons on the left and the chosen team on the right. Both
 * `Enter` and a reply from the server go through `UpdatePanel` to `BtnHeadClick`, which redraws
 * the buttons and the pane for `curIndex`. A hero picked in the pane comes back to
 * `DelHeroChange`, is checked against the team by `armySuit`, and goes out with `SendTeam`.
 */
#include "client/heroes/teams/GameArmyUICtr.h"

#include <algorithm>

#include "client/game/GameHeroModel.h"
#include "client/game/GamePlayerMng.h"
#include "client/heroes/teams/ArmyBtnUICtr.h"
#include "client/heroes/teams/GameArmyRightUICtr.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/net/records/HeroRecords.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/tables/KLangeage.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/base/Lists.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

using Teams = std::vector<Shared<JsonTeamModel>>;

/// False for a team that does not exist.
bool LacksLeader(int index) {
    const std::vector<int> heroIds = GamePlayerMng::Instance().teams.GetArmyHeros(index);
    return !heroIds.empty() && heroIds.front() == 0;
}

// The hero must not be null. In `armySuit` a neutral hero fits with any faction.
bool IsNeutral(const Shared<GameHeroModel>& hero) { return hero->GetFaction() == eHeroFaction::ZhongLi; }

}  // namespace

SELVARN_COMPONENT(GameArmyUICtr);

void GameArmyUICtr::ShowGameArmyUI() { KUISingleton::Instance().OpenPopupNormal(KUIName_Game::GameArmyUICtr); }

// Compares each later hero with the first one found, not with each other. Ids without a hero are
// skipped, and when several checks fail the last result stands.
eArmyFailType GameArmyUICtr::armySuit(const std::vector<int>& heroIds) {
    eArmyFailType result = eArmyFailType::Sus;
    Shared<GameHeroModel> first;
    for (const int heroId : heroIds) {
        const Shared<GameHeroModel> hero = GamePlayerMng::Instance().heroes.GetHero(heroId);
        if (!hero) continue;
        if (!first) {
            first = hero;
        } else if (hero->GetId() == first->GetId()) {
            result = eArmyFailType::SameHero;
        } else if (!hero->SameFaction(first) && !IsNeutral(hero) && !IsNeutral(first)) {
            result = eArmyFailType::NoSameFaction;
        }
    }
    return result;
}

void GameArmyUICtr::Init() {
    KUIPanel::Init();
    InitBtnHaveSound("BtnClose", {this, &GameArmyUICtr::CloseSelf});
    btnInfo = GetGo("Left")->GetComponentsInChildren<ArmyBtnUICtr>(Search::All);
    for (int index = 0; index < std::ssize(btnInfo); ++index) {
        btnInfo[index]->Init(index, {this, &GameArmyUICtr::BtnHeadClick});
        // Label names count from 1: button 0 goes with `texName1`.
        texNames.push_back(GetTex(fmt::format("texName{}", index + 1)));
    }
    rightUICtr = GetGo<GameArmyRightUICtr>("Right");
    rightUICtr->Init(true);
    // Comes after `Init`, which finds the `ArmyCommon` that takes the handler and hides the change
    // marks that this call shows.
    rightUICtr->SetHeroChange({this, &GameArmyUICtr::DelHeroChange});
    Hear(KNetName::CallBack::SetTeamRes, {this, &GameArmyUICtr::SetTeamResCallBacxk});
}

void GameArmyUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    UpdatePanel();
}

void GameArmyUICtr::UpdatePanel() {
    KUIPanel::UpdatePanel();
    BtnHeadClick(curIndex);
}

// Steps back over a run of teams without a leader to its first one. If teams 0 and 1 have leaders
// and 2 and 3 have none, a click on 3 shows 2, the one that `UpdateHeadInfo` labels as new.
void GameArmyUICtr::BtnHeadClick(int index) {
    UpdateHeadInfo();
    curIndex = index;
    while (LacksLeader(curIndex) && LacksLeader(curIndex - 1)) --curIndex;
    for (int i = 0; i < std::ssize(btnInfo); ++i) btnInfo[i]->ShowChosen(i == curIndex);
    rightUICtr->UpdateInfo(curIndex);
}

void GameArmyUICtr::UpdateHeadInfo() {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    bool offeredNew = false;
    for (int index = 0; index < std::ssize(btnInfo); ++index) {
        const std::vector<int> heroIds = player.teams.GetArmyHeros(index);
        if (const Shared<GameHeroModel> leader = heroIds.empty() ? nullptr : player.heroes.GetHero(heroIds.front())) {
            btnInfo[index]->UpdateInfo(leader->GetIcon());
            texNames[index]->SetText(KLangeage::TranHeroFactionToStr(leader->GetFaction()) + I18n::GetText("队伍"));
        } else {
            btnInfo[index]->HideInfo();
            // `std::exchange` gives the old value, so the first button without a leader offers a
            // new team and later ones get no text.
            texNames[index]->SetText(std::exchange(offeredNew, true) ? "" : I18n::GetText("新队伍"));
        }
    }
}

void GameArmyUICtr::DelHeroChange(int slot, int heroId) {
    std::vector<int> heroIds = rightUICtr->GetHeroIds();
    if (slot != 0 && heroIds.front() == 0) {
        KMoveInfoMng::Instance().ShowInfo(KLangeage::GetStr(KLangeage::Army_NoMainHero));
        return;
    }
    // Hero 0 is let through, because empty slots already hold 0 and taking the main hero off must
    // still work.
    if (heroId != 0 && Contains(heroIds, heroId)) return;

    // `heroIds` is a copy, so a refused change leaves the pane as it is. If 21 replaces the leader
    // of {11, 12, 13} and does not suit the others, {21, 0, 0} is sent; if he does, {21, 12, 13}.
    heroIds.at(slot) = heroId;
    const eArmyFailType result = armySuit(heroIds);
    if (slot != 0 && result != eArmyFailType::Sus) {
        KMoveInfoMng::Instance().ShowInfo(KLangeage::TranArmyFailResToStr(result));
        return;
    }
    // The others follow their leader: they leave with him, and make way for one whom they do not suit.
    if (slot == 0 && (heroId == 0 || result != eArmyFailType::Sus)) heroIds = {heroId, 0, 0};
    SendTeam(heroIds);
}

void GameArmyUICtr::SendTeam(const std::vector<int>& heroIds) const {
    // Copies the handles, not the teams, so new hero ids for an existing team are in the player's
    // data before the reply.
    Teams teams = GamePlayerMng::Instance().model->Teams;
    // An account with no teams yet gets a full set, numbered from 0, so that the one being edited
    // can be found by `Index`.
    if (teams.empty()) {
        for (int index = 0; index < JsonTeamModel::MaxTeamLength; ++index) {
            teams.push_back(MakeShared<JsonTeamModel>(index));
        }
    }
    const auto shown = std::ranges::find_if(teams, [this](const auto& team) { return team->Index == curIndex; });
    if (shown != teams.end()) (*shown)->HeroIds = heroIds;
    KNetMng::Instance().RequireInfo(KNetName::Require::SetTeamReq, Json::Object({{"Team", teams}}), true);
}

void GameArmyUICtr::SetTeamResCallBacxk(const Json& body) {
    // Comes first, because `UpdatePanel` draws from the player's data.
    GamePlayerMng::Instance().teams.UpdateArmyHero(body.Get<Teams>("Team"));
    UpdatePanel();
}

}  // namespace selvarn
