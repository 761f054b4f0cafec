#pragma once

#include <vector>

#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class JsonItemModel;
class JsonMapModel;
class JsonPlayerModel;

enum class eBagType;
enum class eGoodType;

/// The account's goods and treasure maps.
class PlayerBag {
public:
    using Goods = std::vector<Shared<JsonItemModel>>;
    using Maps = std::vector<Shared<JsonMapModel>>;

    /// Leaves a query by quality unrestricted.
    static constexpr int kAny = -1;

    /// Adds the counts to the bag, which keeps none of these objects.
    void AddGood(const Goods& goods);
    /// A stack that falls below 1 leaves the bag.
    void RemoveGood(const Goods& goods);
    void RemoveGood(const Shared<JsonItemModel>& good);
    /// None unless the player has at least one.
    Shared<JsonItemModel> GetGood(int goodsId) const;
    int GetGoodNum(int goodsId) const;
    bool HaveGood(int goodsId) const;
    /// A hero's souls, a card's fragments and a weapon's drawings.
    Shared<JsonItemModel> GetHeroItem(int heroId) const;
    Shared<JsonItemModel> GetCardItem(int cardId) const;
    Shared<JsonItemModel> GetWeaponItem(int weaponId) const;
    bool HaveHeroItem(int heroId) const;

    /// `quality` is the number of an `eFiveQuationType`.
    Goods GetGoods(eGoodType type, int quality = kAny) const;
    /// In the order of the ids, without those that the player has none of.
    Goods GetGoods(const std::vector<int>& goodsIds) const;
    /// A page of the bag: by falling quality, then by falling count label. Labels are texts, so "9" is before "10".
    Goods GetGoods(eBagType page) const;
    bool GetHaveBagGood() const;

    /// Adds the treasure maps, or makes them the only ones.
    void OpMap(const Maps& maps);
    void SetMaps(Maps maps);
    /// Those that have not expired, in the bag's order.
    Maps GetAllMaps() const;
    Maps GetConDreamMaps(int dreamId) const;
    bool HaveDreamMap(int dreamId) const;
    /// The position of this very object in the record, by which the server knows the map; -1 when it is not there.
    int GetMapIndex(const Shared<JsonMapModel>& map) const;

private:
    friend class GamePlayerMng;
    explicit PlayerBag(const Shared<JsonPlayerModel>& record);

    const Shared<JsonPlayerModel>& model;
};

}  // namespace selvarn
