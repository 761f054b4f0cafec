// How a side's cards move between its hand and its piles.

#include <algorithm>

#include "client/battle/CardModel.h"
#include "client/battle/IBattleScreen.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/triggers/BuffType.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/i18n/I18n.h"
#include "client/screens/battle/BattleCardUICtr.h"
#include "client/tables/cards/BoardCardRows.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "engine/base/Log.h"

namespace selvarn {
namespace {

bool Includes(const CardList& cards, const Shared<JsonCardModel>& card) {
    return std::find(cards.begin(), cards.end(), card) != cards.end();
}

bool IsReal(const Shared<JsonCardModel>& card) { return card->GetTid() > 0; }

bool IsConjured(const Shared<JsonCardModel>& card) { return card->HaveBattleSpeicalEffect(eCardSpeicalType::BoningUp); }

bool IsFrozen(const Shared<JsonCardModel>& card) { return card->HaveBattleSpeicalEffect(eCardSpeicalType::Ice); }

/// A summon's powers are in its summon row.
bool HoldsPower(const Shared<JsonCardModel>& card, int effect) {
    if (card->HaveBattleEffect(effect)) return true;
    if (card->GetCardType() != eCardType::ZhaoHuan) return false;
    const auto summon = TplCardSummon::GetTpl(card->GetTid());
    return summon && summon->HaveBattleEffect(effect, card->GetHaveLevel());
}

template <class Matches>
CardList PickCards(const CardList& hand, int num, const Shared<JsonCardModel>& except, bool frozenToo,
                   Matches matches) {
    CardList picked;
    for (const Shared<JsonCardModel>& card : hand) {
        if (matches(*card) && card != except && (frozenToo || !IsFrozen(card))) picked.push_back(card);
        if (num != BattleActorCtr::kNoLimit && std::ssize(picked) >= num) break;
    }
    return picked;
}

Shared<CardModel> MakeCard(int tid, bool upgraded) {
    if (tid < 0) return nullptr;
    const Shared<CardModel> card = CardLoadMng::Instance().SpawnCard(tid);
    if (card && upgraded) card->SetHaveLevel(true);
    return card;
}

int PickCardId(int type) { return CardLoadMng::Instance().SpawnCardRangeByType(false, nullptr, type, 0); }

}  // namespace

void BattleActorCtr::InitHandCard() {
    AddHandCardByEffect(static_cast<int>(eCardSpecialPower::GuYou));
    AddHandCardAddGuide(model->addHandCount + GetExtraCardNum());
}

void BattleActorCtr::AddHandCardAddGuide(int count) {
    if (const std::vector<int> fixedHand = GuideUpdate(); !fixedHand.empty()) {
        FindHandCardByIds(fixedHand, false);
    } else {
        AddHandCardByCount(count, false);
    }
}

std::vector<int> BattleActorCtr::GuideUpdate() { return {}; }

CardList BattleActorCtr::AddHandCardByCount(int count, bool trigger) {
    CardList drawn;
    for (int i = 0; i < count; ++i) {
        if (auto card = AddHandCard(trigger)) drawn.push_back(std::move(card));
    }
    return drawn;
}

Shared<JsonCardModel> BattleActorCtr::AddHandCard(bool trigger) {
    CheckPoolZero();
    Shared<JsonCardModel> card = model->DequeueCard(eCardPoolType::Pool);
    if (!card || card->GetTid() < 0) return nullptr;
    return AddHandConCard(std::move(card), trigger ? kDrawn : kPlaced);
}

CardList BattleActorCtr::AddHandCardByType(int type, int count) {
    CardList drawn;
    if (IgnoresType(type)) return drawn;
    for (int i = 0; i < count; ++i) {
        Shared<JsonCardModel> card = model->GetOneHandCardByType(type);
        if (!card) {
            MoveCardFromGiveUpToPool();
            card = model->GetOneHandCardByType(type);
        }
        if (!card) continue;
        AddHandConCard(card, kDrawn);
        drawn.push_back(card);
    }
    return drawn;
}

CardList BattleActorCtr::AddHandCardById(int cardId, int count) {
    CardList drawn;
    for (int i = 0; i < count; ++i) {
        const Shared<JsonCardModel> card = model->GetOneHandCardById(cardId);
        if (!card) break;
        AddHandConCard(card, kDrawn);
        drawn.push_back(card);
    }
    return drawn;
}

void BattleActorCtr::AddHandCardByEffect(int effect) {
    for (const Shared<JsonCardModel>& card : std::exchange(model->GetPoolCard(eCardPoolType::Pool), {})) {
        if (HoldsPower(card, effect)) {
            AddHandConCard(card, kPlaced);
        } else {
            MoveCardToPool(eCardPoolType::Pool, card, false);
        }
    }
}

Shared<JsonCardModel> BattleActorCtr::AddHandConCard(Shared<JsonCardModel> card, int state) {
    if (!card) return nullptr;
    if (GetListHandCount() >= BattleActorModel::MaxHandCard) {
        RemoveHandCard(card, true, kFireNothing);
        if (!IsConjured(card)) MoveCardToPool(eCardPoolType::Giveup, card, false);
        KMoveInfoMng::Instance().ShowInfo(strLimitInfo);
        return card;
    }
    model->AddHandCard(card);
    if (HaveSpecialEffect(eBattleSpecialType::EndRoundNow)) return nullptr;

    rootUICtr->AddCardAnim(this, card);
    if (state == kFound) {
        Trigger(eTimingType::FindOneCard, eActorType::Self, card, true);
    } else if (state == kDrawn) {
        ++drawCardNum;
        Trigger(eTimingType::AddHandCard, eActorType::Self, card, true);
    }
    // A reaction to its arrival may have played or discarded it already.
    if (card->HaveBattleSpeicalEffect(eCardSpeicalType::EnterQiPaiDui) && Holds(card)) {
        RemoveHandCard(card, true, kFireNoHandCard);
        MoveCardToPool(eCardPoolType::Giveup, card, false);
    }
    rootUICtr->UpdateCardNumInfo();
    return card;
}

int BattleActorCtr::GetExtraCardNum() {
    const int more = KTool::FloatFloor(GetBuffNowValue(BuffType::kMoreCards, kUse));
    return more - KTool::FloatFloor(GetBuffNowValue(BuffType::kFewerCards, kUse));
}

Shared<JsonCardModel> BattleActorCtr::FindConCardById(int tid, eCardSpeicalType special, bool haveLevel, int star) {
    const Shared<CardModel> card = MakeCard(tid, haveLevel);
    if (!card) return nullptr;
    if (star > 0) card->SetStar(star);
    card->OpBattlingSpeicalEffect(special, false);
    AddHandConCard(card, kFound);
    return card;
}

Shared<JsonCardModel> BattleActorCtr::FindConCardByIdMoreSpecial(int tid, const std::vector<eCardSpeicalType>& specials,
                                                                 bool haveLevel) {
    const Shared<CardModel> card = MakeCard(tid, haveLevel);
    if (!card) return nullptr;
    for (const eCardSpeicalType special : specials) card->OpBattlingSpeicalEffect(special, false);
    AddHandConCard(card, kFound);
    return card;
}

CardList BattleActorCtr::FindHandCardByIds(const std::vector<int>& ids, bool boingUp) {
    const eCardSpeicalType special = boingUp ? eCardSpeicalType::BoningUp : eCardSpeicalType::None;
    CardList found;
    for (const int id : ids) found.push_back(FindConCardById(id, special, false, kOwnStar));
    return found;
}

CardList BattleActorCtr::FindHandCardById(int cardId, int count) {
    return FindHandCardByIds(std::vector<int>(std::max(count, 0), cardId), true);
}

Shared<JsonCardModel> BattleActorCtr::FindOneCardByType(int type, eCardSpeicalType special, bool haveLevel) {
    const int id = PickCardId(type);
    if (special == eCardSpeicalType::None) return FindConCardById(id, eCardSpeicalType::BoningUp, haveLevel, kOwnStar);
    return FindConCardByIdMoreSpecial(id, {eCardSpeicalType::BoningUp, special}, haveLevel);
}

Shared<JsonCardModel> BattleActorCtr::FindOneCardRange(bool haveLevel, int star) {
    return FindConCardById(PickCardId(0), eCardSpeicalType::BoningUp, haveLevel, star);
}

void BattleActorCtr::GiveUpCard(int count) {
    for (int i = 0; i < count; ++i) {
        if (model->ListHand.empty()) {
            Log::Error(I18n::GetText("手牌中没有牌，无法丢弃"));
        } else {
            GiveUpCard(model->GetHandCardRange(), true, true);
        }
    }
}

void BattleActorCtr::GiveUpCard(Shared<JsonCardModel> card, bool triggerGiveUp, bool uiAnim) {
    if (card->isPlaying || !Holds(card) || Includes(beingDiscarded, card)) return;

    beingDiscarded.push_back(card);
    DealCardRevolt(card);
    if (triggerGiveUp) Trigger(eTimingType::GiveupCard, eActorType::Self, card, true);
    std::erase(beingDiscarded, card);

    // Those reactions may have played it, and then it lies on a pile already.
    if (Holds(card)) {
        RemoveHandCard(card, uiAnim, kFireNoHandCard);
        if (!IsConjured(card) && !card->HaveBattleSpeicalEffect(eCardSpeicalType::NeedRemove)) {
            MoveCardToPool(eCardPoolType::Giveup, card, false);
        }
    }
    rootUICtr->UpdateCardNumInfo();
    ++discardNum;
}

void BattleActorCtr::GiveUpCard(const Ref<BattleCardUICtr>& view, bool triggerGiveUp) {
    GiveUpCard(view->Card(), triggerGiveUp, true);
}

void BattleActorCtr::RemoveHandCard(Shared<JsonCardModel> card, bool uiAnim, int triggerType) {
    if (!card) return;
    const bool leavesBattle = (triggerType & kFireRemoveCard) != 0;
    card->isPlaying = true;
    std::erase(model->ListHand, card);
    if (uiAnim) rootUICtr->GiveupCardAnim(this, card->GetCardUICtr(), leavesBattle);
    if ((triggerType & kFireNoHandCard) != 0 && GetListHaneCountNOZero() == 0) {
        Trigger(eTimingType::NoHandCard, eActorType::Self, {}, true);
    }
    if (leavesBattle) Trigger(eTimingType::RemoveCard, eActorType::Self, card, true);
    card->isPlaying = false;
}

void BattleActorCtr::MoveCardToPool(eCardPoolType type, const Shared<JsonCardModel>& card, bool first) {
    if (type == eCardPoolType::Pool) card->ClearExtraInfo();
    AddCardsOnModel(type, card, first);
}

void BattleActorCtr::AddCardsOnModel(eCardPoolType type, const Shared<JsonCardModel>& card, bool first) {
    if (first) {
        model->EnqueueCardOnFirst(type, card);
    } else {
        model->EnqueueCard(type, card);
    }
}

void BattleActorCtr::CheckPoolZero() {
    if (GetPoolCardCount(eCardPoolType::Pool) == 0) MoveCardFromGiveUpToPool();
}

void BattleActorCtr::MoveCardFromGiveUpToPool() {
    const bool shuffle = GetNeedShuffle();
    // A reaction that draws finds the draw pile still empty and comes back here; it is the same shuffle.
    if (shuffle && !announcingShuffle && GetPoolCardCount(eCardPoolType::Giveup) > 0) {
        announcingShuffle = true;
        Trigger(eTimingType::Shuffle, eActorType::Self, {}, true);
        announcingShuffle = false;
        if (IsUser()) rootUICtr->ShuffleCard(true);
    }
    model->CardFromTo(eCardPoolType::Giveup, eCardPoolType::Pool, shuffle);
}

bool BattleActorCtr::GetNeedShuffle() const { return true; }

void BattleActorCtr::AddTrapCard(const Shared<JsonCardModel>& card, const TriggerChain&) {
    card->OpBattlingSpeicalEffect(eCardSpeicalType::NeedRemove, false);
    model->EnqueueCardRange(eCardPoolType::Pool, card);
    rootUICtr->AddTrapAnim(IsUser(), card);
}

void BattleActorCtr::IceCard(int num) {
    const CardList unfrozen = GetHandsCardByTypeUnLess(0, kNoLimit, nullptr, false);
    const int candidates = static_cast<int>(unfrozen.size());
    const int count = std::min(num, candidates);
    if (count < 1) return;
    for (const int index : KTool::RangeIntMore(candidates, count)) unfrozen[index]->IceInfo();
    Trigger(eTimingType::IceCard, eActorType::Self, count, true);
}

void BattleActorCtr::EndRoundSaveHand(const Shared<JsonCardModel>& card) {
    if (!Includes(listSave, card)) listSave.push_back(card);
}

void BattleActorCtr::DiscardHandAtRoundEnd() {
    for (const Shared<JsonCardModel>& card : CardList(model->ListHand)) {
        if (Includes(listSave, card)) {
            card->SaveCardClearInfo();
            continue;
        }
        RemoveHandCard(card, true, kFireNothing);
        if (!IsConjured(card) && !card->HaveBattleEffect(eCardSpecialPower::XuWu)) {
            MoveCardToPool(eCardPoolType::Giveup, card, false);
        }
    }
}

CardList& BattleActorCtr::GetListHand() const { return model->ListHand; }

bool BattleActorCtr::Holds(const Shared<JsonCardModel>& card) const { return Includes(model->ListHand, card); }

int BattleActorCtr::GetListHandCount() const { return model ? static_cast<int>(model->ListHand.size()) : 0; }

int BattleActorCtr::GetListHaneCountNOZero() const {
    return static_cast<int>(std::count_if(model->ListHand.begin(), model->ListHand.end(), IsReal));
}

CardList BattleActorCtr::GetListHandNotPlaying() const { return GetListHandUnLessCard(nullptr); }

CardList BattleActorCtr::GetListHandUnLessCard(const Shared<JsonCardModel>& except) const {
    return PickCards(model->ListHand, kNoLimit, except, true,
                     [](const JsonCardModel& card) { return card.GetTid() > 0 && !card.isPlaying; });
}

Shared<JsonCardModel> BattleActorCtr::GetHandCardByIndex(int index) const {
    return index >= 0 && index < GetListHandCount() ? model->ListHand[index] : nullptr;
}

CardList BattleActorCtr::GetHandsCardByTypeUnLess(int type, int num, const Shared<JsonCardModel>& except,
                                                  bool haveSpecial) const {
    if (IgnoresType(type)) return {};
    return PickCards(model->ListHand, num, except, haveSpecial,
                     [type](const JsonCardModel& card) { return card.IsBelongType(type); });
}

CardList BattleActorCtr::GetHandsCardByIdUnLess(int id, int num, const Shared<JsonCardModel>& except,
                                                bool haveSpecial) const {
    return PickCards(model->ListHand, num, except, haveSpecial,
                     [id](const JsonCardModel& card) { return card.GetTid() == id; });
}

int BattleActorCtr::GetHandTypeCardCount(int type) const {
    if (IgnoresType(type)) return 0;
    return static_cast<int>(std::count_if(model->ListHand.begin(), model->ListHand.end(),
                                          [type](const auto& card) { return card->IsBelongType(type); }));
}

int BattleActorCtr::GetPoolCardCount(eCardPoolType type) const { return model->GetPoolCardCount(type); }

CardList BattleActorCtr::GetPoolCard(eCardPoolType type) const {
    const CardPile& pile = model->GetPoolCard(type);
    return {pile.begin(), pile.end()};
}

int BattleActorCtr::GetAllCardsCount() const {
    return GetListHandCount() + GetPoolCardCount(eCardPoolType::Pool) + GetPoolCardCount(eCardPoolType::Giveup);
}

bool BattleActorCtr::IgnoresType(int type) const {
    return type != 0 && HaveSpecialEffect(eBattleSpecialType::IsRemoveType);
}

}  // namespace selvarn
