/*
 * Tests a run through a dreamland from its entry to its end, as a client plays it over the
 * network. The client sends floors and changed cells as JSON texts, and the server decides what
 * they are worth. A changed cell is kept with the next save of the team, and what was found
 * reaches the bag when the run ends. The fixture's helpers send one request each, and a clock that
 * stands still unless a test moves it keeps stamina and days predictable. PlunderTest adds the
 * limits on what bought stamina can earn.
 */
#include <atomic>
#include <random>
#include <set>

#include <gmock/gmock.h>

#include "client/tables/DreamEnums.h"
#include "server/Request.h"
#include "server/content/Content.h"
#include "server/content/Goods.h"
#include "server/rules/Ledger.h"
#include "server/runs/Run.h"
#include "server/storage/Database.h"
#include "server/storage/Player.h"
#include "tests/server/GameClient.h"

namespace selvarn::server {
namespace {

using enum eMapEventType;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

// Above 2^53, so a double could not hold it exactly. A seed that passed through one would come
// back changed.
constexpr std::int64_t kSeed = 638'000'000'000'000'123;
constexpr int kLieutenant = 11;
constexpr int kSecondLieutenant = 21;
constexpr int kOre = 201;

// Builds a cell of row 2 as the client writes it. Without an npcId the battleInfo is null, not an
// object with zeros.
Json Cell(int column, eMapEventType type, eMapEventState state = eMapEventState::Opened, int npcId = 0,
          int eventId = 0) {
    const Json fight = npcId == 0 ? Json() : Json::Object({{"npcId", npcId}, {"level", 3}, {"heroEventId", eventId}});
    return Json::Object({{"pos", Json::Object({{"X", 2}, {"Y", column}})},
                         {"type", type},
                         {"state", state},
                         {"battleInfo", fight},
                         {"valid", true}});
}

// The state in which a cell claims its reward.
Json UsedUp(int column, eMapEventType type, int npcId = 0, int eventId = 0) {
    return Cell(column, type, eMapEventState::FinishSusNoClick, npcId, eventId);
}

// What a test asks for on entering. The defaults are a run that a new account may make, so a test
// names just what differs.
struct Wish {
    int dreamland = 1;
    int type = 1;
    int step = 0;
    int ratio = 1;
    int team = 0;
};

/// A floor of five cells, whose boss is the first.
std::string Floor(int floor, const Wish& wish = {}, eMapEventType last = MainHero) {
    // The client claims npc 1 as the boss. The server's reply may name another, which BossOf
    // reads.
    const Json cells = Json::Array({Cell(0, Boss, eMapEventState::OpenHalf, 1), Cell(1, Ore), Cell(2, TreasureBox),
                                    Cell(3, MainHero), Cell(4, last)});
    return Json::Object({{"dreamlandId", wish.dreamland},
                         {"floor", floor},
                         {"seed", kSeed},
                         {"apRatio", wish.ratio},
                         {"progress", wish.step},
                         {"opInfo", cells}})
        .Dump();
}

class RunsTest : public testing::Test {
protected:
    RunsTest() { client->Join("lin"); }

    // Waits for the reply named after the request unless another is given. A refusal comes back as
    // WarningRes, so callers compare the name, and what arrived before the reply is in
    // client->pushes.
    Wire::Message Ask(const std::string& request, const Json& body, const std::string& reply = {}) {
        return client->Ask(request + "Req", body, reply.empty() ? request + "Res" : reply);
    }

    // The floor travels as a text within the JSON body. The reply waited for is that of the first
    // floor, so EnterDreamlandRes is found among the pushes.
    Wire::Message Enter(const Wish& wish = {}) {
        return Ask("EnterDreamland",
                   Json::Object({{"DreamlandType", wish.type},
                                 {"Tid", wish.dreamland},
                                 {"MapIndex", 0},
                                 {"TeamIndex", wish.team},
                                 {"DreamInfo", Floor(1, wish)},
                                 {"PlayerInfo", "{}"}}),
                   "InitDreamlandFloorRes");
    }
    Wire::Message Climb(int floor, eMapEventType last = MainHero) {
        return Ask("InitDreamlandFloor", Json::Object({{"DreamInfo", Floor(floor, {}, last)}}));
    }
    // Sends one changed cell and not the floor. By itself this is half a step, which a lost
    // connection undoes until SaveTeam follows.
    Wire::Message SaveCell(const Json& cell) {
        return Ask("SetDreamlandOpInfo", Json::Object({{"OpInfo", Json::Array({cell}).Dump()}}));
    }
    Wire::Message SaveTeam(const std::string& text) {
        return Ask("SetDreamlandPlayerInfo", Json::Object({{"PlayerInfo", text}}));
    }
    /// The goods that it brings home.
    Goods End(bool win) {
        const Wire::Message reply = Ask("EndDreamland", Json::Object({{"Win", win}, {"Heros", std::vector{1, 30}}}));
        EXPECT_EQ(reply.name, "EndDreamlandRes");
        return reply.body["Drop"].Get<Goods>("Items");
    }

