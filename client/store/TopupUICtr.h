#pragma once

#include <array>

#include "client/store/TopupItemUICtr.h"
#include "client/ui/lists/RowList.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class Json;

/// The store of top-ups, gift packs, daily offers and skins. It keeps the account's purchases up to date whether or not
/// it is open.
class TopupUICtr : public KUIPanel {
public:
    static void Open(TopupTabType tab = TopupTabType::Topup);
    /// Tells the player that his gold leaves do not suffice, and offers the way to the store.
    static void CheckNoEnough();

    void Init() override;
    /// Takes the tab.
    void Enter(const PanelArgs& args) override;
    void UpdatePanel() override;

    void ChangeTapType(TopupTabType type);
    void UpdateRedPoints();

    void AppChargeRes(const Json& body);
    void TopUpRes(const Json& body);
    void ShopBuyRes(const Json& body);
    void GiftPackShopRes(const Json& body);
    void SpecialShopRes(const Json& body);
    void FirstChargeGiftRes(const Json& body);

private:
    static constexpr int kTabs = 4;

    void HideSkins();

    RowList<TopupItemUICtr> arrayUICtr;
    Child<Image> imgShader{this, "imgShader"};
    Child<Text> titleText{this, "titleText"};
    Child<Node> lake{this, "lake"};
    std::array<Ref<Button>, kTabs> tabBtns;
    std::array<Ref<Image>, kTabs> tabImages;
    std::array<Ref<Image>, kTabs> redPoints;
    TopupTabType currentType = TopupTabType::Topup;
};

}  // namespace selvarn
