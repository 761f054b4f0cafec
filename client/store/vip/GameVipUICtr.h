#pragma once

#include <vector>

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"
#include "engine/widgets/Slider.h"

namespace selvarn {

class GoodUICtr;
class TplVip;
class VipPowerItemUICtr;

/// The player's VIP level, which grows with what he has done. He can page through all levels, and take the gift of each
/// that he has reached.
class GameVipUICtr : public KUIPanel {
public:
    static void Open();

    void Init() override;
    void Enter(const PanelArgs& args) override;
    void AccountReplaced() override;

    /// Also turns back to the player's own level.
    void UpdateAllInfo();
    void UpdateBottomInfo();
    void UpdateGiftState();
    /// Shows the button that takes the gift, the marks of one that was taken, or neither: a `PlayerVip::VipGift`.
    void ShowOrHideGet(int state);
    void BtnPreClick();
    void BtnNextClick();
    void BtnGetClick();

    // These two refresh what the experience is reckoned from.
    void CallBackGetVipInfo(const Json& body);
    void CallBackGetAchieve(const Json& body);
    void CallBackFetchGift(const Json& body);

private:
    /// Its position in the table.
    int curSeeLevel = 0;
    /// The level whose gift was last asked for.
    int fetchedLevel = 0;
    std::vector<Shared<TplVip>> listVip;

    std::vector<Ref<VipPowerItemUICtr>> powerArray;
    std::vector<Ref<GoodUICtr>> giftsUICtr;
    Child<Text> texNowName{this, "TexVipName"};
    Child<Text> texProgram{this, "TexProgram"};
    Child<Slider> sliderExp{this, "SliderExp"};
    Child<Text> texBottomName{this, "TexName"};
    Child<Text> texDesc1{this, "Tex1"};
    Child<Text> texDesc2{this, "Tex2"};
    Ref<Button> btnGet;
    Child<Image> img1Get{this, "img1Geted"};
    Child<Image> img2Get{this, "img2Geted"};
};

}  // namespace selvarn
