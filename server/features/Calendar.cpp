#include <random>

#include "engine/base/Lists.h"
#include "server/features/Features.h"
#include "server/rules/Counters.h"
#include "server/rules/Day.h"
#include "server/rules/Upkeep.h"

namespace selvarn::server {
namespace {

/// The same for every player. It fits the 31 bits that the client's generator takes.
std::int64_t SeedOf(std::int64_t day) {
    return static_cast<std::int64_t>(std::mt19937(static_cast<std::uint32_t>(day))() >> 1);
}

/// Those in which the player may take the challenge, or else all that are open.
std::vector<int> GetDailyCandidates(const Player& player) {
    std::vector<int> open, qualified;
    for (const auto& [id, dreamland] : player.Dreamlands) {
        open.push_back(id);
        if (dreamland.OffersDaily()) qualified.push_back(id);
    }
    return qualified.empty() ? open : qualified;
}

/// The candidates take turns. A day's challenge stays as it is, unless the player has qualified elsewhere since.
/// The client asks whenever it comes to the main menu.
void TellDailyDreamland(Request& request) {
    CatchUp(request);
    // The day may have begun in a run.
    TellStore(request);
    const std::vector<int> candidates = GetDailyCandidates(request.GetPlayer());
    const std::int64_t today = DayOf(request.now);
    DailyChallenge& daily = request.GetPlayer().DailyDreamland;
    const bool stands = DayOf(daily.Last) == today && (daily.Status != 0 || Contains(candidates, daily.DreamlandId));
    if (!stands && !candidates.empty()) {
        daily = {.DreamlandId = candidates[today % std::ssize(candidates)], .Seed = SeedOf(today), .Last = request.now};
    }
    request.Send(CallBack::GetDailyDreamlandRes, Json::Object({{"DailyDreamland", daily}}));
    // The menu's red dots show what the last run has earned.
    SendAchievements(request);
    SendBounties(request);
}

/// The client asks every minute, so midnight also comes for a player who stays where he is.
void TellTime(Request& request) {
    if (request.IsLoggedIn() && IsNewDay(request)) TellDailyDreamland(request);
    request.Send(CallBack::GetServerTimeRes, Json::Object({{"ServerTime", request.now}}));
}

}  // namespace

void AddCalendarRoutes(Routes& routes) {
    routes.On(Require::GetDailyDreamlandReq, TellDailyDreamland);
    routes.OnPublic(Require::GetServerTimeReq, TellTime);
}

}  // namespace selvarn::server
