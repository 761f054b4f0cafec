#pragma once

#include "client/ui/Child.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class JsonMailModel;

/// One mail in the list of the mail box.
class EmailItemUICtr : public KUIBase {
public:
    using Callback = Action<Shared<JsonMailModel>>;

    /// A tap hands the row's mail to the callback.
    void Init(Callback click);
    void ShowInfo(Shared<JsonMailModel> mail, bool chosen);
    void BtnClick();

private:
    Child<Text> texTitle{this, "TexTitle"};
    Child<Text> texTimer{this, "TexTimer"};
    Child<Node> goChosen{this, "goChosen"};
    Callback del;
    Shared<JsonMailModel> model;
};

}  // namespace selvarn
