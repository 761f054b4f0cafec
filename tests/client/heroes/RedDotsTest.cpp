/*
 * Checks when the menus put a red dot on heroes, weapons, the stele and dreamlands. Each case
 * loads a fresh account through Own, with just enough goods and records to sit on one side of a
 * limit, and asks the panels' static queries without opening a panel. Costs come from the star
 * table of the fixture, unless a test sets more rows.
 */
#include "client/core/KApp.h"
#include "client/game/GamePlayerMng.h"
#include "client/heroes/detail/GameHeroLeftUICtr.h"
#include "client/heroes/list/AllHeroUICtr.h"
#include "client/heroes/stele/ShiBeiCardUICtr.h"
#include "client/heroes/stele/ShiBeiStudyUICtr.h"
#include "client/heroes/weapons/GameWeaponInfoUICtr.h"
#include "client/screens/dreamland/lobby/DreamlandEventUICtr.h"
#include "client/screens/dreamland/lobby/DreamlandProgressRewardUICtr.h"
#include "client/tables/HeroEnums.h"
#include "tests/client/support/ClientTest.h"

namespace selvarn {
namespace {

class RedDotsTest : public ClientTest {
protected:
    using Bag = std::vector<std::pair<int, int>>;

    // A row holds the cost of reaching its star, so an owner at star 1 pays what row 2 says. Rows
    // 3 to 5 lack some costs, and those read as 0.
    RedDotsTest() {
        SetRows(eTplType::UpgradeStar, R"([{"id": 1, "star": 1, "hero": 10, "card": 20, "weapon": 10, "weaponOre": 3},
                                           {"id": 2, "star": 2, "hero": 20, "card": 40, "weapon": 20, "weaponOre": 6, "weaponFix": 5},
                                           {"id": 3, "star": 3, "hero": 1, "card": 80},
                                           {"id": 4, "star": 4, "hero": 1}, {"id": 5, "star": 5, "hero": 1}])");
    }

    /// An account with these goods, each an id and a count, and further members.
    GamePlayerMng& Own(const Bag& bag, std::string_view members = R"("Name": "")") {
        std::string items;
        for (const auto& [id, count] : bag)
            items += fmt::format(R"({0}"{1}": {{"Tid": {1}, "Num": {2}}})", items.empty() ? "" : ",", id, count);
        return LoadPlayer(fmt::format(R"({{"Items": {{{}}}, {}}})", items, members));
    }
};

TEST_F(RedDotsTest, SoulsMarkAHeroAndHisFactionUntilHeHasEveryStar) {
    // Going from star 1 to star 2 costs 20 souls, so 19 and 20 lie on either side of the limit. At
    // star 5 no row is left, and no number of souls brings a mark.
    const struct {
        int souls;
        int star;
        bool marked;
    } cases[] = {{19, 1, false}, {20, 1, true}, {999, 5, false}};
    for (const auto& [souls, star, marked] : cases) {
        Own({{4001, souls}}, fmt::format(R"("Heroes": {{"1": {{"Tid": 1, "Star": {}}}}})", star));
        EXPECT_EQ(GameHeroLeftUICtr::HaveInfo(1), marked) << souls;
        EXPECT_EQ(AllHeroUICtr::HaveInfo(), marked) << souls;
        EXPECT_EQ(AllHeroUICtr::GetFactionHave().At(eHeroFaction::YouXia), marked) << souls;
        EXPECT_FALSE(AllHeroUICtr::GetFactionHave().At(eHeroFaction::HaoXia));
    }
}

TEST_F(RedDotsTest, AWeaponNeedsTheDrawingsAndEveryOreOfItsNextStar) {
    AddRows(eTplType::Weapon, R"([{"id": 1, "ore": [201, 202]}])");
    const struct {
        const char* what;
        std::optional<int> star;
        Bag bag;
        // Without a record the first star is due: 10 drawings and 3 of each ore. The second asks
        // for 20 and 6. Star 3 has no weapon cost in its row, but an empty bag still must not mark
        // it, so a bare comparison with a cost of 0 would not do.
        bool can;
    } cases[] = {
        {"no record yet", {}, {{301, 10}, {201, 3}, {202, 3}}, true},
        {"a drawing short", {}, {{301, 9}, {201, 3}, {202, 3}}, false},
        {"the second ore short", 1, {{301, 20}, {201, 6}, {202, 5}}, false},
        {"second star", 1, {{301, 20}, {201, 6}, {202, 6}}, true},
        {"a free star, but no drawing at all", 2, {}, false},
        {"every star", 5, {{301, 99}, {201, 99}, {202, 99}}, false},
    };
    for (const auto& [what, star, bag, can] : cases) {
        Own(bag, star ? fmt::format(R"("Weapons": {{"1": {{"Tid": 1, "Star": {}}}}})", *star) : R"("Weapons": {})");
        EXPECT_EQ(GameWeaponInfoUICtr::CanUpgrade(1), can) << what;
    }
    // A weapon id without a row gives no mark instead of failing.
    EXPECT_FALSE(GameWeaponInfoUICtr::CanUpgrade(999));
}

TEST_F(RedDotsTest, ATalentSavesOnlyOnRepairsWithItsOwnOres) {
    // The talent is set on the loaded player, since another call of Own would load the account
    // anew.
    Own({}).talents.dealWeaponCutNum = {0, 0.3f, 0};
    // A repair takes 5 ores, and 0.3 off makes 3.5, which comes out as 4. The middle entry covers
    // ore 204 but neither 203 nor 210. An upgrade takes the full 6.
    EXPECT_EQ(GameWeaponInfoUICtr::GetNeedOreCount(2, 204, true), 4);
    EXPECT_EQ(GameWeaponInfoUICtr::GetNeedOreCount(2, 203, true), 5);
    EXPECT_EQ(GameWeaponInfoUICtr::GetNeedOreCount(2, 210, true), 5);
    EXPECT_EQ(GameWeaponInfoUICtr::GetNeedOreCount(2, 204, false), 6);
}

TEST_F(RedDotsTest, FragmentsMarkTheSteleAlsoForACardThatIsNotOwned) {
    // Fragment ids are the card id plus 10000. Card 101 is not owned, and its first star costs
    // exactly these 20.
    Own({{10101, 20}});
    EXPECT_TRUE(ShiBeiCardUICtr::HaveInfo());
    EXPECT_TRUE(ShiBeiCardUICtr::ShiBeiCardCanUpgrade(101));
    EXPECT_FALSE(ShiBeiCardUICtr::ShiBeiCardCanUpgrade(102));

    // The second star costs 40, so 39 is one short.
    Own({{10101, 39}}, R"("Cards": {"101": {"Tid": 101, "Star": 1}})");
    EXPECT_FALSE(ShiBeiCardUICtr::HaveInfo());
    EXPECT_THAT(ShiBeiCardUICtr::GetNoOrderCards(0), testing::SizeIs(1));
}

TEST_F(RedDotsTest, AStudyMarksTheSteleWhenItCanBeCollectedOrBegunWithinTheDaysLimit) {
    // Hero 1 is a blue ranger.
    AddRows(eTplType::CardInfo,
            R"([{"id": 301, "faction": 103, "quality": 1}, {"id": 302, "faction": 103, "quality": 2},
                                {"id": 101, "faction": 101, "quality": 1}])");
    // The end is taken from the current time, so the study is still running when it is checked.
    const std::string running = fmt::format(R"("Status": 1, "FinishTime": {})", KApp::GetNowTimeLong() + 100);
    const struct {
        const char* what;
        int card;
        std::string otherSlot;
        // Slot 1 always offers a study that has not begun, and otherSlot decides what else goes
        // on. With FinishNum 2 and one study running, the limit of 3 is used up. The finished
        // study is paired with a card of another faction, so its mark can only come from
        // collecting.
        bool marked;
    } cases[] = {
        {"a fit hero", 301, running, true},
        {"too fine a card", 302, running, false},
        {"another faction", 101, running, false},
        {"an unknown card", 999, running, false},
        {"the hero is busy", 301, running + R"(, "HeroList": [1])", false},
        {"the running study is the last", 301, running + R"(, "FinishNum": 2)", false},
        {"a finished study", 101, R"("Status": 1, "FinishTime": -1)", true},
    };
    for (const auto& [what, card, otherSlot, marked] : cases) {
        // The award is the card's fragment, so the card has to be found from its id less 10000.
        Own({}, fmt::format(R"("Heroes": {{"1": {{"Tid": 1, "Star": 1}}}}, "SteleMaxNum": 3,
                               "Stele": {{"1": {{"Award": {{"Tid": {}}}}}, "2": {{{}}}}})",
                            10000 + card, otherSlot));
        EXPECT_EQ(ShiBeiStudyUICtr::HaveInfo(), marked) << what;
    }
}

