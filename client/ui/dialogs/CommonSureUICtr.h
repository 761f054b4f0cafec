#pragma once

#include <string>

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

/// The confirmation dialog: a message and up to two buttons. It stays above popups that open later.
class CommonSureUICtr : public KUIPanel {
public:
    /// One showing. A button with an empty label is hidden; one with `closeSelf` closes the dialog before its action.
    struct CommonInfo {
        std::string info;
        std::string oneInfo;
        Action<> delOne;
        bool closeSelf1 = true;
        std::string twoInfo;
        Action<> delTwo;
        bool closeSelf2 = true;
    };

    /// Replaces what the dialog is showing. Empty when it cannot be opened.
    static Ref<CommonSureUICtr> ShowInfo(CommonInfo shown);
    /// The same with no more than one button.
    static Ref<CommonSureUICtr> ShowInfo(std::string text, std::string btnOneDes = {}, Action<> delOne = {});

    void Init() override;
    void Enter(const PanelArgs& args) override;

    /// Until the next showing, a tap beside the buttons no longer closes the dialog.
    void SetNoClick();
    // Until the next showing, the answer looks like one that can't be undone: it ends a run, or melts a piece.
    void WarnOfOne();
    void WarnOfTwo();

    void BtnOneClick();
    void BtnTwoClick();

private:
    struct Look {
        Shared<Sprite> ground;
        Color words;
    };

    static Look LookOf(const Ref<Button>& button);
    static void Dress(const Ref<Button>& button, const Look& look);
    static Look WarningLook();
    void Answer(bool close, Action<> action);

    Ref<Image> imgSelf;  // Covers the screen.
    Child<Text> texInfo{this, "texInfo"};
    Child<Text> texOne{this, "TexOne"};
    Child<Text> texTwo{this, "TexTwo"};
    Child<Node> answers{this, "answers"};
    Ref<Button> btnOne;
    Ref<Button> btnTwo;
    Look lookOne, lookTwo;  // Without a warning.
    float xTwo = 0;         // Where the first button stands when there are two.
    CommonInfo info;
};

}  // namespace selvarn
