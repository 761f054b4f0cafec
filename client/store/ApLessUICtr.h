#pragma once

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class IDreamData;
class Json;

/// Offers to refill the stamina, or robot mode's black fire ("HeiHuo"), for diamonds. The server sets the price and
/// pushes the refill. Its reply finds the popup closed, and runs the callback of the last opening.
class ApLessUICtr : public KUIPanel {
public:
    using Callback = Action<const Shared<IDreamData>&>;

    /// For stamina. `no` gets the run back when either button closes the popup, and `sure` once the server has
    /// confirmed a purchase. Either may be empty.
    static void Show(Shared<IDreamData> data, Callback sure, Callback no);
    /// For black fire. `finish` runs once the server has confirmed a purchase.
    static void Show(Action<> finish);
    /// The balance without which no request is sent.
    static int GetDiammonNum();

    void Init() override;
    /// Takes whether it is for black fire, and then the arguments of that `Show`.
    void Enter(const PanelArgs& args) override;
    void AccountReplaced() override;

    void BtnBuyClick();
    void BtnCancleClick();
    void BuyApRes(const Json& body);
    void BuyEnergyRes(const Json& body);

private:
    void UpdateApInfo(Shared<IDreamData> run);
    void UpdateBlackAp();

    Child<Text> texTitle{this, "texTitle"};
    Child<Text> texCon{this, "texInfo"};
    /// How to go on without buying.
    Child<Text> texHint{this, "texHint"};
    Child<Text> texOne{this, "TexOne"};
    Child<Text> texTwo{this, "TexTwo"};

    bool isBlackAp = false;
    Shared<IDreamData> data;
    Callback delSure;
    Callback delNo;
    Action<> delHeiHuo;
};

}  // namespace selvarn
