#pragma once

#include <string>
#include <vector>

#include "client/tables/DreamEnums.h"
#include "client/tables/TplRow.h"

namespace selvarn {

class SeededRandom;
enum class eHeroFaction;

/// A set of the equipment that a run finds. Its id also picks the bonus that the whole set gives in battle.
class TplSuit : public TplRow<TplSuit, eTplType::Suit> {
public:
    /// The number of pieces that complete the set, and their item ids. Both throw for an unknown set.
    static int GetSuitCount(int setId);
    static std::vector<int> GetEquipments(int setId);

    // Lists of set ids, in file order.

    /// Those for that faction alone.
    static std::vector<int> GetFactionSuits(eHeroFaction faction);
    static std::vector<int> GetDreamlandSuits(int dreamlandId);
    /// Those for every faction in every dreamland.
    static std::vector<int> GetAllUsableSuits();

    /// The other pieces of a piece's set, from its id alone: every five ids are a set of two and a set of three.
    static std::vector<int> GetOtherEquips(int itemId);

    std::string GetTplName() const override;
    const std::string& GetName() const;
    const std::string& GetEffect() const;

    /// The item id of the piece for that slot; 0 when there is none.
    int TranSlot(eEquipPos pos) const;
    /// `None` for an item of another set.
    eEquipPos GetSlot(int itemId) const;
    /// The pieces' item ids, in slot order.
    std::vector<int> GetAllId() const;
    /// The number of pieces.
    int GetEffectCount() const;
    /// One of the slots that hold a piece; `None` when none does.
    eEquipPos RangeSlot(const Shared<SeededRandom>& random = {}) const;

    bool DoesFactionFit(eHeroFaction heroFaction) const;
    /// Whether it is for every faction, and so for neutral heroes too.
    bool IsForEveryone() const;
    /// The number of the one faction that the set is for; 0 when it is for several.
    int GetFactionExclusive() const;
    /// Whether it is found in every dreamland.
    bool IsGlobal() const;
    bool DoesDreamlandFit(int dreamlandId) const;

    std::string name;
    /// The item id for each `eEquipPos`, or 0.
    int slot1 = 0, slot2 = 0, slot3 = 0, slot4 = 0, slot5 = 0;
    /// The bonus in words, and its strength.
    std::string effect;
    float value = 0;
    /// How often the bonus may fire in one of its owner's rounds; no limit below 1.
    int maxValue = 0;
    int dreamland = 0;
    /// `eHeroFaction` numbers, joined by "|".
    std::string faction;
    SELVARN_JSON(id, name, slot1, slot2, slot3, slot4, slot5, effect, value, maxValue, dreamland, faction);
};

/// How the pieces of one slot grow. Its id is the `eEquipPos`.
class TplEquipProp : public TplRow<TplEquipProp, eTplType::EquipProp> {
public:
    static Shared<TplEquipProp> GetEquipProp(int slot);

    std::string GetTplName() const override;

    /// Gained with each level.
    int hp = 0;
    /// Rising bounds on one draw from 0 to 1: the first that it stays below gets the level's point.
    float atk = 0;
    float ap = 0;
    float def = 0;
    /// What a piece sells for, for each of its levels.
    int price = 0;
    SELVARN_JSON(id, hp, atk, ap, def, price);
};

}  // namespace selvarn
