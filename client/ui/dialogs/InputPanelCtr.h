#pragma once

#include <string>

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

/// Asks the player for one line of text. The callback decides whether the panel closes.
class InputPanelCtr : public KUIPanel {
public:
    using Callback = Action<const std::string&>;

    static void Show(std::string placeholder, Callback callback);

    void Init() override;
    void Enter(const PanelArgs& args) override;
    void ConfirmBtnClick();

private:
    Ref<InputField> input;
    Child<Text> placeholder{this, "placeholder"};
    Child<Text> confirmText{this, "confirmText"};
    Callback callback;
};

}  // namespace selvarn
