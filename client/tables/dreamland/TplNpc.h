#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "client/tables/DreamEnums.h"
#include "client/tables/HeroEnums.h"
#include "client/tables/TplRow.h"

namespace selvarn {

class TplHero;
class TplNpcDeckList;

/// An enemy.
class TplNpc : public TplRow<TplNpc, eTplType::Npc> {
public:
    /// Appends the card ids of a deck text, whose last element is how often the others are repeated:
    ///
    ///     [101,102,2]          101 102 101 102
    ///     [[201,202,2],101,1]  201 202 201 202 101; lists nest one deep
    ///     [(7|8),2-3]          two or three cards, each drawn from 7 and 8 by the global generator
    ///
    /// Whatever is no number counts as 0. Throws for a deck of more than ten thousand cards.
    static void TranNpcAction(std::string_view text, std::vector<int>& list);
    /// The enemy whose hidden reward is that card's fragments, or none.
    static Shared<TplNpc> GetNpcByHiddenCard(int cardId);

    std::string GetTplName() const override;
    /// The row of its figure, or none.
    Shared<TplHero> Tpl() const;
    /// The decks of its two phases, drawn anew by every call.
    std::vector<int> GetDeck1() const;
    std::vector<int> GetDeck2() const;

    int heroId = 0;
    std::string name;
    /// `ZhongLi` stands for a faction that is drawn for each fight.
    eHeroFaction type = eHeroFaction::ZhongLi;
    /// When its second phase begins, and the card that it then plays, if any.
    eNpcStateChangeTiming partTiming = eNpcStateChangeTiming::None;
    int partAction = 0;
    /// The effect script of its skill, and its deck. The second phase keeps whichever it has none of its own for.
    int featureCard1 = 0;
    std::string deck1;
    int featureCard2 = 0;
    std::string deck2;
    /// The encounters that it offers as a main hero: the hidden one, or else the first, whose conditions hold.
    std::vector<int> events;
    int hiddenEvent = 0;
    /// A goods id of card fragments.
    int hiddenCard = 0;
    /// Above 0, in place of the computed health.
    int hp = 0;
    /// Above 0, factors on the computed numbers.
    float hpAmend = 0;
    float atkAmend = 0;
    float defAmend = 0;
    SELVARN_JSON(id, heroId, name, type, partTiming, partAction, featureCard1, deck1, featureCard2, deck2, events,
                 hiddenEvent, hiddenCard, hp, hpAmend, atkAmend, defAmend);

private:
    mutable Shared<TplHero> figure;
};

/// The numbers of a faction's enemies, and how they grow with the level and with the difficulty's star.
/// Its id is the `eHeroFaction`.
class TplNpcProps : public TplRow<TplNpcProps, eTplType::NpcProps> {
public:
    std::string GetTplName() const override;

    int type = 0;
    int hp = 0, atk = 0, def = 0;
    int hpLevel = 0;
    float atkLevel = 0, defLevel = 0;
    float hpStar = 0, atkStar = 0, apStar = 0, mpStar = 0, defStar = 0;
    SELVARN_JSON(id, type, hp, atk, def, hpLevel, atkLevel, defLevel, hpStar, atkStar, apStar, mpStar, defStar);
};

/// The enemies' hand sizes from one level up. The rows stand in ascending `level`.
class TplNpcDeck : public TplRow<TplNpcDeck, eTplType::NpcDeck> {
public:
    using List = TplNpcDeckList;

    std::string GetTplName() const override;

    int level = 0;
    /// For each `eHeroFaction`.
    int hand1 = 0, hand2 = 0, hand3 = 0, hand4 = 0;
    SELVARN_JSON(id, level, hand1, hand2, hand3, hand4);
};

class TplNpcDeckList : public TplListCtr<TplNpcDeck> {
public:
    /// The row that serves a level; the first for a level below all of them. None only when the table is empty.
    Shared<TplNpcDeck> GetRealData(int level) const;
};

}  // namespace selvarn
