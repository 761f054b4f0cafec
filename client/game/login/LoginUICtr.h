#pragma once

#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class KSkelNormalCtr;

/// The title screen. A tap anywhere opens the account and server panel over it.
class LoginUICtr : public KUIPanel {
public:
    void Init() override;
    void Enter(const PanelArgs& args) override;
    void BtnInputUserClick();

private:
    void ShowLogo(const std::string& sprite);

    Ref<Text> texVersion;
    Ref<Text> texEnter;
    Ref<KSkelNormalCtr> skelCtr;
    Ref<Image> logo;
};

}  // namespace selvarn
