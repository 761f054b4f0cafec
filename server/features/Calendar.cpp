#include <random>

#include "client/net/KNetName.h"
#include "client/services/ServiceEnums.h"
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

/// The kinds of which there is one event each, under the name of the kind.
constexpr eEventType kSingleEvents[] = {eEventType::SignIn, eEventType::TotalTopUp, eEventType::TotalConsume,
                                        eEventType::GiftPacks, eEventType::HeroExchange};

/// The client expects every kind of event, with its type. One that the record lacks is sent as long over.
void TellEvents(Request& request) {
    const Json& stored = request.GetPlayer().ServerConfig["Events"];
    Json events = Json::Object({{"Picture", stored["Picture"].IsNull() ? Json::Array() : stored["Picture"]}});
    for (const eEventType type : kSingleEvents) {
        const std::string name = EnumName(type);
        events.Set(name, stored[name].IsNull() ? Json::Object({{"Type", ToInt(type)}}) : stored[name]);
    }
    request.Send(CallBack::GetEventsRes, Json::Object({{"Events", events}}));
}

}  // namespace

void AddCalendarRoutes(Routes& routes) {
    routes.On(Require::GetDailyDreamlandReq, TellDailyDreamland);
    routes.On(Require::GetEventsReq, TellEvents);
}

}  // namespace selvarn::server
