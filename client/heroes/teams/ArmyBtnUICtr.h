#pragma once

#include "client/ui/Child.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class Sprite;

/// The button of one team on the team screen, with its leader's portrait.
class ArmyBtnUICtr : public KUIBase {
public:
    /// A tap hands `team` to `click`.
    void Init(int team, Action<int> click);
    void UpdateInfo(Shared<Sprite> portrait);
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
