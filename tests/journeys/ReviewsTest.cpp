/*
 * Writes, likes and pages through the reviews of heroes, and checks what the panel shows when the
 * service refuses or answers late. Visit brings a player to the first hero's reviews through the
 * menus, and Write fills in the panel as he would. WriteAs goes past the panel and sends the
 * review over HTTP. Failures are staged by changing the player's id in the client, which the
 * service then does not know.
 */
#include <atomic>

#include "client/core/tools/KTool.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/services/reviews/ScoreUICtr.h"
#include "engine/platform/Http.h"
#include "engine/text/Text.h"
#include "server/storage/Player.h"
#include "tests/journeys/PlayTest.h"
#include "tests/server/GameClient.h"

namespace selvarn {
namespace {

using testing::ElementsAre;

/// Players write reviews of the first hero, one after another and never in the same second.
class ReviewsTest : public PlayTest {
protected:
    // Each reading of the clock moves it on by a second, so two reviews cannot share a time. The
    // counter sits behind a shared pointer because an atomic cannot be copied, while the clock
    // function can.
    ReviewsTest()
        : PlayTest({.clock = [time = std::make_shared<std::atomic<std::int64_t>>(1'800'000'000)] { return ++*time; }}) {
    }

    /// Logs in, and opens the reviews.
    void Visit(const std::string& player) {
        Run(fmt::format("login {}", player));
        Run(R"(tap btnHero
               wait AllHeroUICtr/btn3
               tap AllHeroUICtr/btn3
               tap @沈听澜
               wait GameHeroInfoUICtr/btnScore
               tap GameHeroInfoUICtr/btnScore
               step 1)");
    }

    void Write(int star, const std::string& comment) {
        Run(fmt::format("tap ScoreUICtr/btnScore\n tap btnStar{}\n type inputCo {}\n tap btnComment\n step 1", star,
                        comment));
    }

    /// Another player is in the game just for this.
    void WriteAs(const std::string& player, int star, const std::string& comment) {
        // The author has to join first: that gives the server a player whose id the request can
        // name.
        server::TemporaryServer& server = driver.GetServer();
        server::GameClient author(server);
        author.Join(player);
        const std::string id = server->GetPlayer(player).Id;
        const auto request =
            Http::Fetch(fmt::format("{}setReview/{}/{}/1/0/{}/{}", server.GetHttpUrl(), id, player, star, comment));
        // The status can be read only once the answer has come.
        Http::WaitUntilIdle();
        EXPECT_EQ(request->GetStatus(), 200);
    }

    static std::string GetFirstLikes() {
        return KTool::FindChildRecursive("review1/texZanNum")->GetComponent<Text>()->GetText();
    }
};

TEST_F(ReviewsTest, AReviewShowsAsItWasWrittenAndIsLikedOnce) {
    // Holds markup, a slash, an escaped slash and other signs that a URL or a rich text would
    // treat specially. It has to come back unchanged.
    const std::string comment = "<b>好</b>/坏?#%2F&../..";
    Visit("lin");
    Run("expect-shown texNone\n expect-hidden goMyScore\n tap ScoreUICtr/btnScore\n tap btnComment\n expect "
        "请输入评论");
    // The empty comment is complained of first, and the missing stars only once there is a text.
    Run("type inputCo 好\n tap btnComment\n wait @请选择评分\n tap btnBack");
    Write(5, comment);
    Run("expect-shown goMyScore\n expect 综合评分:5\n tap ScoreUICtr/btnScore\n expect-shown inputCo/@" + comment);

    Run("restart");
    Visit("qing");
    Run("expect-shown review1/@" + comment);
    Run("tap review1/btnZan\n step 1\n tap review1/btnZan\n wait @已经点过赞了");
    Write(2, "尚可");
    // The mean of both reviews: (5 + 2) / 2 = 3.5.
    Run("expect 综合评分:3.5");
    EXPECT_EQ(GetFirstLikes(), "1") << "also as the service has it";
}

TEST_F(ReviewsTest, PagesEndWithTheLastReview) {
    for (const char* player : {"a", "b", "c", "d"}) WriteAs(player, 3, player);
    Visit("e");
    // Three reviews fit on a page, newest first: d, c, b and then a. Going on from the last page
    // stays there.
    Run("expect-shown review1/@d\n expect-shown review3/@b\n tap ScoreUICtr/btnNext\n step 1");
    Run("expect-shown review1/@a\n expect-hidden review2\n tap ScoreUICtr/btnNext\n step 1\n expect-shown review1/@a");
    Run("tap ScoreUICtr/btnPre\n step 1\n expect-shown review1/@d");
}

TEST_F(ReviewsTest, AFailureShowsNothingOfTheHeroBefore) {
    Visit("lin");
    Write(4, "好侠客");
    // With this id the request for the second hero fails, and the first hero's score of 4 has to
    // give way to 0.
    GamePlayerMng::Instance().model->Id = "nobody";
    ScoreUICtr::OpenHero(2);
    Run("step 1\n expect 网络错误，请重试\n expect-hidden goMyScore\n expect 综合评分:0\n tap ScoreUICtr/btnScore\n "
        "expect-not 好侠客");
}

TEST_F(ReviewsTest, AReviewThatIsStoredLateStaysWithItsHero) {
    Visit("lin");
    Run("tap ScoreUICtr/btnScore\n tap btnStar4\n type inputCo 好侠客");
    // Called directly rather than tapped, so that no frame passes before the other hero is opened
    // and the answer arrives too late.
    KTool::FindChildRecursive("ScoreUICtr")->GetComponent<ScoreUICtr>()->BtnComment();
    GamePlayerMng::Instance().model->Id = "nobody";  // So that no other answer puts it right.
    ScoreUICtr::OpenHero(2);
    Run("step 1\n expect-hidden goMyScore\n tap ScoreUICtr/btnScore\n expect-not 好侠客");
}

TEST_F(ReviewsTest, AReviewThatCouldNotBeStoredIsStillThere) {
    Visit("lin");
    // A reference, so that assigning to it changes the id which the client sends.
    std::string& id = GamePlayerMng::Instance().model->Id;
    const std::string realId = std::exchange(id, "999");  // Whom the service doesn't know.
    Write(4, "好侠客");
    Run("expect 网络错误，请重试\n expect-shown inputCo/@好侠客");
    id = realId;
    // The kept text and stars are sent again without being entered anew.
    Run("tap btnComment\n step 1\n expect-hidden inputCo\n expect 综合评分:4");
}

}  // namespace
}  // namespace selvarn
