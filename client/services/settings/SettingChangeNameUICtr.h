#pragma once

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class Json;

/// Renames the player, for diamonds.
class SettingChangeNameUICtr : public KUIPanel {
public:
    /// The server takes the same without a push, so the client subtracts it itself.
    static constexpr int price = 100;

    void Init() override;
    void Enter(const PanelArgs& args) override;
    void BtnChangeClick();

private:
    void CallBackChange(const Json& body);

    Ref<InputField> input;
    Child<Text> texPrice{this, "texPrice"};
};

}  // namespace selvarn
