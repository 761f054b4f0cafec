#pragma once

#include <vector>

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class GoodUICtr;
class TplGiftPack;

/// One gift pack of the store: what is in it, how it is delivered, and the button that buys it. The store hears the
/// replies.
class GiftPackUICtr : public KUIPanel {
public:
    static void PopUp(int giftPackId);
    /// Asks for the pack, in the way in which it is paid for.
    static void Buy(const TplGiftPack& pack);
    /// Asks for the gift of the first top-up, which takes a payment of any amount before.
    static void ClaimFirstTopUp();

    void Init() override;
    /// Takes the pack's id.
    void Enter(const PanelArgs& args) override;
    void UpdatePanel() override;

    void InitWithGiftPackId(int id);
    void BuyBtnClick();
    void ItemClick(Ref<GoodUICtr> item);

private:
    void ShowPrice();
    void ShowButton();
    void ShowGoods();
    /// For goods that are drawn at random.
    void ShowRandomGoods();
    void AddGood(int goodsId, int count, bool isDaily);
    std::string DescribeDelivery() const;

    Child<Text> title{this, "title"};
    Child<Text> desc{this, "desc"};
    Child<Text> price1{this, "price1"};
    Child<Text> price2{this, "price2"};
    Child<Image> diamond{this, "diamond"};
    Ref<Button> buyBtn;
    std::vector<Ref<GoodUICtr>> items;
    std::vector<Ref<Image>> everydayTags;
    std::size_t used = 0;
    Shared<TplGiftPack> giftPackData;
};

}  // namespace selvarn
