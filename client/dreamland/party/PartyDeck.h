#pragma once

#include <vector>

#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class CacheDreamlandPlayerData;
class CardModel;
class JsonCardModel;
class PartyWeapons;
class PartyHeroes;

/// The cards of a run: its deck, and the one that each hero has of his own.
class PartyDeck {
public:
    using Cards = std::vector<Shared<CardModel>>;

    PartyDeck(const Shared<CacheDreamlandPlayerData>& record, const PartyHeroes& heroes, const PartyWeapons& weapons);

    void Clear();
    void Restore(const CacheDreamlandPlayerData& saved);
    void Save(CacheDreamlandPlayerData& record) const;

    /// Appends it to the deck.
    void OpCard(const Shared<CardModel>& card);
    /// The same for a card that was gained on the way: it counts for the score, and some weapons act on it.
    void AddCard(const Shared<CardModel>& card);
    /// That very card, from the deck or from its hero.
    void RemoveCard(const Shared<JsonCardModel>& card);
    /// The deck's first card of that id, or else a hero's, or none.
    Shared<CardModel> HaveCard(int cardId) const;
    /// The deck's first card of that id, and those of the heroes.
    Cards GetCards(int cardId) const;
    /// The heroes' own cards; none in the tutorial's first run.
    Cards GetHeroCards() const;
    /// Those and the deck, by falling quality and then by id.
    Cards GetAllCards() const;
    bool HaveNoUpgradeCard() const;

private:
    /// Every hero's own card, whatever the tutorial's stage.
    Cards GetOwnCards() const;

    const Shared<CacheDreamlandPlayerData>& playerData;
    const PartyHeroes& heroes;
    const PartyWeapons& weapons;
    /// The deck in the order of gain, without the heroes' own cards.
    Cards listCardInfo;
};

}  // namespace selvarn
