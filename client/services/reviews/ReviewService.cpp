// The exchanges of `ScoreUICtr` with the review service. All that a request says is in its path.

#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/http/KHttpMng.h"
#include "client/net/http/KHttpName.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/ServiceRecords.h"
#include "client/services/reviews/ScoreUICtr.h"
#include "client/ui/dialogs/KWaitSerUIMng.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "engine/base/Strings.h"
#include "engine/platform/Encoding.h"

namespace selvarn {
namespace {

// How GetReview writes the wanted order into its path.
constexpr int kNewestFirst = 1;
constexpr int kHottestFirst = 2;

// Encoded because the id becomes one segment of a path, and a slash in it would split that
// segment.
std::string GetPlayerId() { return PercentEncode(GamePlayerMng::Instance().model->Id); }

void ShowError() { KMoveInfoMng::Instance().ShowInfo(I18n::GetText("网络错误，请重试")); }

/// Hands on an answer. A fault in it counts as a failure.
void Answer(const std::string& body, const Action<const std::string&>& use) {
    // An empty body stands for a failed request, so `use` does not run.
    if (body.empty()) return ShowError();
    try {
        // Parses the body and runs the caller's callback as well, so a JsonError from either ends
        // in the message below. Other exceptions pass through.
        use(body);
    } catch (const JsonError&) {
        ShowError();
    }
}

/// Covers the screen until the answer.
void AskAndWait(const std::string& path, Action<const std::string&> use) {
    KWaitSerUIMng::Instance().Show(/*now=*/false, /*showAnim=*/true);
    KHttpMng::Instance().RequreInfo(path, Unowned([use](const std::string& body) {
                                        // Comes before the answer is used: the screen is uncovered
                                        // after a failure too, and a callback that sends the next
                                        // request, as the one in BtnComment does, can cover it
                                        // again without this call undoing that.
                                        KWaitSerUIMng::Instance().Hide();
                                        Answer(body, use);
                                    }));
}

}  // namespace

void ScoreUICtr::GetReview(bool newest, int heroId, int cardId, int page, Action<const ReviewPage&> callback) {
    // For the second page of the newest reviews of hero 12 the path ends in /1/12/0/2, where the 0
    // stands in the card's place.
    AskAndWait(fmt::format("{}/{}/{}/{}/{}/{}", KHttpName::GetReviews, GetPlayerId(),
                           newest ? kNewestFirst : kHottestFirst, heroId, cardId, page),
               Unowned([callback](const std::string& body) { callback(ParseJson<ReviewPage>(body)); }));
}

void ScoreUICtr::SetReview(int heroId, int cardId, int star, const std::string& comment,
                           Action<Shared<JsonReviewModel>> callback) {
    // Name and comment are free text, so both are encoded; a slash or question mark in them would
    // otherwise change the path.
    AskAndWait(
        fmt::format("{}/{}/{}/{}/{}/{}/{}", KHttpName::SetReview, GetPlayerId(),
                    PercentEncode(GamePlayerMng::Instance().model->Name), heroId, cardId, star, PercentEncode(comment)),
        Unowned([callback](const std::string& body) {
            // The answer is read as a whole page, of which just the player's own review is used.
            // If there is none, that counts as a failure and the callback does not run.
            const auto stored = ParseJson<ReviewPage>(body).myReview;
            stored ? callback(stored) : ShowError();
        }));
}

void ScoreUICtr::LikeReview(const std::string& reviewerId, int heroId, int cardId, Action<> callback) {
    // The content of the answer is not looked at; a body that isn't empty is enough for success.
    AskAndWait(
        fmt::format("{}/{}/{}/{}/{}", KHttpName::LikeReview, GetPlayerId(), PercentEncode(reviewerId), heroId, cardId),
        Unowned([callback](const std::string&) { callback(); }));
}

void ScoreUICtr::CheckLike(const std::string& reviewerId, int heroId, int cardId, Action<bool> callback) {
    // Does not cover the screen, since each filled row asks this for itself and only its like
    // button has to wait.
    KHttpMng::Instance().RequreInfo(
        fmt::format("{}/{}/{}/{}/{}", KHttpName::CheckLikeReview, GetPlayerId(), PercentEncode(reviewerId), heroId,
                    cardId),
        Unowned([callback](const std::string& body) {
            // Only the number 1 means liked. Another number, or text that is no number, gives
            // false without a message.
            Answer(body, Unowned([callback](const std::string& liked) { callback(ParseInt(liked) == 1); }));
        }));
}

}  // namespace selvarn
