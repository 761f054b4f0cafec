/*
 * Tests how a run through the dream land draws its cards and builds its enemies. Each fixture
 * replaces the table rows and the player's data with small sets, so that every expected id and
 * number can be worked out from the rows in the constructor. Random results are checked by
 * repeating the same samples on a second generator with the same seed, or by trying many times and
 * comparing the set of results. Both ways depend on the order in which the code takes its samples.
 */
#include <algorithm>
#include <set>

#include "client/battle/CardModel.h"
#include "client/battle/SkillModel.h"
#include "client/battle/actors/BattleActorModel.h"
#include "client/battle/actors/NpcLoadMng.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/dreamland/SavedRun.h"
#include "client/dreamland/party/DreamHeroModel.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/tables/GuideEnums.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "client/tables/dreamland/TplNpc.h"
#include "client/tables/heroes/TplHero.h"
#include "client/tutorial/KGuideManager.h"
#include "engine/base/Random.h"
#include "tests/client/support/ClientTest.h"

namespace selvarn {
namespace {

using Ids = std::vector<int>;

constexpr int kHaoXiaHero = 2;
constexpr int kQiZongHero = 41;
// Enough repeats for each possible result of the small draws below to turn up.
constexpr int kSeeds = 200;

/// Cards 1 to 6 are HaoXia's: three blue, two purple and one orange. The player owns all but card 12.
class CardOffersTest : public ClientTest {
protected:
    CardOffersTest() {
        // Card 12 is a twin of card 1 that the player lacks, which isolates the effect of owning a
        // card. Card 4002 has no quality, so a draw by quality can't pick it.
        SetRows(eTplType::CardInfo, R"([
            {"id":1,"type":1,"subType":11,"faction":101,"quality":1}, {"id":2,"type":1,"faction":101,"quality":1},
            {"id":3,"type":1,"faction":101,"quality":1}, {"id":4,"type":1,"faction":101,"quality":2},
            {"id":5,"type":1,"faction":101,"quality":2}, {"id":6,"type":1,"faction":101,"quality":3},
            {"id":7,"type":1,"faction":100,"quality":1}, {"id":8,"type":2,"faction":100,"quality":1},
            {"id":9,"type":5,"faction":100,"quality":1}, {"id":10,"type":3,"faction":100,"quality":1},
            {"id":11,"type":2,"faction":104,"quality":1}, {"id":12,"type":1,"subType":11,"faction":101,"quality":1},
            {"id":4001,"type":6,"faction":101,"quality":1}, {"id":4002,"type":6,"faction":100}])");
        std::string owned = R"("4001":{"Tid":4001,"Star":1})";
        for (int id = 1; id <= 11; ++id)
            owned += fmt::format(R"(,"{0}":{{"Tid":{0},"Star":{1}}})", id, id == 1 ? 3 : 1);
        // Card 1 is owned at three stars and the others at one, so a star of 3 can only come from
        // the player's data.
        LoadPlayer(R"({"Cards":{)" + owned + "}}");
        Lead(kHaoXiaHero);
    }

    static void Lead(int heroId) {
        // Replaces the whole team, so a single hero decides which cards suit.
        DreamPlayerMng::Instance().heroes.GetHeroes() = {MakeShared<DreamHeroModel>(TplHero::GetTpl(heroId))};
    }

    static void Meet(const Ids& ids) {
        // Marks the cards as already met. Choices treat all others as new.
        for (const int id : ids) KGuideManager::Instance().GetCard(id);
    }

