#pragma once

#include "client/screens/tutorial/GuideUICommon.h"

namespace selvarn {

class TplDialog;

/// A dialogue with up to three answers, each of which leads to another line or ends the step.
class GuideFourUICtr : public GuideUICommon {
public:
    void Show(const Shared<TplTutorial>& step, const Ref<Node>& target) override;
    /// Goes on from a line without answers.
    void QuickShow() override;
    void RealInit() override;

private:
    void UpdateDialog(int lineId);
    void ShowChoices();
    /// Goes on with that line, or ends the step with 0.
    void Choose(int result);

    Child<Node> btn1{this, "btn1"}, btn2{this, "btn2"}, btn3{this, "btn3"};
    Child<Text> tex1{this, "tex1"}, tex2{this, "tex2"}, tex3{this, "tex3"};
    Child<Text> texContent{this, "texContent"};
    Child<Image> imgUp{this, "imgUp"};
    Child<Image> imgAnim{this, "imgAnim"};
    Shared<TplDialog> dialog;
};

}  // namespace selvarn
