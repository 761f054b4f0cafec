/*
 * Gives pieces to a party and checks who wears them, how repeats raise their level and which
 * pieces a draw prefers. Gain adds to the team begun by BeginTrio or BeginRun, and the generator
 * weighs pieces by what that team holds at the moment, so gains and draws have to keep their
 * order. Exact rolls are compared with a second random source of the same seed.
 */
#include "client/core/tools/KTool.h"
#include "client/tables/dreamland/TplSuit.h"
#include "tests/client/dreamland/PartyTest.h"

namespace selvarn {
namespace {

using testing::IsEmpty;
using testing::UnorderedElementsAre;

using PartyEquipmentTest = PartyTest;

TEST_F(PartyEquipmentTest, NewPiecesAreWornSoThatSetsComeTogether) {
    struct Case {
        const char* rule;
        Ids gained;
        std::array<Ids, 3> worn;
        Ids bag;
    };
    const Case cases[] = {
        {"the larger set first", {kHelmetB, kHelmetA, kOrnamentA}, {{{kHelmetA, kOrnamentA}, {kHelmetB}, {}}}, {}},
        {"then the higher id", {kHelmetA, kHelmetB}, {{{kHelmetB}, {kHelmetA}, {}}}, {}},
        {"a pair stays",
         {kHelmetA, kOrnamentA, kHelmetB, kOrnamentB},
         {{{kHelmetA, kOrnamentA}, {kHelmetB, kOrnamentB}, {}}},
         {}},
        {"a mixed trio does not",
         {kClothB, kGloveB, kShoesA, kClothA, kGloveA},
         {{{kClothA, kGloveA, kShoesA}, {kClothB, kGloveB}, {}}},
         {}},
        {"the rest goes to the bag",
         {kHelmetA, kHelmetB, kHelmetC, kHelmetD},
         {{{kHelmetD}, {kHelmetC}, {kHelmetB}}},
         {kHelmetA}},
    };
    for (const auto& [rule, gained, worn, bag] : cases) {
        SCOPED_TRACE(rule);
        // The team outlives a case, so it is ended first; pieces left from the last case would
        // change who wears what.
        Team().End();
        BeginTrio();
        Gain(gained);
        for (int index = 0; index < 3; ++index) {
            EXPECT_THAT(WornBy(index), testing::UnorderedElementsAreArray(worn[index]));
        }
        EXPECT_EQ(IdsOf(Team().bag.GetAllBag()), bag);
        EXPECT_EQ(Team().equipment.GetIsShowEquipTanHao(), !bag.empty());
    }
}

TEST_F(PartyEquipmentTest, AWholeSetAndASecondFindAreAnnounced) {
    BeginTrio();
    Team().equipment.OpAutoEquip(false);
    Gain({kClothA, kGloveA, kShoesA});
    StepFrames();
    EXPECT_THAT(Team().equipment.GetHeroEquipped(), IsEmpty());
    EXPECT_TRUE(Team().equipment.HaveSuit(kTrioA) && !Team().equipment.HaveEquipSuit(kTrioA));
    EXPECT_FALSE(Shows("套装已集齐"));

    Team().equipment.OpAutoEquip(true);
    Gain({kHelmetA, kOrnamentA});
    StepFrames();
    EXPECT_TRUE(Shows(TplSuit::GetTpl(kPairA)->GetName() + "套装已集齐"));
    EXPECT_TRUE(Team().equipment.HaveEquipSuit(kTrioA));

    const auto helmet = Team().equipment.GetEquip(kHelmetA);
    const int healthOfALevel = helmet->hp;
    for (int level = 2; level <= 6; ++level) {
        const auto found = Smith().SpawnEquip(kHelmetA, 999);
        // SpawnEquip already returns what one more copy would add to the helmet owned, so each
        // find is made after the last was added. At level 5 the gain is 0, yet AddEquip still
        // accepts the piece.
        const int gain = level <= 5 ? 1 : 0;
        EXPECT_EQ((Ids{found->level, found->hp, found->atk}), (Ids{1, gain * healthOfALevel, gain}));
        EXPECT_TRUE(Team().equipment.AddEquip(found));
        EXPECT_EQ(helmet->level, std::min(level, 5));
    }
    StepSeconds(0.5f);
    EXPECT_TRUE(Shows(helmet->GetGoodName() + " 等级+1"));
    EXPECT_EQ(helmet->GetPrice(), 100);
    EXPECT_EQ(Team().equipment.GetAllEquip().size(), 5);
    // The helmet is at its top level and no longer counts among the five.
    EXPECT_EQ(Team().equipment.GetUpgradable().size(), 4);
}

TEST_F(PartyEquipmentTest, APiecesNumbersFollowFromItsSeed) {
    for (std::int64_t seed = 0; seed < 60; ++seed) {
        const auto random = KTool::GetRandom(seed);
        // The first roll places the bonus of 3: 0 to 29 on atk, 30 to 49 on ap, 50 to 79 on def,
        // and from 80 on none. An even second roll adds 3 hp. Rolls of 42 and 8 thus give ap 3 and
        // hp 33.
        const int first = KTool::RandomNext(random, 0, 100), second = KTool::RandomNext(random, 0, 100);
        const auto piece = Smith().SpawnEquip(kTrioA, eEquipPos::Shoes, 3, seed);
        EXPECT_EQ((Ids{piece->atk, piece->ap, piece->def, piece->hp}),
                  (Ids{first < 30 ? 3 : 0, first >= 30 && first < 50 ? 3 : 0, first >= 50 && first < 80 ? 3 : 0,
                       second % 2 == 0 ? 33 : 30}));
    }
    EXPECT_FALSE(Smith().SpawnEquip(kPairA, eEquipPos::Shoes, 1, 0));
    EXPECT_EQ(Smith().SpawnEquip(987654, 0)->Tid, TplSuit::GetTpl(1)->slot1);
}

TEST_F(PartyEquipmentTest, ADrawFavoursPiecesThatCompleteASet) {
    SetRows(eTplType::Suit, R"([{"id": 2, "slot1": 2006, "slot2": 2007, "dreamland": 1, "faction": "1|2|3|4"},
        {"id": 5, "slot3": 2003, "slot4": 2004, "slot5": 2005, "dreamland": 1, "faction": "1|2|3|4"}])");
    BeginTrio();
    // The weights of the pieces 2003 to 2007.
    const auto expectWeights = [](const Ids& weights) {
        Ids tickets;
        // A piece stands in the list as often as its weight, in order of id, so one number from
        // the twin names the piece due. The sources stay in step only while RangeEquip takes a
        // single number for each draw.
        for (int index = 0; index < 5; ++index) tickets.insert(tickets.end(), weights[index], kClothA + index);
        const auto random = KTool::GetRandom(7), twin = KTool::GetRandom(7);
        for (int draw = 0; draw < 200; ++draw) {
            ASSERT_EQ(Smith().RangeEquip(random, eEquipmentType::Dreamland),
                      tickets[KTool::RandomNext(twin, 0, static_cast<int>(tickets.size()))]);
        }
    };
    expectWeights({1, 1, 1, 1, 1});
    Gain({kClothA, kHelmetA});
    // With one piece of the trio held, the two missing ones weigh 7 each. The ornament would
    // complete the pair and weighs 15.
    expectWeights({1, 7, 7, 1, 15});
    Gain({kGloveA, kHelmetA, kHelmetA, kHelmetA, kHelmetA});
    // Four more helmets bring that piece to level 5, where its weight is 0. The shoes are now the
    // last of their set and rise from 7 to 15.
    expectWeights({1, 1, 15, 0, 15});