    CardLoadMng& cards = CardLoadMng::Instance();
};

TEST_F(CardOffersTest, SpawnedCardsAreTheCallersOwnAndHaveThePlayersStar) {
    cards.GetCard(1)->SetHaveLevel(true);
    // Ids 0 and 999 have no card and are skipped. Card 12 has a row but no owner, so it is made
    // with one star.
    const auto spawned = cards.SpawnCard(Ids{1, 0, 999, 12});
    ASSERT_EQ(spawned.size(), 2u);
    EXPECT_NE(spawned[0], cards.GetCard(1));
    EXPECT_FALSE(spawned[0]->GetHaveLevel());
    EXPECT_EQ(spawned[0]->GetStar(), 3);
    EXPECT_EQ(spawned[1]->GetStar(), 1);

    // The copy takes its star from the spawned card and not from the player, and the shared card
    // keeps its 3. This shows that the three are separate objects.
    spawned[0]->SetStar(2);
    const auto copy = cards.CopyOneCard(spawned[0]);
    EXPECT_EQ(copy->GetStar(), 2);
    EXPECT_TRUE(copy->HaveBattleSpeicalEffect(eCardSpeicalType::BoningUp));
    EXPECT_EQ(cards.GetCard(1)->GetStar(), 3);
    EXPECT_FALSE(cards.CopyOneCard(cards.GetCard(0)));
}

TEST_F(CardOffersTest, TheSharedCardFollowsTablesThatAreLoadedAgain) {
    SetRows(eTplType::CardInfo, R"([{"id":1,"name":"飞针"}])");
    const auto before = cards.GetCard(1);
    EXPECT_EQ(before->GetName(), "飞针");
    // The shared card stays one object while the tables stay the same. After a reload only its new
    // content is checked.
    EXPECT_EQ(cards.GetCard(1), before);

    SetRows(eTplType::CardInfo, R"([{"id":1,"name":"飛針"}])");
    EXPECT_EQ(cards.GetCard(1)->GetName(), "飛針");
}

TEST_F(CardOffersTest, OnlyOwnedCardsThatSuitTheTeamAreOffered) {
    // Type 0 stands for all cards. For this hero 8, 10 and 11 don't suit, 12 isn't owned, and 4001
    // is left out although it is owned and has the right faction.
    EXPECT_EQ(cards.GetSameFac(cards.GetAllCardsByType(0)), (Ids{1, 2, 3, 4, 5, 6, 7, 9}));
    Lead(kQiZongHero);
    EXPECT_EQ(cards.GetSameFac(cards.GetAllCardsByType(0)), (Ids{8, 9, 11}));

    // A single number lists card 12 as well, so owning plays no part here. The list form on the
    // next line does leave it out.
    EXPECT_EQ(cards.GetAllCardsByType(11), (Ids{1, 12}));
    // The result follows the order of the numbers asked for, and card 11, which matches both 104
    // and 2, appears once.
    EXPECT_EQ(cards.GetAllCardsByType(Ids{104, 11, 2}), (Ids{11, 1, 8}));
    std::set<int> traps;
    for (int i = 0; i < kSeeds; ++i) traps.insert(cards.SpawnCardRangeByXianJing());
    // Traps are drawn whether or not the player owns them: 4002 comes up too.
    EXPECT_EQ(traps, (std::set<int>{4001, 4002}));
}

TEST_F(CardOffersTest, TheRollPicksTheQualityOrTheNearestThatHasCards) {
    const struct {
        bool high;
        float boost;
        Ids pool;
        int total;
        /// The card that the rolls below each limit give.
        std::map<int, int> below;
    } cases[] = {
        {false, 0, {1, 4, 6}, 100, {{69, 1}, {99, 4}, {100, 6}}},
        {false, 0.5f, {1, 4, 6}, 116, {{69, 1}, {114, 4}, {116, 6}}},
        {false, 0, {4, 6}, 100, {{99, 4}, {100, 6}}},
        {false, 0, {1, 6}, 100, {{99, 1}, {100, 6}}},
        {false, 0, {1, 4}, 100, {{69, 1}, {100, 4}}},
        {true, 0, {1, 4, 6}, 100, {{40, 4}, {100, 6}}},
        {true, 0, {1, 6}, 100, {{100, 6}}},
        {true, 0, {1}, 100, {{100, 1}}},
        {false, 0, {4002, 999}, 100, {{100, CardLoadMng::kNoCard}}},
    };
    for (const auto& row : cases) {
        const auto random = KTool::GetRandom(7);
        for (int i = 0; i < 1000; ++i) {
            // Rolls on a copy, so the real generator still holds the sample that the draw is about
            // to use. The copy has to be made before the call.
            const int roll = SeededRandom(*random).Next(row.total);
            ASSERT_EQ(cards.SpawnCardRangeFromCards(row.high, random, row.pool, row.boost),
                      row.below.upper_bound(roll)->second)
                << "case " << &row - cases << ", roll " << roll;
        }
    }

    const auto unused = KTool::GetRandom(7);
    EXPECT_EQ(cards.SpawnCardRangeFromCards(false, unused, {}, 0), CardLoadMng::kNoCard);
    // An empty pool takes no sample, so later draws from this generator don't shift.
    EXPECT_EQ(unused->NextDouble(), SeededRandom(7).NextDouble());
}

TEST_F(CardOffersTest, AChoiceKeepsOneSlotForANewCardWhileEnoughAreLeft) {
    Meet({1, 2, 3, 4, 5, 6});
    for (int seed = 0; seed < kSeeds; ++seed) {
        const Ids choice = cards.SpawnCardRangeByNum(3, false, seed, 0);
        ASSERT_EQ(std::set(choice.begin(), choice.end()).size(), 3u);
        // Cards 7 and 9 are the only new ones that suit, so an id above 6 marks the new card. Its
        // slot is the first sample of the seed, and the other two slots hold cards already met.
        for (int slot = 0; slot < 3; ++slot) EXPECT_EQ(choice[slot] > 6, slot == SeededRandom(seed).Next(3));
        EXPECT_EQ(choice, cards.SpawnCardRangeByNum(3, false, seed, 0));

        // A high choice draws the slot too, and ignores it.
        const auto random = KTool::GetRandom(seed);
        // Skips the sample spent on the slot, so that both sides draw their first card from the
        // same place in the sequence.
        random->Next(3);
        EXPECT_EQ(cards.SpawnCardRangeByNum(3, true, seed, 0)[0], cards.SpawnCardRangeByType(true, random, 0, 0));
    }

    // Now only card 9 is new, which is too few to keep a slot. The slot isn't drawn either: the
    // first card equals an ordinary draw from a fresh generator.
    Meet({7});
    for (int seed = 0; seed < kSeeds; ++seed) {
        EXPECT_EQ(cards.SpawnCardRangeByNum(3, false, seed, 0)[0],
                  cards.SpawnCardRangeByType(false, KTool::GetRandom(seed), 0, 0));
    }
}

TEST_F(CardOffersTest, DrawsEndEvenWhenThereAreTooFewCards) {
    // Only cards 8, 9 and 11 suit this hero, fewer than most of the calls below ask for. A search
    // that insisted on different cards would not end.
    Lead(kQiZongHero);
    EXPECT_EQ(cards.SpawnCardRangeByNum(3, false, 1, 0).size(), 1u) << "nothing has been met";
    EXPECT_EQ(cards.SpawnCardRangeByNum(5, false, 1, 0).size(), 5u);
    EXPECT_EQ(cards.SpawnShopCards(6, KTool::GetRandom(1)).size(), 6u);
    // A player without cards gets an empty stock and not a list of placeholders.
    LoadPlayer("{}");
    EXPECT_EQ(cards.SpawnShopCards(3, KTool::GetRandom(1)), Ids());
}

TEST_F(CardOffersTest, AShopHasACardOfTheFactionAndAnotherFromAHighDraw) {
    for (int seed = 0; seed < kSeeds; ++seed) {
        // Repeats the shop's first samples: the faction slot, then the high slot, drawn again
        // until it differs. The order must match the shop's own.
        SeededRandom slots(seed);
        const int factionSlot = slots.Next(3);
        int highSlot = slots.Next(3);
        while (highSlot == factionSlot) highSlot = slots.Next(3);

        const Ids stock = cards.SpawnShopCards(3, KTool::GetRandom(seed));
        ASSERT_EQ(stock.size(), 3u);
        EXPECT_LE(stock[factionSlot], 6);
        // The slots add up to 0 + 1 + 2 = 3, so subtracting two gives the third: slots 0 and 2
        // leave 1.
        EXPECT_NE(stock[factionSlot], stock[3 - factionSlot - highSlot]);
        // A high draw gives cards 4 to 6, the purple and orange ones. A shop with a single slot
        // fills it this way too.
        for (const int high : {stock[highSlot], cards.SpawnShopCards(1, KTool::GetRandom(seed)).at(0)}) {
            EXPECT_TRUE(high >= 4 && high <= 6) << high;
        }
    }
}

class EnemiesTest : public ClientTest {
protected:
    EnemiesTest() {
        LoadPlayer("{}");
        AddRows(eTplType::NpcProps, R"([{"id":2,"hp":1000,"hpStar":100,"hpLevel":10,"atk":200,"atkStar":50,
            "atkLevel":10,"def":300,"defStar":1000,"defLevel":20}])");
        SetRows(eTplType::NpcDeck, R"([{"id":1,"level":2,"hand1":1,"hand2":2,"hand3":3,"hand4":4},
            {"id":2,"level":7,"hand2":5}])");
        // Row 1 uses the plain numbers of its type, row 2 scales them, and row 3 sets its health
        // directly. Row 4 gives no numbers of its own, and row 5 is of a type that can't be built.
        SetRows(eTplType::Npc, R"([
            {"id":1,"heroId":1001,"name":"A","type":2,"featureCard1":5901,"deck1":"[5001,5002,2]"},
            {"id":2,"heroId":1001,"type":2,"hpAmend":2,"defAmend":0.5,"atkAmend":3},
            {"id":3,"heroId":1001,"type":2,"hp":501,"hpAmend":2}, {"id":4,"heroId":1001},
            {"id":5,"heroId":1001,"type":5}])");
    }

    NpcLoadMng& enemies = NpcLoadMng::Instance();
};

