#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/net/records/JsonItemModel.h"
#include "client/tables/ServiceEnums.h"

// The time-limited events. The lists of one event are parallel, with an entry for each day, target, pack or hero, and
// a `Status` entry is 1 once that has been claimed or bought.

namespace selvarn {

/// What all events have. An event's class follows from the member that holds it, and its `Type` says the same.
class EventModel : public Object {
public:
    /// Both ends count.
    bool IsRunningAt(std::int64_t now) const;

    eEventType Type = eEventType::None;
    std::string Title;
    /// The label of its tab: 1 notice, 2 time-limited, 3 new.
    int Tag = 0;
    std::string ImageUrl;
    std::int64_t BeginTime = 0;
    std::int64_t EndTime = 0;
    SELVARN_JSON(Type, Title, Tag, ImageUrl, BeginTime, EndTime);
};

class EventPictureModel : public EventModel {
public:
    /// What its button opens.
    std::string RedirectUrl;
    SELVARN_JSON_DERIVED(EventModel, RedirectUrl);
};

class EventSignInModel : public EventModel {
public:
    std::int64_t LastTime = 0;
    std::vector<std::vector<Shared<JsonItemModel>>> Awards;
    std::vector<int> Status;
    SELVARN_JSON_DERIVED(EventModel, LastTime, Awards, Status);
};

class EventTotalTopUpModel : public EventModel {
public:
    /// The diamonds topped up since it began.
    int Total = 0;
    std::vector<int> Targets;
    std::vector<std::vector<Shared<JsonItemModel>>> Awards;
    std::vector<int> Status;
    SELVARN_JSON_DERIVED(EventModel, Total, Targets, Awards, Status);
};

class EventTotalConsumeModel : public EventModel {
public:
    /// How much of each target has been spent.
    std::vector<int> Consume;
    std::vector<Shared<JsonItemModel>> Targets;
    std::vector<std::vector<Shared<JsonItemModel>>> Awards;
    std::vector<int> Status;
    SELVARN_JSON_DERIVED(EventModel, Consume, Targets, Awards, Status);
};

/// A pack that can be bought once during its event.
class EventGiftPackModel : public Object {
public:
    std::string Name;
    int PriceType = 0;
    int Price = 0;
    std::vector<Shared<JsonItemModel>> Items;
    SELVARN_JSON(Name, PriceType, Price, Items);
};

class EventGiftPacksModel : public EventModel {
public:
    std::vector<Shared<EventGiftPackModel>> GiftPacks;
    std::vector<int> Status;
    SELVARN_JSON_DERIVED(EventModel, GiftPacks, Status);
};

class EventHeroExchangeModel : public EventModel {
public:
    /// Hero ids.
    std::vector<int> Heroes;
    std::vector<int> Prices;
    std::vector<int> Status;
    SELVARN_JSON_DERIVED(EventModel, Heroes, Prices, Status);
};

/// All events that the server has. Its operations give only those that are running by the server's clock.
class EventsModel : public Object {
public:
    std::vector<Shared<EventPictureModel>> GetPicture() const;
    /// It also ends once all seven days have been claimed.
    Shared<EventSignInModel> GetSignIn() const;
    Shared<EventTotalTopUpModel> GetTotalTopUp() const;
    Shared<EventTotalConsumeModel> GetTotalConsume() const;
    Shared<EventGiftPacksModel> GetGiftPacks() const;
    Shared<EventHeroExchangeModel> GetHeroExchange() const;
    /// In the order of the members.
    std::vector<Shared<EventModel>> GetEvents() const;

    std::vector<Shared<EventPictureModel>> Picture;
    Shared<EventSignInModel> SignIn;
    Shared<EventTotalTopUpModel> TotalTopUp;
    Shared<EventTotalConsumeModel> TotalConsume;
    Shared<EventGiftPacksModel> GiftPacks;
    Shared<EventHeroExchangeModel> HeroExchange;
    SELVARN_JSON(Picture, SignIn, TotalTopUp, TotalConsume, GiftPacks, HeroExchange);
};

}  // namespace selvarn
