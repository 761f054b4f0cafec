// A review is known by its author and its subject, which is a hero id and a card id of which one is 0.

#include <algorithm>

#include "engine/base/Utf8.h"
#include "server/features/Features.h"
#include "server/storage/Database.h"

namespace selvarn::server {
namespace {

constexpr int kPageSize = 3;
constexpr int kMostStars = 5;
constexpr int kLongestComment = 200;
constexpr int kMostLikedFirst = 2;

struct Subject {
    int hero = 0;
    int card = 0;
};

/// From the argument at `index` and the one after it.
Subject ReadSubject(const HttpCall& call, std::size_t index) {
    const Subject subject{call.GetNumber(index), call.GetNumber(index + 1)};
    const bool isHero = subject.card == 0 && call.tables.Find("hero", subject.hero);
    const bool isCard = subject.hero == 0 && call.tables.Find("card", subject.card);
    if (!isHero && !isCard) throw Refusal("a review is of one hero or one card");
    return subject;
}

/// The view's columns are the keys that the client reads.
void MakeTables(Database& database) {
    database.Run(R"(CREATE TABLE IF NOT EXISTS reviews (
        hero INTEGER, card INTEGER, author INTEGER, name TEXT, star INTEGER, comment TEXT, time INTEGER,
        PRIMARY KEY (hero, card, author)))");
    database.Run(R"(CREATE TABLE IF NOT EXISTS likes (
        hero INTEGER, card INTEGER, author INTEGER, admirer INTEGER, PRIMARY KEY (hero, card, author, admirer)))");
    database.Run(R"(CREATE VIEW IF NOT EXISTS shownReviews AS
        SELECT CAST(author AS TEXT) AS PlayerId, name AS Name, star AS Star, comment AS Comments,
               card AS CardId, hero AS HeroId, COUNT(admirer) AS LikeCount, time AS Time
        FROM reviews LEFT JOIN likes USING (hero, card, author) GROUP BY hero, card, author)");
}

/// Null when there is none.
Json FindReview(Database& database, Subject subject, AccountId author) {
    const auto rows = database.Run("SELECT * FROM shownReviews WHERE HeroId = ? AND CardId = ? AND PlayerId = ?",
                                   {subject.hero, subject.card, std::to_string(author)});
    return rows.empty() ? Json() : rows.front();
}

/// getReviews/PLAYER/ORDER/HERO/CARD/PAGE. The pages count from 1, and leave out the player's own review.
Json GetReviews(HttpCall& call) {
    const AccountId player = call.GetAccount(0);
    const int likesCount = call.GetNumber(1) == kMostLikedFirst ? 1 : 0;
    const Subject subject = ReadSubject(call, 2);
    const std::int64_t page = std::max(1, call.GetNumber(4));

    const auto average = call.database.Run(
        "SELECT IFNULL(AVG(star), 0) AS star FROM reviews WHERE hero = ? AND card = ?", {subject.hero, subject.card});
    const auto reviews = call.database.Run(
        R"(SELECT * FROM shownReviews WHERE HeroId = ? AND CardId = ? AND PlayerId <> ?
           ORDER BY LikeCount * ? DESC, Time DESC, PlayerId LIMIT ? OFFSET ?)",
        {subject.hero, subject.card, std::to_string(player), likesCount, kPageSize, (page - 1) * kPageSize});

    Json answer =
        Json::Object({{"myReview", FindReview(call.database, subject, player)}, {"star", average.at(0)["star"]}});
    // The client knows that it has gone past the last page by there being no list at all.
    if (!reviews.empty()) answer.Set("reviews", ToJson(reviews));
    return answer;
}

/// setReview/PLAYER/NAME/HERO/CARD/STAR/COMMENT. The account's own name counts, whatever the path says.
Json SetReview(HttpCall& call) {
    const AccountId player = call.GetWriter(0);
    const Subject subject = ReadSubject(call, 2);
    const int star = call.GetNumber(4);
    if (star < 1 || star > kMostStars) throw Refusal("a review has 1 to {} stars", kMostStars);
    // Bytes that are not UTF-8 would spoil the page for every reader.
    const std::string comment = Utf8::Encode(Utf8::Decode(call.GetText(5)));
    if (Utf8::Length(comment) > kLongestComment) throw Refusal("a comment has at most {} characters", kLongestComment);

    call.database.Run("INSERT OR REPLACE INTO reviews VALUES (?, ?, ?, ?, ?, ?, ?)",
                      {subject.hero, subject.card, player, call.accounts.Load(player).Name, star, comment, call.now});
    return Json::Object({{"myReview", FindReview(call.database, subject, player)}});
}

/// likeReview/PLAYER/AUTHOR/HERO/CARD. A second like changes nothing.
Json LikeReview(HttpCall& call) {
    const AccountId author = call.GetAccount(1);
    const Subject subject = ReadSubject(call, 2);
    if (FindReview(call.database, subject, author).IsNull()) throw Refusal("there is no such review");
    call.database.Run("INSERT OR IGNORE INTO likes VALUES (?, ?, ?, ?)",
                      {subject.hero, subject.card, author, call.GetWriter(0)});
    return 1;
}

/// checkLikeReview/PLAYER/AUTHOR/HERO/CARD. 1 when the player has liked it, and else 0.
Json CheckLike(HttpCall& call) {
    const Subject subject = ReadSubject(call, 2);
    const auto rows = call.database.Run(
        "SELECT COUNT(*) AS liked FROM likes WHERE hero = ? AND card = ? AND author = ? AND admirer = ?",
        {subject.hero, subject.card, call.GetAccount(1), call.GetAccount(0)});
    return rows.at(0)["liked"];
}

}  // namespace

void AddReviewRoutes(Routes& routes) {
    const auto add = [&routes](std::string_view word, Json (*handler)(HttpCall&)) {
        routes.OnGet(word, [handler](HttpCall& call) {
            MakeTables(call.database);
            return handler(call);
        });
    };
    add("getReviews", GetReviews);
    add("setReview", SetReview);
    add("likeReview", LikeReview);
    add("checkLikeReview", CheckLike);
}

}  // namespace selvarn::server
