#pragma once

#include "client/services/events/EventClaims.h"
#include "client/ui/Child.h"

namespace selvarn {

/// The tab of one event in the event screen.
class EventTab : public KUIBase {
public:
    using Callback = Action<int>;

    /// A tap hands the tab's place to the callback.
    void Init(Callback click);
    void UpdateView(int place, const Shared<EventModel>& event);
    void SetSelected(bool selected);
    void BtnClick();

private:
    Child<Text> titleText{this, "titleText"};
    Child<Text> tagText{this, "tagText"};
    Child<Node> selectImage{this, "selectImage"};
    Child<Image> imgRedPoint{this, "imgRedPoint"};
    Callback callback;
    int index = 0;
};

}  // namespace selvarn
