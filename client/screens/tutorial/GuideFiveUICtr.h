#pragma once

#include "client/screens/tutorial/GuideUICommon.h"
#include "engine/tween/Tween.h"

namespace selvarn {

class KTexsCtr;
class Sprite;

/// A hand that shows how to drag the target upwards. Only such a drag ends the step.
class GuideFiveUICtr : public GuideUICommon {
public:
    void Show(const Shared<TplTutorial>& step, const Ref<Node>& target) override;
    void Hide() override;
    void RealInit() override;

private:
    Child<Image> goUp{this, "imgUp"};
    std::vector<Shared<Sprite>> allSpr;
    Ref<KTexsCtr> animCtr;
    Tween tw;
};

}  // namespace selvarn
