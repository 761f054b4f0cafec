#pragma once

#include <cstdint>

#include "client/net/records/JsonItemModel.h"
#include "client/tables/DreamEnums.h"

namespace selvarn {

class CacheMapEquip;
class TplEquipProp;
class TplSuit;
enum class ePlayerProperty;

/// A piece of a run's equipment. Its numbers are never stored: they follow from its seed and its level.
class EquipModel : public JsonItemModel {
public:
    static constexpr int maxLevel = 5;

    EquipModel();
    /// One of that item, without a set, a slot or a level yet.
    explicit EquipModel(const Shared<TplItem>& item);
    explicit EquipModel(const CacheMapEquip& saved);
    /// Grows anew from the other's seed, to its level.
    EquipModel(const EquipModel& other);

    EquipModel& SetSuitTpl(int suitId);
    EquipModel& SetPropsTpl(eEquipPos slot);
    /// Grows it anew from level 0.
    EquipModel& SetStarLevel(int newLevel);
    /// Sets its numbers outright, none below 0: for a piece that only shows what a level would add.
    void SetInfo(int health, int attack, int rage, int defence);
    /// False at the highest level.
    bool UpgradeLevel();
    bool IsMaxLevel() const;

    int GetLevel() const;
    eEquipPos GetPosType() const;
    Shared<TplEquipProp> GetEquipProp() const;
    /// Its set's row, or none.
    Shared<TplSuit> GetSuit() const;
    std::string GetSuitName() const;
    /// The bonus of the whole set.
    std::string GetSuitDesc() const;
    int GetPrice() const;
    /// Rage counts as inner energy in a run that pays with that.
    int GetPlayerProperty(ePlayerProperty property) const;

    /// Its name, where other goods show their count.
    std::string GetGoodNum() const override;
    std::string GetGoodNum(bool haveLevel) const;
    /// The item's description, and a line for each of its numbers.
    std::string GetDesc() const override;
    /// The line of its rage or inner energy; empty when it has none.
    std::string GetLanDesc() const;

    int suit = 0;
    eEquipPos pos = eEquipPos::None;
    int level = 0;
    int hp = 0;
    int atk = 0;
    int ap = 0;
    int def = 0;
    std::int64_t seed = 0;
};

}  // namespace selvarn
