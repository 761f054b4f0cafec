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

Shared<CardModel> CardLoadMng::GetCard(int cardId) {
    if (cardId == 0) return MakeShared<CardModel>(0);
    if (!TplCard::GetTpl(cardId)) return nullptr;
    Shared<CardModel>& card = dicAllCard[cardId];
    if (!card) card = MakeShared<CardModel>(cardId);
    if (const auto owned = GamePlayerMng::Instance().GetCard(cardId)) card->SetStar(owned->GetStar());
    card->SetHaveLevel(false);
    return card;
}

Shared<JsonCardModel> CardLoadMng::CopyOneCard(const Shared<JsonCardModel>& card) {
    const Shared<CardModel> copy = card->GetTid() > 0 ? SpawnCard(card->GetTid()) : nullptr;
    if (!copy) return nullptr;
    copy->SetStar(card->GetStar());
    copy->OpBattlingSpeicalEffect(eCardSpeicalType::BoningUp, false);
    return copy;
}

int CardLoadMng::SpawnCardRangeByType(bool, const Shared<SeededRandom>&, int, float) {
    NotBuiltYet("CardLoadMng::SpawnCardRangeByType");
    return -1;
}

}  // namespace selvarn