    // The old connection is closed before the new one logs in, which also drops a step that was
    // not saved with its team.
    void Reconnect() {
        client.emplace(server);
        client->LogIn("lin");
    }

    // DreamInfo is a text, so it has to be parsed a second time. The boss is the first cell.
    static int BossOf(const Wire::Message& floor) {
        const Json map = Json::Parse(floor.body.Get<std::string>("DreamInfo"));
        return map["opInfo"].GetElements().at(0)["battleInfo"].Get<int>("npcId");
    }

    void SetProgress(int progress) {
        server->EditPlayer("lin", [&](Player& player) { player.Dreamlands.at(1).Progress = progress; });
    }
    Player Stored() { return server->GetPlayer("lin"); }

    // Declared before the server that reads it, and the server before the client, so that they are
    // destroyed in the opposite order.
    std::atomic<std::int64_t> now = 4'102'444'800;
    TemporaryServer server{{.clock = [this] { return now.load(); }}};
    std::optional<GameClient> client{server};
};

TEST_F(RunsTest, ARunThatIsNotAllowedCostsNothing) {
    // The whole record is compared as text, so a change to a field that no one thought of shows as
    // well.
    const std::string before = ToJsonText(Stored());
    for (const Wish& wish : {Wish{.dreamland = 2},
                             {.dreamland = 99},
                             {.type = 4},
                             {.type = 3},
                             {.step = 1},
                             {.step = -1},
                             {.ratio = 3},
                             {.team = 3},
                             {.team = 9}}) {
        EXPECT_EQ(Enter(wish).name, "WarningRes");
    }
    EXPECT_EQ(ToJsonText(Stored()), before);

    // One point short of the 4 that the first step costs.
    server->EditPlayer("lin", [](Player& player) { player.Ap.Num = 3; });
    EXPECT_EQ(Enter({.type = 1}).body["Msg"].ToText(), "体力不足");
    EXPECT_EQ(Stored().DreamlandData[0], "");
}

TEST_F(RunsTest, EachKindOfRunHasItsPrice) {
    SetProgress(6);
    // Step 0 costs 4 points. Step 5 costs 12, and three times that at the ratio 3, which leaves 20
    // of the 60.
    Enter({.step = 0});
    EXPECT_THAT(client->pushes, ElementsAre("ChangeAPRes", "EnterDreamlandRes"));
    EXPECT_EQ(Stored().Ap.Num, 60 - 4);
    Enter({.step = 5, .ratio = 3});
    EXPECT_EQ(Stored().Ap.Num, 56 - 3 * 12);

    Enter({.type = 2});
    EXPECT_EQ(Stored().Ap.Num, 20 - 2);
    // A run of type 2 costs 2 points and the map itself. With no map left, the second is refused.
    EXPECT_THAT(Stored().Maps, IsEmpty());
    EXPECT_EQ(Enter({.type = 2}).name, "WarningRes");

    // The daily run has to be asked for first, costs no stamina, and can be entered once a day.
    Ask("GetDailyDreamland", {});
    EXPECT_EQ(Enter({.type = 3, .step = 6}).name, "InitDreamlandFloorRes");
    EXPECT_EQ(Enter({.type = 3, .step = 6}).name, "WarningRes");
    End(true);
    EXPECT_EQ(Stored().Ap.Num, 18);
    // The win was at step 6, the newest, yet a daily run does not move the progress.
    EXPECT_EQ(Stored().Dreamlands.at(1).Progress, 6);
}

TEST_F(RunsTest, FloorsComeInOrderAndTheLastHasTheMaster) {
    SetProgress(3);
    EXPECT_EQ(BossOf(Enter({.step = 3})), kLieutenant);
    // Floor 2 comes first, and a refused jump leaves the run as it was, even over a new
    // connection.
    EXPECT_EQ(Climb(3).name, "WarningRes");
    Reconnect();
    EXPECT_EQ(BossOf(Climb(2)), kSecondLieutenant);

    SaveCell(UsedUp(2, TreasureBox));
    SaveTeam("{}");
    const std::string begun = Stored().DreamlandData[0];
    // Asking again for the floor that he is on returns it as stored, with the box still used up,
    // so a floor cannot be renewed by climbing to it twice.
    EXPECT_EQ(Climb(2).body["DreamInfo"].ToText(), begun);
    // The third floor is the last at this step. It keeps npc 1, while the earlier floors had
    // lieutenants put in.
    EXPECT_EQ(BossOf(Climb(3)), 1);
    EXPECT_EQ(Climb(4).name, "WarningRes");
}

TEST_F(RunsTest, AFloorPaysForNoMoreThanItCanHold) {
    Enter();
    // Claims a boss in each of the five cells. The floor can hold one, so the first claim brings a
    // push and the other four bring none.
    for (const int column : {0, 1, 2, 3, 4}) {
        SaveCell(UsedUp(column, Boss, kLieutenant));
        EXPECT_THAT(client->pushes, testing::SizeIs(column == 0 ? 1 : 0)) << column;
    }
    for (const eMapEventState state : {eMapEventState::Opened, eMapEventState::FinishSusNoClick}) {
        // Cell 0 has already paid as a boss, so calling it a box and opening it once more adds
        // nothing to the boxes.
        SaveCell(Cell(0, TreasureBox, state));
    }
    End(false);
    EXPECT_EQ(Stored().Achievement.at(1), 1) << "bosses beaten";
    EXPECT_EQ(Stored().DreamlandAchieve.at(0).at(9), 0) << "boxes opened";
}

TEST_F(RunsTest, AStepIsSavedWithTheTeamThatItLeftOrNotAtAll) {
    // Shows what a player would find after losing the connection: the floor first and the team
    // second, as a login returns them.
    const auto resume = [this] {
        client.emplace(server);
        return client->LogIn("lin").body["Player"].Get<std::vector<std::string>>("DreamlandData");
    };
    SetProgress(3);
    Enter({.step = 3});
    const auto start = resume();

    // Result 1 says that the step was accepted, not that it is stored. The new connection below
    // finds the run as it began.
    EXPECT_EQ(SaveCell(UsedUp(0, Boss, kLieutenant)).body.Get<int>("Result"), 1);
    EXPECT_EQ(resume(), start);
    SaveTeam("{}");
    EXPECT_EQ(resume(), start) << "the lost step does not come back with a later save";

    SaveCell(UsedUp(0, Boss, kLieutenant));
    EXPECT_THAT(client->pushes, ElementsAre("GetAwardRes"));
    SaveTeam(R"({"Level":2})");
    const auto beaten = resume();
    EXPECT_EQ(Json::Parse(beaten.at(0))["opInfo"].GetElements().at(0), UsedUp(0, Boss, kLieutenant));

    // A new floor is also half a step until the team is saved, so a lost connection leads back to
    // the beaten floor.
    Climb(2);
    EXPECT_EQ(resume(), beaten) << "the team has not been fed and healed yet";
    Climb(2);
    SaveTeam("{}");
    EXPECT_EQ(Json::Parse(resume().at(0)).Get<int>("floor"), 2);

    // Without SaveTeam the ore cell comes back as merely opened.
    SaveCell(UsedUp(1, Ore));
    EXPECT_EQ(Json::Parse(resume().at(0))["opInfo"].GetElements().at(1), Cell(1, Ore)) << "its food is not paid yet";
    End(false);
    // The boss was claimed twice, but the first claim was lost with its connection and must not
    // count.
    EXPECT_EQ(Stored().Achievement.at(1), 1) << "bosses beaten";
}

TEST_F(RunsTest, EachBossLeavesSoulsAndInTheDailyChallengeJadeLeaves) {
    SetProgress(6);
    Enter({.step = 6});
    SaveCell(UsedUp(0, Boss, kLieutenant));
    const Goods drop = End(false);
    // Ids between the two offsets are souls. Exactly one stack of them is expected from one boss,
    // although the run was lost.
    EXPECT_EQ(std::ranges::count_if(drop, [](const Stack& s) { return s.Tid > kSoulOffset && s.Tid < kHeroOffset; }),
              1);
    EXPECT_FALSE(Stored().Items.contains(kJadeLeaves));

    Ask("GetDailyDreamland", {});
    Enter({.type = 3, .step = 6});
    SaveCell(UsedUp(0, Boss, kLieutenant));
    Climb(2);
    SaveCell(UsedUp(0, Boss, kLieutenant));
    End(false);
    // One boss on each of two floors, with 20 jade leaves apiece.
    EXPECT_EQ(Stored().Items.at(kJadeLeaves).Num, 2 * 20);
}

TEST_F(RunsTest, ARunOutlivesTheServerAndPaysOnce) {
    const int oreBefore = Stored().Items.at(kOre).Num;
    Enter();
    EXPECT_EQ(SaveCell(UsedUp(1, Ore)).body.Get<int>("Result"), 1);
    EXPECT_THAT(client->pushes, ElementsAre("GetAwardRes"));
    SaveTeam(R"({"baseInfo":{"GetGold":70}})");
    // The push tells of the find, but the bag is unchanged until the run ends.
    EXPECT_EQ(Stored().Items.at(kOre).Num, oreBefore);

    server.Stop();
    server.Start();
    // The old connection ended with the stopped server. What the login returns now was read from
    // storage.
    client.emplace(server);
    const auto texts = client->LogIn("lin").body["Player"].Get<std::vector<std::string>>("DreamlandData");
    const Json map = Json::Parse(texts.at(0));
    EXPECT_EQ(map.Get<std::int64_t>("seed"), kSeed);
    EXPECT_EQ(map["opInfo"].GetElements().at(1), UsedUp(1, Ore));
    EXPECT_EQ(map["opInfo"].GetElements().at(2), Cell(2, TreasureBox));
    EXPECT_EQ(texts.at(1), R"({"baseInfo":{"GetGold":70}})");

    // Setting the cell back to opened and using it up again must not pay twice, not even after the
    // restart.
    SaveCell(Cell(1, Ore));
    SaveCell(UsedUp(1, Ore));
    EXPECT_THAT(client->pushes, IsEmpty());
    const Goods drop = End(true);
    ASSERT_EQ(drop.size(), 1u);
    EXPECT_EQ(drop[0].Tid, kOre);
    EXPECT_EQ(Stored().Items.at(kOre).Num, oreBefore + drop[0].Num);
    EXPECT_EQ(Stored().Dreamlands.at(1).Progress, 1);

    // The run is settled here. A late step gets Result 0, a second end brings nothing, and the
    // record must stay the same to the letter.
    const std::string settled = ToJsonText(Stored());
    EXPECT_EQ(SaveCell(UsedUp(2, TreasureBox)).body.Get<int>("Result"), 0);
    SaveTeam("{}");
    EXPECT_THAT(End(true), IsEmpty());
    EXPECT_EQ(ToJsonText(Stored()), settled);
    EXPECT_THAT(Stored().DreamlandData, ElementsAre("", ""));
}

TEST_F(RunsTest, OnlyAWinAtTheNewestStepLeadsOnAndOpensTheNextDreamland) {
    SetProgress(3);
    // A loss at the newest step and a win at an older one: neither leads on.
    for (const auto& [step, win] : {std::pair{3, false}, {2, true}}) {
        Enter({.step = step});
        End(win);
    }
    EXPECT_EQ(Stored().Dreamlands.at(1).Progress, 3);
    EXPECT_FALSE(Stored().Dreamlands.contains(2));

    Enter({.step = 3});
    End(true);
    EXPECT_THAT(client->pushes, Contains("ProgressChangeRes"));
    EXPECT_EQ(Stored().Dreamlands.at(1).Progress, 4);
    // The list of fetched rewards must be there at once, as the claims of the new dreamland are
    // booked in it.
    EXPECT_FALSE(Stored().Dreamlands.at(2).AwardFetch.empty());
    EXPECT_EQ(Enter({.dreamland = 2, .step = 2}).name, "InitDreamlandFloorRes");
}

TEST_F(RunsTest, TheEndCountsGoalsAndStories) {
    const Content content(Content::GetBuiltFolder());
    const Json& hero = content.tables.Get("npc", 1021);
    Enter();
    // Sending the same box twice counts as one opened box.
    SaveCell(UsedUp(2, TreasureBox));
    SaveCell(UsedUp(2, TreasureBox));
    for (const int column : {3, 4}) SaveCell(UsedUp(column, MainHero, 1021, hero.Get<int>("hiddenEvent")));
    SaveCell(UsedUp(0, Boss, 1));
    // The negative food must not lower a counter, while the 70 gold appear in the list below. The
    // wins name npc 2001 twice and npc 1 once.
    SaveTeam(R"({"baseInfo":{"GetGold":70,"GetFood":-5},"listWin":[{"npcId":2001},{"npcId":2001},{"npcId":1}]})");
    End(true);

    const Player player = Stored();
    EXPECT_THAT(player.DreamlandAchieve.at(0),
                ElementsAre(1, 1, 2, 0, 0, 0, 1, 70, 0, 1, 0, 0, 2, 0, 2, 0, 0, 0, 1, 1, 1, /*entries=*/1));
    // The two hidden encounters bring 25 of the hero's card between them.
    EXPECT_EQ(player.Items.at(hero.Get<int>("hiddenCard")).Num, 20 + 5);
    EXPECT_EQ(player.Achievement.at(0), 3);
    EXPECT_EQ(player.StoryInfo.at(11).FinishNum, 1);
    EXPECT_EQ(player.StoryInfo.at(12).FinishNum, 3);
    EXPECT_EQ(player.StoryInfo.at(22).FinishNum, 0);
}

TEST_F(RunsTest, OnlyTheHiddenEncounterWithAHeroOfTheDreamlandTeachesASecret) {
    constexpr int kOwnHero = 1021, kHeroOfAnother = 1023;
    const Content content(Content::GetBuiltFolder());
    const Json& own = content.tables.Get("npc", kOwnHero);
    const Json& other = content.tables.Get("npc", kHeroOfAnother);
    Enter();
    // The right hero with an ordinary event, then the hidden event of a hero from elsewhere. Each
    // meets one of the two conditions, so neither gives a card.
    SaveCell(UsedUp(3, MainHero, kOwnHero, own.Get<std::vector<int>>("events").at(0)));
    SaveCell(UsedUp(4, MainHero, kHeroOfAnother, other.Get<int>("hiddenEvent")));
    End(true);
    for (const Json* hero : {&own, &other}) EXPECT_FALSE(Stored().Items.contains(hero->Get<int>("hiddenCard")));
}

TEST_F(RunsTest, NoPlaceHidesABetterFind) {
    Enter();
    std::set<std::string> finds;
    for (const int column : {0, 1, 2, 3, 4}) {
        // The same boss is claimed at another place each time. One distinct reply means that the
        // draw does not depend on the place, so trying them in turn cannot fish for a better find.
        const Json cells = Json::Array({UsedUp(column, Boss, kLieutenant)});
        finds.insert(Ask("SetDreamlandOpInfo", Json::Object({{"OpInfo", cells.Dump()}}), "GetAwardRes").body.Dump());
        // The step is dropped, and can be taken elsewhere.
        Reconnect();
    }
    EXPECT_THAT(finds, testing::SizeIs(1));
}

TEST_F(RunsTest, DrawsOfOneSecondDiffer) {
    constexpr int kPiece = 31009;
    std::set<std::string> finds, pieces;
    // The clock stands still, so the time alone cannot make the draws differ. Ten runs at 4 points
    // fit into the 60 of a new account.
    for (int i = 0; i < 10; ++i) {
        Enter();
        SaveCell(UsedUp(0, Boss, kLieutenant));
        SaveTeam("{}");
        finds.insert(ToJsonText(End(false)));
        // Pieces are granted straight from the ledger, because their random values have to differ
        // within one second too.
        server->EditPlayer("lin", [&](Player&, Ledger& ledger) {
            pieces.insert(ToJsonText(ledger.Grant({{kPiece, 1}}).pieces));
        });
    }
    EXPECT_GT(finds.size(), 1u);
    EXPECT_GT(pieces.size(), 1u);
}

TEST_F(RunsTest, ALostRunStillCountsItsBossesForTheHeroesStories) {
    Enter();
    SaveCell(UsedUp(0, Boss, 1));
    SaveTeam(R"({"listWin":[{"npcId":1}]})");
    End(false);
    // Of two stories about npc 1, one also needs the run to be won and stays at 0, while the other
    // counts the beaten boss.
    EXPECT_EQ(Stored().StoryInfo.at(11).FinishNum, 0);
    EXPECT_EQ(Stored().StoryInfo.at(13).FinishNum, 1);
}

TEST_F(RunsTest, OnlyALostRunWearsTheTeamsWeapons) {
    for (const bool win : {true, false}) {
        Enter();
        End(win);
    }
    // One win and one loss wear weapon 1 by a single point, from 10 to 9. Weapon 3 stays whole.
    EXPECT_EQ(Stored().Weapons.at(1).Durability, 9);
    EXPECT_EQ(Stored().Weapons.at(3).Durability, 10);

    now += 9 * 3600;
    // The login after nine hours is where the weapon's recovery shows.
    client->LogIn("lin");
    EXPECT_EQ(Stored().Weapons.at(1).Durability, 10);
}

TEST_F(RunsTest, TheGiftsThatTheTutorialShowsAreReal) {
    const struct {
        const char* guide;
        int herbs, endGifts;
    } cases[] = {
        {R"({"curProgress":1})", 10, 10}, {R"({"curProgress":2})", 0, 10}, {R"({"curProgress":3})", 0, 0}, {"{", 0, 0}};
    for (const auto& [guide, herbs, endGifts] : cases) {
        SCOPED_TRACE(guide);
        server->EditPlayer("lin", [text = guide](Player& player) {
            player.Guide = text;
            player.Items.clear();
        });
        Enter();
        const int found =
            Ask("SetDreamlandOpInfo", Json::Object({{"OpInfo", Json::Array({UsedUp(1, Drug)}).Dump()}}), "GetAwardRes")
                .body.Get<Goods>("ItemGroup")
                .at(0)
                .Num;
        SaveTeam("{}");
        End(false);
        // Ending twice must not give the end gifts twice.
        End(false);

        int held = 0;
        for (const auto& [id, stack] : Stored().Items) held += stack.Num;
        // At progress 1 the bag holds the find, 10 herbs and 20 end gifts, of which at least 10
        // are goods 1004.
        EXPECT_EQ(held, found + herbs + 2 * endGifts);
        EXPECT_GE(Stored().Items[1004].Num, endGifts);
    }
}

TEST_F(RunsTest, ATutorialThatIsSetBackGivesNoGiftsAgain) {
    const int before = Stored().Items[1004].Num;
    // The account began with the tutorial behind it.
    for (const char* earlier : {"", R"({"curProgress":3})"}) {
        if (*earlier) {
            // Clearing the text and the stage makes the account a beginner's again. The guide then
            // goes to 3 and back to 1, and the stage once reached must still count.
            server->EditPlayer("lin", [](Player& player) { player.Guide.clear(), player.TutorialStage = 0; });
            Ask("SetGuide", Json::Object({{"GuideInfo", earlier}}));
        }
        Ask("SetGuide", Json::Object({{"GuideInfo", R"({"curProgress":1})"}}));
        Enter();
        End(false);
    }
    EXPECT_EQ(Stored().Items[1004].Num, before);
}

TEST_F(RunsTest, ATutorialThatNeverMovesOnSoonGivesNoGifts) {
    constexpr int kMostFirstRuns = 3;
    for (int run = 1; run <= kMostFirstRuns + 1; ++run) {
        server->EditPlayer("lin", [](Player& player) {
            // Puts the tutorial back before each run, as a client would that never reports
            // progress. The first three runs get gifts and the fourth gets none.
            player.Guide = R"({"curProgress":1})";
            player.Items.clear();
        });
        Enter();
        SaveCell(UsedUp(1, Drug));
        SaveTeam("{}");
        int found = 0, held = 0;
        for (const Stack& stack : End(false)) found += stack.Num;
        for (const auto& [id, stack] : Stored().Items) held += stack.Num;
        EXPECT_EQ(found >= 10, run <= kMostFirstRuns) << run;
        // The herbs are part of the drop, but the end gifts are not, so they are what the bag
        // holds beyond it.
        EXPECT_EQ(held - found, run <= kMostFirstRuns ? 20 : 0) << run;
    }
}

TEST_F(RunsTest, ARunsContractIsPaidOnceOnAnyFloor) {
    // The contract takes a card or a piece of equipment, and -1 stands for none. With -1 for both
    // it is refused.
    const auto deliver = [this](int cardId) {
        return Ask("FinishHeTong", Json::Object({{"CardId", cardId}, {"EuqipId", -1}}), "GetAwardRes").name;
    };
    SetProgress(3);
    EXPECT_EQ(deliver(5), "WarningRes");
    Enter({.step = 3});
    EXPECT_EQ(deliver(5), "WarningRes");
    // The contract is on floor 2 and is delivered from floor 3, so the run remembers that it has
    // met one.
    Climb(2, HeTong);
    SaveTeam("{}");
    Climb(3);
    const int before = Stored().Diamond;
    EXPECT_EQ(deliver(-1), "WarningRes");
    EXPECT_EQ(deliver(5), "GetAwardRes");
    EXPECT_EQ(deliver(5), "WarningRes");
    EXPECT_EQ(Stored().Diamond, before + 30);
}

/// A changed client takes all that a run can hold, in a moment and at the cheapest step.
class PlunderTest : public RunsTest {
protected:
    static constexpr int kPrice = 100, kPotionsOfDay = 6, kCheapestRun = 4, kFloors = 5;
    /// Of the bosses, two heroes on each floor, and the contract.
    static constexpr int kLeastLoot = kFloors * (8 + 2 * 2) + 30;

