#pragma once

#include <vector>

#include "client/game/GameHeroModel.h"
#include "client/tables/DreamEnums.h"
#include "engine/base/OrderedMap.h"

namespace selvarn {

class CacheMapHeroInfo;
class EquipModel;

/// A hero of the team during a run: a copy of the account's, with equipment, a card and a cooldown of his own.
class DreamHeroModel : public GameHeroModel {
public:
    explicit DreamHeroModel(const Shared<GameHeroModel>& hero);
    explicit DreamHeroModel(Shared<TplHero> row);

    /// Whether that slot is taken.
    bool IsExiseEquip(eEquipPos slot) const;
    /// Whether he wears a piece of that kind.
    bool IsExiseEquip(const Shared<EquipModel>& piece) const;
    Shared<EquipModel> GetEquip(eEquipPos slot) const;
    Shared<EquipModel> GetEquip(int itemId) const;
    /// In the order of dressing.
    std::vector<Shared<EquipModel>> GetEquips() const;
    /// Both give the piece that had the slot, if any. The caller must put it somewhere, or it is lost.
    Shared<EquipModel> DressEquip(const Shared<EquipModel>& piece);
    Shared<EquipModel> DisDressEquip(eEquipPos slot);
    /// Empties the slot of that piece, whatever is in it.
    void DisDressEquip(const Shared<EquipModel>& piece);
    /// The pieces of that set that he wears.
    int GetSuitCount(int suitId) const;
    /// Whether his helmet and ornament are of one set.
    bool HaveSuitOne() const;
    /// Whether his clothes, gloves and shoes are.
    bool HaveSuitTwo() const;

    /// What his equipment adds.
    int GetAddInfo(ePlayerProperty property) const override;
    /// The card that he joined with, whatever `isMp` says; none once he has lost it.
    Shared<CardModel> GetCard(bool isMp) override;
    /// Whether his card is that very object.
    bool IsHaveCard(const Shared<CardModel>& card) const;
    /// Drops his card, whichever is given.
    void RemoveCard(const Shared<CardModel>& card);

    Shared<CacheMapHeroInfo> GetDreamJsonInfo() const;
    void SetDreamJsonInfo(const CacheMapHeroInfo& info);

private:
    void InitCard();
    bool AreOneSuit(eEquipPos first, eEquipPos second) const;

    OrderedMap<eEquipPos, Shared<EquipModel>> dicEquip;
    Shared<CardModel> dreamCard;
};

}  // namespace selvarn
