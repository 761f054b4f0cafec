#pragma once

#include "client/net/records/JsonCardModel.h"

namespace selvarn {

/// A card as it lives in a run and its battles.
class CardModel : public JsonCardModel {
public:
    /// With one star.
    explicit CardModel(int cardId);
};

}  // namespace selvarn
