#pragma once

#include "client/ui/KUIBase.h"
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
    Ref<Text> texName;
    Ref<Text> texPoint;
    Shared<TplDreamlandEvent> tpl;
};

}  // namespace selvarn
