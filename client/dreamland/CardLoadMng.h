#pragma once

#include "client/core/Singleton.h"
#include "engine/base/Shared.h"

namespace selvarn {

class CardModel;

/// Makes the cards of runs and battles.
class CardLoadMng : public Singleton<CardLoadMng> {
public:
    /// A new card, at the star of the player's own if there is one. Id 0 gives a blank, an unknown id none.
    Shared<CardModel> SpawnCard(int cardId);
    /// The one card of that id that is kept for showing.
    Shared<CardModel> GetCard(int cardId);

private:
    friend Singleton;
    CardLoadMng() = default;
};

}  // namespace selvarn
