#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "client/net/records/JsonMapModel.h"

// The shops, the draw board, gift packs and VIP gifts. A `RefreshTime` is when the shop's offers next change, in Unix
// seconds. A status is 1 once the row has been bought, and an `IsAdds` is 1 when an advert pays for it.

namespace selvarn {

/// One row of the card shop or the hero shop.
class JsonHeroShopItemModel : public Object {
public:
    Shared<JsonItemModel> BuyItem;
    /// What pays for it, as the shop screen has chosen; none for gold leaves.
    Shared<JsonItemModel> UseItem;
    int IsAdds = 0;
    int Status = 0;
    SELVARN_JSON(BuyItem, UseItem, IsAdds, Status);
};

class JsonCardShop : public Object {
public:
    std::vector<Shared<JsonHeroShopItemModel>> Cards;
    std::int64_t RefreshTime = 0;
    SELVARN_JSON(Cards, RefreshTime);
};

class JsonHeroShopModel : public Object {
public:
    std::vector<Shared<JsonHeroShopItemModel>> Heros;
    std::int64_t RefreshTime = 0;
    SELVARN_JSON(Heros, RefreshTime);
};

/// One row of the mystery shop, put together from the shop's lists.
class JsoMysteriousItemModel : public Object {
public:
    void UpdateInfo(Shared<JsonItemModel> goods, double discount, int newStatus, int advert);
    bool IsAdds() const;
    /// The factor on the price: the discount, and the share that the player's talents take off.
    float GetScaleInfo(float talentCut) const;
    /// In gold leaves, rounded down; 0 for an advert.
    int GetPrice(float talentCut) const;

    Shared<JsonItemModel> item;
    /// In tenths of the full price.
    double Discount = 0;
    int status = 0;
    int isAdds = 0;
};

/// Its four lists have one entry for each row.
class JsonMysteriousShop : public Object {
public:
    using Rows = std::vector<Shared<JsoMysteriousItemModel>>;

    /// Always the same rows, brought up to date from the lists. Throws when one of those is too short.
    const Rows& GetInfo();

    std::vector<Shared<JsonItemModel>> Info;
    std::vector<double> Discount;
    std::vector<int> Status;
    std::vector<int> IsAdds;
    std::int64_t RefreshTime = 0;
    SELVARN_JSON(Info, Discount, Status, IsAdds, RefreshTime);

private:
    std::optional<Rows> info;
};

class JsonMapShop : public Object {
public:
    std::vector<Shared<JsonMapModel>> Info;
    std::vector<int> Price;
    std::vector<int> Status;
    std::int64_t RefreshTime = 0;
    SELVARN_JSON(Info, Price, Status, RefreshTime);
};

/// The board of the hero draw.
class JsonDrawHeroInfoModel : public Object {
public:
    /// Not 0 for each cell that has been drawn.
    std::vector<int> Pos;
    /// The draws on this board. The one after the ninth is sure to be a fine hero.
    int Count = 0;
    int RefreshNum = 0;
    SELVARN_JSON(Pos, Count, RefreshNum);
};

/// The player's purchases of one gift pack.
class GiftPackModel : public Object {
public:
    int Type = 0;
    /// The purchases still open in this period. For the first pack, above 0 when its gift can be claimed.
    int Num = 0;
    int MaxNum = 0;
    /// The daily deliveries still to come.
    int LeftDays = 0;
    /// When the last delivery was fetched; 0 for never.
    std::int64_t LastFetch = 0;
    SELVARN_JSON(Type, Num, MaxNum, LeftDays, LastFetch);
};

class JsonVipModel : public Object {
public:
    /// By VIP level, from 0: 1 once its gift has been fetched. Levels beyond the end have not been.
    std::vector<int> VipFetch;
    int LeftDay1 = 0;
    int LeftDay2 = 0;
    int LeftDay3 = 0;
    int LeftDay4 = 0;
    SELVARN_JSON(VipFetch, LeftDay1, LeftDay2, LeftDay3, LeftDay4);
};

}  // namespace selvarn
