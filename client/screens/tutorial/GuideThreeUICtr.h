#pragma once

#include "client/screens/tutorial/GuideUICommon.h"

namespace selvarn {

/// A text box near the target, perhaps with a picture. A tap on the target ends the step. So does the leave button,
/// where the step has one, or a tap anywhere when there is no text.
class GuideThreeUICtr : public GuideUICommon {
public:
    void Show(const Shared<TplTutorial>& step, const Ref<Node>& target) override;
    void QuickShow() override;
    void RealInit() override;

private:
    Child<Node> goImage{this, "goImage"};
    Child<Node> rectParent{this, "typeParent"};
    Child<Text> texContent{this, "texContent"};
    Child<Node> btnLeave{this, "btnLeave"};
    /// Where the box is when the step doesn't say.
    Vec2 restingPlace;
};

}  // namespace selvarn
