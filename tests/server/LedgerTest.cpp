/*
 * Runs small pieces of work on the ledger inside a real server, and compares the pushes that a
 * client receives with the account that is stored. The server reads a tiny content folder whose
 * rows keep the expected counts small enough to work out by hand. Run hands the work to the
 * WorkReq handler and collects the messages up to WorkRes. Time stands still unless a test moves
 * it. The tests of faulty content start further servers and expect them to fail with a message
 * that names the file.
 */
#include <atomic>
#include <limits>

#include "engine/base/Utf8.h"
#include "server/Routes.h"
#include "server/rules/Ledger.h"
#include "tests/server/GameClient.h"
#include "tests/support/EngineTest.h"

namespace selvarn::server {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::StartsWith;

// In seconds, and an exact multiple of kDay (47,482 days), so the clock starts at the beginning of
// a day.
constexpr std::int64_t kStart = 4'102'444'800;
constexpr std::int64_t kDay = 24 * 3600;

// The later sums start from here: 100 gold leaves (goods 1), 2 scrolls (goods 11), and 5 of 5
// stamina points that grow back in 10 minutes each.
constexpr char kNewAccount[] = R"({"headId": 1, "stamina": {"Num": 5, "MaxNum": 5, "RecoveryTime": 10},
    "goods": [[1, 100], [11, 2]], "heroes": [1], "cards": [3], "weapons": [1], "dreamlands": [2],
    "teams": [{"HeroIds": [1, 0, 0], "WeaponIds": [1, 0, 0]}], "guide": {"curProgress": 4}})";

/// A content folder with one row of each kind.
class SmallContent : public TemporaryFolder {
public:
    SmallContent() {
        WriteFile(*this / "new_account.json", kNewAccount);
        WriteFile(*this / "rivals.json", "{}");
        WriteFile(*this / "events.json", "{}");
        WriteFile(*this / "draw_chances.json", R"({"otherFinds": [{"percent": 100}]})");
        SetTable("item", R"([{"id": 1, "name": "金叶"}, {"id": 11, "type": 1, "name": "卷轴"},
            {"id": 102, "type": 11, "quality": 2}, {"id": 3101, "type": 6}, {"id": 4002, "type": 7},
            {"id": 5002, "type": 8}, {"id": 10002, "type": 9}, {"id": 10003, "type": 9}, {"id": 31001, "type": 12}])");
        SetTable("hero", R"([{"id": 1}, {"id": 2, "quality": 2, "star": 2, "story": [21]}])");
        SetTable("story", R"([{"id": 21, "type": 2}])");
        SetTable("card", R"([{"id": 1, "origin": 1}, {"id": 2}, {"id": 3}])");
        // A spare copy is worth fragments or souls by these rows: 7 for a card of one star, and 10
        // + 20 = 30 for hero 2 with its two stars.
        SetTable("upgrade_star", R"([{"id": 1, "hero": 10, "card": 7}, {"id": 2, "hero": 20, "card": 9}])");
        SetTable("dreamland", R"([{"id": 1}, {"id": 2}])");
        SetTable("dreamland_progress", R"([{"id": 10, "dreamlandId": 1}, {"id": 13, "dreamlandId": 2}])");
        // Both battles belong to dreamland 2, but only the first has a reward.
        SetTable("tutorial_event", R"([{"id": 1, "dreamland": 2, "rewards": [[11, 1]]}, {"id": 2, "dreamland": 2}])");
        SetTable("giftpack", R"([{"id": 1, "num": 1}, {"id": 2, "num": 3}])");
        for (const char* table :
             {"weapon", "achievement", "achievement_awards", "dreamland_event", "dreamland_reward", "topup", "vip",
              "store_special", "robot_prop", "robot_skill", "robot_equip", "task"}) {
            SetTable(table, R"([{"id": 1}])");
        }
    }

    // Replaces the whole table. A running server does not notice; it has to be started again to
    // read the new rows.
    void SetTable(std::string_view name, std::string_view rows) const {
        WriteFile(*this / fmt::format("tables/UnlessLoginTpl/tpl_{}.json", name), rows);
    }
};

class LedgerTest : public testing::Test {
protected:
    void SetUp() override { client.Join("qing"); }

