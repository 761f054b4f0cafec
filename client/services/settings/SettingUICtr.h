#pragma once

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class Toggle;

/// The settings: the player's name and portrait, the switches for sound, and the way out of the account.
class SettingUICtr : public KUIPanel {
public:
    void Init() override;
    void Enter(const PanelArgs& args) override;
    void UpdatePanel() override;

    void BtnMusicChange(bool on);
    void BtnEffectChange(bool on);
    void BtnChangeNameClick();
    void BtnChangeHeadClick();
    /// Asks for a gift code.
    void BtnRewardClick();
    /// Opens the announcement.
    void BtnConnectClick();
    /// Opens the SDK's account centre, or without the SDK logs out.
    void BtnExitClick();
    void BtnHelpClick();

private:
    void InitSomeInfo();
    void HideWhatIsNotOffered();

    Ref<Toggle> togMusic;
    Ref<Toggle> togEffect;
    Child<Image> imgHead{this, "imgHead"};
    Child<Text> texName{this, "texName"};
    Ref<Button> btnReward;
    Ref<Button> btnHelp;
    Ref<Button> btnExit;
    Ref<Button> btnActivity;
};

}  // namespace selvarn
