/*
 * Checks that a stored record survives the way through Player and back, that discounts follow from
 * the heroes' talents, and that a recruited hero moves the counters. The first two tests work on
 * bare values, with tables written into a temporary folder for the discounts. The last goes
 * through a running server, whose player is prepared from within a request and then acts as a
 * client.
 */
#include "engine/platform/Files.h"
#include "server/Request.h"
#include "server/content/Tables.h"
#include "server/rules/Counters.h"
#include "server/rules/Discounts.h"
#include "server/rules/Ledger.h"
#include "tests/server/AccountTest.h"

namespace selvarn::server {
namespace {

using testing::ElementsAre;

/// An account as the first version stored it, with one of each thing. A change to the record must not change this.
constexpr char kFirstRecord[] = R"({
    "Id": "1", "Account": "lin", "ServerId": 1, "CreateTime": 1900000000, "LoginTime": 1900000001, "Name": "沈青崖",
    "HeadId": 1, "Diamond": 600, "Gold": 5,
    "Ap": {"Num": 7, "LastTime": 1900000000, "MaxNum": 60, "RecoveryTime": 6, "BuyApNum": 1, "BuyEnergyNum": 0},
    "Energy": {"Num": 2, "LastTime": 1900000000, "MaxNum": 20, "RecoveryTime": 15, "BuyApNum": 0, "BuyEnergyNum": 1},
    "Items": {"11": {"Tid": 11, "Num": 3}},
    "Heroes": {"1": {"Tid": 1, "Star": 2, "ZhanHunLevel": 1, "Meridian": 3, "Skins": [4], "CurrentSkin": 4}},
    "StoryInfo": {"12": {"TargetNum": 30, "FinishNum": 9, "Fetch": 0}}, "Cards": {"3": {"Tid": 3, "Star": 2}},
    "Weapons": {"1": {"Tid": 1, "Star": 1, "Durability": 9, "LastTime": 1900000000}},
    "Teams": [{"Index": 0, "HeroIds": [1, 0, 0], "WeaponIds": [1, 0, 0]}],
    "Maps": [{"Tid": 101, "Num": 1, "Quality": 3, "Star": 1, "Seed": 3080889444479291163, "Time": 1905036800}],
    "Equips": {"SlotList": {"1": {"EquipId": 4, "Quality": 1, "AddOnProp": [[1.5, 2.5]]}}},
    "Dreamlands": {"1": {"Tid": 1, "Progress": 2, "AwardFetch": [1, 0]}}, "DreamlandData": ["{}", "{}"],
    "DailyDreamland": {"DreamlandId": 1, "Seed": 1212458144, "Status": 1, "Last": 1900000000}, "DefeatBoss": [1011],
    "Guide": "{\"curProgress\":4}", "GuideReward": 1, "SevenDayLastFetch": 1, "CanSignIn": 1, "SignInDay": 21990,
    "ContractPaid": 1, "AchievePoint": 0, "Statistics": {"OnlineTime": 60, "FirstTopUpHero": 0},
    "Achievement": [8, 1], "DreamlandAchieve": [[1, 2]], "AchieveFetch": [1], "DreamlandFetch": [1], "Teaching": [2],
    "TopUpInfo": [0], "SpecialShopInfo": [3], "SpecialShopDay": 21990,
    "GiftPackShopInfo": [{"Num": 1, "LeftDays": 2, "LastFetch": 3}], "Vip": {"VipFetch": [0]}, "Stele": {},
    "MailInfo": {"Mail": [{"Title": "a", "From": "b", "Time": 5, "Desc": "c", "ItemList": [{"Tid": 1, "Num": 100}]}]},
    "ServerConfig": {}})";

/// Whether all that `old` has is in `now`, whose records may have more members.
bool Keeps(const Json& now, const Json& old) {
    // Lists must agree in length and order, while the records in them may still have gained
    // members.
    if (old.IsArray()) return std::ranges::equal(now.GetElements(), old.GetElements(), Keeps);
    if (!old.IsObject()) return now == old;
    // Goes by the old members, so that a new one in `now` passes unseen, while one that is missing
    // or has another value fails, at whatever depth.
    return std::ranges::all_of(old.GetMembers(), [&](const Json::Member& member) {
        const Json* kept = now.Find(member.key);
        return kept && Keeps(*kept, member.value);
    });
}

