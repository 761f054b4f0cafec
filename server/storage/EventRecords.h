#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <vector>

#include "client/tables/ServiceEnums.h"
#include "server/storage/Possessions.h"

// The time-limited events under the keys that the client reads, with what one player has done in each. The lists of one
// event are parallel: they have an entry for each day, target, pack or hero.

namespace selvarn::server {

using Rewards = std::vector<std::vector<Stack>>;

struct Event {
    Event() = default;
    explicit Event(eEventType type) : Type(type) {}

    /// Both ends count.
    bool IsRunningAt(std::int64_t now) const { return BeginTime <= now && now <= EndTime; }

    eEventType Type = eEventType::Picture;
    std::string Title;
    /// The label of its tab: 1 notice, 2 time-limited, 3 new.
    int Tag = 2;
    std::int64_t BeginTime = 0;
    std::int64_t EndTime = 0;
    SELVARN_JSON(Type, Title, Tag, BeginTime, EndTime);
};

/// A notice, with a page that its button opens.
struct PictureEvent : Event {
    std::string RedirectUrl;
    SELVARN_JSON_DERIVED(Event, RedirectUrl);
};

/// An event with entries to claim, buy or exchange.
struct ClaimEvent : Event {
    using Event::Event;

    /// 1 once that entry is done.
    std::vector<int> Status;
    SELVARN_JSON_DERIVED(Event, Status);
};

struct SignInEvent : ClaimEvent {
    SignInEvent() : ClaimEvent(eEventType::SignIn) {}
    std::size_t GetLength() const { return Awards.size(); }

    Rewards Awards;
    SELVARN_JSON_DERIVED(ClaimEvent, Awards);
};

struct TopUpEvent : ClaimEvent {
    TopUpEvent() : ClaimEvent(eEventType::TotalTopUp) {}
    std::size_t GetLength() const { return Awards.size(); }

    /// In gold leaves.
    int Total = 0;
    std::vector<int> Targets;
    Rewards Awards;
    SELVARN_JSON_DERIVED(ClaimEvent, Total, Targets, Awards);
};

struct SpendingEvent : ClaimEvent {
    SpendingEvent() : ClaimEvent(eEventType::TotalConsume) {}
    std::size_t GetLength() const { return Awards.size(); }

    /// How much of each target has been spent.
    std::vector<int> Consume;
    std::vector<Stack> Targets;
    Rewards Awards;
    SELVARN_JSON_DERIVED(ClaimEvent, Consume, Targets, Awards);
};

struct PackSale : ClaimEvent {
    struct Pack {
        std::string Name;
        /// In gold leaves.
        int Price = 0;
        std::vector<Stack> Items;
        SELVARN_JSON(Name, Price, Items);
    };

    PackSale() : ClaimEvent(eEventType::GiftPacks) {}
    std::size_t GetLength() const { return GiftPacks.size(); }

    std::vector<Pack> GiftPacks;
    SELVARN_JSON_DERIVED(ClaimEvent, GiftPacks);
};

struct HeroExchange : ClaimEvent {
    HeroExchange() : ClaimEvent(eEventType::HeroExchange) {}
    std::size_t GetLength() const { return Heroes.size(); }

    std::vector<int> Heroes;
    /// In dolls.
    std::vector<int> Prices;
    SELVARN_JSON_DERIVED(ClaimEvent, Heroes, Prices);
};

/// The client expects every kind. One that has no dates is long over.
struct Events {
    std::vector<PictureEvent> Picture;
    SignInEvent SignIn;
    TopUpEvent TotalTopUp;
    SpendingEvent TotalConsume;
    PackSale GiftPacks;
    server::HeroExchange HeroExchange;
    SELVARN_JSON(Picture, SignIn, TotalTopUp, TotalConsume, GiftPacks, HeroExchange);
};

struct ServerConfig {
    server::Events Events;
    /// When the client last got them.
    std::int64_t EventsTold = 0;
    SELVARN_JSON(Events, EventsTold);
};

}  // namespace selvarn::server
