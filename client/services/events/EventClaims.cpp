/*
 * Works out whether an entry of an event is claimed, ready or out of reach, and from that whether
 * the event deserves a red dot. Each GetClaimState overload supplies its own condition, and
 * HasClaim tries the four kinds in turn until one has an available entry. Nothing is cached: the
 * answers follow the event, the clock and the player's bag at the time of the call.
 */
#include "client/services/events/EventClaims.h"

#include <cmath>

#include "client/core/KApp.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/EventsModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "engine/base/Lists.h"

namespace selvarn {
namespace {

constexpr double kDaySeconds = 24 * 60 * 60;

/// A day opens at each midnight since the account was made, whenever the event itself began. That day's own midnight
/// lies before the account's time.
int CountOpenDays() {
    // For an account made at 10:00, that day's midnight gives -10 hours, which rounds up to 0
    // days, so 1 day is open. The next midnight gives 14 hours, which rounds up to 1, so 2 are
    // open.
    const auto age = static_cast<double>(KApp::GetZeroTimeLong() - GamePlayerMng::Instance().model->CreateTime);
    return static_cast<int>(std::ceil(age / kDaySeconds)) + 1;
}

template <class Event>
ClaimState GetStateIf(bool isReached, const Event& event, int place) {
    // Checked first, so a claimed entry stays Done even if its condition no longer holds.
    if (event.Status.at(place) == 1) return ClaimState::Done;
    return isReached ? ClaimState::Available : ClaimState::NotReached;
}

template <class Event>
bool IsPaidFor(const Event&, int) {
    return true;
}
// Being no template, this overload wins over the general one for hero exchanges.
bool IsPaidFor(const EventHeroExchangeModel& event, int place) {
    return GamePlayerMng::Instance().bag.GetGoodNum(kDollId) >= event.Prices.at(place);
}

template <class Event>
bool HasClaimIn(const Shared<Event>& event) {
    // HasClaim casts one event to every kind, and a cast that does not fit ends here.
    if (!event) return false;
    for (int place = 0; place < std::ssize(event->Status); ++place) {
        if (GetClaimState(*event, place) == ClaimState::Available && IsPaidFor(*event, place)) return true;
    }
    return false;
}

}  // namespace

ClaimState GetClaimState(const EventSignInModel& event, int place) {
    return GetStateIf(place < CountOpenDays(), event, place);
}

ClaimState GetClaimState(const EventTotalTopUpModel& event, int place) {
    return GetStateIf(event.Total >= event.Targets.at(place), event, place);
}

ClaimState GetClaimState(const EventTotalConsumeModel& event, int place) {
    return GetStateIf(event.Consume.at(place) >= event.Targets.at(place)->Num, event, place);
}

ClaimState GetClaimState(const EventHeroExchangeModel& event, int place) {
    // In the region CN, a player exchanges only one hero of an event.
    const bool isUsedUp = KApp::IsRegionType(eRegionType::CN) && Contains(event.Status, 1);
    // With Status {0, 1, 0}, all three places are Done in CN, while elsewhere just place 1 is.
    return isUsedUp || event.Status.at(place) == 1 ? ClaimState::Done : ClaimState::Available;
}

bool HasClaim(const Shared<EventModel>& event) {
    if (KApp::IsGameType(eGameType::Version)) return false;
    return HasClaimIn(event.As<EventSignInModel>()) || HasClaimIn(event.As<EventTotalTopUpModel>()) ||
           HasClaimIn(event.As<EventTotalConsumeModel>()) || HasClaimIn(event.As<EventHeroExchangeModel>());
}

}  // namespace selvarn