TEST_F(EnemiesTest, NumbersGrowWithLevelAndDifficultyAndAreSpread) {
    // At level 25 the curve of health stands at 13 x 25 x 25 / 125 = 65.
    const struct {
        int id;
        float star;
        int level;
        float hp, def, atk;
    } cases[] = {
        {1, 1, 1, 1000 + 130 / 101.0f, 300, 200},
        {1, 3, 25, 1000 + 200 + 650 * 2, 300 + 2000 + 1.4f * 480, 200 + 100 + 1.6f * 240},
        {1, 0.4f, 25, 1000 - 60 + 650 * 0.7f, 300 - 600 + 0.88f * 480, 200 - 30 + 0.82f * 240},
        {1, 0.4f, 1, 940 + 0.7f * 130 / 101, 0, 170},
        {2, 1, 25, 1650 * 2, 780 * 0.5f, 440 * 3},
    };
    for (const auto& row : cases) {
        SCOPED_TRACE(&row - cases);
        Random::Seed(5);
        const auto enemy = enemies.SpawnNpcModel(eMapEventType::Fighting, row.id, row.star, row.level, 0);
        EXPECT_EQ(enemy->Level, row.level);
        // Seeding again repeats the samples the enemy was built with. Health, defence and attack
        // must be computed in this order, as each takes the next sample; the result is rounded up
        // after the spread.
        Random::Seed(5);
        EXPECT_EQ(enemy->MaxHp, KTool::FloatCelling(row.hp * Random::Range(0.9f, 1.1f)));
        EXPECT_EQ(enemy->Def, KTool::FloatCelling(row.def * Random::Range(0.9f, 1.1f)));
        EXPECT_EQ(enemy->Atk, KTool::FloatCelling(row.atk * Random::Range(0.9f, 1.1f)));
    }
}

