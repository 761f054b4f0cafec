/*
 * Hero rows are joined here with the tables that hang on them: meridians, stars, war souls,
 * talents, stories and skins. Rows are set first and, where owned heroes or goods count, a player
 * is loaded after them. The expected values show which row is taken for a step, what stands in for
 * a missing one, and whether steps are summed or read singly.
 */
#include "client/game/GameHeroModel.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonItemModel.h"
#include "client/tables/heroes/HeroExtraRows.h"
#include "client/tables/heroes/HeroGrowthRows.h"
#include "client/tables/heroes/MeridianRows.h"
#include "tests/client/support/ClientTest.h"
#include "tests/support/TestLog.h"

namespace selvarn {
namespace {

using ::testing::ElementsAre;
using ::testing::FieldsAre;
using ::testing::IsEmpty;
using HeroRowsTest = ClientTest;

TEST_F(HeroRowsTest, TheCollectableHeroesAreNotFixedBeforeTheRowsAreRead) {
    SetRows(eTplType::HeroInfo, "[]");
    PlayerHeroes& heroes = GamePlayerMng::Instance().heroes;
    // Asking while the table is empty is the point of the case: the empty answer must not be kept
    // once rows arrive.
    EXPECT_TRUE(heroes.GetTpls().IsEmpty());
    SetRows(eTplType::HeroInfo, R"([{"id": 1000}, {"id": 1001}, {"id": 2, "name": "先"}, {"id": 2, "name": "后"}])");
    // 1000 is still collectable and 1001 is not. Of the two rows with id 2 the first one wins.
    EXPECT_THAT(heroes.GetTpls().Keys(), ElementsAre(1000, 2));
    EXPECT_EQ(heroes.GetTpls().At(2)->GetName(), "先");
}

TEST_F(HeroRowsTest, OnlyThePartnersChangeTheirCardForInnerEnergy) {
    // 503 lies just past the two partners and keeps its own card with either flag.
    for (const auto& [id, mpCard] : {std::pair{501, 401}, {502, 402}, {503, 9}}) {
        TplHero hero;
        hero.id = id;
        hero.card = 9;
        EXPECT_EQ(hero.GetCard(true), mpCard);
        EXPECT_EQ(hero.GetCard(false), 9);
    }
}

TEST_F(HeroRowsTest, MeridianGainsGoByHeroAndCostsByTheirOwnRow) {
    using enum eHeroMaiType;
    SetRows(eTplType::HeroInfo, R"([{"id": 7, "merConsume": 2, "merProps": 2}])");
    SetRows(eTplType::MeridianProps,
            R"([{"id": 7, "ren1": [1, 5], "du10": [6, 1], "lastPoint": [8, 1]}, {"id": 2, "ren1": [3, 3]}])");
    SetRows(eTplType::MeridianConsume, R"([{"id": 2, "du2": [[1001, 3]], "ren2": []}, {"id": 7, "du2": [[9, 9]]}])");

    // Gains come from the row with the hero's own id, although merProps points to row 2, which
    // would give 3, 3. The index counts from zero, so 0 reads ren1.
    EXPECT_THAT(TplHero::GetMaiProp(7, Ren, 0), ElementsAre(1, 5));
    EXPECT_THAT(TplHero::GetMaiProp(7, Du, 9), ElementsAre(6, 1));
    // The last point is a single one, so the index 7 plays no part.
    EXPECT_THAT(TplHero::GetMaiProp(7, Lase, 7), ElementsAre(8, 1));
    for (const auto& [type, index] : {std::pair{Ren, 10}, {Du, -1}, {None, 0}, {Ren, 1}}) {
        EXPECT_THAT(TplHero::GetMaiProp(7, type, index), IsEmpty());
    }
    // Costs go by merConsume instead, so row 2 is read and the 9, 9 under the hero's own id is
    // not.
    EXPECT_THAT(TplHero::GetMeridianConsume(7, Du, 1).value(), ElementsAre(ElementsAre(1001, 3)));
    EXPECT_THAT(TplHero::GetMeridianConsume(7, Ren, 1).value(), IsEmpty()) << "free";
    // A missing list and an empty one differ: ren1 is absent and gives no value, while the empty
    // ren2 gives a cost of nothing.
    EXPECT_FALSE(TplHero::GetMeridianConsume(7, Ren, 0)) << "not to be opened";
    // There is a cost row 2 but no hero 2, and the way to a cost leads through the hero.
    EXPECT_FALSE(TplHero::GetMeridianConsume(2, Du, 1));
}

TEST_F(HeroRowsTest, SoulsAreCountedForTheNextStep) {
    SetRows(eTplType::HeroInfo, R"([{"id": 1, "quality": 1}, {"id": 2, "quality": 1}, {"id": 3, "quality": 3}])");
    SetRows(eTplType::UpgradeStar,
            R"([{"id": 1, "hero": 1}, {"id": 2, "hero": 2}, {"id": 3, "hero": 4}, {"id": 5, "hero": 16}])");
    SetRows(eTplType::ZhanHunUpgrade, R"([{"id": 3, "num": 30}, {"id": 10, "num": 100}])");
    const PlayerHeroes& heroes =
        LoadPlayer(
            R"({"Heroes": {"1": {"Tid": 1, "Star": 2, "ZhanHunLevel": 2}, "2": {"Tid": 2, "Star": 5, "ZhanHunLevel": 10}},
                   "Items": {"4001": {"Tid": 4001, "Num": 4}, "4003": {"Tid": 4003, "Num": 6}}})")
            .heroes;

