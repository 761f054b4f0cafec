/*
 * Forges, raises and repairs weapons by request and checks the price and what the stored account
 * holds afterwards. The tests put items, heroes or worn weapons straight into the account, send a
 * request and then read the answer or the stored player. Refused requests stand next to accepted
 * ones, to show where the limit lies.
 */
#include "tests/server/AccountTest.h"

namespace selvarn::server {
namespace {

using testing::ElementsAre;

/// The account owns weapon 1 and lacks 4, whose ores are 201 and 202.
class WeaponsTest : public AccountTest {
protected:
    static constexpr int kOwned = 1, kUnforged = 4, kDrawing = 300, kOre = 201, kAchievement = 11;
    /// His talent saves on the ores 201 to 203.
    static constexpr int kSmith = 7;

    // Achievements are numbered from 1 and the list from 0, so number 11 is at index 10.
    int CountForged() { return Stored().Achievement.at(kAchievement - 1); }
};

TEST_F(WeaponsTest, DrawingsAndEveryOreForgeAWeaponAndRaiseItToTheFifthStar) {
    Own({{kDrawing + kUnforged, 10}, {kOre, 3}, {202, 2}});
    // Two pieces of ore 202 are one too few, though the drawings and ore 201 suffice.
    EXPECT_FALSE(Try("WeaponUpgradeReq", "WeaponId", kUnforged));
    Own({{202, 3}});
    EXPECT_THAT(Ask("WeaponUpgradeReq", Json::Object({{"WeaponId", kUnforged}})),
                ElementsAre("RemoveItemsRes", "WeaponUpgradeRes"));
    EXPECT_EQ(answers["WeaponUpgradeRes"]["Weapon"].Get<int>("Durability"), 10);
    EXPECT_EQ(CountForged(), 1);

    // The stars from 2 to 5 cost 20, 30, 50 and 80 drawings; the 1 on top has to be left over.
    Own({{kDrawing + kUnforged, 20 + 30 + 50 + 80 + 1}, {kOre, 99}, {202, 99}});
    for (int star = 2; star <= 5; ++star) {
        ASSERT_TRUE(Try("WeaponUpgradeReq", "WeaponId", kUnforged));
        EXPECT_EQ(answers["WeaponUpgradeRes"]["Weapon"].Get<int>("Star"), star);
    }
    for (const int weapon : {kUnforged, 0, -1, 99}) EXPECT_FALSE(Try("WeaponUpgradeReq", "WeaponId", weapon)) << weapon;
    EXPECT_EQ(Stored().Items[kDrawing + kUnforged].Num, 1);
    EXPECT_EQ(Stored().Items[202].Num, 99 - 6 - 10 - 16 - 24);
    EXPECT_EQ(CountForged(), 1);
}

TEST_F(WeaponsTest, ARaisedWeaponHasThePointThatHasComeBack) {
    Own({{kDrawing + kOwned, 99}, {kOre, 99}});
    Edit([&](Player& player) {
        // An hour has passed since LastTime, so the 5 stored points count as 6 when the weapon is
        // raised.
        player.Weapons[kOwned] = {.Tid = kOwned, .Star = 1, .Durability = 5, .LastTime = now - kHour};
    });
    ASSERT_TRUE(Try("WeaponUpgradeReq", "WeaponId", kOwned));
    EXPECT_EQ(answers["WeaponUpgradeRes"]["Weapon"].Get<int>("Durability"), 6);
}

TEST_F(WeaponsTest, ARepairFillsAWornWeaponForOre) {
    Own({{kOre, 3}});
    EXPECT_FALSE(Try("WeaponFixReq", "WeaponId", kOwned));
    const auto wear = [&](int weapon) {
        Edit([&](Player& player) {
            // With LastTime an hour ahead no point comes back by itself, so the 2 stays exact.
            player.Weapons[weapon] = {.Tid = weapon, .Star = 3, .Durability = 2, .LastTime = now + kHour};
        });
    };
    wear(kOwned);
    EXPECT_TRUE(Try("WeaponFixReq", "WeaponId", kOwned));
    EXPECT_EQ(answers["WeaponFixRes"]["Weapon"].Get<int>("Durability"), 10);
    EXPECT_EQ(Stored().Items[kOre].Num, 1);
    EXPECT_EQ(CountForged(), 1);
    // The first repair took 2 of the 3 ores, and the 1 left doesn't pay for a second.
    wear(kOwned);
    for (const int weapon : {kOwned, kUnforged, -1}) EXPECT_FALSE(Try("WeaponFixReq", "WeaponId", weapon)) << weapon;
    EXPECT_EQ(Stored().Weapons[kOwned].Durability, 2);
}

TEST_F(WeaponsTest, ATalentSavesEveryOreOfItsGroupOnRepairs) {
    Own({{kOre, 9}, {202, 9}, {203, 9}});
    Edit([&](Player& player) {
        player.Heroes[kSmith] = {.Tid = kSmith, .Star = 5};  // Three quarters.
        for (const int weapon : {4, 5})
            player.Weapons[weapon] = {.Tid = weapon, .Star = 5, .Durability = 2, .LastTime = now + kHour};
    });
    for (const int weapon : {4, 5}) EXPECT_TRUE(Try("WeaponFixReq", "WeaponId", weapon));
    EXPECT_EQ(Stored().Items[kOre].Num, 9 - 2);
    // Weapon 4 takes ores 201 and 202, weapon 5 takes 202 and 203, 2 of each, so ore 202 pays
    // twice.
    EXPECT_EQ(Stored().Items[202].Num, 9 - 2 - 2);
    EXPECT_EQ(Stored().Items[203].Num, 9 - 2);
}

TEST_F(WeaponsTest, TheLeastTalentMakesEveryRepairCheaper) {
    for (int star = 1; star <= 5; ++star) {
        const auto repair = [&](const std::map<int, Hero>& heroes) {
            Own({{kOre, 9}});
            Edit([&](Player& player) {
                player.Heroes = heroes;
                player.Weapons[kOwned] = {.Tid = kOwned, .Star = star, .Durability = 2, .LastTime = now + kHour};
            });
            EXPECT_TRUE(Try("WeaponFixReq", "WeaponId", kOwned));
            return 9 - Stored().Items[kOre].Num;
        };
        // The comparison is strict, so a saving lost in rounding at some star would fail the test.
        // The lambda sets ore, heroes and weapon anew, so the two calls don't affect each other.
        EXPECT_LT(repair({{kSmith, {.Tid = kSmith, .Star = 1}}}), repair({})) << star;
    }
}

}  // namespace
}  // namespace selvarn::server
