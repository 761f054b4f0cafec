// Where a machine fights: exploration, the arena and the expedition; and the shops.

#include "server/robot/MachineRules.h"
#include "tests/server/AccountTest.h"

namespace selvarn::server {
namespace {

using testing::Contains;
using testing::Each;
using testing::ElementsAre;
using testing::Not;
using testing::SizeIs;

class MachineFightsTest : public AccountTest {
protected:
    void SetLevel(int level) {
        Edit([level](Player& player) { player.Machine.Level = level; });
    }
    /// With the best pieces and slots of the highest level.
    void BuildUp() {
        Edit([](Player& player) {
            player.Machine.Level = Machine::kHighestLevel;
            player.Machine.EquipLevel.fill(Machine::kHighestLevel);
            for (int slot = 0; slot < Machine::kSlots; ++slot) {
                player.Machine.Equip[slot].EquipId = 10 + GetSystemOfSlot(slot);
            }
        });
    }
    // Replaces the whole event, so fields not named here, such as MachineId, fall back to their
    // defaults.
    void MeetEvent(int type) {
        Edit([type](Player& player) { player.Explore = {.EventType = type, .HeadId = 1, .Name = "丁一"}; });
    }
    int Count(int goodsId) { return Stored().Items[goodsId].Num; }
    // Refers into answers, so a caller who needs the fight later has to copy it.
    const Json& Battle() { return answers["MachineBattleRes"]["BattleInfo"]; }
};

TEST_F(MachineFightsTest, ExploringCostsBlackFireAndComesUponEveryKindOfEvent) {
    std::set<int> events;
    for (int i = 0; i < 40; ++i) {
        // A day brings the energy back, so each exploration can spend some and end at the same 19.
        now += kDay;
        EXPECT_THAT(Ask("ExploreReq"), ElementsAre("ChangeEnergyRes", "ExploreRes"));
        EXPECT_EQ(answers["ChangeEnergyRes"]["Energy"]["Num"], 19);
        events.insert(answers["ExploreRes"]["ExploreInfo"].Get<int>("EventType"));
    }
    // A set is sorted, so the kinds are listed by rising number; the 40 tries give each kind its
    // chance to turn up.
    EXPECT_THAT(events, ElementsAre(ExploreEvent::kBeast, ExploreEvent::kFind, ExploreEvent::kMachine));
    Edit([](Player& player) { player.Energy.Num = 0; });
    EXPECT_THAT(Ask("ExploreReq"), ElementsAre("WarningRes"));
}

TEST_F(MachineFightsTest, AnEventIsTakenOnceAndOnlyAsWhatItIs) {
    for (const char* request : {"ExploreBattleReq", "GetExploreAwardReq"}) EXPECT_FALSE(Try(request, {})) << request;
    MeetEvent(ExploreEvent::kFind);
    // The refused request must leave the event in place, since the next one still takes the find.
    EXPECT_FALSE(Try("ExploreBattleReq", {}));
    EXPECT_THAT(Ask("GetExploreAwardReq"), Contains("GetAwardRes"));
    EXPECT_FALSE(Try("GetExploreAwardReq", {}));

    for (const auto& [event, type] : {std::pair{ExploreEvent::kBeast, 2}, {ExploreEvent::kMachine, 0}}) {
        MeetEvent(event);
        EXPECT_FALSE(Try("GetExploreAwardReq", {}));
        // The reward popup would cover the fight.
        EXPECT_THAT(Ask("ExploreBattleReq"),
                    testing::AllOf(Contains("MachineBattleRes"), Not(Contains("GetAwardRes"))));
        EXPECT_EQ(answers["MachineBattleRes"]["BattleType"], type);
        EXPECT_EQ(answers["ExploreRes"]["ExploreInfo"]["EventType"], ExploreEvent::kNone);
        EXPECT_FALSE(Try("ExploreBattleReq", {}));
    }
}

TEST_F(MachineFightsTest, TheMachineThatIsFoughtIsTheOneThatWasComeUpon) {
    for (const int design : {1, 2, 3}) {
        MeetEvent(ExploreEvent::kMachine);
        // Has to follow MeetEvent, which would wipe the design again.
        Edit([design](Player& player) { player.Explore.MachineId = design; });
        Ask("ExploreBattleReq");
        EXPECT_EQ(Battle()["MachineId2"], design);
    }
}

TEST_F(MachineFightsTest, ALevelThatAFightBringsCountsFromTheNextRequestOn) {
    Edit([](Player& player) {
        player.Machine.Exp = 95;
        player.Explore.EventType = ExploreEvent::kMachine;
    });
    const int health = Stored().Machine.Prop[eRobotProperty::Hp];
    Ask("ExploreBattleReq");
    // The fight may go either way: 95 + 30 - 100 leaves 25 experience after a victory, 95 + 10 -
    // 100 leaves 5 after a defeat, and both reach level 2.
    const int gain = Battle()["WinSide"] == 1 ? 30 : 10;
    EXPECT_EQ(Battle()["LevelUp"], 1);
    EXPECT_EQ(answers["AddExpRes"]["MachineLevel"], 2);
    EXPECT_EQ(answers["AddExpRes"]["MachineExp"], 95 + gain - 100);
    // The level is new but the numbers are still the old ones; the next request brings them up to
    // date and announces it with MachinePropChangeRes.
    EXPECT_EQ(Stored().Machine.Prop[eRobotProperty::Hp], health);
    EXPECT_THAT(Ask("GetExpeditionReq"), Contains("MachinePropChangeRes"));
    EXPECT_GT(Stored().Machine.Prop[eRobotProperty::Hp], health);
}

TEST_F(MachineFightsTest, ADefeatTeachesAThirdOfWhatAVictoryDoes) {
    // Fills the list of opponents, the first of which is changed below.
    Ask("RefreshArenaInfoReq");
    // An opponent with 1 in health and attack has to lose and one with 10,000 has to win, so both
    // gains are seen.
    for (const auto& [strength, gain] : {std::pair{1, 30}, {10'000, 10}}) {
        Edit([strength = strength](Player& player) {
            // From 0 the new experience is the gain itself.
            player.Machine.Exp = 0;
            ArenaOpponent& opponent = player.ArenaInfo.Enemy.at(0);
            opponent.MachineLevel = 1;
            for (const auto property : {eRobotProperty::Hp, eRobotProperty::MinAtk, eRobotProperty::MaxAtk}) {
                opponent.Prop[property] = strength;
            }
        });
        ASSERT_TRUE(Try("ArenaBattleReq", "TargetIndex", 0));
        EXPECT_EQ(answers["AddExpRes"]["MachineExp"], gain);
    }
}

TEST_F(MachineFightsTest, TheExpeditionIsFoughtInOrderAndItsChestsOpenAfterTheirGroup) {
    const auto fight = [this](int index) { return Try("ExpeditionBattleReq", "Index", index); };
    const auto open = [this](int chest) { return Try("GetExpeditionAwardReq", "AwardIndex", chest); };
    EXPECT_FALSE(fight(0)) << "before it is set up";
    Ask("GetExpeditionReq");
    EXPECT_THAT(answers["GetExpeditionRes"]["Expedition"]["Enemy"].GetElements(), SizeIs(12));
    // Stage 1 isn't next in order, and -1 and 12 are outside the stages 0 to 11.
    for (const int wrong : {-1, 1, 12}) EXPECT_FALSE(fight(wrong)) << wrong;

    BuildUp();
    for (int index = 0; index < 3; ++index) {
        // Three stages make a group, so the chest stays shut until the third is beaten.
        EXPECT_FALSE(open(0));
        ASSERT_TRUE(fight(index));
        EXPECT_EQ(Battle()["WinSide"], 1);
        EXPECT_FALSE(fight(index)) << "beaten already";
    }
    EXPECT_EQ(Count(kCopperCoins), 5 + 10 + 15);
    EXPECT_TRUE(open(0));
    // Chest 0 has been emptied, the group of chest 1 isn't beaten, and 12 stages in groups of 3
    // give no chests but 0 to 3.
    for (const int chest : {0, 1, 4, -1}) EXPECT_FALSE(open(chest)) << chest;
    EXPECT_EQ(Count(kCopperCoins), 30 + 40);

    Edit([](Player& player) {
        // Marks stages 0 to 10 as beaten without paying their coins; the bare machine set after it
        // loses the last stage.
        for (int i = 0; i < 11; ++i) player.Expedition.Enemy[i].Status = ExpeditionEnemy::kBeaten;
        player.Machine = {};
    });
    EXPECT_TRUE(fight(11));
    EXPECT_EQ(Battle()["WinSide"], 2);
    EXPECT_THAT(Battle()["Awards"].GetElements(), SizeIs(0));
    EXPECT_EQ(answers["AddExpRes"]["MachineExp"], 0) << "it cost nothing, and so it teaches nothing";
    EXPECT_TRUE(fight(11)) << "lost, and so open still";

    EXPECT_TRUE(Try("ResetExpeditionReq", {}));
    EXPECT_EQ(Stored().Expedition.Enemy[0].Status, 0);
    // Stages 3 to 8 fill the groups of chests 1 and 2, whose 80 and 120 the reset pays out. Chest
    // 3 gives nothing, as stage 11 was lost.
    EXPECT_EQ(Count(kCopperCoins), 70 + 80 + 120) << "for the two chests that were won and left shut";
    EXPECT_FALSE(Try("ResetExpeditionReq", {}));
    now += kDay;
    client.LogIn("lin");
    EXPECT_TRUE(Try("ResetExpeditionReq", {}));
    // The second reset finds no beaten stage and pays nothing.
    EXPECT_EQ(Count(kCopperCoins), 270);
}

TEST_F(MachineFightsTest, AVictoryInTheArenaTakesTheOpponentsRank) {
    GameClient other{server};
    other.Join("su");
    // The order decides the ranks: this account asks first and gets 21, the tested one then gets
    // 22.
    other.Ask("RefreshArenaInfoReq");
    Ask("RefreshArenaInfoReq");
    const Json arena = answers["RefreshArenaInfoRes"]["ArenaInfo"];
    EXPECT_EQ(arena["MyRank"], 22);
    EXPECT_THAT(arena["Enemy"].GetElements(), SizeIs(4));

    // The other account, which is among those who could be offered.
    Edit([](Player& player) {
        // One opponent is left, which makes index 1 invalid, and with 1 health it falls to the
        // first blow that lands.
        player.ArenaInfo.Enemy.resize(1);
        player.ArenaInfo.Enemy[0] = {.Id = "2", .Name = "苏", .Rank = 21};
        player.ArenaInfo.Enemy[0].Prop[eRobotProperty::Hp] = 1;
    });
    for (const int wrong : {-1, 1}) EXPECT_FALSE(Try("ArenaBattleReq", "TargetIndex", wrong)) << wrong;
    EXPECT_THAT(Ask("ArenaBattleReq", Json::Object({{"TargetIndex", 0}})),
                ElementsAre("AddItemsRes", "AddExpRes", "MachineBattleRes", "UpdateReplayRes", "ArenaBattleRes"));
    Ask("RefreshArenaInfoReq");
    EXPECT_EQ(answers["RefreshArenaInfoRes"]["ArenaInfo"]["MyRank"], 21);
    // The loser gets the winner's old rank, so the two don't share one.
    EXPECT_EQ(other.Ask("RefreshArenaInfoReq").body["ArenaInfo"]["MyRank"], 22);
    EXPECT_EQ(Count(kArenaCoins), 20);

    Ask("GetArenaRankReq");
    EXPECT_THAT(answers["GetArenaRankRes"]["TopRank"].GetElements(), SizeIs(20));
    Edit([](Player& player) { player.ArenaInfo.ArenaNum.Num = 0; });
    EXPECT_FALSE(Try("ArenaBattleReq", "TargetIndex", 0));
    // An hour gives back a fight.
    now += kHour;
    EXPECT_TRUE(Try("ArenaBattleReq", "TargetIndex", 0));
}

TEST_F(MachineFightsTest, ARecordShowsTheSameFightAgainUntilTheRulesChange) {
    Ask("RefreshArenaInfoReq");
    ASSERT_TRUE(Try("ArenaBattleReq", "TargetIndex", 0));
    const Json fought = Battle();
    now += kHour;
    // Time and level change on purpose: a replay worked out from the present machine would differ
    // in Level1 and Prop1.
    SetLevel(30);
    for (const int wrong : {-1, 1}) EXPECT_FALSE(Try("ReplayReq", "ReplayIndex", wrong)) << wrong;
    ASSERT_TRUE(Try("ReplayReq", "ReplayIndex", 0));
    const Json& replayed = answers["ReplayRes"]["BattleInfo"];
    for (const char* key : {"Info", "WinSide", "Name1", "Name2", "Level1", "Level2", "HeadId2", "Prop1", "Skill2"}) {
        EXPECT_EQ(replayed[key].Dump(), fought[key].Dump()) << key;
    }
    // The login drops a record whose edition is not the present one.
    Edit([](Player& player) { ++player.Replay[0].Edition; });
    client.LogIn("lin");
    EXPECT_THAT(Stored().Replay, SizeIs(0));
}

TEST_F(MachineFightsTest, EachShopTakesItsOwnCoins) {
    Edit([](Player& player) {
        // Both purses are filled, so that a shop which took the other one's coins would be
        // noticed.
        player.Items[kArenaCoins] = {kArenaCoins, 40};
        player.Items[kCopperCoins] = {kCopperCoins, 49};
    });
    EXPECT_FALSE(Try("ExpeditionShopBuyReq", "ShopId", 1));
    EXPECT_TRUE(Try("ArenaShopBuyReq", "ShopId", 1));
    for (const int wrong : {0, 1, 99}) EXPECT_FALSE(Try("ArenaShopBuyReq", "ShopId", wrong)) << wrong;
    EXPECT_EQ(Count(30001), 10);
    EXPECT_EQ(Count(kCopperCoins), 49);
}

}  // namespace
}  // namespace selvarn::server
