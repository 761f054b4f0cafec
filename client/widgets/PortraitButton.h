#pragma once

#include "client/ui/Child.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class Sprite;

/// One of several places that a portrait may fill, of which one is chosen.
class PortraitButton : public KUIBase {
public:
    /// A tap hands `place` to `choose`. The place is empty at first.
    void Init(int place, Action<int> choose);
    void UpdateInfo(Shared<Sprite> portrait);
    /// For an empty place.
    void HideInfo();
    void ShowChosen(bool chosen);
    void BtnAddClick();

private:
    Child<Image> imgIcon{this, "ImgIcon"};
    Child<Node> goChosen{this, "goChosen"};
    int index = 0;
    Action<int> del;
};

}  // namespace selvarn
