/*
 * Tells a player's achievements and pays the awards that their points unlock. The points are
 * recounted at each request and only compared, so fetching one award does not use them up for
 * another.
 */
#include "server/features/Features.h"
#include "server/rules/Counters.h"
#include "server/rules/Ledger.h"
#include "server/rules/Points.h"
#include "server/rules/Upkeep.h"

namespace selvarn::server {
namespace {

/// The client also asks as it opens the lobby.
void TellAchievements(Request& request) {
    CatchUp(request);
    SendAchievements(request);
}

void FetchAward(Request& request) {
    const int awardId = request.body.Get<int>("AwardId");
    const Json* award = request.tables.Find("achievement_awards", awardId);
    if (!award) throw Refusal("没有这份奖励");
    Player& player = request.GetPlayer();
    if (CountAchievementPoints(request.tables, player) < award->Get<int>("point")) throw Refusal("成就点不足");
    // Ids start at 1 and positions at 0, so award 3 has position 2. The row lookup above has
    // already turned down ids that the table lacks.
    Ledger::Claim(player.AchieveFetch, awardId - 1);
    request.Send(CallBack::FetchAchieveAwardRes, Json::Object({{"Result", 1}}));
    Ledger(request).Award(ReadGoods((*award)["awards"]));
}

}  // namespace

void AddAchievementRoutes(Routes& routes) {
    routes.On(Require::GetAchieveReq, TellAchievements);
    routes.On(Require::FetchAchieveAwardReq, FetchAward);
}

}  // namespace selvarn::server
