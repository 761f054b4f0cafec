/*
 * Checks the rules that hero-side records apply to their own numbers: who and what fits into a
 * team, how far a story or a stele has come, and what a weapon is worth and when it can be used.
 * Teams and weapons are changed through their methods and then compared as JSON, which also fixes
 * the order and form in which they are saved. The weapon tests share four table rows set up in the
 * fixture's constructor.
 */
#include "client/core/KApp.h"
#include "client/net/records/HeroRecords.h"
#include "client/net/records/JsonWeaponModel.h"
#include "client/tables/HeroEnums.h"
#include "tests/client/support/ClientTest.h"

namespace selvarn {
namespace {

using HeroRecordsTest = ClientTest;

TEST_F(HeroRecordsTest, ATeamCarriesEachWeaponOnce) {
    auto team = ParseJson<JsonTeamModel>(R"({"Index": 2, "HeroIds": [1, 30], "WeaponIds": null})");
    // Weapon 7 goes into slot 2, the last of three, although WeaponIds came as null. Slot 0 is
    // then refused the same weapon, and slot 3 doesn't exist.
    EXPECT_TRUE(team.ChangeWeapon(2, 7));
    EXPECT_FALSE(team.ChangeWeapon(0, 7));
    EXPECT_THROW(team.GetWeapon(3), Error);
    EXPECT_FALSE(team.AddHero(30));
    EXPECT_TRUE(team.AddHero(2));
    // Three heroes fill the team. Removing 30 afterwards shortens the list to 1 and 2, whereas
    // empty weapon slots stay in place as zeros.
    EXPECT_FALSE(team.AddHero(6));
    team.RemoveHero(30);
    EXPECT_EQ(ToJsonText(team), R"({"Index":2,"HeroIds":[1,2],"WeaponIds":[0,0,7]})");
    EXPECT_EQ(ToJsonText(JsonTeamModel(1)), R"({"Index":1,"HeroIds":[0,0,0],"WeaponIds":[0,0,0]})");
}

TEST_F(HeroRecordsTest, StoriesAndStudiesKnowHowFarTheyAre) {
    // Once fetched, a story has status 2 even if its count is short of the target.
    for (const auto& [reached, fetch, status] : {std::tuple{2, 0, 0}, {3, 0, 1}, {2, 1, 2}}) {
        JsonStoryModel story;
        story.TargetNum = 3;
        story.FinishNum = reached;
        story.Fetch = fetch;
        EXPECT_EQ(story.GetStatus(), status);
    }
    // A running stele is finished in the very second of its FinishTime: one second left gives
    // state 2, none gives 3.
    for (const auto& [status, secondsLeft, state] : {std::tuple{0, 9, 1}, {1, 1, 2}, {1, 0, 3}, {2, 0, 0}}) {
        JsonSteleModel stele;
        stele.Status = status;
        stele.FinishTime = KApp::GetNowTimeLong() + secondsLeft;
        EXPECT_EQ(stele.GetSteleState(), state);
    }
}

class JsonWeaponModelTest : public ClientTest {
protected:
    JsonWeaponModelTest() {
        SetRows(eTplType::Weapon, R"([
            {"id": 1, "name": "剑", "skillDesc": "冷却[value]", "value": [5.9, 4], "atk": 10, "atkLevel": 4, "ap": 1, "food": 2},
            {"id": 6, "name": "印", "skillDesc": "[value]", "value": [2], "def": 1},
            {"id": 13, "value": [3]},
            {"id": 14, "name": "钺", "skillDesc": "[value]", "value": [0.15]}])");
    }
};

TEST_F(JsonWeaponModelTest, NumbersFollowTheStar) {
    // Attack grows by atkLevel for each star above the first, so star 5 has 10 + 4 * 4 = 26, and
    // star 0 counts like star 1. The cooldown takes the entry for its star, 5.9 cut to 5, and
    // stays at the last entry beyond the end of the list.
    for (const auto& [star, attack, cooldown] : {std::tuple{0, 10, 5}, {1, 10, 5}, {2, 14, 4}, {5, 26, 4}}) {
        const JsonWeaponModel weapon(1, star, 1);
        EXPECT_EQ(weapon.GetProperty(ePlayerProperty::Atk), attack) << star;
        EXPECT_EQ(weapon.GetMacCd(), cooldown) << star;
    }
    // The defence adds the row's def of 1 and its value of 2.
    EXPECT_EQ(JsonWeaponModel(6, 1, 1).GetDef(), 1 + 2);
    EXPECT_EQ(JsonWeaponModel(13, 1, 1).GetAtk(), 3);
    EXPECT_EQ(JsonWeaponModel(2, 1, 1).GetAtk(), 0) << "no row";
}

TEST_F(JsonWeaponModelTest, ItsButtonNeedsAStarDurabilityAndNoCooldown) {
    JsonWeaponModel weapon(1, 1, 2);
    EXPECT_TRUE(weapon.CanUse());
    weapon.SetWeaponCd(2);
    EXPECT_FALSE(weapon.CanUse());
    // The change exceeds the two that are left, which must not block the weapon.
    weapon.ChangeWeaponCd(-5);
    EXPECT_TRUE(weapon.CanUse());
    // Durability stops at 0 when more is taken than there is.
    weapon.ChangeDurability(-3);
    EXPECT_EQ(weapon.Durability, 0);
    EXPECT_FALSE(weapon.CanUse());
    EXPECT_FALSE(JsonWeaponModel(1, 0, 5).CanUse());
    EXPECT_FALSE(JsonWeaponModel(6, 1, 5).CanUse());
}

TEST_F(JsonWeaponModelTest, APushLeavesTheCooldownAlone) {
    JsonWeaponModel weapon(1, 1, 2);
    weapon.SetWeaponCd(3);
    // The push changes neither Tid nor the running cooldown. It brings star 0, and the durability
    // ends at 0, not at the 8 sent along.
    weapon.UpdateInfo(ParseJson<JsonWeaponModel>(R"({"Tid": 9, "Star": 0, "Durability": 8, "LastTime": 5000000000})"));
    EXPECT_EQ(ToJsonText(weapon), R"({"Tid":1,"Star":0,"Durability":0,"curCdCool":3,"LastTime":5000000000})");
}

TEST_F(JsonWeaponModelTest, Texts) {
    EXPECT_EQ(JsonWeaponModel(1, 1, 1).GetBattingDesc(), "<color=#BC0303FF>剑:</color>冷却5");
    EXPECT_EQ(JsonWeaponModel(6, 1, 1).GetBattingDesc(), "<color=#BC0303FF>印:</color>2");
    // A value below one is written as a percentage, whereas the 2 of weapon 6 stays a plain
    // number.
    EXPECT_EQ(JsonWeaponModel(14, 1, 1).GetBattingDesc(), "<color=#BC0303FF>钺:</color>15%");
    // The row's ap of 1 appears as 4 in this list, and the attack is that of star 2.
    EXPECT_EQ(JsonWeaponModel(1, 2, 7).GetInfoDesc(true), "星级:2\r\n耐久度:7\r\n真气+4\r\n攻击力+14\r\n食物+2\r\n");
}

}  // namespace

}  // namespace selvarn
