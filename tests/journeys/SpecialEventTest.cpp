/*
 * Visits the special events of dreamlands 2 to 6, one test for each, and checks what a choice does
 * to the team. VisitIn enters the dreamland by script and then asks the map generator which event
 * belongs to it, so a test names only the dreamland's number.
 */
#include "client/dreamland/CardLoadMng.h"
#include "client/dreamland/floor/MapGenTool.h"
#include "tests/journeys/EventTest.h"

namespace selvarn {
namespace {

using testing::ElementsAre;

class SpecialEventTest : public EventTest {
protected:
    void VisitIn(int dreamId) {
        Run(fmt::format("dream {}", dreamId));
        Visit(MapGenTool::GetSpecialEvent(dreamId));
    }
};

TEST_F(SpecialEventTest, TheIceHouseCostsItsSoupEvenWhenTheCardIsDeclined) {
    VisitIn(2);
    const int step = Team().supplies.GetCutFood();
    Choose(1);
    Tap("btnLeave");
    // The soup is counted at the choice, so leaving without the card does not give it back.
    EXPECT_EQ(Team().supplies.GetCutFood(), step + 1);
    ExpectLeft(kDone, 1);
}

TEST_F(SpecialEventTest, TheOasisDoublesTheWater) {
    VisitIn(3);
    SetFood(7);
    Choose(1);
    EXPECT_EQ(Team().supplies.GetFood(), 14);
    ExpectLeft(kDone, 1);
}

TEST_F(SpecialEventTest, TheBonfireIsLitOnceBehindAFade) {
    VisitIn(4);
    EXPECT_THAT(Texts("TexDesc"), ElementsAre("点燃"));
    Run("tap DreamSpecialUICtr/Bottom");
    EXPECT_FALSE(Shows("Bottom"));
    ExpectLeft(kDone, 1);
    EXPECT_TRUE(Team().history.GetBonfire());
}

TEST_F(SpecialEventTest, TheLotusAddsAStack) {
    VisitIn(5);
    const int stacks = Team().effects.GetExtraBuffStack();
    Choose(1);
    EXPECT_EQ(Team().effects.GetExtraBuffStack(), stacks + 1);
    ExpectLeft(kDone, 1);
}

TEST_F(SpecialEventTest, TheCollectorRewardsOnlyADeckOfHisSize) {
    VisitIn(6);
    // On floor 1 this is 12 + 2 * 1 = 14: the loop stops at 13 cards, which are refused, and the
    // one added later meets the demand.
    const int needed = 12 + 2 * Dream().Info->CurFloor;
    ASSERT_LT(CountCards(), needed);
    EXPECT_TRUE(Shows(fmt::format("imgContentBg/@{}本", needed)));
    while (CountCards() < needed - 1) Team().deck.AddCard(CardLoadMng::Instance().SpawnCard(1));
    Run("tap DreamSpecialUICtr/Bottom[1]\n wait @卡牌数量不足");
    ExpectLeft(kDone, 1);

    Team().deck.AddCard(CardLoadMng::Instance().SpawnCard(1));
    Team().numbers.SetCurHp(1);
    Visit(Kind::Shoucangjia);
    // There is no equipment to improve, and the chance is kept.
    Choose(1);
    Choose(2);
    Choose(1);
    Choose(3);
    // The health was set to 1 before the visit, so more than a fifth of the maximum shows that he
    // was healed.
    EXPECT_GT(Team().numbers.GetCurHp(), Team().numbers.GetMaxHp() / 5);
    ExpectLeft(kDone, 1);
}

}  // namespace
}  // namespace selvarn
