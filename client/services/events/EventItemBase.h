#pragma once

#include <string>

#include "client/services/events/EventClaims.h"
#include "client/tables/ServiceEnums.h"
#include "client/ui/Child.h"

namespace selvarn {

class Button;

/// An entry of a time-limited event: one of its days, targets, packs or heroes. Its button claims, buys or exchanges
/// that. The server decides, and its reply redraws the screen.
class EventItemBase : public KUIBase {
public:
    virtual void Init();
    /// `place` is the entry's, from 0. Does nothing more for a kind of event that has other entries.
    virtual void UpdateView(int place, Shared<EventModel> eventModel);
    void GetBtnClick();

protected:
    /// For what costs nothing.
    void ShowClaim(ClaimState state);
    /// An empty price hides its icon too.
    void UpdateGetBtn(ClaimState state, std::string text, std::string price = {});

    Child<Text> getText{this, "getText"};
    Child<Text> iconNumText{this, "iconNumText"};
    Child<Node> iconLayout{this, "iconLayout"};
    Ref<Button> getBtn;
    ClaimState status = ClaimState::NotReached;
    int index = 0;
    eEventType eventType = eEventType::None;
};

}  // namespace selvarn
