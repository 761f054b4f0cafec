/*
 * Checks that goals stay within reach of a player who has nothing left to collect. The setup reads
 * every achievement and bounty from the game tables and leaves each one count short. The test then
 * does the things that count, once or a few times, and compares the progress with the targets. The
 * lists of stages and targets run parallel to the player's own lists, so the setup must fill them
 * in the same order.
 */
#include "engine/json/Json.h"
#include "server/rules/Counters.h"
#include "server/runs/Run.h"
#include "server/runs/SavedTexts.h"
#include "server/runs/Settlement.h"
#include "tests/server/AccountTest.h"

namespace selvarn::server {
namespace {

/// A player who owns every hero and weapon with all stars, and lacks one count for the last stage of each achievement
/// and for every bounty.
class GoalsTest : public AccountTest {
protected:
    static constexpr int kHero = 1, kWeapon = 1, kStudy = 0;
    // The bound itself is excluded: heroes from this id on are not given to the player.
    static constexpr int kLastCollectable = 1000;
    // The most points one hero can open, used below to show that the last stage is not beyond all
    // heroes together.
    static constexpr int kPointsOfMeridians = 2 * Hero::kPointsOfLine + 1;

    void SetUp() override {
        server->ActFor("lin", [this](Request& request) {
            Player& player = request.GetPlayer();
            for (const Json& row : request.tables.GetAll("hero")) {
                const int id = row.Get<int>("id");
                if (id < kLastCollectable) player.Heroes[id] = {.Tid = id, .Star = Hero::kHighestStar};
            }
            for (const Json& row : request.tables.GetAll("weapon")) {
                const int id = row.Get<int>("id");
                player.Weapons[id] = {.Tid = id, .Star = Hero::kHighestStar, .Durability = 1, .LastTime = now + kHour};
            }
            for (const Json& row : request.tables.GetAll("achievement")) {
                stages.push_back(row.Get<std::vector<int>>("number").back());
                // If the last stage asks for 50, the player starts with 49, and one more count
                // finishes it.
                player.Achievement.at(stages.size() - 1) = stages.back() - 1;
            }
            // The bounties of the day make way for every bounty in the table.
            player.Tasks.Task.clear();
            for (const Json& row : request.tables.GetAll("task")) {
                targets.push_back(row.Get<int>("number"));
                player.Tasks.Task.push_back(
                    {.TaskId = row.Get<int>("id"), .Type = row.Get<int>("type"), .Progress = targets.back() - 1});
            }
            for (const int goods : {11, 201, 202, 203, 1001, 1003}) player.Items[goods] = {goods, 99};
            player.Diamond = 999;
            // With all nine cells open, a single draw is sure to find a hero.
            player.DrawHeroInfo = {.Pos = std::vector(9, 1), .Count = 9};
            player.Stele[kStudy] = {.Award = {10001, 5}, .HeroList = {kHero}, .Status = 1};
        });
    }

    void EndRun(int type, bool won) {
        server->ActFor("lin", [&](Request& request) {
            const SavedTeam team{.baseInfo = {.GetGold = 1, .UseGold = 1, .GetFood = 1, .UseFood = 1},
                                 .extraCards = {{.id = 1}},
                                 .listWin = {{}}};
            // The saved team holds gold and food gained and used, so it has to be stored before
            // the run is settled.
            request.GetPlayer().DreamlandData[1] = ToJsonText(team);
            Settle(request, {.dreamlandId = 1, .type = type, .stamina = 1, .finished = {{eMapEventType::Boss, 1}}},
                   {.Win = won, .Heros = {}, .Equipments = {2001}});
        });
    }

    std::vector<int> stages, targets;
};

TEST_F(GoalsTest, WhoOwnsEverythingCanStillFinishEachAchievementAndBounty) {
    // One daily run won and one run by map lost, so that goals of both kinds move on.
    EndRun(Run::kDaily, true);
    EndRun(Run::kByMap, false);
    EXPECT_TRUE(Try("DrawReq", "Pos", 0));
    EXPECT_TRUE(Try("WeaponFixReq", "WeaponId", kWeapon));
    EXPECT_TRUE(Try("ActiveMeridianReq", Json::Object({{"HeroId", kHero}, {"MeridianId", 0}})));
    EXPECT_TRUE(Try("FetchSteleReq", "SteleIndex", kStudy));
    EXPECT_TRUE(Try("BuyReelReq", "BuyType", 1));
    EXPECT_TRUE(Try("DreamlandSignInReq", "AwardType", 1));
    // Checked before any bounty is claimed and before the day turns, while the list still matches
    // the targets.
    for (std::size_t i = 0; i < targets.size(); ++i) {
        const Bounty bounty = Stored().Tasks.Task.at(i);
        EXPECT_GE(bounty.Progress, targets[i]) << "bounty " << bounty.TaskId;
    }
    EXPECT_TRUE(Try("FetchTaskReq", "FetchTaskId", 1));
    now += kDay;
    // The first request of a new day comes before the achievements are read, so what it counts is
    // included.
    Ask("GetDailyDreamlandReq");

    const Player player = Stored();
    for (std::size_t i = 0; i < stages.size(); ++i)
        EXPECT_GE(player.Achievement.at(i), stages[i]) << "achievement " << i + 1;
    // The count was preset above, so reaching it proves little by itself. Heroes times points
    // gives the real ceiling, which the last stage must not pass.
    EXPECT_LE(stages.at(ToInt(Achievement::MeridianPoints) - 1), std::ssize(player.Heroes) * kPointsOfMeridians)
        << "a point opens only once";
}

}  // namespace
}  // namespace selvarn::server