TEST_F(RedDotsTest, APassedStepMarksItsDreamlandUntilItsRewardIsClaimed) {
    SetRows(eTplType::DreamlandProgress, R"([{"id": 19, "dreamlandId": 3, "progress": 2, "reward": [1, 5]},
                                             {"id": 20, "dreamlandId": 3, "progress": 3},
                                             {"id": 21, "dreamlandId": 3, "progress": 4, "reward": [1, 5]},
                                             {"id": 22, "dreamlandId": 3, "progress": 5, "reward": [1, 5]}])");
    const struct {
        int progress;
        const char* claimed;
        // A step counts once progress is beyond it: step 2 is open at 2 and passed at 3. Claims go
        // by the row's place within the dreamland, and a missing entry means unclaimed. Step 3 has
        // no reward, so its 0 in the last case brings no mark.
        bool marked;
    } cases[] = {{2, "", false}, {3, "", true}, {4, "1", false}, {5, "1", true}, {9, "1, 0, 1", false}};
    for (const auto& [progress, claimed, marked] : cases) {
        Own({}, fmt::format(R"("Dreamlands": {{"3": {{"Tid": 3, "Progress": {}, "AwardFetch": [{}]}}}})", progress,
                            claimed));
        EXPECT_EQ(DreamlandProgressRewardUICtr::HaveInfo(3), marked) << progress;
    }
}

TEST_F(RedDotsTest, GoalPointsMarkADreamlandUntilTheirRewardIsClaimed) {
    SetRows(eTplType::DreamlandEvent, R"([{"id": 1, "dreamland": 1, "type": 3, "num": 2, "point": 10}])");
    SetRows(eTplType::DreamlandReward,
            R"([{"id": 1, "dreamland": 1, "point": 10}, {"id": 2, "dreamland": 1, "point": 20}])");
    // One of the two needed gives no points, so even the first reward at 10 is out of reach.
    Own({}, R"("DreamlandAchieve": [[1]])");
    EXPECT_FALSE(DreamlandEventUICtr::HaveInfo(1));
    GamePlayerMng& player = Own({}, R"("DreamlandAchieve": [[2]], "DreamlandFetch": [0, 0])");
    EXPECT_TRUE(DreamlandEventUICtr::HaveInfo(1));
    EXPECT_FALSE(DreamlandEventUICtr::HaveInfo(2));
    player.dreamlands.SetDreamlandEventState(1);
    // The first reward is claimed now, and the second needs 20 points while the account has 10.
    EXPECT_FALSE(DreamlandEventUICtr::HaveInfo(1));
}

}  // namespace
}  // namespace selvarn
