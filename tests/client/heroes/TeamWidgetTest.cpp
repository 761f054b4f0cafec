/*
 * Checks the team widget on its own, placed under the UI root without the screen around it.
 * ShowTeam builds it from its prefab and fills it from the loaded account, so the account and any
 * edits to its team must be ready before that call. The tests then read the totals, use the menus
 * of the heads and try to equip a weapon.
 */
#include "client/assets/KLoad.h"
#include "client/core/tools/KTool.h"
#include "client/game/GameHeroModel.h"
#include "client/game/GamePlayerMng.h"
#include "client/heroes/teams/ArmyCommon.h"
#include "client/net/records/HeroRecords.h"
#include "client/net/records/JsonWeaponModel.h"
#include "engine/bundle/Template.h"
#include "tests/client/support/PanelTest.h"

namespace selvarn {
namespace {

class TeamWidgetTest : public PanelTest {
protected:
    TeamWidgetTest() : PanelTest(eSceneType::Game) {
        // Every miss that the UI base reports fails the running test.
        KUIBase::OnMiss().Add([](const std::string& miss) { ADD_FAILURE() << miss; });
    }

    static Ref<ArmyCommon> ShowTeam(int position, bool canChangeWeapon = true) {
        const auto prefab = KLoad::LoadGo(eABType::DreamAndGamePrefab, "ArmyCommon");
        const auto widget = prefab->Instantiate(KTool::GetUIParent())->GetComponent<ArmyCommon>();
        widget->Init(canChangeWeapon);
        widget->UpdateInfo(position);
        return widget;
    }
};

TEST_F(TeamWidgetTest, OnlyWhatThePlayerOwnsCountsAndTheMainHeroChoosesTheCurrency) {
    AddRows(eTplType::HeroInfo, R"([{"id":7,"name":"甲","faction":4,"hp":30,"atk":1,"ap":1,"mp":8},
                                {"id":10,"name":"乙","faction":1,"hp":25,"ap":2,"mp":4}])");
    const auto team = LoadPlayer(R"({"Heroes":{"10":{"Tid":10,"Star":1}},"Teams":[{"Index":0}]})").teams.GetTeam(0);
    // These edits go straight into the player's own team record. Hero 7 and weapon 7 are not in
    // the account, so the widget has to leave them out.
    team->HeroIds = {7, 0, 10};
    team->WeaponIds = {0, 0, 7};
    const auto widget = ShowTeam(0);
    const auto hero = GamePlayerMng::Instance().heroes.GetHero(10);
    // The expected totals are read from hero 10 alone; any share of hero 7 would make them differ.
    const std::string health = std::to_string(hero->GetPlayerProperty(ePlayerProperty::Hp, false));
    const std::string energy = std::to_string(hero->GetPlayerProperty(ePlayerProperty::Mp, false));

    EXPECT_THAT(widget->GetHeros(), testing::ElementsAre(0, 0, 10));
    EXPECT_EQ(TextOf("texHp"), health);
    EXPECT_EQ(TextOf("texPowerName"), "真气");
    EXPECT_EQ(TextOf("texPower"), energy);
    EXPECT_FALSE(Find("btnWeapon")) << "there is no weapon to show or to add";

    Tap("btnHelpDetail");
    EXPECT_TRUE(Shows("气血+" + health + " 真气+" + energy + " "));
    // Neither a weapon line nor the other currency may appear in the details.
    EXPECT_FALSE(Shows("神兵") || Shows("怒气+"));
}

TEST_F(TeamWidgetTest, OnlyTheMainHeroCanBeTakenOff) {
    LoadPlayer();
    std::vector<int> change;
    ShowTeam(0)->SetChangeHead(Unowned([&](int slot, int hero) { change = {slot, hero}; }));
    Tap("head2/btnHead");
    StepSeconds(0.5f);
    EXPECT_TRUE(Shows("替换") && !Shows("下阵"));
    TapAt({640, 350});

    Tap("head1/btnHead");
    StepSeconds(0.5f);
    TapText("下阵");
    // The callback gets the slot, counted from 0, and hero 0, which stands for nobody.
    EXPECT_THAT(change, testing::ElementsAre(0, 0));
}

TEST_F(TeamWidgetTest, AWeaponThatTheTeamCarriesCannotBeTakenTwice) {
    GamePlayerMng& player = LoadPlayer();
    ShowTeam(0);
    // This is a copy, so the last check compares with the state before the attempt and not with
    // the list itself.
    const std::vector<int> before = player.teams.GetTeam(0)->WeaponIds;
    // The third head asks for the weapon that the first slot already carries.
    Find("head3")->GetComponent<ArmyHeroHeadUICtr>()->RequreEquipWeapon(player.weapons.GetWeapon(before[0]));
    EXPECT_TRUE(Shows("无法携带重复神兵"));
    EXPECT_EQ(player.teams.GetTeam(0)->WeaponIds, before);
}

}  // namespace
}  // namespace selvarn
