#pragma once

#include "client/screens/tutorial/GuideUICommon.h"

namespace selvarn {

/// A line of text. A tap anywhere ends the step; without a text it ends at once.
class GuideOneUICtr : public GuideUICommon {
public:
    void Show(const Shared<TplTutorial>& step, const Ref<Node>& target) override;
    void QuickShow() override;
    void RealInit() override;

private:
    Child<Text> texContent{this, "texContent"};
    Child<Image> imgUp{this, "imgUp"};
    Child<Image> imgAnim{this, "imgAnim"};
};

}  // namespace selvarn
