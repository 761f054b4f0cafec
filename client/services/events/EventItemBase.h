#pragma once

#include <string>

#include "client/services/ServiceEnums.h"
#include "client/ui/Child.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class Button;
class EventModel;

/// An entry of a time-limited event: one of its days, targets, packs or heroes. Its button claims, buys or exchanges
/// that. The server decides, and its reply redraws the screen.
class EventItemBase : public KUIBase {
public:
    enum class State { Done = -1, NotReached, Available };

    virtual void Init();
    /// `place` is the entry's, from 0. Does nothing more for a kind of event that has other entries.
    virtual void UpdateView(int place, Shared<EventModel> eventModel);
    void GetBtnClick();

protected:
    /// An empty price hides its icon too.
    void UpdateGetBtn(State state, std::string text, std::string price = {});

    Child<Text> getText{this, "getText"};
    Child<Text> iconNumText{this, "iconNumText"};
    Child<Node> iconLayout{this, "iconLayout"};
    Ref<Button> getBtn;
    State status = State::NotReached;
    int index = 0;
    eEventType eventType = eEventType::None;
};

}  // namespace selvarn
