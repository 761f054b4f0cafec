#include "client/battle/CardModel.h"

namespace selvarn {

CardModel::CardModel(int cardId) : JsonCardModel(cardId, 1) {}

}  // namespace selvarn
