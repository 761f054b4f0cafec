/*
 * Checks hero draws through the requests a client sends, reading results from the latest answers
 * and from the stored player. The fixture grants 1000 scrolls. A test then searches a room cell by
 * cell, or stores a room with nine cells already opened so that the next draw has to find the
 * hero. The test at the end does without the fixture and compares the seeds behind the dice.
 */
#include "server/Dispatcher.h"
#include "server/content/Goods.h"
#include "server/rules/Dice.h"
#include "tests/server/AccountTest.h"

namespace selvarn::server {
namespace {

constexpr int kReel = 11;
constexpr int kGiftedPotion = 12;
constexpr int kFirstHero = 30;
constexpr std::array<int, 7> kPurple = {2, 10, 16, 21, 29, 42, 44};
constexpr std::array<int, 5> kOrange = {6, 11, 18, 22, 41};

class DrawTest : public AccountTest {
protected:
    DrawTest() { GiveScrolls(1000); }

    // Sets the number instead of adding to it: a count of 0 leaves the player without scrolls.
    void GiveScrolls(int count) { Own({{kReel, count}}); }

    bool Open(int cell) { return Try("DrawReq", Json::Object({{"DrawType", 1}, {"ReelType", 2}, {"Pos", cell}})); }

    Stack GetFound() { return answers["DrawHeroRes"].Get<Goods>("Result").at(0); }