// Row 3 fixes health at 501, and neither its hpAmend nor the random spread touches that. Heroes
// have 1.5 times as much, 751.5 rounded up to 752, and bosses twice as much, except in the second
// guide run, where they have 1.5 times. A saved health above 0 is used as it stands, while 0 and
// -1 mean full health.
TEST_F(EnemiesTest, HeroesAndBossesHaveMoreHealthAndCards) {
    using enum eMapEventType;
    const struct {
        eMapEventType type;
        int stage, level, savedHp, hp, hand;
    } cases[] = {
        {Fighting, GuideStage::kOver, 1, 0, 501, 2},  {Fighting, GuideStage::kOver, 7, -1, 501, 5},
        {RangeHero, GuideStage::kOver, 6, 0, 752, 3}, {MainHero, GuideStage::kOver, 9, 0, 752, 6},
        {Boss, GuideStage::kOver, 1, 0, 1002, 3},     {Boss, GuideStage::kOver, 1, 120, 120, 3},
        {Cave, GuideStage::kOver, 1, 0, 501, 3},      {Boss, GuideStage::kSecondRun, 1, 0, 752, 3},
    };
    for (const auto& row : cases) {
        // The hand comes from hand2 of the deck row for the level: 2 below level 7 and 5 from
        // there on, even at level 1, which is under the first row's level. Every type here other
        // than Fighting adds one card, so a level 9 hero has 6.
        SCOPED_TRACE(&row - cases);
        KGuideManager::Instance().SetCurProgress(row.stage);
        const auto enemy = enemies.SpawnNpcModel(row.type, 3, 1, row.level, row.savedHp);
        EXPECT_EQ(enemy->CurHp, row.hp);
        EXPECT_EQ(enemy->addHandCount, row.hand);
    }
}

