#pragma once

#include <array>

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

/// Sells scrolls ("Reel"), one or ten at a time. In the region CN the goods are small stamina potions, and the scrolls
/// come with them as a gift.
class ReelBuyUICtr : public KUIPanel {
public:
    static void Show();
    /// In gold leaves, less what the talents of the player's heroes take off.
    static int GetPrice(int count);

    void Init() override;
    void Enter(const PanelArgs& args) override;
    void UpdatePanel() override;

    void BuyInfo(int option);

private:
    void ShowPotions();

    /// By option.
    static constexpr std::array<int, 2> nums = {1, 10};
    std::array<int, 2> price = {};

    Child<Text> texDesc{this, "texDesc"};
    Child<Text> tex1{this, "tex1"};
    Child<Text> tex2{this, "tex2"};
    Child<Text> texDiammon1{this, "texDiammon1"};
    Child<Text> texDiammon2{this, "texDiammon2"};
    /// The player's gold leaves.
    Child<Text> texReelCount{this, "texReelCount"};
};

}  // namespace selvarn