    // Nine are asked for, but no piece repeats and the helmet is out, which leaves four.
    EXPECT_THAT(Smith().RangeEquip(9, 3, eEquipmentType::Dreamland),
                UnorderedElementsAre(kClothA, kGloveA, kShoesA, kOrnamentA));
    EXPECT_EQ(Smith().RangeEquip(2, 3, eEquipmentType::Dreamland).size(), 2);
    EXPECT_THAT(Smith().RangeEquip(3, 3, eEquipmentType::Faction), IsEmpty());
    EXPECT_EQ(Smith().RangeEquip(KTool::GetRandom(1), eEquipmentType::Faction), MapEquipGenMng::kNoPiece);
}

TEST_F(PartyEquipmentTest, NeutralHeroesAreOfferedThePiecesThatEveryoneMayWear) {
    SetRows(eTplType::Suit, R"([{"id": 2, "slot1": 2006, "slot2": 2007, "faction": "1|2|3|4"},
        {"id": 5, "slot3": 2003, "slot4": 2004, "slot5": 2005, "faction": "1"},
        {"id": 7, "slot1": 2011, "slot2": 2012, "dreamland": 1, "faction": "1|2|3|4"}])");
    constexpr int kNeutral = 16;
    BeginRun({kNeutral});
    for (const eEquipmentType sets : {eEquipmentType::Faction, eEquipmentType::All}) {
        // Set 5 stays out because it is for faction 1 alone. Set 7 is offered under Faction too,
        // although it is a dreamland set.
        EXPECT_THAT(Smith().RangeEquip(9, 3, sets), UnorderedElementsAre(kHelmetA, kOrnamentA, kHelmetB, kOrnamentB));
    }
}

}  // namespace
}  // namespace selvarn
