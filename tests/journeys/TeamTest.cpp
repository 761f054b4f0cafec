/*
 * Changes teams by taps on their widgets and checks that the client's model, the requests and the
 * stored account agree. The first test puts the team widget on the screen by itself, while the
 * others go there through the menus. A restart followed by a login makes the client load its data
 * again, so what is seen afterwards comes from the server.
 */
#include "client/assets/KLoad.h"
#include "client/core/tools/KTool.h"
#include "client/game/GamePlayerMng.h"
#include "client/heroes/teams/ArmyCommon.h"
#include "client/net/records/HeroRecords.h"
#include "client/net/records/JsonCardModel.h"
#include "client/widgets/cards/CardUICtr.h"
#include "engine/bundle/Template.h"
#include "engine/scene/Scene.h"
#include "server/storage/Player.h"
#include "tests/journeys/PlayTest.h"

namespace selvarn {
namespace {

using testing::ElementsAre;

TEST_F(PlayTest, AWeaponIsPutOnAndTakenOffThroughTheTeamWidgetAndTheServerKeepsThat) {
    // Looked up anew at each call, so the last check reads the team loaded by the second login.
    const auto weapons = [] { return GamePlayerMng::Instance().teams.GetTeam(0)->WeaponIds; };
    Run("login lin");
    const auto prefab = KLoad::LoadGo(eABType::DreamAndGamePrefab, "ArmyCommon");
    const auto widget = prefab->Instantiate(KTool::GetUIParent())->GetComponent<ArmyCommon>();
    widget->Init(true);
    widget->UpdateInfo(0);
    ASSERT_THAT(weapons(), ElementsAre(1, 2, 0));

    // From 1, 2, 0 the empty third place takes weapon 3 and the first gives up weapon 1, which
    // makes 0, 2, 3 with one request for each change.
    Run("tap head3/btnWeapon\n step 1\n tap ItemSelectUICtr/GoodUICtr[1]\n step 1");
    Run("expect-hidden head3/imgAdd\n tap head1/btnWeapon\n step 1\n tap @卸下\n step 1\n wait head1/imgAdd");
    EXPECT_EQ(TakeRequests("SetTeamReq").size(), 2u);

    Run("restart\n login lin");
    EXPECT_THAT(weapons(), ElementsAre(0, 2, 3));
}

TEST_F(PlayTest, AWeaponThatIsTakenOffInTheListOfTeamsLeavesItAtOnce) {
    Run("login\n tap shaolin\n wait BtnServer\n tap btnChangeArmy\n wait AymyItem[2]/head1/btnWeapon");
    Run("tap AymyItem[2]/head1/btnWeapon\n step 1\n tap @卸下\n step 1\n expect-hidden AymyItem[2]/head1/btnWeapon");
}

TEST_F(PlayTest, ATeamOfInnerEnergySeesWhatItsNeutralCardsCostAndGiveIt) {
    Run("login");
    // The edit reaches only the server's record; the restart and login bring hero 53 and the
    // fourth team, index 3, to the client.
    driver.GetServer()->EditPlayer("player", [](server::Player& player) {
        player.Heroes[53] = {.Tid = 53, .Star = 1};
        player.Teams.at(3).HeroIds = {43, 53, 501};
    });
    Run("restart\n login\n tap btnArmy\n wait team4/btnInfo\n tap team4/btnInfo\n step 1\n tap MapCard[2]/btnInfo");
    Run("step 1\n expect 获得4真气");

    std::vector<int> costs;
    for (const Ref<CardUICtr>& face : Scene::FindAll<CardUICtr>()) {
        if (face->Card() && face->Card()->GetName() == "一记直拳") costs.push_back(face->UpdateUse());
    }
    EXPECT_THAT(costs, ElementsAre(4, 4)) << "in the deck and in the card's details";
}

}  // namespace
}  // namespace selvarn
