// A side's operations on its cards, which `SideCards` carries out.

#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/actors/SideCards.h"

namespace selvarn {

void BattleActorCtr::InitHandCard() { cards->InitHandCard(); }

void BattleActorCtr::AddHandCardAddGuide(int count) { cards->AddHandCardAddGuide(count); }

CardList BattleActorCtr::AddHandCardByCount(int count, bool trigger) {
    return cards->AddHandCardByCount(count, trigger);
}

Shared<JsonCardModel> BattleActorCtr::AddHandCard(bool trigger) { return cards->AddHandCard(trigger); }

CardList BattleActorCtr::AddHandCardByType(int type, int count) { return cards->AddHandCardByType(type, count); }

CardList BattleActorCtr::AddHandCardById(int cardId, int count) { return cards->AddHandCardById(cardId, count); }

void BattleActorCtr::AddHandCardByEffect(int effect) { cards->AddHandCardByEffect(effect); }

Shared<JsonCardModel> BattleActorCtr::AddHandConCard(Shared<JsonCardModel> card, int state) {
    return cards->AddHandConCard(std::move(card), state);
}

int BattleActorCtr::GetExtraCardNum() { return cards->GetExtraCardNum(); }

Shared<JsonCardModel> BattleActorCtr::FindConCardById(int tid, eCardSpeicalType special, bool haveLevel, int star) {
    return cards->FindConCardById(tid, special, haveLevel, star);
}

Shared<JsonCardModel> BattleActorCtr::FindConCardByIdMoreSpecial(int tid, const std::vector<eCardSpeicalType>& specials,
                                                                 bool haveLevel) {
    return cards->FindConCardByIdMoreSpecial(tid, specials, haveLevel);
}

CardList BattleActorCtr::FindHandCardByIds(const std::vector<int>& ids, bool boingUp) {
    return cards->FindHandCardByIds(ids, boingUp);
}

CardList BattleActorCtr::FindHandCardById(int cardId, int count) { return cards->FindHandCardById(cardId, count); }

Shared<JsonCardModel> BattleActorCtr::FindOneCardByType(int type, eCardSpeicalType special, bool haveLevel) {
    return cards->FindOneCardByType(type, special, haveLevel);
}

Shared<JsonCardModel> BattleActorCtr::FindOneCardRange(bool haveLevel, int star) {
    return cards->FindOneCardRange(haveLevel, star);
}

void BattleActorCtr::GiveUpCard(int count) { cards->GiveUpCard(count); }

void BattleActorCtr::GiveUpCard(Shared<JsonCardModel> card, bool triggerGiveUp, bool uiAnim) {
    cards->GiveUpCard(std::move(card), triggerGiveUp, uiAnim);
}

void BattleActorCtr::GiveUpCard(const Ref<BattleCardUICtr>& view, bool triggerGiveUp) {
    cards->GiveUpCard(view, triggerGiveUp);
}

void BattleActorCtr::RemoveHandCard(Shared<JsonCardModel> card, bool uiAnim, int triggerType) {
    cards->RemoveHandCard(std::move(card), uiAnim, triggerType);
}

void BattleActorCtr::MoveCardToPool(eCardPoolType type, const Shared<JsonCardModel>& card, bool first) {
    cards->MoveCardToPool(type, card, first);
}

void BattleActorCtr::AddCardsOnModel(eCardPoolType type, const Shared<JsonCardModel>& card, bool first) {
    cards->AddCardsOnModel(type, card, first);
}

void BattleActorCtr::CheckPoolZero() { cards->CheckPoolZero(); }

void BattleActorCtr::MoveCardFromGiveUpToPool() { cards->MoveCardFromGiveUpToPool(); }

void BattleActorCtr::AddTrapCard(const Shared<JsonCardModel>& card, const TriggerChain&) { cards->AddTrapCard(card); }

void BattleActorCtr::IceCard(int num) { cards->IceCard(num); }

void BattleActorCtr::EndRoundSaveHand(const Shared<JsonCardModel>& card) { cards->EndRoundSaveHand(card); }

CardList& BattleActorCtr::GetListHand() const { return cards->GetListHand(); }

bool BattleActorCtr::Holds(const Shared<JsonCardModel>& card) const { return cards->Holds(card); }

int BattleActorCtr::GetListHandCount() const { return cards->GetListHandCount(); }

int BattleActorCtr::GetListHaneCountNOZero() const { return cards->GetListHaneCountNOZero(); }

CardList BattleActorCtr::GetListHandNotPlaying() const { return cards->GetListHandNotPlaying(); }

CardList BattleActorCtr::GetListHandUnLessCard(const Shared<JsonCardModel>& except) const {
    return cards->GetListHandUnLessCard(except);
}

Shared<JsonCardModel> BattleActorCtr::GetHandCardByIndex(int index) const { return cards->GetHandCardByIndex(index); }

CardList BattleActorCtr::GetHandsCardByTypeUnLess(int type, int num, const Shared<JsonCardModel>& except,
                                                  bool haveSpecial) const {
    return cards->GetHandsCardByTypeUnLess(type, num, except, haveSpecial);
}

CardList BattleActorCtr::GetHandsCardByIdUnLess(int id, int num, const Shared<JsonCardModel>& except,
                                                bool haveSpecial) const {
    return cards->GetHandsCardByIdUnLess(id, num, except, haveSpecial);
}

int BattleActorCtr::GetHandTypeCardCount(int type) const { return cards->GetHandTypeCardCount(type); }

int BattleActorCtr::GetPoolCardCount(eCardPoolType type) const { return cards->GetPoolCardCount(type); }

CardList BattleActorCtr::GetPoolCard(eCardPoolType type) const { return cards->GetPoolCard(type); }

int BattleActorCtr::GetAllCardsCount() const { return cards->GetAllCardsCount(); }

std::vector<int> BattleActorCtr::GuideUpdate() { return {}; }

bool BattleActorCtr::GetNeedShuffle() const { return true; }

}  // namespace selvarn
