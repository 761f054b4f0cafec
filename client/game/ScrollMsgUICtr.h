#pragma once

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

struct RollingMsgModel;

/// The marquee: the server's rolling message crosses a banner twice, and the panel hides itself.
class ScrollMsgUICtr : public KUIPanel {
public:
    /// Opens it for a message, which may be none, whose time has come and not passed.
    static void ShowScrollMsg(const Shared<RollingMsgModel>& message);

    void Init() override;
    /// Takes the `RollingMsgModel`.
    void Enter(const PanelArgs& args) override;

    /// The room that the node's content would like, even right after it was set.
    static Vec2 GetPreferredSize(const Ref<Node>& obj);
    /// The same along one axis: 0 is the width, 1 the height.
    static float HandleSelfFittingAlongAxis(int axis, const Ref<Node>& obj);

private:
    Child<Text> text{this, "text"};
    Child<Image> banner{this, "banner"};
    Tween se;
};

}  // namespace selvarn
