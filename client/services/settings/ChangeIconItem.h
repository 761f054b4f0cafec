#pragma once

#include "client/ui/KUIBase.h"

namespace selvarn {

class Sprite;

/// One portrait that the player can choose.
class ChangeIconItem : public KUIBase {
public:
    /// A tap hands the hero's id to the callback.
    void Init(Action<int> callback);
    void Show(int id, Shared<Sprite> portrait);
    void Hide();
    void BtnInfoClick();

private:
    Ref<Button> btnInfo;
    Action<int> del;
    int heroId = 0;
};

}  // namespace selvarn
