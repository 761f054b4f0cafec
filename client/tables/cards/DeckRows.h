#pragma once

#include <string>
#include <vector>

#include "client/game/HeroEnums.h"
#include "client/tables/TplRow.h"
#include "engine/base/lifetime/Ref.h"

namespace selvarn {

class GenreTag;
class Node;
class Sprite;

/// A way of building a deck, shown as a tag on the cards that suit it.
class TplGenre : public TplRow<TplGenre, eTplType::Genre> {
public:
    /// The genre of the cards without any.
    static constexpr int kGeneral = 1;

    Shared<Sprite> GetIcon() const;
    /// A new tag, at the origin of `parent` if there is one. Needs the dreamland's templates.
    Ref<GenreTag> GetGenreTag(const Ref<Node>& parent = {});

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
