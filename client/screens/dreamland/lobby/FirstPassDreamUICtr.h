#pragma once

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class GoodUICtr;
class JsonItemModel;

/// Presents one good over a spinning glow, such as the reward for passing a dreamland for the first time.
class FirstPassDreamUICtr : public KUIPanel {
public:
    /// `finish` runs when the popup closes, but only during a run.
    static void Show(Shared<JsonItemModel> item, Action<> finish);

    void Init() override;
    void Enter(const PanelArgs& args) override;
    void Exit() override;

private:
    Child<Image> imgGuang{this, "imgGuang"};
    Ref<GoodUICtr> goodui;
    Action<> delFinsh;
};

}  // namespace selvarn
