#pragma once

#include "client/ui/Child.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class TplDreamlandEvent;

/// One of a dreamland's goals: how far the player has come, and the points that it is worth.
class EvenItemtUICtr : public KUIBase {
public:
    void Init();
    void UpdateInfo(Shared<TplDreamlandEvent> goal);
    void HideInfo();

private:
    Child<Text> texName{this, "texName"};
    Child<Text> texPoint{this, "texPoint"};
    Shared<TplDreamlandEvent> tpl;
};

}  // namespace selvarn
