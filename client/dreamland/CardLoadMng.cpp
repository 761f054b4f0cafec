#include "client/dreamland/CardLoadMng.h"

#include "client/battle/CardModel.h"
#include "client/core/NotBuiltYet.h"
#include "client/game/GamePlayerMng.h"
#include "client/tables/cards/TplCard.h"

namespace selvarn {

Shared<CardModel> CardLoadMng::SpawnCard(int cardId) {
    if (cardId != 0 && !TplCard::GetTpl(cardId)) return nullptr;
    const auto card = MakeShared<CardModel>(cardId);
    if (const auto owned = GamePlayerMng::Instance().GetCard(cardId)) card->SetStar(owned->GetStar());
    return card;
}

Shared<CardModel> CardLoadMng::GetCard(int) {
    NotBuiltYet("CardLoadMng::GetCard");
    return nullptr;
}

}  // namespace selvarn
