/*
 * Turns the planned events into dated rounds in the player's record and keeps what he has done in
 * them. Every entry point renews the event it needs before using it, so a round that has passed
 * gives way to the current one without any timer. Claims and counts move along while the round is
 * the same and start from zero in a new one. Announcing renews all events at once and notes the
 * time.
 */
#include "server/rules/TimedEvents.h"

#include <algorithm>

#include "server/Request.h"
#include "server/rules/Counters.h"
#include "server/rules/Day.h"

namespace selvarn::server {
namespace {

template <class Kind>
Kind MakeRound(const Planned<Kind>& plan, std::int64_t now) {
    Kind event = plan;
    // A plan without a start date runs anew each calendar month.
    const bool isMonthly = plan.from.empty();
    event.BeginTime = isMonthly ? GetMonthStart(now) : GetDayStart(plan.from);
    // The end is the last second that still belongs to the round, hence the start of the following
    // day or month less 1.
    event.EndTime = (isMonthly ? GetMonthStart(now, 1) : GetDayStart(plan.until, 1)) - 1;
    return event;
}

/// The lengths differ when the content has changed meanwhile.
void TakeOver(std::vector<int>& counts, const std::vector<int>& earlier) {
    std::copy_n(earlier.begin(), std::min(counts.size(), earlier.size()), counts.begin());
}

// What a player has done in a round, beside his claims.

void TakeOverCounts(Event&, const Event&) {}
void TakeOverCounts(TopUpEvent& event, const TopUpEvent& earlier) { event.Total = earlier.Total; }
void TakeOverCounts(SpendingEvent& event, const SpendingEvent& earlier) { TakeOver(event.Consume, earlier.Consume); }

// Builds the round afresh from the plan, so changed content takes effect at once, and then carries
// over the player's part. A plan of length 0 leaves an empty event.
template <class Kind>
void Renew(Kind& event, const Planned<Kind>& plan, std::int64_t now) {
    Kind next = plan.GetLength() == 0 ? Kind() : MakeRound(plan, now);
    next.Status.assign(next.GetLength(), 0);
    // Only kinds that have a Consume list get one counter per entry; for the others this line is
    // not compiled.
    if constexpr (requires { next.Consume; }) next.Consume.assign(next.GetLength(), 0);
    // Each account signs in for its first seven days, and never again.
    if (next.BeginTime == event.BeginTime || next.Type == eEventType::SignIn) {
        TakeOver(next.Status, event.Status);
        TakeOverCounts(next, event);
    }
    // Comes last, as the old event is read until here.
    event = std::move(next);
}

}  // namespace

void AnnounceEvents(const Context& context, Player& player) {
    const EventCalendar& plan = context.events;
    auto& [events, told] = player.ServerConfig;
    // Notices are rebuilt each time, with nothing carried over from the old ones.
    events.Picture.clear();
    for (const auto& notice : plan.Picture) {
        events.Picture.push_back(MakeRound(notice, context.now));
        // The menu offers the events for as long as the client knows of one, and a month may end before it asks again.
        if (notice.from.empty()) events.Picture.push_back(MakeRound(notice, GetMonthStart(context.now, 1)));
    }
    Renew(events.SignIn, plan.SignIn, context.now);
    Renew(events.TotalTopUp, plan.TotalTopUp, context.now);
    Renew(events.TotalConsume, plan.TotalConsume, context.now);
    Renew(events.GiftPacks, plan.GiftPacks, context.now);
    Renew(events.HeroExchange, plan.HeroExchange, context.now);
    told = context.now;
}

void CountTopUp(const Context& context, Player& player, int leaves) {
    TopUpEvent& event = player.ServerConfig.Events.TotalTopUp;
    // Renewed before counting, or the first top-up of a new month would go to the old round.
    Renew(event, context.events.TotalTopUp, context.now);
    if (event.IsRunningAt(context.now)) Raise(event.Total, leaves);
}

void CountSpending(const Context& context, Player& player, Stack spent) {
    SpendingEvent& event = player.ServerConfig.Events.TotalConsume;
    Renew(event, context.events.TotalConsume, context.now);
    if (!event.IsRunningAt(context.now)) return;
    for (std::size_t i = 0; i < event.Targets.size(); ++i) {
        // Consume runs parallel to Targets. Several targets may name the same item, and each of
        // them then counts the full amount.
        if (event.Targets[i].Tid == spent.Tid) Raise(event.Consume[i], spent.Num);
    }
}

bool IsHeroExchangeOn(const Context& context, Player& player) {
    HeroExchange& event = player.ServerConfig.Events.HeroExchange;
    // Renewing writes to the record, which is why a mere question needs a player that can be
    // changed.
    Renew(event, context.events.HeroExchange, context.now);
    return event.IsRunningAt(context.now);
}

}  // namespace selvarn::server
