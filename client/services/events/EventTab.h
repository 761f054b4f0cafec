#pragma once

#include "client/ui/Child.h"

namespace selvarn {

class EventModel;

/// The tab of one event in the event screen.
class EventTab : public KUIBase {
public:
    using Callback = Action<int>;

    /// A tap hands the tab's place to the callback.
    void Init(Callback click);
    void UpdateView(int place, const EventModel& event);
    void SetSelected(bool selected);
    void BtnClick();

private:
    Child<Text> titleText{this, "titleText"};
    Child<Text> tagText{this, "tagText"};
    Child<Node> selectImage{this, "selectImage"};
    Callback callback;
    int index = 0;
};

}  // namespace selvarn
