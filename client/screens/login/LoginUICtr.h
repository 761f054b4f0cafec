#pragma once

#include "client/ui/Child.h"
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

    Child<Text> texVersion{this, "texResVersion"};
    Child<Text> texEnter{this, "texEnter"};
    Ref<KSkelNormalCtr> skelCtr;
    Child<Image> logo{this, "logo"};
};

}  // namespace selvarn