    PlunderTest() { SetProgress(5); }

    /// In gold leaves.
    int Plunder() {
        // Counts from before the run to after its end, so the price of a refill is not part of it.
        const int before = Stored().Diamond;
        Enter();
        bool isLean = false;
        server->ActFor("lin", [&](Request& request) { isLean = Run::Load(request)->isLean; });
        // The warning arrives by itself after the entry. It has to be taken here, or a later
        // request would meet it instead of its own reply.
        if (isLean) {
            EXPECT_EQ(client->Receive().name, "WarningRes") << "the player is told";
        }
        for (int floor = 1; floor <= kFloors; ++floor) {
            // Enter has already brought the first floor. The later ones end in a contract cell,
            // which is paid once for the whole run.
            if (floor > 1) Climb(floor, HeTong);
            const Json cells = Json::Array({UsedUp(0, Boss, kLieutenant), UsedUp(3, MainHero), UsedUp(4, MainHero)});
            Ask("SetDreamlandOpInfo", Json::Object({{"OpInfo", cells.Dump()}}));
        }
        EXPECT_EQ(Ask("FinishHeTong", Json::Object({{"CardId", 5}, {"EuqipId", -1}}), "GetAwardRes").name,
                  "GetAwardRes");
        End(false);
        return Stored().Diamond - before;
    }
    // Goes on until less stamina is left than the cheapest run costs: 60 points give 15 runs.
    int PlunderAll() {
        int leaves = 0;
        while (Stored().Ap.Num >= kCheapestRun) leaves += Plunder();
        return leaves;
    }
    void SetStamina(int points) {
        server->EditPlayer("lin", [&](Player& player) {
            player.Ap.Num = points;
            // Moves the time along with the points, so that nothing grows back from before.
            player.Ap.LastTime = now;
        });
    }
    void Refill() { EXPECT_EQ(Ask("BuyAp", {}).name, "BuyApRes"); }
    void Drink(int potions) {
        constexpr int kPotion = 12;
        server->EditPlayer("lin", [=](Player& player) { player.Items[kPotion] = {kPotion, potions}; });
        for (int i = 0; i < potions; ++i) {
            EXPECT_EQ(Ask("UseItem", Json::Object({{"ItemId", kPotion}})).name, "UseItemRes");
            // The sixth potion of the day is the first after which a warning comes, and it also
            // comes after those that follow.
            if (Stored().PotionsToday < kPotionsOfDay) continue;
            EXPECT_EQ(client->Receive().name, "WarningRes") << "the player is told before he drinks the next";
        }
    }
};

TEST_F(PlunderTest, OnlyADaysFirstRefillEarnsMoreThanItCosts) {
    const auto refillEmpty = [this] {
        // Starting from nothing, the whole stamina afterwards is bought.
        SetStamina(0);
        Refill();
    };
    refillEmpty();
    EXPECT_GE(Plunder(), kLeastLoot);
    refillEmpty();
    const std::size_t maps = Stored().Maps.size();
    // Even all the runs of a second refill together earn less than the 100 leaves it cost, and
    // they find no maps either.
    EXPECT_LT(PlunderAll(), kPrice);
    EXPECT_EQ(Stored().Maps.size(), maps);
    now += 24 * 3600;
    refillEmpty();
    EXPECT_GE(Plunder(), kLeastLoot);
}

TEST_F(PlunderTest, WhatHasGrownBackKeepsItsWorthBesideARefill) {
    SetStamina(8);
    Refill();
    SetStamina(8);
    Refill();
    // The second refill found 8 points that had not been bought. At 4 points a run these keep two
    // runs at full worth, and the third is lean.
    for (const bool isLean : {false, false, true}) EXPECT_EQ(Plunder() < kLeastLoot, isLean);

    std::set<bool> areLean;
    for (int run = 0; run < 40; ++run) {
        SetStamina(kCheapestRun);
        // Two of the four points are lean, so chance decides for each run. Over 40 runs both
        // results have to turn up.
        server->EditPlayer("lin", [](Player& player) { player.LeanStamina = kCheapestRun / 2; });
        areLean.insert(Plunder() < kLeastLoot);
    }
    EXPECT_THAT(areLean, testing::SizeIs(2)) << "as half of their points are";
}

TEST_F(PlunderTest, PotionsBeyondARefillsWorthEarnNoMoreThanIt) {
    constexpr int kPriceOfAPotion = 20;
    SetStamina(0);
    Drink(kPotionsOfDay);
    EXPECT_GE(Plunder(), kLeastLoot);
    SetStamina(0);
    Drink(2);
    // Two more potions are worth 40 leaves, and the runs on them must bring in less.
    EXPECT_LT(PlunderAll(), 2 * kPriceOfAPotion);
}

TEST_F(RunsTest, OpeningADreamlandLeavesTheMapsWhereTheClientHasThem) {
    SetProgress(3);
    server->EditPlayer("lin", [](Player& player) { player.Maps.at(0).Time = 0; });
    Enter({.step = 3});
    End(true);
    EXPECT_TRUE(Stored().Dreamlands.contains(2));
    // The win opens the second dreamland, yet the list of maps keeps its length.
    EXPECT_EQ(Stored().Maps.size(), 1);
}

TEST_F(RunsTest, BadTextsAreRefusedAndADamagedRunCanStillBeEnded) {
    Enter();
    SaveCell(UsedUp(1, Ore));
    // The last of these is valid JSON but no object. A refusal leaves the step open, so the good
    // text after them still completes it.
    for (const char* text : {"", "{", "[]"}) EXPECT_EQ(SaveTeam(text).name, "WarningRes");
    SaveTeam("{}");
    const auto texts = Stored().DreamlandData;

    // More changes than a floor has cells.
    const std::vector<Json> repeated(200, Cell(1, Ore));
    const Json floor = Json::Object({{"floor", 2}, {"opInfo", repeated}});
    // A cell that the floor does not have, then too many changes at once, then a new floor with
    // too many cells.
    const std::tuple<const char*, const char*, Json> steps[] = {
        {"SetDreamlandOpInfoReq", "OpInfo", Json::Array({UsedUp(9, Ore)})},
        {"SetDreamlandOpInfoReq", "OpInfo", ToJson(repeated)},
        {"InitDreamlandFloorReq", "DreamInfo", floor},
    };
    for (const auto& [request, key, text] : steps) {
        client->Send(request, Json::Object({{key, text.Dump()}}));
        // Sent without waiting for the refusal, as a client does that saves both halves of a step
        // together. It must get no answer and change nothing.
        client->Send("SetDreamlandPlayerInfoReq", Json::Object({{"PlayerInfo", R"({"Level":2})"}}));
        EXPECT_EQ(client->Receive().name, "WarningRes");
        EXPECT_EQ(client->Receive().name, "") << "the team's save would be half a step";
        EXPECT_EQ(Stored().DreamlandData, texts);
        Reconnect();
    }

    server->EditPlayer("lin", [](Player& player) { player.DreamlandData = {"{\"flo", "\x01"}; });
    // Both texts are unreadable now, but the ore is still paid, since the run keeps its finds
    // apart from them.
    EXPECT_EQ(End(false).size(), 1u);
    EXPECT_EQ(Enter().name, "InitDreamlandFloorRes");
}

TEST_F(RunsTest, ARunThatHasFoundWhatTheTablesNoLongerHaveCanStillBeEnded) {
    Enter();
    // Writes past the server into its database, to give the stored run goods that no table knows.
    // The end then drops them and does not fail.
    Database(server.GetDataFolder() / "selvarn.db")
        .Run(R"(UPDATE runs SET run = json_set(run, '$.goods', json('[{"Tid": 987654, "Num": 1}]')))");
    EXPECT_THAT(End(false), IsEmpty());
}

TEST_F(RunsTest, ManySavesDoNotSwellAFloor) {
    Enter();
    std::vector<std::string> replies;
    for (const int column : {1, 2}) {
        Json cell = Cell(column, Ore);
        // Each note takes three fifths of the largest request. One fits, but two on the same floor
        // would make six fifths, so the second is refused.
        cell.Set("note", std::string(Wire::kMaxRequestSize / 5 * 3, ' '));
        replies.push_back(SaveCell(cell).name);
    }
    EXPECT_THAT(replies, ElementsAre("SetDreamlandOpInfoRes", "WarningRes"));
}

TEST_F(RunsTest, NoTextMakesTheRecordTooLargeForALogin) {
    // Letters of which a request holds nearly twice as many, but a login hardly more than these.
    std::mt19937 random(1);
    std::string noise(40'000, ' ');
    // Random letters hardly compress, so the record stays about as large as the text. The fixed
    // seed makes the same text in each run.
    for (char& letter : noise) letter = static_cast<char>('a' + random() % 26);
    const std::string team = Json::Object({{"Name", noise}}).Dump();
    Enter();
    EXPECT_EQ(SaveTeam(team).name, "SetDreamlandPlayerInfoRes");
    // Reversed, the text is just as long but no copy of the first, so the two together are too
    // large.
    std::ranges::reverse(noise);
    EXPECT_EQ(Ask("SetGuide", Json::Object({{"GuideInfo", noise}})).body["Msg"].ToText(), "存档过大");
    EXPECT_EQ(client->LogIn("lin").body["Player"].Get<std::vector<std::string>>("DreamlandData").at(1), team);
    // This text has 40,000 + 36,800 letters. After the refusal the earlier team must still be
    // stored whole.
    EXPECT_EQ(SaveTeam(Json::Object({{"Name", noise + noise.substr(3200)}}).Dump()).body["Msg"].ToText(), "存档过大");
    EXPECT_EQ(Stored().DreamlandData.at(1), team);
}

TEST_F(RunsTest, TheLongestRunFitsALogin) {
    // More than five floors can give: each of their cells a fight, two cards and two pieces, and no two alike.
    std::mt19937 random(1);
    const auto any = [&random] { return static_cast<int>(random() % 3000); };
    Json wins, cards, pieces;
    // That makes 190 entries in each list, with random values that leave little to compress. The
    // cards go in twice, as cards and as extraCards.
    for (int gain = 0; gain < 5 * 19 * 2; ++gain) {
        wins.Add(
            Json::Object({{"npcId", any()}, {"level", any()}, {"dropGold", any()}, {"exp", any()}, {"hpInfo", any()}}));
        cards.Add(Json::Object({{"id", any()}, {"star", 1}, {"haveLevel", true}, {"addEffects", std::vector{any()}}}));
        pieces.Add(Json::Object({{"id", any()}, {"suit", any()}, {"pos", 1}, {"level", 1}, {"seed", kSeed + any()}}));
    }
    const std::string team =
        Json::Object({{"cards", cards}, {"extraCards", cards}, {"equips", pieces}, {"listWin", wins}}).Dump();
    Enter();
    EXPECT_EQ(SaveTeam(team).name, "SetDreamlandPlayerInfoRes");
    // The team has to come back from the login to the letter, not just be accepted by the save.
    EXPECT_EQ(client->LogIn("lin").body["Player"].Get<std::vector<std::string>>("DreamlandData").at(1), team);
}

TEST_F(RunsTest, ABossIsNotedOnce) {
    // The second id belongs to no boss and must not be noted, and the repeat below must not add
    // the first one again.
    for (const int id : {kLieutenant, 999'999}) Ask("DefeatBoss", Json::Object({{"BossId", id}}));
    const Json body = Ask("DefeatBoss", Json::Object({{"BossId", kLieutenant}})).body;
    EXPECT_THAT(body.Get<std::vector<int>>("DefeatBoss"), ElementsAre(kLieutenant));
}

}  // namespace
}  // namespace selvarn::server
