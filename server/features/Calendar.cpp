#include <random>

#include "client/net/KNetName.h"
#include "server/Routes.h"
#include "server/features/Features.h"
#include "server/rules/Day.h"

namespace selvarn::server {
namespace {

namespace Require = KNetName::Require;
namespace CallBack = KNetName::CallBack;

/// The same for every player. It fits the 31 bits that the client's generator takes.
std::int64_t SeedOf(std::int64_t day) {
    return static_cast<std::int64_t>(std::mt19937(static_cast<std::uint32_t>(day))() >> 1);
}

/// The player's open dreamlands take turns. A day's challenge stays as it is once it has been told.
void TellDailyDreamland(Request& request) {
    Player& player = request.GetPlayer();
    const std::int64_t today = DayOf(request.now);
    DailyChallenge& daily = player.DailyDreamland;
    if ((daily.DreamlandId == 0 || DayOf(daily.Last) != today) && !player.Dreamlands.empty()) {
        const auto turn = std::next(player.Dreamlands.begin(), today % std::ssize(player.Dreamlands));
        daily = {.DreamlandId = turn->first, .Seed = SeedOf(today), .Last = request.now};
    }
    request.Send(CallBack::GetDailyDreamlandRes, Json::Object({{"DailyDreamland", daily}}));
}

void TellEvents(Request& request) {
    const Json& events = request.GetPlayer().ServerConfig["Events"];
    request.Send(CallBack::GetEventsRes, Json::Object({{"Events", events.IsNull() ? Json::Object() : events}}));
}

}  // namespace

void AddCalendarRoutes(Routes& routes) {
    routes.On(Require::GetDailyDreamlandReq, TellDailyDreamland);
    routes.On(Require::GetEventsReq, TellEvents);
}

}  // namespace selvarn::server
