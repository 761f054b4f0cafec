#pragma once

#include <vector>

#include "client/services/events/EventItemBase.h"
#include "client/ui/lists/RowList.h"

namespace selvarn {

class EventGiftPacksModel;
class EventSignInModel;
class EventTotalTopUpModel;
class GoodUICtr;
class JsonItemModel;

/// An entry with a row of goods: a day of the sign-in, a target of the top-ups, or a gift pack.
class EventItemBanner : public EventItemBase {
public:
    void Init() override;
    void UpdateView(int place, Shared<EventModel> eventModel) override;

private:
    void UpdateSignIn(const EventSignInModel& event);
    void UpdateTotalTopUp(const EventTotalTopUpModel& event);
    void UpdateGiftPacks(const EventGiftPacksModel& event);
    void UpdateItems(const std::vector<Shared<JsonItemModel>>& goods);

    Child<Text> descText{this, "descText"};
    RowList<GoodUICtr> bannerTra;
};

}  // namespace selvarn
