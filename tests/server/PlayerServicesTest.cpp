// What the server offers a player beside the game itself: reviews and gift codes.

#include <atomic>
#include <deque>

#include "engine/platform/Crypto.h"
#include "engine/platform/Encoding.h"
#include "engine/platform/Http.h"
#include "server/storage/Player.h"
#include "tests/server/GameClient.h"
#include "tests/support/EngineTest.h"

namespace selvarn::server {
namespace {

using testing::ElementsAre;

/// The accounts "a" to "e" have the player ids 1 to 5, and are in the game. Each request comes a second after the last.
class PlayerServicesTest : public EngineTest {
protected:
    // Joining in this order gives the accounts their ids, so players[1] is "b" with the id 2.
    PlayerServicesTest() {
        for (const char* account : {"a", "b", "c", "d", "e"}) players.emplace_back(server).Join(account);
    }

    // Waits until the fetch is over, so that a caller can read status and body at once and
    // requests reach the server one after another.
    Shared<HttpRequest> Get(const std::string& path) {
        const auto request = Http::Fetch(server.GetHttpUrl() + path);
        Http::WaitUntilIdle();
        return request;
    }
    Json GetJson(const std::string& path) { return Json::Parse(Get(path)->GetBody()); }

    // Keeps the order of the page, which the sorting tests rely on. The reader's own review comes
    // as myReview and not in this list.
    std::vector<std::string> AuthorsOn(const std::string& path) {
        std::vector<std::string> authors;
        const Json page = GetJson(path);
        for (const Json& review : page["reviews"].GetElements()) authors.push_back(review["PlayerId"].GetString());
        return authors;
    }

    // The signature covers the two numbers of the path, the code and the salt. The code is signed
    // as it is but percent-encoded in the path, so "听/雨" stays one path segment.
    Shared<HttpRequest> Redeem(const std::string& code, const std::string& salt = "sample123") {
        return Get(fmt::format("redeemCDKey/1/2/{}/{}", PercentEncode(code), Md5Hex("12" + code + salt)));
    }

    // Members are built in this order and destroyed in reverse, so the counter outlives the server
    // that reads it, and the server outlives its clients.
    std::atomic<std::int64_t> now = 1'700'000'000;
    TemporaryServer server{{.clock = [this] { return ++now; }}};
    std::deque<GameClient> players;
};

TEST_F(PlayerServicesTest, AReviewArrivesWholeAndCanBeRewritten) {
    // Slash, question mark, quotes and percent sign would break a path, a query or a database text
    // if they were not escaped on the way.
    const std::string comment = "好牌/坏牌? '100%'";
    Get("setReview/1/name/0/17/2/first");
    const Json written = GetJson("setReview/1/name/0/17/4/" + PercentEncode(comment))["myReview"];
    EXPECT_EQ(written["Comments"], comment);
    Get("setReview/2/name/0/17/5/" + PercentEncode("\xff"));
    // This one is about a hero, so its single star must not count for card 17.
    Get("setReview/3/name/1/0/1/hero");

    const Json page = GetJson("getReviews/1/1/0/17/1");
    EXPECT_EQ(page["myReview"], written);
    // The rewritten 4 and the 5 of player 2 give 4.5. With the replaced 2 still counted it would
    // be 11 / 3.
    EXPECT_EQ(page.Get<float>("star"), 4.5f);
    EXPECT_THAT(AuthorsOn("getReviews/1/1/0/17/1"), ElementsAre("2"));
}

TEST_F(PlayerServicesTest, PagesAreSortedByAgeOrLikesAndEndWithoutAList) {
    for (int author = 2; author <= 5; ++author) Get(fmt::format("setReview/{}/name/1/0/3/fine", author));
    EXPECT_EQ(Get("checkLikeReview/1/2/1/0")->GetBody(), "0");
    // Liking twice gets the same answer, yet the LikeCount read below stays 1.
    for (int repeat = 0; repeat < 2; ++repeat) EXPECT_EQ(Get("likeReview/1/2/1/0")->GetBody(), "1");
    EXPECT_EQ(Get("checkLikeReview/1/2/1/0")->GetBody(), "1");

    // A page holds three reviews, the newest first. With 2 as the second number the liked review
    // of player 2 leads, and the others follow by age.
    EXPECT_THAT(AuthorsOn("getReviews/1/1/1/0/1"), ElementsAre("5", "4", "3"));
    EXPECT_THAT(AuthorsOn("getReviews/1/1/1/0/2"), ElementsAre("2"));
    EXPECT_THAT(AuthorsOn("getReviews/1/2/1/0/1"), ElementsAre("2", "5", "4"));
    EXPECT_EQ(GetJson("getReviews/2/1/1/0/1")["myReview"]["LikeCount"], 1);
    // Four reviews fill two pages, and the third has null where a list would be, not an empty one.
    EXPECT_TRUE(GetJson("getReviews/1/1/1/0/3")["reviews"].IsNull());
}

TEST_F(PlayerServicesTest, AReviewRequestThatMakesNoSenseIsRefused) {
    // In turn: six stars, an unknown player, a hero and a card at once, an unknown hero, no
    // comment, a word for a number, and a like for a review that was not written.
    for (const char* path :
         {"setReview/1/name/1/0/6/stars", "setReview/9/name/1/0/3/nobody", "setReview/1/name/1/1/3/both",
          "setReview/1/name/999/0/3/nothing", "setReview/1/name/1/0/3", "getReviews/1/1/x/0/1", "likeReview/1/2/1/0"}) {
        EXPECT_EQ(Get(path)->GetStatus(), 400) << path;
    }
}

TEST_F(PlayerServicesTest, NobodyWritesInTheNameOfAPlayerWhoIsNotThere) {
    Get("setReview/1/name/1/0/3/mine");
    // Player 2 leaves the game here, after which writing and liking under that id are refused
    // while reading still works.
    players[1].Ask("LogoutReq");
    EXPECT_EQ(Get("setReview/2/name/1/0/1/forged")->GetStatus(), 400);
    EXPECT_EQ(Get("likeReview/2/1/1/0")->GetStatus(), 400);
    EXPECT_THAT(AuthorsOn("getReviews/2/1/1/0/1"), ElementsAre("1"));
}

TEST_F(PlayerServicesTest, ASignedGiftCodePaysOnceAndItsGoodsArePushed) {
    // Account "b" has the id 2 that Redeem puts into the path, so the pushes for the gift arrive
    // at this connection.
    GameClient client(server);
    const int before = client.LogIn("b").body["Player"].Get<int>("Diamond");
    // A wrong signature is a bad request, whereas a signed but unknown code gets a normal reply
    // with code 1, and a used one code 2.
    EXPECT_EQ(Redeem("TINGYU", "forged")->GetStatus(), 400);
    EXPECT_EQ(Redeem("听/雨")->GetBody(), R"({"code":1})");
    EXPECT_EQ(Redeem("TINGYU")->GetBody(), R"({"code":0})");
    EXPECT_EQ(Redeem("TINGYU")->GetBody(), R"({"code":2})");

    EXPECT_EQ(client.Receive().body["Diamond"], 100);
    EXPECT_EQ(client.Receive().name, "GetAwardRes");
    EXPECT_EQ(server->GetPlayer("b").Diamond, before + 100);
}

}  // namespace
}  // namespace selvarn::server