    /// Opens cells until the room's hero is found. Gives his id, and counts the draws.
    int SearchRoom(int& draws) {
        // The cell wraps around because the tenth draw of a room falls on a cell opened before,
        // which is accepted once all nine are open.
        for (int cell = 0;; cell = (cell + 1) % LibraryRoom::kCells) {
            EXPECT_TRUE(Open(cell));
            ++draws;
            // A Count of 0 after a draw means that a new room has replaced the old one, so the
            // stack just answered is the hero. His table id is the Tid less kHeroOffset.
            if (answers["DrawHeroRes"]["DrawHeroInfo"]["Count"] == 0) return GetFound().Tid - kHeroOffset;
        }
    }
};

TEST_F(DrawTest, ACellIsOpenedOnceForOneScroll) {
    ASSERT_TRUE(Open(4));
    // The room is written afresh, as the draw above may by luck have found the hero and left no
    // cell open. Cell 4 is now taken, while -1 and 9 lie just outside the range.
    Edit([](Player& player) { player.DrawHeroInfo = {.Pos = {0, 0, 0, 0, 1, 0, 0, 0, 0}, .Count = 1}; });
    for (const int cell : {4, -1, 9}) EXPECT_FALSE(Open(cell)) << cell;
    // One scroll went for the draw that worked, none for the three refused.
    EXPECT_EQ(Stored().Items[kReel].Num, 999);
    GiveScrolls(0);
    EXPECT_FALSE(Open(5));
    EXPECT_EQ(Stored().DrawHeroInfo.Count, 1);
}

TEST_F(DrawTest, EachRoomHidesAFineHeroInAtMostTenCells) {
    constexpr int kRooms = 20;
    int draws = 0;
    for (int room = 1; room <= kRooms; ++room) {
        // Rooms are numbered from 1, and each find moves the player on to the next.
        ASSERT_EQ(Stored().DrawHeroInfo.RefreshNum, room);
        const int before = draws;
        const int hero = SearchRoom(draws);
        EXPECT_LE(draws - before, 10);
        EXPECT_TRUE(std::ranges::count(kOrange, hero) + std::ranges::count(kPurple, hero) > 0) << hero;
    }
    EXPECT_EQ(Stored().Items[kReel].Num, 1000 - draws);
    // Six on average; the bounds are three times the deviation of that many rooms.
    EXPECT_GT(draws, 3.7 * kRooms);
    // For 20 rooms the bounds are about 74 and 166 draws.
    EXPECT_LT(draws, 8.3 * kRooms);
}

TEST_F(DrawTest, AfterNineRoomsWithoutAnOrangeHeroTheNextHidesOne) {
    for (int draw = 0; draw < 10; ++draw) {
        ++now;
        // With nine cells open this draw ends the room, and PlainRooms of 9 makes it the tenth in
        // a row that might lack an orange hero.
        Edit([](Player& player) { player.DrawHeroInfo = {.Pos = std::vector(9, 1), .Count = 9, .PlainRooms = 9}; });
        ASSERT_TRUE(Open(8));
        EXPECT_GT(std::ranges::count(kOrange, GetFound().Tid - kHeroOffset), 0);
        EXPECT_EQ(Stored().DrawHeroInfo.PlainRooms, 0);
    }
}

TEST_F(DrawTest, TheFirstHeroComesBeforeAllAndOneWithAllStarsLast) {
    const auto missAll = [&](bool ownsFirst) {
        Edit([&](Player& player) {
            // Calls with true rely on an earlier call with false, whose draw left the player
            // owning this hero.
            if (!ownsFirst) player.Heroes.erase(kFirstHero);
            // Hero 44 gets four stars and the other purple ones five, so 44 is the only purple
            // hero who may still turn up.
            for (const int hero : kPurple) player.Heroes[hero] = {.Tid = hero, .Star = hero == kPurple.back() ? 4 : 5};
            player.DrawHeroInfo = {.Pos = std::vector(9, 1), .Count = 9};
        });
        EXPECT_TRUE(Open(3));
        return GetFound().Tid - kHeroOffset;
    };
    EXPECT_EQ(missAll(false), kFirstHero);
    EXPECT_EQ(answers["DrawHeroRes"]["FragTransform"], false);
    EXPECT_EQ(answers["AddHeroRes"]["Hero"]["Tid"], kFirstHero);
    for (int draw = 0; draw < 20; ++draw) {
        ++now;
        const int hero = missAll(true);
        // An orange find tells nothing about the order among the purple heroes.
        if (std::ranges::count(kPurple, hero) == 0) continue;
        EXPECT_EQ(hero, kPurple.back());
        EXPECT_EQ(answers["DrawHeroRes"]["FragTransform"], true);
    }
}

TEST_F(DrawTest, AHeroExchangePutsDollsBesideTheHero) {
    Edit([](Player& player) { player.DrawHeroInfo = {.Pos = std::vector(9, 1), .Count = 9}; });
    EXPECT_TRUE(Open(0));
    EXPECT_EQ(Stored().Items[kDoll].Num, 2);
}

TEST_F(DrawTest, ScrollsComeWithTheBottlesThatArePaidFor) {
    const auto buy = [&](int option) {
        return Try("BuyReelReq", Json::Object({{"ReelType", 2}, {"BuyType", option}}));
    };
    Edit([](Player& player) {
        player.Diamond = 2399;
        // Drops the scrolls of the fixture, so that the 11 counted below come from the purchases
        // alone.
        player.Items = {};
    });
    EXPECT_TRUE(buy(2));
    EXPECT_TRUE(buy(1));
    // The two purchases cost 2200 together. The 199 left do not pay for option 1 again, and 0, -1
    // and 3 are no options at all.
    for (const int option : {1, 0, -1, 3}) EXPECT_FALSE(buy(option)) << option;
    Player player = Stored();
    EXPECT_EQ(player.Diamond, 199);
    EXPECT_EQ(player.Items[kReel].Num, 11);
    EXPECT_EQ(player.Items[kGiftedPotion].Num, 11);
}

TEST_F(DrawTest, TheRecordHasTheLatestFindsFirst) {
    Ask("GetDrawHeroStatReq");
    EXPECT_EQ(answers["GetDrawHeroStatRes"]["DrawHero"].Dump(), "[]");
    int draws = 0;
    while (draws < 55) SearchRoom(draws);
    // Gives the last room a later time than the finds before it, so the front entry can be told by
    // its time as well.
    ++now;
    SearchRoom(draws);
    const int last = GetFound().Tid;
    Ask("GetDrawHeroStatReq");
    const Json& record = answers["GetDrawHeroStatRes"]["DrawHero"];
    // At least 55 draws were made, but the record stops at 50.
    EXPECT_EQ(record.GetElements().size(), 50);
    EXPECT_EQ(record.GetElements().front().Dump(), fmt::format("[{},{},1]", now.load(), last));
}

TEST(DiceTest, NoDrawTellsOfAnother) {
    const auto draw = [](const TemporaryFolder& folder, const char* playerId, const char* purpose) {
        // The clock stands still, so seeds can differ only by folder, player or purpose. Each call
        // builds a new Dispatcher, hence an equal seed cannot come from state kept in memory.
        const ServerOptions options{.dataFolder = folder.GetPath(), .clock = [] { return std::int64_t{0}; }};
        std::int64_t seed = 0;
        Dispatcher(options).Transact(
            [&](const Context& context) { seed = Dice(context, {.Id = playerId}, purpose).DrawSeed(); });
        return seed;
    };
    const TemporaryFolder one, two;
    const std::int64_t known = draw(one, "1", "fight");
    EXPECT_EQ(draw(one, "1", "fight"), known);
    EXPECT_NE(draw(one, "2", "fight"), known);
    EXPECT_NE(draw(one, "1", "run"), known);
    EXPECT_NE(draw(two, "1", "fight"), known);
}

}  // namespace
}  // namespace selvarn::server
