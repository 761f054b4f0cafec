// Claims from the time-limited events. Each is answered with the event's whole status.

#include "server/features/Features.h"
#include "server/rules/Counters.h"
#include "server/rules/Day.h"
#include "server/rules/Ledger.h"
#include "server/rules/TimedEvents.h"

namespace selvarn::server {
namespace {

Events& EventsOf(Request& request) { return request.GetPlayer().ServerConfig.Events; }

/// Marks an entry of an event as claimed, and answers. Refuses when it was claimed before, or when the event has ended.
void Claim(Request& request, std::string_view reply, ClaimEvent& event, int index) {
    // Its next round may have begun since the client got this one.
    const bool isNews = event.BeginTime > request.GetPlayer().ServerConfig.EventsTold;
    if (isNews || !event.IsRunningAt(request.now)) throw Refusal("活动已结束");
    Ledger::Claim(event.Status, index);
    request.Send(reply, Json::Object({{"Status", event.Status}}));
}

void CheckReached(bool isReached) {
    if (!isReached) throw Refusal("尚无法领取");
}

void TellEvents(Request& request) {
    AnnounceEvents(request, request.GetPlayer());
    request.Send(CallBack::GetEventsRes, Json::Object({{"Events", EventsOf(request)}}));
}

/// Takes the goods by value, since the events that they may belong to are made anew.
void Trade(Request& request, const Goods& costs, Goods goods) {
    Ledger ledger(request);
    ledger.Charge(costs);
    // What was spent counts for another event, which the player may look at next.
    TellEvents(request);
    ledger.Award(goods);
}

/// Another of the seven days opens on each day since the account was made.
void ClaimDay(Request& request) {
    SignInEvent& event = EventsOf(request).SignIn;
    const int index = request.body.Get<int>("Day") - 1;
    Claim(request, CallBack::SignInRes, event, index);
    CheckReached(index <= DayOf(request.now) - DayOf(request.GetPlayer().CreateTime));
    Raise(request.GetPlayer(), Achievement::SignIns, 1);
    Ledger(request).Award(event.Awards[index]);
}

void ClaimForTopUp(Request& request) {
    TopUpEvent& event = EventsOf(request).TotalTopUp;
    const int index = request.body.Get<int>("Index");
    Claim(request, CallBack::GetTotalTopUpAwardRes, event, index);
    CheckReached(event.Total >= event.Targets[index]);
    Ledger(request).Award(event.Awards[index]);
}

void ClaimForSpending(Request& request) {
    SpendingEvent& event = EventsOf(request).TotalConsume;
    const int index = request.body.Get<int>("Index");
    Claim(request, CallBack::GetTotalConsumeAwardRes, event, index);
    CheckReached(event.Consume[index] >= event.Targets[index].Num);
    Ledger(request).Award(event.Awards[index]);
}

void BuyPack(Request& request) {
    PackSale& event = EventsOf(request).GiftPacks;
    const int index = request.body.Get<int>("GiftPackIndex");
    Claim(request, CallBack::BuyEventGiftPackRes, event, index);
    const PackSale::Pack& pack = event.GiftPacks[index];
    Trade(request, {{kGoldLeaves, pack.Price}}, pack.Items);
}

void ExchangeHero(Request& request) {
    HeroExchange& event = EventsOf(request).HeroExchange;
    const int index = request.body.Get<int>("Index");
    Claim(request, CallBack::GetHeroExchangeRes, event, index);
    Trade(request, {{kDoll, event.Prices[index]}}, {{event.Heroes[index] + kHeroOffset, 1}});
}

}  // namespace

void AddEventRoutes(Routes& routes) {
    routes.On(Require::GetEventsReq, TellEvents);
    routes.On(Require::SignInReq, ClaimDay);
    routes.On(Require::GetTotalTopUpAwardReq, ClaimForTopUp);
    routes.On(Require::GetTotalConsumeAwardReq, ClaimForSpending);
    routes.On(Require::BuyEventGiftPackReq, BuyPack);
    routes.On(Require::GetHeroExchangeReq, ExchangeHero);
}

}  // namespace selvarn::server