TEST_F(EnemiesTest, AnEnemyHasTheLookSkillAndDeckOfItsRow) {
    const auto enemy = enemies.SpawnNpcModel(eMapEventType::Boss, 1, 1, 1, 0);
    EXPECT_EQ(enemy->Name, "A");
    EXPECT_EQ(enemy->headIconId, 1001);
    EXPECT_EQ(enemy->npcType, eMapEventType::Boss);
    EXPECT_EQ(enemy->npc, TplNpc::GetTpl(1));
    EXPECT_TRUE(enemy->GetSkillInfo(5901));
    EXPECT_EQ(enemy->GetPoolCardCount(eCardPoolType::Pool), 4);

    // An unknown id and a row of an unusable type both throw, so no half-filled enemy is returned.
    EXPECT_THROW(enemies.SpawnNpcModel(eMapEventType::Fighting, 99, 1, 1, 0), Error);
    EXPECT_THROW(enemies.SpawnNpcModel(eMapEventType::Fighting, 5, 1, 1, 0), Error);
}

TEST_F(EnemiesTest, ADrawnFactionIsNeverQiZongUpToLevelFive) {
    // Builds the same enemy many times and collects its factions. Comparing whole sets shows both
    // that the excluded one is absent and that each of the others does occur.
    const auto factionsAt = [&](int level) {
        std::set<int> seen;
        for (int i = 0; i < kSeeds; ++i) {
            seen.insert(ToInt(enemies.SpawnNpcModel(eMapEventType::Fighting, 4, 1, level, 0)->faction));
        }
        return seen;
    };
    EXPECT_EQ(factionsAt(5), (std::set<int>{1, 2, 3}));
    EXPECT_EQ(factionsAt(6), (std::set<int>{1, 2, 3, 4}));
}

TEST_F(EnemiesTest, ASavedOpponentFindsItsEncounterAgain) {
    const auto encounter = TplMapEvent::GetAll().back();
    MapBattteInfo opponent;
    opponent.SetNpc(3)
        .SetLevel(4)
        .SetDropGold(5)
        .SetExp(6)
        .SetEventType(eMapEventType::MainHero)
        .SetEventMap(encounter);
    Json saved;
    WriteJson(saved, opponent);
    // The encounter is saved by its id only, as heroEventId. The pointer to its row is not part of
    // the saved data.
    EXPECT_EQ(saved.Dump(), fmt::format(R"({{"npcId":3,"level":4,"dropGold":5,"exp":6,"heroEventId":{},)"
                                        R"("eventType":102,"hpInfo":0}})",
                                        encounter->id));

    CacheOpInfo cell;
    ReadJson(Json::Object({{"battleInfo", saved}}), cell);
    // Reading restores the plain values, and LoadData() then finds the row again from the saved
    // id. EventMap must not be relied on before this call.
    cell.battleInfo->LoadData(cell);
    EXPECT_EQ(cell.battleInfo->EventMap, encounter);
}

}  // namespace
}  // namespace selvarn
