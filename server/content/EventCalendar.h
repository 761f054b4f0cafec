#pragma once

#include <string>
#include <vector>

#include "server/storage/EventRecords.h"

namespace selvarn::server {

/// An event as the content file has it, and when it runs.
template <class Kind>
struct Planned : Kind {
    /// The first and the last day, such as "2027-01-31". Without them, it begins anew each month.
    std::string from;
    std::string until;
    SELVARN_JSON_DERIVED(Kind, from, until);
};

/// The events that the server holds: events.json. The keys are the kinds, and an event that is left out does not run.
struct EventCalendar {
    std::vector<Planned<PictureEvent>> Picture;
    Planned<SignInEvent> SignIn;
    Planned<TopUpEvent> TotalTopUp;
    Planned<SpendingEvent> TotalConsume;
    Planned<PackSale> GiftPacks;
    Planned<server::HeroExchange> HeroExchange;
    SELVARN_JSON(Picture, SignIn, TotalTopUp, TotalConsume, GiftPacks, HeroExchange);
};

}  // namespace selvarn::server
