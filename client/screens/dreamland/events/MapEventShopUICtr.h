#pragma once

#include "client/screens/dreamland/events/MapEventUICtr.h"
#include "client/ui/Child.h"

namespace selvarn {

/// The travelling merchant: three cards, three foods and three pieces of equipment for the run's gold, each kind on a
/// tab. While the account lacks an admission ticket, that takes the place of the last card. A tab is named by the
/// effect of its goods. The stock lives on the cell, which may be visited again.
class MapEventShopUICtr : public MapEventUICtr {
public:
    void Init() override;
    Ref<Node> GetGoInfo() const override;
    Ref<Node> GetMoveGo() const override;
    void UpdateInfo(Shared<MapItemData> cell) override;
    bool IsShop() const override;
    /// Buys it.
    void SelectClick(eMapEventEffectType tab, Option option) override;

    /// These switch the tab, where the base's of the same names open pages.
    void BtnCardClick();
    void BtnFoodClick();
    void BtnEquipClick();
    void BtnNoClick();
    void ShowInfo(eMapEventEffectType tab);

    /// The share of its full price that a good costs, in whole tenths.
    static float GetScaleInfo(const Option& option);
    int GetShopPrice(const Option& option) const;
    /// Whether no ticket is on offer: the run has bought one, or the account has all three.
    static bool HaveRuChangJuan();

private:
    /// One of the two columns of tabs.
    struct TabSet {
        struct Tab {
            eMapEventEffectType kind;
            /// Its sprites' name, before "0" for chosen and "1" for not.
            std::string sprite;
            Ref<Image> face;
            Ref<Node> button;
        };

        Ref<Node> root;
        Ref<Image> highlight;
        std::vector<Tab> tabs;
    };

    /// The names of its nodes end in `suffix`.
    TabSet InitTabs(std::string_view root, const std::string& suffix, bool withEquip);
    /// The tutorial's runs have no equipment tab.
    void CheckShow();
    void UpdateWordInfo(eMapEventEffectType tab);

    void RollStock();
    /// After a reload the stock is rolled anew; this takes from it what had been sold.
    void RestoreSales(eMapEventEffectType tab);
    void CheckShopSpecial(eMapEventEffectType tab);
    void UpdateSelectItem(const Options& goods, eMapEventEffectType tab);
    int GetBasePrice(const Option& option) const;
    void FinishSale(eMapEventEffectType tab, const Option& option, const std::string& message);

    Child<Node> goInfo{this, "goInfo"};
    Child<Node> goMove{this, "goMove"};
    Child<Node> goSoldOut{this, "goSoldOut"};
    TabSet leftNormal;
    TabSet leftNoEquip;
    /// The goods of the open tab. They are the cell's own objects.
    Options listTempInfo;
};

}  // namespace selvarn