    /// Runs the work as a handler, and gives each message that it leads to as its name and its body.
    std::vector<std::string> Run(std::function<void(Ledger&, Player&)> handler) {
        // The handler may still be called on a thread of the server, so the work is not replaced
        // while a request is being handled.
        server->EditPlayer("qing", [&](Player&) { work = std::move(handler); });  // Under the handlers' lock.
        client.Send("WorkReq");
        std::vector<std::string> messages;
        for (auto message = client.Receive(); message.name != "WorkRes"; message = client.Receive()) {
            // A refusal, or a connection that has ended, gives a list with one text. Pushes
            // received before it are dropped, so a refused piece of work never looks like a partly
            // successful one.
            if (message.name == "WarningRes" || message.name.empty()) return {message.body["Msg"].ToText()};
            messages.push_back(message.name + message.body.Dump());
        }
        return messages;
    }

    std::vector<std::string> Charge(const Goods& costs) {
        // Captured by value, because the work stays stored after this call has returned.
        return Run([=](Ledger& ledger, Player&) { ledger.Charge(costs); });
    }

    std::vector<std::string> Grant(const Goods& goods) {
        return Run([=](Ledger& ledger, Player&) { ledger.Grant(goods); });
    }

    Player Stored() { return server->GetPlayer("qing"); }

    void AddRoutes(Routes& routes) {
        routes.On("WorkReq", [this](Request& request) {
            Ledger ledger(request);
            work(ledger, request.GetPlayer());
            // Sent last, as the mark at which Run stops reading. Work that throws does not get
            // this far.
            request.Send("WorkRes");
        });
    }

    // The order matters: the server's options use the folder, the clock and the work, and the
    // client connects to the server. The clock is atomic since the server may read it on another
    // thread while a test moves it.
    SmallContent content;
    std::atomic<std::int64_t> now = kStart;
    std::function<void(Ledger&, Player&)> work;
    TemporaryServer server{{.contentFolder = content.GetPath(),
                            .clock = [this] { return now.load(); },
                            .addRoutes = [this](Routes& routes) { AddRoutes(routes); }}};
    GameClient client{server};
};

TEST_F(LedgerTest, ANewAccountHasTheStartingCollectionAndAnEntryForEveryRow) {
    const Json player = ToJson(Stored());
    EXPECT_EQ(player["Diamond"], 100);
    EXPECT_EQ(player["Items"].Dump(), R"({"11":{"Tid":11,"Num":2}})");
    // Card 3 is in the starting collection; card 1 is added because its row has an origin.
    EXPECT_EQ(player["Cards"].Dump(), R"({"1":{"Tid":1,"Star":1},"3":{"Tid":3,"Star":1}})");
    EXPECT_EQ(player["Weapons"]["1"]["Durability"], 10);
    // The collection names one team only, yet the fourth exists too, with empty places.
    EXPECT_EQ(player["Teams"].GetElements().at(3).Dump(), R"({"Index":3,"HeroIds":[0,0,0],"WeaponIds":[0,0,0]})");
    // Row 13 of dreamland 2 has position 13 - 16 + 5.
    EXPECT_EQ(player["Dreamlands"].Dump(), R"({"2":{"Tid":2,"Progress":0,"AwardFetch":[0,0,0]}})");
    EXPECT_EQ(player["Guide"], R"({"curProgress":4,"getCards":[2,3]})");
    EXPECT_EQ(player["GuideReward"], 1);
    EXPECT_EQ(player["Teaching"].Dump(), "[0,2]");
    EXPECT_EQ(Stored().GiftPackShopInfo.at(0).Num, 1) << "the first top-up's gift is shown before it is earned";
    EXPECT_EQ(Stored().GiftPackShopInfo.at(1).Num, 3);
}

