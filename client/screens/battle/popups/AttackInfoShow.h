#pragma once

#include "client/screens/battle/fighters/Intent.h"
#include "client/ui/KUIBase.h"

namespace selvarn {

/// A row that says in words what one kind of intent means.
class AttackInfoShow : public KUIBase {
public:
    void Init();
    void ShowInfo(Intent::Kind kind, int value);
    void Hide();

private:
    Ref<Image> imgInfo;
    Ref<Text> texInfo;
    Ref<Text> texNum;
};

}  // namespace selvarn