    // Souls lie under 4000 plus the hero's id. Hero 1 has 4 of them and two stars, so the row for
    // star 3 asks for 4.
    EXPECT_THAT(heroes.GetHeroUpgrade(1), FieldsAre(4, 4));
    // At five stars there is no further row, and the last one, 16, still stands as the need.
    EXPECT_THAT(heroes.GetHeroUpgrade(2), FieldsAre(0, 16));
    // Hero 3 is not owned, so the rows up to its quality of 3 are added up: 7 are needed and 6 are
    // there.
    EXPECT_THAT(heroes.GetHeroUpgrade(3), FieldsAre(6, 1 + 2 + 4)) << "to recruit";
    EXPECT_TRUE(heroes.HeroCanUpgrade(1));
    EXPECT_FALSE(heroes.HeroCanUpgrade(3));
    // Row 4 is missing and adds nothing to the sum from 3 to 5.
    EXPECT_EQ(TplUpgradeStar::GetHeroNum(3, 5), 4 + 16);
    EXPECT_THAT(heroes.GetZhanUpgradeInfo(1), FieldsAre(4, 30));
    EXPECT_THAT(heroes.GetZhanUpgradeInfo(2), FieldsAre(0, 100));
}

TEST_F(HeroRowsTest, StarsAndWarSoulLevelsAddUp) {
    using enum ePlayerProperty;
    SetRows(eTplType::Star_Props,
            R"([{"star": 2, "hp": 3, "ap": 1}, {"star": 3, "hp": 4, "ap": 1}, {"star": 4, "hp": 50}])");
    EXPECT_EQ(TplStarProps::GetProp(Hp, 1), 0);
    // Stars add up to the one asked for: 3 + 4, without the 50 of star 4.
    EXPECT_EQ(TplStarProps::GetProp(Hp, 3), 7);
    EXPECT_EQ(TplStarProps::GetProp(Mp, 3), 6);

    SetRows(eTplType::ZhanHunUpgrade,
            R"([{"id": 1, "effect": 1}, {"id": 2, "effect": 4}, {"id": 4, "effect": 1}, {"id": 5}])");
    // Level 3 takes in row 1 but not yet row 4, which makes it 2 further down.
    EXPECT_EQ(TplZhanHunUpgrade::GetInfo(Atk, 3), 1);
    EXPECT_EQ(TplZhanHunUpgrade::GetInfo(Atk, 10), 2);
    EXPECT_EQ(TplZhanHunUpgrade::GetInfo(SkillLevel, 10), 1);
    EXPECT_EQ(TplZhanHunUpgrade::GetInfo(Gold, 10), 0);
}

TEST_F(HeroRowsTest, ATalentShowsOnlyItsFirstFractionAsAPercentage) {
    const auto talent =
        ParseJson<TplTalent>(R"({"desc": "[value1] [value2]", "value1": [0.3, 0, 3], "value2": [0.5, 2.5]})");
    // Level 1 reads the first entry of both lists; level 0 and places past the end give 0. Only
    // value1 turns 0.3 into 30%, while the 0.5 of value2 stays as it is.
    const char* byLevel[] = {"0 0", "30% 0.5", "0 2.5", "3 0", "0 0"};
    for (int level = 0; level < std::ssize(byLevel); ++level) EXPECT_EQ(talent.GetDesc(level), byLevel[level]);
}

TEST_F(HeroRowsTest, StoriesKeepTheirOrderAndFaultyOnesAreNamed) {
    SetRows(eTplType::HeroInfo, R"([{"id": 7, "story": [2, 9, 1]}])");
    SetRows(eTplType::Stroy, R"([{"id": 1, "reward": [11]}, {"id": 2, "reward": [11, 3]}])");
    const auto stories = TplHero::GetTpl(7)->GetStroys();
    // Story 9 has no row: it is reported with the hero's row and left out, and the others keep
    // their order.
    EXPECT_TRUE(TestLog::TakeError("row 7: there is no story 9"));
    ASSERT_THAT(stories, ElementsAre(TplStory::GetTpl(2), TplStory::GetTpl(1)));
    EXPECT_EQ(ToJsonText(stories[0]->GetReward()), R"({"Tid":11,"Num":3})");
    EXPECT_EQ(stories[0]->GetReward(), stories[0]->GetReward());
    // Story 1 has an id but no number in its reward. That surfaces when the reward is asked for,
    // not when the row is read.
    EXPECT_THROW(stories[1]->GetReward(), Error);
}

TEST_F(HeroRowsTest, ASkinIsFoundByItsGoods) {
    SetRows(eTplType::HeroSkin, R"([{"id": 1, "itemId": 40}, {"id": 2, "itemId": 40}])");
    // The key is itemId, not the row's id: 40 finds the first of two skins, and 1 finds none.
    EXPECT_EQ(TplHeroSkin::GetTpl(40)->id, 1);
    EXPECT_FALSE(TplHeroSkin::GetTpl(1));
}

}  // namespace

}  // namespace selvarn
