#pragma once

#include "client/screens/tutorial/GuideUICommon.h"

namespace selvarn {

/// A text on a dark screen, which comes and goes by itself.
class GuideSixUICtr : public GuideUICommon {
public:
    /// The overlay's mask, which fades with the text. Before `Init`.
    void SetMask(const Ref<Image>& mask);
    void Show(const Shared<TplTutorial>& step, const Ref<Node>& target) override;
    void Hide() override;

private:
    Routine Tell(std::string content);

    Child<Text> texInfo{this, "texInfo"};
    Ref<Image> imgMask;
};

}  // namespace selvarn