TEST_F(LedgerTest, ATeachingBattleIsPaidForOnceAndOnlyWhenItIsOpen) {
    const auto win = [&](int dreamland) {
        return client.Ask("TeachingEndReq", Json::Object({{"DreamlandId", dreamland}}), "TeachingEndRes").name;
    };
    // A new account starts with [0,2], the same value that is left when both battles are over. It
    // has to be set back for a battle to be open.
    server->EditPlayer("qing", [](Player& player) { player.Teaching = {0, 0}; });
    EXPECT_EQ(win(2), "WarningRes") << "its step of the ladder is still to come";
    server->EditPlayer("qing", [](Player& player) { player.Dreamlands[2].Progress = 1; });
    // Dreamland 1 has a row in the tables, but the player does not have it and no battle belongs
    // to it.
    for (const int unknown : {1, 0, -1, 2'000'000'000}) EXPECT_EQ(win(unknown), "WarningRes") << unknown;

    // The first win pays the scroll of row 1, 2 + 1 = 3. The second is accepted for row 2, which
    // has no reward, and the third finds no battle left.
    EXPECT_EQ(win(2), "TeachingEndRes");
    EXPECT_EQ(Stored().Items.at(11).Num, 3);
    EXPECT_EQ(win(2), "TeachingEndRes");
    EXPECT_EQ(win(2), "WarningRes");
    EXPECT_THAT(Stored().Teaching, ElementsAre(0, 2));
    EXPECT_EQ(Stored().Items.at(11).Num, 3);
}

TEST_F(LedgerTest, AStartingCollectionThatDisagreesWithTheTablesStopsTheServer) {
    // Each case replaces one key of a sound collection. The one without weapons fails through the
    // team, which still names weapon 1, and the last one has a text where a number belongs.
    const std::array<const char*, 3> faults[] = {
        {"heroes", "[1, 77]", "tpl_hero has no row 77"},
        {"cards", "[9]", "tpl_card has no row 9"},
        {"goods", "[[55, 1]]", "there are no goods 55"},
        {"goods", "[[11, -1]]", "the count -1"},
        {"mail", R"([{"Title": "空", "From": "青竹居"}])", "the mail \"空\" carries no goods"},
        {"weapons", "[]", "the weapon 1, which is not owned"},
        {"teams", R"([{"HeroIds": [0, 1, 0]}])", "no leader"},
        {"headId", R"("1")", "headId"},
    };
    for (const auto& [key, value, complaint] : faults) {
        Json start = Json::Parse(kNewAccount);
        start.Set(key, Json::Parse(value));
        WriteFile(content / "new_account.json", start.Dump());
        // The server is built inside the lambda, because its constructor is what has to throw.
        EXPECT_THAT([&] { TemporaryServer({.contentFolder = content.GetPath()}); },
                    testing::ThrowsMessage<Error>(testing::AllOf(HasSubstr("new_account.json"), HasSubstr(complaint))));
    }
}

TEST_F(LedgerTest, AFaultInTheEventsIsNamed) {
    // Hides the fixture's folder, so that the faulty events are written beside a collection that
    // is sound.
    const SmallContent content;
    // Two targets with one award, goods without a row, a negative price, a day that February
    // lacks, and a period that runs backwards.
    const std::pair<const char*, const char*> faults[] = {
        {R"({"TotalTopUp": {"Title": "春", "Targets": [5, 9], "Awards": [[]]}})", "\"春\" has 2 targets"},
        {R"({"SignIn": {"Awards": [[{"Tid": 999, "Num": 1}]]}})", "no goods 999"},
        {R"({"GiftPacks": {"GiftPacks": [{"Name": "礼", "Price": -1}]}})", "the price -1"},
        {R"({"Picture": [{"from": "2027-02-30", "until": "2027-03-01"}]})", "2027-02-30"},
        {R"({"Picture": [{"from": "2027-03-02", "until": "2027-03-01"}]})", "ends before it begins"},
    };
    for (const auto& [events, complaint] : faults) {
        WriteFile(content / "events.json", events);
        EXPECT_THAT([&] { TemporaryServer({.contentFolder = content.GetPath()}); },
                    testing::ThrowsMessage<Error>(testing::AllOf(HasSubstr("events.json"), HasSubstr(complaint))));
    }
}

TEST_F(LedgerTest, ACostIsChargedWholeOrNotAtAll) {
    // The 30 leaves could be paid, but 3 scrolls are asked of 2; the check of the purse below
    // shows that the leaves were not taken either.
    EXPECT_THAT(Charge({{1, 30}, {11, 3}}), ElementsAre("卷轴不足"));
    // Entries for the same goods are added up: each 60 fits into 100, but 120 does not.
    EXPECT_THAT(Charge({{1, 60}, {1, 60}}), ElementsAre("金叶不足"));
    EXPECT_THAT(Charge({{1, -5}}), ElementsAre("数量有误"));
    EXPECT_THAT(Charge({{999, 1}}), ElementsAre("物品不足"));
    // A count of zero costs nothing, so even unknown goods are no reason to refuse.
    EXPECT_THAT(Charge({{999, 0}}), IsEmpty());
    EXPECT_EQ(Stored().Diamond, 100);

    // Spending exactly what is there is allowed. A stack that reaches zero leaves the bag instead
    // of staying with the count 0.
    EXPECT_THAT(Charge({{1, 100}, {11, 2}}),
                ElementsAre(R"(ChangeDiamondRes{"Diamond":-100})", R"(RemoveItemsRes{"Items":[{"Tid":11,"Num":2}]})"));
    EXPECT_EQ(Stored().Diamond, 0);
    EXPECT_THAT(Stored().Items, IsEmpty());
}

TEST_F(LedgerTest, EachKindOfGoodsComesByItsOwnPush) {
    EXPECT_THAT(Grant({{1, 5}, {11, 1}}),
                ElementsAre(R"(ChangeDiamondRes{"Diamond":5})", R"(AddItemsRes{"Items":[{"Tid":11,"Num":1}]})"));
    // Goods 20002 are card 2, which arrives as fragments: 2 copies of 7 make 14 of goods 10002.
    EXPECT_THAT(Grant({{20002, 2}}), ElementsAre(R"(AddItemsRes{"Items":[{"Tid":10002,"Num":14}]})"));
    // The first copy brings hero 2, with the entry for its story pushed ahead of it. The second
    // finds the hero owned and becomes 30 souls.
    EXPECT_THAT(Grant({{5002, 2}}),
                ElementsAre(R"(StoryInfoChangeRes{"StoryInfo":{"21":{"TargetNum":30,"FinishNum":0,"Fetch":0}}})",
                            StartsWith(R"(AddHeroRes{"Hero":{"Tid":2,"Star":2,)"),
                            R"(AddItemsRes{"Items":[{"Tid":4002,"Num":30}]})"));
    // Maps do not stack: two copies become two entries with the count 1, each with a seed of its
    // own.
    EXPECT_THAT(Grant({{102, 2}}), ElementsAre(StartsWith(R"(AddMapsRes{"Maps":[{"Tid":102,"Num":1,"Quality":2,)")));
    EXPECT_THAT(Grant({{31001, 2}}), ElementsAre(HasSubstr(R"(,"2":{"EquipId":1,)")));

    // Goods 3101 have a row but cannot be granted, and 999 have none. Either one fails the whole
    // grant with a logged error, so the 5 leaves beside it are not paid: the purse ends at 105,
    // not 115.
    for (const int foreign : {3101, 999}) {
        Grant({{1, 5}, {foreign, 1}});
        EXPECT_TRUE(TestLog::TakeError(fmt::format("goods {}", foreign)));
    }

    const Player player = Stored();
    EXPECT_EQ(player.Diamond, 105);
    EXPECT_EQ(player.Items.at(11).Num, 3);
    EXPECT_EQ(player.Items.size(), 3u) << "the scrolls, the fragments and the souls";
    ASSERT_EQ(player.Maps.size(), 2u);
    EXPECT_NE(player.Maps[0].Seed, player.Maps[1].Seed);
}

TEST_F(LedgerTest, WhatNobodyCanCountFillsThePurseAndIsNoRefusal) {
    constexpr int kMost = std::numeric_limits<int>::max();
    // Both counts stop at the largest int. The pushes carry what was really added, so a client
    // that adds them up reaches the same total without overflowing.
    EXPECT_THAT(Grant({{1, kMost}, {11, kMost}}),
                ElementsAre(fmt::format(R"(ChangeDiamondRes{{"Diamond":{}}})", kMost - 100),
                            fmt::format(R"(AddItemsRes{{"Items":[{{"Tid":11,"Num":{}}}]}})", kMost - 2)));
    EXPECT_EQ(Stored().Diamond, kMost);
}

TEST_F(LedgerTest, AnAwardedHeroHasHisRevealOrElseThePopupOfHisSouls) {
    const auto award = [](Ledger& ledger, Player&) { ledger.Award({{5002, 1}}); };
    // A new hero is shown by his own push, so no GetAwardRes follows. The second award turns into
    // souls, which do need it.
    EXPECT_THAT(Run(award), ElementsAre(StartsWith("StoryInfoChangeRes"), StartsWith("AddHeroRes")));
    EXPECT_THAT(Run(award), ElementsAre(StartsWith("AddItemsRes"), StartsWith("GetAwardRes")));
}

TEST_F(LedgerTest, AnAwardIsClaimedOnceEvenAcrossARestart) {
    const auto claim = [](int position) {
        return [position](Ledger& ledger, Player& player) {
            // The award is made before the claim is checked, so a refused claim has to undo a
            // scroll already added. After four attempts the count is 2 + 1 = 3.
            ledger.Award({{11, 1}});
            Ledger::Claim(player.AchieveFetch, position);
        };
    };
    EXPECT_THAT(Run(claim(0)),
                ElementsAre(StartsWith("AddItemsRes"),
                            R"(GetAwardRes{"ItemGroup":[{"Tid":11,"Num":1}],"MapGroup":[],"EquipGroup":[]})"));
    EXPECT_THAT(Run(claim(0)), ElementsAre("奖励已经领取"));
    EXPECT_THAT(Run(claim(1)), ElementsAre("没有这份奖励"));
    EXPECT_THAT(Run(claim(-1)), ElementsAre("没有这份奖励"));

    // The server is down while the table changes and reads it on its next start. The old
    // connection is gone by then, hence the new client.
    server.Stop();
    content.SetTable("achievement_awards", R"([{"id": 1}, {"id": 2}])");
    server.Start();
    const Json player = GameClient(server).LogIn("qing").body["Player"];
    EXPECT_EQ(player["AchieveFetch"].Dump(), "[1,0]") << "a row added since has its flag";
    EXPECT_EQ(player["Items"]["11"]["Num"], 3);
}

TEST_F(LedgerTest, AFullMailBoxFitsALoginAndWhatFollowsIsPaidAtOnce) {
    const auto post = [](Ledger& ledger, Player& player) {
        std::string unlike;  // Text that packs badly.
        // Each letter takes its own 100 characters, starting at the number of letters already
        // there times 100. None repeats across the fifty letters, which keeps the login answer
        // near its largest size: about 15,000 bytes of UTF-8 for these texts alone.
        for (int i = 0; i < 100; ++i) Utf8::Append(unlike, 0x4e00 + player.MailInfo.Mail.size() * 100 + i);
        ledger.Post({.Title = "信", .Desc = unlike, .ItemList = {{11, 1}}});
    };
    for (int letter = 0; letter < 50; ++letter) ASSERT_THAT(Run(post), ElementsAre(StartsWith("AddMailRes")));
    // Letter 51 finds the box full, so its scroll is paid as an award at once instead of being
    // lost.
    EXPECT_THAT(Run(post), ElementsAre(StartsWith("AddItemsRes"), StartsWith("GetAwardRes")));
    EXPECT_EQ(client.LogIn("qing").body["Player"]["MailInfo"]["Mail"].GetElements().size(), 50u);
}

TEST_F(LedgerTest, ACardGoesByMailAsItsFragmentsBecauseTheClientListsNoOtherLetters) {
    const auto post = [](Ledger& ledger, Player&) { ledger.Post({.Title = "信", .ItemList = {{20002, 1}, {1, 5}}}); };
    // The conversion happens when the letter is posted, not when it is opened: one card 2 is
    // listed as 7 fragments, and the leaves stay as they are.
    EXPECT_THAT(Run(post), ElementsAre(HasSubstr(R"("ItemList":[{"Tid":10002,"Num":7},{"Tid":1,"Num":5}])")));
}

TEST_F(LedgerTest, StaminaGrowsBackOnlyWhileBelowItsCap) {
    // Moves the clock first and spends afterwards. Gives the points left, or -1 for a refusal;
    // spending 0 points just brings the count up to date.
    const auto spend = [&](int points, int minutesLater) {
        now += minutesLater * 60;
        const auto messages = Run([=](Ledger& ledger, Player&) { ledger.ChargeStamina(points); });
        return messages.at(0) == "体力不足" ? -1 : Stored().Ap.Num;
    };
    // From here the clock matters: 9 minutes after the purse of points is emptied nothing has
    // grown, 16 more make 25, which is 2 points less the 1 spent, and 5 minutes remain. Another 5
    // complete the next point.
    EXPECT_EQ(spend(5, 1009), 0);
    EXPECT_EQ(spend(1, 9), -1) << "the time at the cap does not count";
    EXPECT_EQ(spend(1, 16), 1);
    EXPECT_EQ(spend(0, 5), 2) << "the five minutes left over were kept";
    EXPECT_THAT(Run([](Ledger& ledger, Player&) { ledger.GrantStamina(10); }),
                ElementsAre(StartsWith(R"(ChangeAPRes{"AP":{"Num":12,)")));
    // A grant may exceed the cap of 5, but nothing grows back above it: after 1,000 minutes 12
    // points are still 12, less the 1 spent.
    EXPECT_EQ(spend(1, 1000), 11);
}

TEST_F(LedgerTest, AMapIsSpentByItsPositionWhileItLasts) {
    const auto spend = [&](int position) { return Run([=](Ledger& ledger, Player&) { ledger.ChargeMap(position); }); };
    Grant({{102, 2}});
    const TreasureMap second = Stored().Maps.at(1);
    // Two maps have the positions 0 and 1, so 2 is just past the end.
    EXPECT_THAT(spend(2), ElementsAre("没有这张藏宝图"));
    // The push carries the maps that remain. The second one moves up to position 0, which is why
    // the last step asks for 0 again.
    EXPECT_THAT(spend(0), ElementsAre(R"(RemoveMapsRes{"NewMaps":[)" + ToJsonText(second) + "]}"));

    now += 31 * kDay;
    EXPECT_THAT(spend(0), ElementsAre("藏宝图已过期"));
}

}  // namespace
}  // namespace selvarn::server
