#pragma once

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"
#include "client/widgets/GoodUICtr.h"

namespace selvarn {

class Json;

/// Shows the gift for a player's first top-up. Its button leads to the store, and claims the gift once he has paid.
class FirstTopUpUICtr : public KUIPanel {
public:
    static void Open();

    void Init() override;
    void Enter(const PanelArgs& args) override;
    void UpdatePanel() override;
    /// Closes when the gift has been claimed, whose answer was lost.
    void AccountReplaced() override;

    void TopUpClick();
    /// The goods come as pushes.
    void FirstChargeGiftRes(const Json& body);

private:
    Child<Image> effect{this, "effect"};
    Child<Text> topUpText{this, "topUpText"};
    Child<GoodUICtr> heroIcon{this, "heroIcon"};
    Child<GoodUICtr> itemIcon1{this, "itemIcon1"};
    Child<GoodUICtr> itemIcon2{this, "itemIcon2"};
};

}  // namespace selvarn
