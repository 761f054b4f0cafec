#pragma once

#include <map>

#include "client/core/Singleton.h"
#include "engine/base/Shared.h"

namespace selvarn {

class CardModel;
class JsonCardModel;
class SeededRandom;

/// Makes the cards of runs and battles.
class CardLoadMng : public Singleton<CardLoadMng> {
public:
    /// A new card, at the star of the player's own if there is one. Id 0 gives a blank, an unknown id none.
    Shared<CardModel> SpawnCard(int cardId);
    /// The one card of that id that is kept for showing.
    Shared<CardModel> GetCard(int cardId);
    /// A conjured card of the same id and star; none for a blank or an unknown one.
    Shared<JsonCardModel> CopyOneCard(const Shared<JsonCardModel>& card);

    /// The id of a random card of that type, sub-type or faction (0 is any) that the run may offer; -1 for none.
    int SpawnCardRangeByType(bool high, const Shared<SeededRandom>& random, int type, float hightRange);

private:
    friend Singleton;
    CardLoadMng() = default;

    std::map<int, Shared<CardModel>> dicAllCard;
};

}  // namespace selvarn
