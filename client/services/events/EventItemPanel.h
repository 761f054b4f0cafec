#pragma once

#include <vector>

#include "client/services/events/EventItemBase.h"

namespace selvarn {

class EventHeroExchangeModel;
class EventTotalConsumeModel;
class GoodUICtr;
class JsonItemModel;

/// An entry with a name and one good: something to spend, or a hero to exchange.
class EventItemPanel : public EventItemBase {
public:
    void Init() override;
    void UpdateView(int place, Shared<EventModel> eventModel) override;

private:
    void UpdateTotalConsume(const EventTotalConsumeModel& event);
    void UpdateHeroExchange(const EventHeroExchangeModel& event);
    /// Shows the first of the goods.
    void UpdateEvent(std::string name, const std::vector<Shared<JsonItemModel>>& goods, std::string desc);

    Child<Text> nameText{this, "nameText"};
    Child<Text> numText{this, "numText"};
    Ref<GoodUICtr> itemCtr;
};

}  // namespace selvarn
