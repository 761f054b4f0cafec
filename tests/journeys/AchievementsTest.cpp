/*
 * Plays through the achievement page of an account with high statistics: taking a reward, changing
 * tabs, reconnecting and opening the page again and again. The driver works the screen, while the
 * requests sent, the player's diamonds and the nodes in sight show whether client and server
 * agree.
 */
#include "client/core/tools/KTool.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/ui/lists/RecyclingScrollList.h"
#include "server/storage/Player.h"
#include "tests/journeys/PlayTest.h"
#include "tools/driver/Sight.h"

namespace selvarn {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

/// The statistics alone are worth so much that several rewards are reached.
class AchievementsTest : public PlayTest {
protected:
    AchievementsTest() {
        Run("login");
        driver.GetServer()->EditPlayer("player",
                                       [](server::Player& player) { std::ranges::fill(player.Achievement, 50); });
        // The tests use the first and the eighth reward, so the page is ready only when the eighth
        // is there.
        Run("tap btnAchieve\n wait achieveGetItem[8]\n step 0.5");
    }
};

TEST_F(AchievementsTest, AReachedRewardIsPaidOnceAndMakesRoomForTheNext) {
    Run(R"(expect-shown achieveGetItem[1]/imgRedPoint
           tap achieveGetItem[1]/GoodUICtr
           wait GetNormalRewardUICtr
           tap KMask
           wait-gone GetNormalRewardUICtr
           expect-shown achieveGetItem[1]/@200
           expect-shown achieveGetItem[8]/@1150)");
    // Taking the requests also removes them, so the same call further down sees only what was sent
    // since.
    EXPECT_THAT(TakeRequests("FetchAchieveAwardReq"), ElementsAre(R"({"AwardId":1})"));
    EXPECT_EQ(GamePlayerMng::Instance().model->Diamond, 700);

    // A tap on a reward that is not reached shows what it is and asks the server for nothing.
    Run("tap achieveGetItem[8]/GoodUICtr\n wait EquipItemCommonUICtr");
    EXPECT_THAT(TakeRequests("FetchAchieveAwardReq"), IsEmpty()) << "it is not reached";
    // After a restart the client knows only what the server kept: the first reward stays taken and
    // is not paid again.
    Run("restart\n login\n tap btnAchieve\n wait achieveGetItem[8]\n expect-shown achieveGetItem[1]/@200");
    EXPECT_EQ(GamePlayerMng::Instance().model->Diamond, 700);
}

TEST_F(AchievementsTest, AnAnswerKeepsTheTabAndAReconnectionBringsWhatWasTaken) {
    Run("tap btnHero\n step 0.3\n expect-shown right/btn3\n tap right/btn2\n step 0.3");
    Run("expect-shown right/@了尘");
    // The number of lines tells which list is open, without naming its content.
    const auto countLines = [] {
        return Sight().Find("right/VerticalScroll_Grid").front()->GetComponent<RecyclingScrollList>()->GetTotalCount();
    };
    const int lines = countLines();
    // Marks the first reward as taken on the server alone, so 200 can come first only through the
    // reconnection.
    driver.GetServer()->EditPlayer("player", [](server::Player& player) { player.AchieveFetch.at(0) = 1; });
    // The third button shows that the tab has stayed. The second is tapped again so that both
    // counts are of the same list.
    Run("server drop\n wait BtnOne\n tap BtnOne\n step 1\n expect-shown achieveGetItem[1]/@200\n expect-shown "
        "right/btn3\n tap right/btn2\n step 0.3");
    EXPECT_EQ(countLines(), lines);
}

// A mark whose size were worked out from its last one would shrink with each opening: a tenth less
// each time leaves 0.59 of it after five.
TEST_F(AchievementsTest, AMarkKeepsItsSizeHoweverOftenItIsDrawn) {
    for (int i = 0; i < 5; ++i) {
        Run("tap AchieveUICtr/btnClose\n wait btnAchieve\n tap btnAchieve\n wait achieveGetItem[8]\n step 0.7");
    }
    EXPECT_GE(KTool::FindChildRecursive("imgRedPoint", KTool::FindChildRecursive("achieveGetItem"))->GetLocalScale().x,
              0.75f);
}

}  // namespace
}  // namespace selvarn
