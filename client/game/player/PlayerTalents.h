#pragma once

#include <array>

#include "engine/base/OrderedMap.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class JsonCardModel;
class PlayerHeroes;

enum class eCardFaction;
enum class eHeroFaction;
enum class eMapEventEffectType;
enum class eMapEventType;
enum class ePlayerProperty;

/// What the talents of the account's heroes add up to. Only `UpdateTalent` changes it.
class PlayerTalents {
public:
    /// Adds them up anew.
    void UpdateTalent();

    /// The bonus on a property for a team of that faction, with what applies to every faction.
    int GetPlayerExtraInfo(eHeroFaction faction, ePlayerProperty property) const;
    /// The same, under another name that scripts know.
    int GetTalentSelfInfo(eHeroFaction faction, ePlayerProperty property) const;
    /// The price in a run's shop less the discount on the card's faction, which may be the greater.
    int GetCardRealPrice(const Shared<JsonCardModel>& card, int price) const;
    float GetCardExtraRange(eHeroFaction faction) const;
    /// Above 0, events of that type offer one more choice.
    float GetEventAddOneRange(eMapEventType type) const;
    /// What is added to an altar's option. That of `Lan` is instead the extra food of each new floor.
    int GetAltarEffectNum(eMapEventEffectType type) const;

    // Of two heroes with one of these talents, the one with the higher id counts.
    /// The share of extra experience from a boss.
    float bossAddExpNum = 0;
    /// The factor by which a change of food changes a run's health.
    int foodAddHp = 0;
    /// The shares off the mystery shop's prices, off a draw scroll's, and off the ore of a repair for each ore group.
    float shopCutScale = 0;
    float drawCutNum = 0;
    std::array<float, 3> dealWeaponCutNum = {};

private:
    friend class GamePlayerMng;
    explicit PlayerTalents(const PlayerHeroes& heroes);

    void AddTalent(int talentId, float first, float second);
    void AddFactionTalent(int talentId, float first, float second);
    void OpTalentSlefInfo(eHeroFaction faction, ePlayerProperty property, int value);
    void OpTalentCardPrice(eCardFaction faction, int value);
    void OpTalentCardRange(eHeroFaction faction, float value);
    void OpTalentEventSelectRange(eMapEventType type, float value);
    void OpTalentAltarNumInFo(eMapEventEffectType type, int value);

    const PlayerHeroes& heroes;
    OrderedMap<eHeroFaction, OrderedMap<ePlayerProperty, int>> dicSelf;
    OrderedMap<eCardFaction, int> cardPriceCut;
    OrderedMap<eHeroFaction, float> cardRange;
    OrderedMap<eMapEventType, float> rangeAddOne;
    OrderedMap<eMapEventEffectType, int> altarEffect;
};

}  // namespace selvarn
