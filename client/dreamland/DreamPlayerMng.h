#pragma once

#include <map>
#include <vector>

#include "client/core/Singleton.h"
#include "client/dreamland/DreamEnums.h"
#include "client/game/HeroEnums.h"
#include "engine/base/Shared.h"

namespace selvarn {

class DreamHeroModel;
class EquipModel;
class CardModel;
class JsonCardModel;
class JsonItemModel;

class CacheDreamlandPlayerData;

/// The hero team while a dreamland run is in progress.
class DreamPlayerMng : public Singleton<DreamPlayerMng> {
public:
    /// The run's state as it is saved; none outside a run.
    Shared<CacheDreamlandPlayerData> GetPlayData();
    /// Takes over the server's copy after a reconnection, but keeps the cooldowns of the old state.
    void RefreshPlayerRes(const Shared<CacheDreamlandPlayerData>& old, const Shared<CacheDreamlandPlayerData>& fresh);

    /// Whether a team of these heroes pays with inner energy, as it does under a QiZong main hero.
    static bool IsMp(const std::vector<int>& heroIds);

    /// The run's first card of that id, or none.
    Shared<CardModel> HaveCard(int cardId) const;
    /// The fights that this run has finished.
    int GetFightingCount() const;
    eFoodType GetFoodType() const;
    /// 1 while the team is starving, else 0.
    int GetFoodState() const;
    /// The stacks that every burn and freeze gains in this run.
    int GetExtraBuffStack() const;
    /// The blessing of the run's altar; `None` without one, or without a run.
    eMapEventEffectType GetAltarEffect() const;
    /// That of the team's main hero; `None` without a run.
    eHeroFaction GetHeroFac() const;
    /// Whether the team's cards are paid with inner energy rather than rage.
    bool GetIsMpFaction() const;
    int GetMaxHp() const;
    /// The health that the run began with.
    int GetStartHp() const;
    /// The equipment, items and treasure maps that the run has found.
    std::vector<Shared<JsonItemModel>> GetAllBag() const;
    /// The piece of that item id, in the bag or on a hero; none when the run has none.
    Shared<EquipModel> GetEquip(int itemId) const;
    /// The pieces of a set that the run holds, worn or not.
    int HaveSuitCount(int suitId) const;

    /// The team itself, in its order; empty outside a run.
    std::vector<Shared<DreamHeroModel>>& GetHeroes();
    /// The worn pieces by the hero's place in the team, for those who wear any.
    std::map<int, std::vector<Shared<EquipModel>>> GetHeroEquipped() const;
    /// The worn pieces of a set, over the whole team.
    int EquipSuitCount(int suitId) const;
    /// Whether those complete the set.
    bool HaveEquipSuit(int suitId) const;

    /// Lowers the cooldowns of the heroes' skills and of the weapons by one battle.
    void EnterBattle();
    void RecordPlayCard(const Shared<JsonCardModel>& card);
    void SetCurHp(int hp);
    /// A negative loss heals. True when the maximum has cut that short.
    bool ChangeCurHp(int loss);
    /// Without health left, spends a reviving charm or else ends the run.
    void CheckDead();
    void SetAltarEffect(eMapEventEffectType effect);
    /// Notes whether the run has bought a shop's ticket.
    void OpRuChangJuan(bool taken);
    /// Whether a floor of this run has had the contract.
    bool ShowedHeTong() const;
    void SetShowHeTong();
    /// Saves the run with no health left. Nothing happens without a run.
    void SetDead();
    void AddExp(int exp);
    /// The whole deck.
    std::vector<Shared<CardModel>> GetAllCards() const;
    void AddCard(const Shared<CardModel>& card);
    void RemoveCard(const Shared<CardModel>& card);
    /// The effect script that the next battle opens with, or 0.
    int GetAutoCard() const;
    void SetAutoCard(int scriptId);
    bool HaveDreamItem(int itemId) const;
    /// Takes one out of the bag.
    void RemoveDreamItem(int itemId);

    /// The run's items: how many there are of each id.
    std::map<int, int> dicItem;

    /// What one point of rage is worth in inner energy.
    static constexpr int MpIsApPower = 4;
    /// The most of either energy that a side can hold in a battle.
    static constexpr int LanMaxValue = 999999;

private:
    friend Singleton;
    DreamPlayerMng() = default;

    std::vector<Shared<DreamHeroModel>> listHero;
    int autoCard = 0;
};

}  // namespace selvarn
