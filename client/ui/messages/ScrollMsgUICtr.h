#pragma once

#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

/// The marquee: the server's rolling message crosses a banner twice, and the panel hides itself.
class ScrollMsgUICtr : public KUIPanel {
public:
    /// Opens it when the account has a rolling message whose time has come and not passed.
    static void ShowScrollMsg();

    void Init() override;
    /// Takes the `RollingMsgModel`.
    void Enter(const PanelArgs& args) override;

private:
    Ref<Text> text;
    Ref<Image> banner;
    Tween se;
};

}  // namespace selvarn
