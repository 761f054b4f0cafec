#include "server/features/Features.h"
#include "server/rules/Ledger.h"
#include "server/rules/NewPlayer.h"
#include "server/rules/TutorialGifts.h"

namespace selvarn::server {
namespace {

constexpr int kCompletionReward = -1;
constexpr int kCompletionLeaves = 100;
/// What the client asks for a ticket that it has no number for.
constexpr int kNoReward = 0;
/// Rewards 1 to 5 are the goods from 3001 on, each of which opens a building or a shop's tab.
constexpr int kPassRewards = 5;
constexpr int kPassOffset = 3000;

/// The text is the client's own: the server only hands it back with the next login.
void SetGuide(Request& request) {
    auto text = request.body.Get<std::string>("GuideInfo");
    // An empty text would begin the tutorial anew.
    if (text.empty()) throw Refusal("引导记录有误");
    Player& player = request.GetPlayer();
    // The earlier state too, since an account may have begun with the tutorial behind it.
    NoteTutorialStage(player);
    player.Guide = std::move(text);
    NoteTutorialStage(player);
    request.Confirm(CallBack::SetGuideRes);
}

/// The client asks for some of them more than once, so a repeat gives nothing and is no error.
void GetGuideReward(Request& request) {
    const int rewardId = request.body.Get<int>("RewardId");
    Ledger ledger(request);
    if (rewardId == kCompletionReward) {
        if (std::exchange(request.GetPlayer().GuideReward, 1) == 0) ledger.Grant({{kGoldLeaves, kCompletionLeaves}});
        CompleteCollection(request);
    } else if (rewardId >= 1 && rewardId <= kPassRewards) {
        if (ledger.Count(kPassOffset + rewardId) == 0) ledger.Grant({{kPassOffset + rewardId, 1}});
    } else if (rewardId != kNoReward) {
        throw Refusal("没有这个奖励");
    }
    request.Confirm(CallBack::GetGuideRewardRes);
}

/// The next teaching battle of the dreamland has been won for the first time. Each opens at a step of the ladder.
void EndTeaching(Request& request) {
    Player& player = request.GetPlayer();
    const int dreamlandId = request.body.Get<int>("DreamlandId");
    const auto dreamland = player.Dreamlands.find(dreamlandId);
    if (dreamland == player.Dreamlands.end() || dreamlandId > std::ssize(player.Teaching))
        throw Refusal("没有这个幻境");

    int& wins = player.Teaching[dreamlandId - 1];
    int place = 0;
    for (const Json& battle : request.tables.GetAll("tutorial_event")) {
        if (battle.GetOr("dreamland", 0) != dreamlandId || place++ != wins) continue;
        if (dreamland->second.Progress <= battle.GetOr("progress", 0)) break;
        ++wins;
        Ledger(request).Award(ReadGoods(battle["rewards"]));
        return request.Send(CallBack::TeachingEndRes, Json::Object({{"TeachingProgress", player.Teaching}}));
    }
    throw Refusal("没有可以完成的教学");
}

}  // namespace

void AddTutorialRoutes(Routes& routes) {
    routes.On(Require::SetGuideReq, SetGuide);
    routes.On(Require::GetGuideRewardReq, GetGuideReward);
    routes.On(Require::TeachingEndReq, EndTeaching);
    // Nothing is kept of a defeat.
    routes.On(Require::TutorialDefeatReq, [](Request&) {});
}

}  // namespace selvarn::server
