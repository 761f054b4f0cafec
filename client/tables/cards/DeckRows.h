#pragma once

#include <string>
#include <vector>

#include "client/tables/HeroEnums.h"
#include "client/tables/TplRow.h"

namespace selvarn {

class Sprite;

/// A way of building a deck, shown as a tag on the cards that suit it.
class TplGenre : public TplRow<TplGenre, eTplType::Genre> {
public:
    /// The genre of the cards without any.
    static constexpr int kGeneral = 1;

    Shared<Sprite> GetIcon() const;

    std::string name;
    std::string desc;
    SELVARN_JSON(id, name, desc);
};

/// The cards with which a faction starts a run. Its id is the faction.
class TplOriginDeck : public TplRow<TplOriginDeck, eTplType::OriginDeck> {
public:
    /// The card ids that a team of that faction and those heroes starts with; empty without a row.
    static std::vector<int> GetTeamDeck(eHeroFaction faction, const std::vector<int>& heroIds);

    eHeroFaction faction = eHeroFaction::ZhongLi;
    std::vector<int> deck;
    SELVARN_JSON(id, faction, deck);
};

}  // namespace selvarn