TEST(StoredAccountTest, AnAccountOfTheFirstVersionKeepsAllThatItHas) {
    const Json old = Json::Parse(kFirstRecord);
    // There and back: a member that Player does not read, or writes under another name, would be
    // missing from `now`.
    const Json now = ToJson(old.As<Player>());
    for (const auto& [name, value] : old.GetMembers()) EXPECT_TRUE(Keeps(now[name], value)) << name;
}

TEST(DiscountsTest, FollowTheHeroesTalentsAtTheirStars) {
    const TemporaryFolder folder;
    WriteFile(folder.GetPath() / "tpl_hero.json", R"([{"id": 1, "quality": 2, "talent": 13},
                                                      {"id": 2, "quality": 1, "talent": 16},
                                                      {"id": 3, "quality": 1, "talent": 16},
                                                      {"id": 4, "quality": 3, "talent": 17},
                                                      {"id": 5, "quality": 1, "talent": 99}])");
    WriteFile(folder.GetPath() / "tpl_talent.json", R"([{"id": 13, "value1": [0.1, 0.2]},
                                                        {"id": 16, "value1": [0.05, 0.15, 0.25]},
                                                        {"id": 17, "value1": [0.3]}])");
    Player player;
    // Pairs of hero and star. The expected values stand at place star - quality of `value1`,
    // counted from 0: hero 1 has 3 - 2 = 1, thus 0.2; hero 3 has 2 - 1 = 1, thus 0.15; hero 4 has
    // 4 - 3 = 1, where its list ends at place 0. The talent of hero 5 has no row at all, which
    // must not disturb the others.
    const std::pair<int, int> stars[] = {{1, 3}, {2, 3}, {3, 2}, {4, 4}, {5, 1}};
    for (const auto& [id, star] : stars) player.Heroes[id] = {.Tid = id, .Star = star};

    const Discounts discounts(Tables(folder.GetPath()), player);
    EXPECT_THAT(discounts.repairOre, ElementsAre(0, 0.2f, 0));
    EXPECT_EQ(discounts.mysteryShop, 0.15f) << "of two heroes the later counts";
    EXPECT_EQ(discounts.drawScroll, 0) << "the talent has no value for so many stars";
}

class CountersTest : public AccountTest {};

TEST_F(CountersTest, WhatHappensCountsForTheAchievementAndForOpenBounties) {
    constexpr int kUnowned = 6;
    constexpr int kBosses = 3, kRecruits = 6;
    server->ActFor("lin", [](Request& request) {
        // Just the second can count a recruit: the first is of another type, and the third has
        // Status 1, so it is no longer open.
        request.GetPlayer().Tasks.Task = {{.TaskId = 6, .Type = kBosses},
                                          {.TaskId = 11, .Type = kRecruits},
                                          {.TaskId = 11, .Type = kRecruits, .Status = 1}};
        // Enough for both upgrades below, the one that recruits the hero and the one that raises
        // its star.
        Ledger(request).Grant({{kUnowned + kSoulOffset, 500}});
    });
    // The grant is pushed to the player unasked. Taking it here keeps it out of the answers to the
    // next request.
    EXPECT_EQ(client.Receive().name, "AddItemsRes");
    ASSERT_TRUE(Try("UpgradeHeroStarReq", "HeroId", kUnowned));
    // Achievements are numbered from 1, their list from 0.
    EXPECT_EQ(Stored().Achievement.at(ToInt(Achievement::Recruits) - 1), 1);
    // The hero is owned by now, so this is no recruit, and the progress below stays at 1.
    ASSERT_TRUE(Try("UpgradeHeroStarReq", "HeroId", kUnowned));

    std::vector<int> progress;
    for (const Bounty& bounty : Stored().Tasks.Task) progress.push_back(bounty.Progress);
    EXPECT_THAT(progress, ElementsAre(0, 1, 0));
}

}  // namespace
}  // namespace selvarn::server
