/*
 * Checks how an achievement row turns its count and list of steps into a goal text, and which
 * picture it shows. The first test builds rows by hand, the second reads the shipped table, and
 * the third replaces the hero, card and weapon tables so that the names in the goals are known.
 * The count set on a row feeds both its step index and the progress in brackets.
 */
#include "client/tables/services/TplAchievement.h"
#include "client/ui/KExtend.h"
#include "tests/client/support/PanelTest.h"

namespace selvarn {
namespace {

class TplAchievementTest : public PanelTest {
protected:
    TplAchievementTest() : PanelTest(eSceneType::Game) {}
};

TEST_F(TplAchievementTest, AGoalNamesTheTargetOfItsStep) {
    TplAchievement wins(eAchieveType::TongJi, 1, "赢N场，N场", std::vector{10, 50});
    // The index is the number of targets reached, and meeting a target exactly counts. The counts
    // go down as well as up, so the index must follow the current count and not the highest one.
    for (const auto& [count, steps] : {std::pair{50, 2}, {9, 0}, {10, 1}}) {
        wins.SetCount(count);
        EXPECT_EQ(wins.GetIndex(), steps);
    }
    EXPECT_EQ(wins.GetDesc(0), "赢10场，10场(10/10)");
    // A step past the end falls back to the last target, 50.
    EXPECT_EQ(wins.GetDesc(2), "赢50场，50场(10/50)");

    // Here the N stays as it is and the bracket becomes a difficulty word.
    const TplAchievement clear(eAchieveType::Dreamland, 1, "N[1]", std::vector{3, 6, 0});
    EXPECT_EQ(clear.GetDesc(0), "N<color=#BC0303FF>困难</color>(0/3)");
    EXPECT_EQ(clear.GetDesc(1), "N<color=#BC0303FF>简单</color>(0/6)");
    EXPECT_EQ(clear.GetDesc(2), "N<color=#BC0303FF>简单</color>(0/0)");
    EXPECT_EQ(TplAchievement().GetDesc(0), "(0/0)");
}

TEST_F(TplAchievementTest, EveryStatisticHasAPicture) {
    LoadTables();
    // Asserted, because the rows fetched below are dereferenced.
    ASSERT_EQ(TplAchievement::GetAll().size(), 21u) << "VIP experience reads the counters up to 21";
    for (const auto& row : TplAchievement::GetAll()) EXPECT_TRUE(row->GetIcon()) << row->id;
    EXPECT_EQ(TplAchievement::GetTpl(19)->GetIcon(), TplAchievement::GetTpl(16)->GetIcon());
    // Guards against sharing one picture too widely: row 19 borrows that of 16, row 21 must not.
    EXPECT_NE(TplAchievement::GetTpl(21)->GetIcon(), TplAchievement::GetTpl(16)->GetIcon());
}

TEST_F(TplAchievementTest, ACollectionGoalAsksFirstForTheThingAndThenForItsStars) {
    SetRows(eTplType::HeroInfo, R"([{"id": 1, "alias": "甲"}, {"id": 2, "name": "乙"}])");
    SetRows(eTplType::CardInfo, R"([{"id": 1, "name": "丙"}, {"id": 2, "name": "丁"}, {"id": 3, "name": "戊"}])");
    SetRows(eTplType::Weapon, R"([{"id": 1, "name": "己"}, {"id": 2, "name": "庚"}])");
    const struct {
        eAchieveType kind;
        int id;
        // Also decides ownership: 0 stars means not owned.
        int stars;
        const char* goal;
    } cases[] = {
        {eAchieveType::Hero, 1, 1, "甲到达5星(1/5)"}, {eAchieveType::Hero, 2, 0, "拥有乙(0/5)"},
        {eAchieveType::Card, 1, 1, "丙到达2星(1/2)"}, {eAchieveType::Card, 2, 0, "拥有丁(0/5)"},
        {eAchieveType::Card, 3, 3, "戊到达3星(3/3)"}, {eAchieveType::Weapon, 1, 1, "己到达5星(1/5)"},
        {eAchieveType::Weapon, 2, 0, "拥有庚(0/5)"},  {eAchieveType::HeroMeridians, 1, 1, "甲打通经脉穴位21个(1/5)"},
        {eAchieveType::HeroMeridians, 2, 0, "(0/5)"},
    };
    for (const auto& [kind, id, stars, goal] : cases) {
        // No steps are passed, yet step 4 still has a target. It is 5 for the hero and weapon
        // cases, while card 1 ends at 2 and card 3 at 3. Hero 1 is called by its alias, hero 2 by
        // its name for want of one.
        TplAchievement achievement(kind, id, "");
        achievement.isOwned = stars > 0;
        achievement.SetCount(stars);
        EXPECT_EQ(KExtend::RemoveRichColor(achievement.GetDesc(4)), goal);
    }
}

}  // namespace
}  // namespace selvarn
