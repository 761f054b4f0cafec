#pragma once

#include "client/screens/battle/fighters/Intent.h"
#include "client/ui/Child.h"

namespace selvarn {

/// A row that says in words what one kind of intent means.
class AttackInfoShow : public KUIBase {
public:
    void Init();
    void ShowInfo(Intent::Kind kind, int value);
    void Hide();

private:
    Child<Image> imgInfo{this, "imgAtk"};
    Child<Text> texInfo{this, "texInfo"};
    Child<Text> texNum{this, "texNum"};
};

}  // namespace selvarn
