/*
 * Filters the events by the server's clock, so that callers get only running ones. The getters
 * pass their member through IfRunning, which turns an absent, future or ended event into null, and
 * GetEvents gathers their results into one list.
 */
#include "client/net/records/EventsModel.h"

#include <algorithm>

#include "client/core/KApp.h"

namespace selvarn {
namespace {

constexpr int kSignInDays = 7;

template <class Kind>
Shared<Kind> IfRunning(const Shared<Kind>& event) {
    return event && event->IsRunningAt(KApp::GetNowTimeLong()) ? event : nullptr;
}

}  // namespace

bool EventModel::IsRunningAt(std::int64_t now) const { return BeginTime <= now && now <= EndTime; }

std::vector<Shared<EventPictureModel>> EventsModel::GetPicture() const {
    // Works on a copy, because erasing from Picture itself would lose the notices that start
    // later.
    auto running = Picture;
    std::erase_if(running, [](const auto& notice) { return !IfRunning(notice); });
    return running;
}

Shared<EventSignInModel> EventsModel::GetSignIn() const {
    // Seven entries of 1 hide the event even before its EndTime; with six it still shows.
    if (SignIn && std::ranges::count(SignIn->Status, 1) >= kSignInDays) return nullptr;
    return IfRunning(SignIn);
}

Shared<EventTotalTopUpModel> EventsModel::GetTotalTopUp() const { return IfRunning(TotalTopUp); }

Shared<EventTotalConsumeModel> EventsModel::GetTotalConsume() const { return IfRunning(TotalConsume); }

Shared<EventGiftPacksModel> EventsModel::GetGiftPacks() const { return IfRunning(GiftPacks); }

Shared<EventHeroExchangeModel> EventsModel::GetHeroExchange() const { return IfRunning(HeroExchange); }

std::vector<Shared<EventModel>> EventsModel::GetEvents() const {
    const auto notices = GetPicture();
    std::vector<Shared<EventModel>> events(notices.begin(), notices.end());
    events.insert(events.end(), {GetSignIn(), GetTotalTopUp(), GetTotalConsume(), GetGiftPacks(), GetHeroExchange()});
    // The getters give null for whatever is not running, so without this step callers would meet
    // null entries.
    std::erase(events, nullptr);
    return events;
}

}  // namespace selvarn
