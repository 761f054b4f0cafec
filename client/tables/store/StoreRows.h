#pragma once

#include <string>
#include <vector>

#include "client/tables/QualityEnums.h"
#include "client/tables/TplRow.h"

// What the store sells. Each accessor gives the column with the suffix "SG" in that region, and else the plain one.

namespace selvarn {

class Sprite;

/// Diamonds for real money.
class TplTopup : public TplRow<TplTopup, eTplType::Topup> {
public:
    /// The region's currency sign.
    static std::string GetPriceTag();
    /// An amount of real money, with that sign.
    static std::string GetPriceText(float price);

    const std::string& GetName() const;
    float GetPrice() const;
    int GetDiamond() const;
    /// The diamonds given on top.
    int GetExtra() const;
    int GetProductId() const;

    int type = 0;
    std::string name, nameSG;
    float price = 0, priceSG = 0;
    int diamond = 0, diamondSG = 0;
    int extra = 0, extraSG = 0;
    std::string desc;
    int productId = 0, productIdSG = 0;
    SELVARN_JSON(id, type, name, price, diamond, extra, desc, productId, nameSG, priceSG, diamondSG, extraSG,
                 productIdSG);
};

class TplGiftPack : public TplRow<TplGiftPack, eTplType::GiftPack> {
public:
    /// The first top-up's gift, which is claimed and not bought.
    static constexpr int kFirstTopUpId = 1;
    /// The hero who comes with it.
    static constexpr int kFirstTopUpHeroGoods = 5053;

    /// How long the limit on its purchases holds.
    enum Limit { kUnlimited, kInTotal, kInAMonth, kInAWeek, kInADay };

    /// Whether it never sells out. The first top-up's gift does, whatever its limit.
    bool IsUnlimited() const;
    /// Whether diamonds pay for it, and not real money.
    bool IsForDiamonds() const;
    float GetPrice() const;
    int GetProductId() const;

    std::string name;
    /// A `Limit`. Within it the pack can be bought `num` times.
    int type = 0;
    int num = 0;
    int duration = 0;
    /// On how many days its goods are delivered; below 1 for once.
    int time = 0;
    /// 1 for diamonds, and anything else for real money.
    int priceType = 0;
    float price = 0, priceSG = 0;
    /// Pairs of a goods id and a count.
    std::vector<std::vector<int>> items;
    int ratio = 0;
    std::string desc;
    int productId = 0, productIdSG = 0;
    SELVARN_JSON(id, name, type, num, duration, time, priceType, price, items, ratio, desc, productId, priceSG,
                 productIdSG);
};

/// A daily offer.
class TplStoreSpecial : public TplRow<TplStoreSpecial, eTplType::StoreSpecial> {
public:
    /// Whether an advert pays for it, and not diamonds.
    bool IsForAdvert() const;

    std::string name;
    /// The goods id that it shows.
    int icon = 0;
    int type = 0;
    /// The limit for a day, when above 0.
    int num = 0;
    /// 0 for an advert.
    int priceType = 0;
    int price = 0;
    std::vector<int> items;
    SELVARN_JSON(id, name, icon, type, num, priceType, price, items);
};

class TplStoreSkin : public TplRow<TplStoreSkin, eTplType::StoreSkin> {
public:
    /// By the skin's goods id, not by the row's.
    static Shared<TplStoreSkin> GetTpl(int goodsId);

    Shared<Sprite> GetIcon() const;

    int itemId = 0;
    int heroId = 0;
    int priceType = 0;
    /// In jade leaves.
    int price = 0;
    SELVARN_JSON(id, itemId, heroId, priceType, price);
};

/// The rate at which the shop takes fragments of the quality `origin` in place of those of the quality `dest`. Both
/// are on the scale of `eFiveQuationType`.
class TplShopExChange : public TplRow<TplShopExChange, eTplType::ShopExChange> {
public:
    /// The rows for a price of that quality.
    static std::vector<Shared<TplShopExChange>> GetTpl(int quality);

    /// `origin`, as the quality of a hero or a card.
    eThreeQuationType GetQua() const;
    /// How many to give in place of `count`: `originNum` times the whole part of `destNum` / `count`. 0 for none.
    int GetNum(int count) const;

    int origin = 0;
    int dest = 0;
    int originNum = 0;
    int destNum = 0;
    SELVARN_JSON(id, origin, dest, originNum, destNum);
};

}  // namespace selvarn
