#pragma once

#include <cstdint>
#include <map>
#include <vector>

#include "client/core/Singleton.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class CardModel;
class JsonCardModel;
class SeededRandom;
enum class eThreeQuationType;

/// Makes the cards of runs and battles, and draws the ones that events, shops and rewards offer.
///
/// A draw picks the quality first and the card second. It takes its numbers from `random`, or from the global generator
/// when there is none. A cell must offer the same cards whenever it is opened, so the order of the draws matters.
class CardLoadMng : public Singleton<CardLoadMng> {
public:
    using CardIds = std::vector<int>;
    /// What a draw gives when there is nothing to draw from.
    static constexpr int kNoCard = -1;

    // Cards. They have the star of the player's own, if there is one. Id 0 gives a blank, an unknown id none.

    /// The one card of that id that everybody shares. Each call takes its upgrade away: to change a card, spawn it.
    Shared<CardModel> GetCard(int cardId);
    Shared<CardModel> SpawnCard(int cardId);
    /// Leaves out blanks and unknown ids.
    std::vector<Shared<CardModel>> SpawnCard(const CardIds& idList);
    /// A conjured card of the same id and star; none for a blank or an unknown one.
    Shared<JsonCardModel> CopyOneCard(const Shared<JsonCardModel>& card);

    // Pools. A `type` is a type, sub-type or faction, or 0 for any card.

    /// In the table's order, owned or not.
    CardIds GetAllCardsByType(int type);
    /// Only those that the player owns, each once.
    CardIds GetAllCardsByType(const std::vector<int>& types);
    /// Those that the run may offer: the player owns them, and they suit the team's faction.
    CardIds GetSameFac(const CardIds& cards) const;
    /// Always has the three groups blue, purple and orange.
    std::map<eThreeQuationType, CardIds> GetThreeQuaCards(const CardIds& cards) const;

    // Draws. A high one is purple or orange. In a normal one, `hightRange` raises the weights of those by that share.

    /// The cards of a random quality, or of the nearest quality that has any.
    CardIds RangeHightCards(const CardIds& cards, const Shared<SeededRandom>& random) const;
    CardIds RangeNormalCards(const CardIds& cards, const Shared<SeededRandom>& random, float hightRange) const;
    int SpawnCardRangeFromCards(bool high, const Shared<SeededRandom>& random, const CardIds& cards,
                                float hightRange) const;
    /// Among the cards of that type that the run may offer.
    int SpawnCardRangeByType(bool high, const Shared<SeededRandom>& random, int type, float hightRange);
    /// A choice of up to `num` cards. A normal one has one card that the player has not met, while enough are left.
    CardIds SpawnCardRangeByNum(int num, bool high, std::int64_t seed, float hightRange);
    /// Up to `num` cards for a shop: one of them is of the team's own faction, and another is a high draw.
    CardIds SpawnShopCards(int num, const Shared<SeededRandom>& random);
    /// Any trap, by the global generator; 0 when the table has none.
    int SpawnCardRangeByXianJing();

private:
    friend Singleton;
    CardLoadMng() = default;

    // Both are filled at their first use.
    std::map<int, Shared<CardModel>> dicAllCard;
    std::map<int, CardIds> dicCardsByType;
};

}  // namespace selvarn
