#pragma once

#include "client/services/events/EventItemBase.h"
#include "client/widgets/GoodsRow.h"

namespace selvarn {

class EventGiftPacksModel;
class EventSignInModel;
class EventTotalTopUpModel;

/// An entry with a row of goods: a day of the sign-in, a target of the top-ups, or a gift pack.
class EventItemBanner : public EventItemBase {
public:
    void Init() override;
    void UpdateView(int place, Shared<EventModel> eventModel) override;

private:
    void UpdateSignIn(const EventSignInModel& event);
    void UpdateTotalTopUp(const EventTotalTopUpModel& event);
    void UpdateGiftPacks(const EventGiftPacksModel& event);

    Child<Text> descText{this, "descText"};
    GoodsRow bannerTra;
};

}  // namespace selvarn
