/*
 * Moves cards between one side's hand, draw pile and discard pile, which live in `side->model`;
 * the class itself keeps only round counters, the saved cards and guards against re-entry. Drawn
 * and newly made cards alike come in through `AddHandConCard` and go out through `RemoveHandCard`,
 * after which the caller picks a pile or none. The discard pile refills the draw pile when a draw
 * finds it empty. Since `Trigger` can run reactions that come back into these methods, the code
 * asks `Holds` again afterwards, and walks the hand by copy or by index where timings may fire.
 */
#include "client/battle/actors/SideCards.h"

#include <algorithm>

#include "client/battle/BattleActions.h"
#include "client/battle/CardModel.h"
#include "client/battle/IBattleScreen.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/triggers/BuffType.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/i18n/I18n.h"
#include "client/tables/cards/BoardCardRows.h"
#include "client/tables/cards/TplGeneralCard.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"

namespace selvarn {
namespace {

bool IsReal(const Shared<JsonCardModel>& card) { return card->GetTid() > 0; }

// A refused arrival, a discard and the end of a round ask this, and put such a card on no pile.
bool IsConjured(const Shared<JsonCardModel>& card) { return card->HaveBattleSpeicalEffect(eCardSpeicalType::BoningUp); }

bool IsFrozen(const Shared<JsonCardModel>& card) { return card->HaveBattleSpeicalEffect(eCardSpeicalType::Ice); }

/// A summon's powers are in its summon row.
bool HoldsPower(const Shared<JsonCardModel>& card, int effect) {
    if (card->HaveBattleEffect(effect)) return true;
    if (card->GetCardType() != eCardType::ZhaoHuan) return false;
    const auto summon = TplCardSummon::GetTpl(card->GetTid());
    return summon && summon->HaveBattleEffect(effect, card->GetHaveLevel());
}

// Keeps the order of the hand and stops once `num` cards are found: with `num` 2 and matches at
// places 0, 3 and 4, it gives those at 0 and 3. A null `except` leaves nothing out.
template <class Matches>
CardList PickCards(const CardList& hand, int num, const Shared<JsonCardModel>& except, Frozen frozen, Matches matches) {
    CardList picked;
    for (const Shared<JsonCardModel>& card : hand) {
        if (matches(*card) && card != except && (frozen == Frozen::Include || !IsFrozen(card))) picked.push_back(card);
        // `kNoLimit` needs its own test, because any size is at least -1 and the walk would end
        // after one card.
        if (num != SideCards::kNoLimit && std::ssize(picked) >= num) break;
    }
    return picked;
}

// Gives null for a negative id or when nothing was spawned, so callers test the result before they
// set a star or a mark.
Shared<CardModel> MakeCard(int tid, bool upgraded) {
    if (tid < 0) return nullptr;
    const Shared<CardModel> card = CardLoadMng::Instance().SpawnCard(tid);
    if (card && upgraded) card->SetHaveLevel(true);
    return card;
}

int PickCardId(int type) { return CardLoadMng::Instance().SpawnCardRangeByType(false, nullptr, type, 0); }

}  // namespace

// Cards with the `GuYou` power come out of the draw pile first and are not part of the regular
// count. With two of them, an `addHandCount` of 5 and -1 from buffs, the opening hand is 2 + 4 = 6
// cards.
void SideCards::InitHandCard() {
    AddHandCardByEffect(static_cast<int>(eCardSpecialPower::GuYou));
    AddHandCardAddGuide(side->model->addHandCount + GetExtraCardNum());
}

void SideCards::AddHandCardAddGuide(int count) {
    if (const std::vector<int> fixedHand = side->GuideUpdate(); !fixedHand.empty()) {
        // The fixed cards are made anew and `count` is ignored. They get `None` instead of
        // `BoningUp`, so this call does not make them conjured.
        FindHandCardByIds(fixedHand, eCardSpeicalType::None);
    } else {
        AddHandCardByCount(count, Arrival::Placed);
    }
}

// A draw that gives null is skipped and does not end the loop, so the list can be shorter than
// `count`. That includes cards that did reach the hand under `EndRoundNow`.
CardList SideCards::AddHandCardByCount(int count, Arrival arrival) {
    CardList drawn;
    for (int i = 0; i < count; ++i) {
        if (auto card = AddHandCard(arrival)) drawn.push_back(std::move(card));
    }
    return drawn;
}

Shared<JsonCardModel> SideCards::AddHandCard(Arrival arrival) {
    // Has to come before the dequeue, which would otherwise find an empty pile while the discard
    // pile still holds cards.
    CheckPoolZero();
    Shared<JsonCardModel> card = side->model->DequeueCard(eCardPoolType::Pool);
    if (!card || card->GetTid() < 0) return nullptr;
    return AddHandConCard(std::move(card), arrival);
}

CardList SideCards::AddHandCardByType(int type, int count) {
    CardList drawn;
    if (IgnoresType(type)) return drawn;
    for (int i = 0; i < count; ++i) {
        Shared<JsonCardModel> card = side->model->GetOneHandCardByType(type);
        if (!card) {
            // Unlike `CheckPoolZero`, this brings the discard pile back even while the draw pile
            // still holds cards of other types. The search is then repeated once.
            MoveCardFromGiveUpToPool();
            card = side->model->GetOneHandCardByType(type);
        }
        if (!card) continue;
        AddHandConCard(card, Arrival::Drawn);
        drawn.push_back(card);
    }
    return drawn;
}

CardList SideCards::AddHandCardById(int cardId, int count) {
    CardList drawn;
    for (int i = 0; i < count; ++i) {
        const Shared<JsonCardModel> card = side->model->GetOneHandCardById(cardId);
        // Nothing is refilled here, so the first miss ends the search.
        if (!card) break;
        AddHandConCard(card, Arrival::Drawn);
        drawn.push_back(card);
    }
    return drawn;
}

void SideCards::AddHandCardByEffect(int effect) {
    // The exchange empties the pile and lets the loop walk its own list, so putting cards back
    // cannot disturb the walk. The others return to the bottom one by one and keep their order:
    // from A, B, C with the power on B, the pile becomes A, C.
    for (const Shared<JsonCardModel>& card : std::exchange(side->model->GetPoolCard(eCardPoolType::Pool), {})) {
        if (HoldsPower(card, effect)) {
            AddHandConCard(card, Arrival::Placed);
        } else {
            MoveCardToPool(eCardPoolType::Pool, card);
        }
    }
}

Shared<JsonCardModel> SideCards::AddHandConCard(Shared<JsonCardModel> card, Arrival arrival) {
    if (!card) return nullptr;
    if (GetListHandCount() >= BattleActorModel::MaxHandCard) {
        // The card never got into the hand, so nothing is erased; the call sends its view off.
        // `mayEmptyHand` stays false, and no `NoHandCard` fires.
        RemoveHandCard(card);
        if (!IsConjured(card)) MoveCardToPool(eCardPoolType::Giveup, card);
        KMoveInfoMng::Instance().ShowInfo(I18n::GetText("手牌数量达到上限"));
        return card;
    }
    // The card is in the hand before any timing fires, so reactions to its arrival can already
    // find, play or discard it.
    side->model->AddHandCard(card);
    if (side->HaveSpecialEffect(eBattleSpecialType::EndRoundNow)) return nullptr;

    side->rootUICtr->AddCardAnim(side, card);
    if (arrival == Arrival::Found) {
        side->Trigger(eTimingType::FindOneCard, eActorType::Self, card, true);
    } else if (arrival == Arrival::Drawn) {
        // Counted before the timing, so a reaction that reads `GetDrawCardNum` sees this card
        // included.
        ++drawCardNum;
        side->Trigger(eTimingType::AddHandCard, eActorType::Self, card, true);
    }
    // A reaction to its arrival may have played or discarded it already.
    if (card->HaveBattleSpeicalEffect(eCardSpeicalType::EnterQiPaiDui) && Holds(card)) {
        // A card marked `EnterQiPaiDui` goes on to the discard pile as soon as its arrival has
        // been dealt with, and may thereby leave the hand empty.
        RemoveHandCard(card, {.mayEmptyHand = true});
        MoveCardToPool(eCardPoolType::Giveup, card);
    }
    side->rootUICtr->UpdateCardNumInfo();
    return card;
}

// Not a mere question: it reads the buffs with `Use`, not `Peek`, so call it once for each draw
// that it is meant to change. Each sum is rounded down by itself: 1.2 more and 0.5 fewer give 1 -
// 0 = 1. The result can be negative.
int SideCards::GetExtraCardNum() {
    const int more = KTool::FloatFloor(side->Buffs().GetBuffNowValue(BuffType::kMoreCards, BuffUse::Use));
    return more - KTool::FloatFloor(side->Buffs().GetBuffNowValue(BuffType::kFewerCards, BuffUse::Use));
}

Shared<JsonCardModel> SideCards::FindConCardById(int tid, eCardSpeicalType special, const CardGrade& grade) {
    const Shared<CardModel> card = MakeCard(tid, grade.upgraded);
    if (!card) return nullptr;
    // Star and mark are set before the card enters the hand, so what reacts to `FindOneCard` meets
    // the finished card.
    if (grade.star > 0) card->SetStar(grade.star);
    card->OpBattlingSpeicalEffect(special, false);
    AddHandConCard(card, Arrival::Found);
    return card;
}

Shared<JsonCardModel> SideCards::FindConCardByIdMoreSpecial(int tid, const std::vector<eCardSpeicalType>& specials,
                                                            const CardGrade& grade) {
    const Shared<CardModel> card = MakeCard(tid, grade.upgraded);
    if (!card) return nullptr;
    if (grade.star > 0) card->SetStar(grade.star);
    for (const eCardSpeicalType special : specials) card->OpBattlingSpeicalEffect(special, false);
    AddHandConCard(card, Arrival::Found);
    // Gives the card itself and not the answer of `AddHandConCard`, so it is returned even while
    // `EndRoundNow` holds.
    return card;
}

CardList SideCards::FindHandCardByIds(const std::vector<int>& ids, eCardSpeicalType special) {
    CardList found;
    // An id that makes no card leaves a null entry, which keeps `found[i]` in step with `ids[i]`;
    // callers must test each entry.
    for (const int id : ids) found.push_back(FindConCardById(id, special));
    return found;
}

CardList SideCards::FindHandCardById(int cardId, int count) {
    // A negative count would turn into a huge unsigned size for the vector, hence the floor of 0.
    return FindHandCardByIds(std::vector<int>(std::max(count, 0), cardId), eCardSpeicalType::BoningUp);
}

Shared<JsonCardModel> SideCards::FindOneCardByType(int type, eCardSpeicalType special, const CardGrade& grade) {
    const int id = PickCardId(type);
    // `BoningUp` is put on in both branches, so the card is conjured whether or not a further mark
    // is asked for.
    if (special == eCardSpeicalType::None) return FindConCardById(id, eCardSpeicalType::BoningUp, grade);
    return FindConCardByIdMoreSpecial(id, {eCardSpeicalType::BoningUp, special}, grade);
}

Shared<JsonCardModel> SideCards::FindOneCardRange(const CardGrade& grade) {
    return FindConCardById(PickCardId(0), eCardSpeicalType::BoningUp, grade);
}

void SideCards::GiveUpCard(int count) {
    for (int i = 0; i < count; ++i) {
        // Asked anew on each turn, since the reactions to one discard can empty the hand or fill
        // it again.
        if (side->model->ListHand.empty()) {
            Log::Error(I18n::GetText("手牌中没有牌，无法丢弃"));
        } else {
            GiveUpCard(side->model->GetHandCardRange());
        }
    }
}

void SideCards::GiveUpCard(Shared<JsonCardModel> card) {
    // The card stays in the hand, with `isPlaying` unset, while its reactions run. Only
    // `beingDiscarded` then keeps a reaction from discarding it again without end.
    if (card->isPlaying || !Holds(card) || Contains(beingDiscarded, card)) return;

    beingDiscarded.push_back(card);
    side->Plays().DealCardRevolt(card);
    side->Trigger(eTimingType::GiveupCard, eActorType::Self, card, true);
    std::erase(beingDiscarded, card);

    // Those reactions may have played it, and then it lies on a pile already.
    if (Holds(card)) {
        // `NeedRemove` cards, such as those from `AddTrapCard`, end here as conjured ones do: out
        // of the hand and on no pile.
        RemoveHandCard(card, {.mayEmptyHand = true});
        if (!IsConjured(card) && !card->HaveBattleSpeicalEffect(eCardSpeicalType::NeedRemove)) {
            MoveCardToPool(eCardPoolType::Giveup, card);
        }
    }
    side->rootUICtr->UpdateCardNumInfo();
    // Counted after the reactions, so they still read the number without this card. It counts even
    // if one of them has already moved the card elsewhere.
    ++discardNum;
}

// The card is taken by value because a reference to an element of `ListHand` would change its
// meaning while `std::erase` shifts the elements.
void SideCards::RemoveHandCard(Shared<JsonCardModel> card, const CardRemoval& removal) {
    if (!card) return;
    // Set while the timings below run, so that reactions cannot discard the card or play it from
    // `HandListTiming`.
    card->isPlaying = true;
    std::erase(side->model->ListHand, card);
    if (removal.isShown) side->rootUICtr->GiveupCardAnim(side, card->GetCardUICtr(), removal.leavesBattle);
    // Only real cards count here: a hand left with nothing but cards of id 0 is treated as empty.
    if (removal.mayEmptyHand && GetListHaneCountNOZero() == 0) {
        side->Trigger(eTimingType::NoHandCard, eActorType::Self, {}, true);
    }
    if (removal.leavesBattle) side->Trigger(eTimingType::RemoveCard, eActorType::Self, card, true);
    card->isPlaying = false;
}

void SideCards::MoveCardToPool(eCardPoolType type, const Shared<JsonCardModel>& card, PileEnd end) {
    if (type == eCardPoolType::Pool) card->ClearExtraInfo();
    AddCardsOnModel(type, card, end);
}

void SideCards::AddCardsOnModel(eCardPoolType type, const Shared<JsonCardModel>& card, PileEnd end) {
    if (end == PileEnd::Top) {
        side->model->EnqueueCardOnFirst(type, card);
    } else {
        side->model->EnqueueCard(type, card);
    }
}

void SideCards::CheckPoolZero() {
    if (GetPoolCardCount(eCardPoolType::Pool) == 0) MoveCardFromGiveUpToPool();
}

void SideCards::MoveCardFromGiveUpToPool() {
    const bool shuffle = side->GetNeedShuffle();
    // A reaction that draws finds the draw pile still empty and comes back here; it is the same shuffle.
    if (shuffle && !announcingShuffle && GetPoolCardCount(eCardPoolType::Giveup) > 0) {
        // Raised only around the timing. A nested call skips the announcement and goes straight to
        // the transfer below.
        announcingShuffle = true;
        side->Trigger(eTimingType::Shuffle, eActorType::Self, {}, true);
        announcingShuffle = false;
        if (side->IsUser()) side->rootUICtr->ShuffleCard(true);
    }
    // Runs after the announcement, so reactions to `Shuffle` still find the cards in the discard
    // pile. If one of them drew and so moved the pile already, this moves whatever has gathered
    // there since.
    side->model->CardFromTo(eCardPoolType::Giveup, eCardPoolType::Pool, shuffle);
}

void SideCards::AddTrapCard(const Shared<JsonCardModel>& card) {
    card->OpBattlingSpeicalEffect(eCardSpeicalType::NeedRemove, false);
    side->model->EnqueueCardRange(eCardPoolType::Pool, card);
    side->rootUICtr->AddTrapAnim(side->IsUser(), card);
}

void SideCards::IceCard(int num) {
    // Type 0 is never ignored, so cards can be frozen even when the side's cards have lost their
    // types.
    const CardList unfrozen = GetHandsCardByTypeUnLess(0, kNoLimit, nullptr, Frozen::Skip);
    const int candidates = static_cast<int>(unfrozen.size());
    // With `num` 3 and two unfrozen cards, two are frozen and the timing reports 2. With none to
    // freeze, no timing fires.
    const int count = std::min(num, candidates);
    if (count < 1) return;
    // The indices point into `unfrozen`, not into the hand.
    for (const int index : KTool::RangeIntMore(candidates, count)) unfrozen[index]->IceInfo();
    side->Trigger(eTimingType::IceCard, eActorType::Self, count, true);
}

void SideCards::EndRoundSaveHand(const Shared<JsonCardModel>& card) {
    if (!Contains(listSave, card)) listSave.push_back(card);
}

void SideCards::HandListTiming(eTimingType timing, eActorType source, const Value& info) {
    // Backwards and by index, because a card that plays itself changes the hand.
    for (int i = GetListHandCount() - 1; i >= 0; --i) {
        // Gives null when earlier cards have shrunk the hand below `i`: if five cards became two,
        // the places 3 and 2 are passed over and the walk goes on at 1.
        const Shared<JsonCardModel> card = GetHandCardByIndex(i);
        const Shared<TplGeneralCard> script = card ? card->Gen() : nullptr;
        if (!script || script->timing != timing || script->timingTarget != source) continue;
        card->TimingCard(info);

        // A card stays in the hand while its powers run, and those may fire the very timing that it watches.
        if (card->isPlaying || !card->HaveSpeicalEffect(eTriggerCondition::HandPassive)) continue;
        // If the play fires the same timing again, the nested walk still lets the card count it
        // but does not play it a second time.
        card->isPlaying = true;
        if (const auto result = BattleActions::PlayCardOnData(side, card, PlayKind::Unrecorded)) {
            BattleActions::UpdateHudInfo(result, 1, 1);
        }
        card->isPlaying = false;
    }
}

void SideCards::RenewHand(int count) {
    // Walks a copy, because `RemoveHandCard` erases from the hand itself.
    for (const Shared<JsonCardModel>& card : CardList(side->model->ListHand)) {
        if (Contains(listSave, card)) {
            card->SaveCardClearInfo();
            continue;
        }
        // The default removal fires neither `NoHandCard` nor `RemoveCard`, so clearing the hand
        // between rounds does not count as running out of cards.
        RemoveHandCard(card);
        if (!IsConjured(card) && !card->HaveBattleEffect(eCardSpecialPower::XuWu)) {
            MoveCardToPool(eCardPoolType::Giveup, card);
        }
    }
    // Comes after the discards, so a draw pile that runs dry can be refilled with the cards just
    // put down. Saved cards are extra: two saved and a `count` of 5 make 7, if the hand has room.
    AddHandCardAddGuide(count);
    listSave.clear();
}

// `RenewHand` does not call this; the counters run on until the round's owner does.
void SideCards::ClearCounts() {
    discardNum = 0;
    drawCardNum = 0;
}

int SideCards::GetDiscardNum() const { return discardNum; }

int SideCards::GetDrawCardNum() const { return drawCardNum; }

CardList& SideCards::GetListHand() const { return side->model->ListHand; }

bool SideCards::Holds(const Shared<JsonCardModel>& card) const { return Contains(side->model->ListHand, card); }

// Counts every entry, whatever its id, and this is the number held against `MaxHandCard`. It gives
// 0 while there is no model.
int SideCards::GetListHandCount() const { return side->model ? static_cast<int>(side->model->ListHand.size()) : 0; }

int SideCards::GetListHaneCountNOZero() const {
    return static_cast<int>(std::count_if(side->model->ListHand.begin(), side->model->ListHand.end(), IsReal));
}

CardList SideCards::GetListHandNotPlaying() const { return GetListHandUnLessCard(nullptr); }

CardList SideCards::GetListHandUnLessCard(const Shared<JsonCardModel>& except) const {
    return PickCards(side->model->ListHand, kNoLimit, except, Frozen::Include,
                     [](const JsonCardModel& card) { return card.GetTid() > 0 && !card.isPlaying; });
}

Shared<JsonCardModel> SideCards::GetHandCardByIndex(int index) const {
    return index >= 0 && index < GetListHandCount() ? side->model->ListHand[index] : nullptr;
}

CardList SideCards::GetHandsCardByTypeUnLess(int type, int num, const Shared<JsonCardModel>& except,
                                             Frozen frozen) const {
    if (IgnoresType(type)) return {};
    return PickCards(side->model->ListHand, num, except, frozen,
                     [type](const JsonCardModel& card) { return card.IsBelongType(type); });
}

CardList SideCards::GetHandsCardByIdUnLess(int id, int num, const Shared<JsonCardModel>& except, Frozen frozen) const {
    return PickCards(side->model->ListHand, num, except, frozen,
                     [id](const JsonCardModel& card) { return card.GetTid() == id; });
}

int SideCards::GetHandTypeCardCount(int type) const {
    if (IgnoresType(type)) return 0;
    return static_cast<int>(std::count_if(side->model->ListHand.begin(), side->model->ListHand.end(),
                                          [type](const auto& card) { return card->IsBelongType(type); }));
}

int SideCards::GetPoolCardCount(eCardPoolType type) const { return side->model->GetPoolCardCount(type); }

CardList SideCards::GetPoolCard(eCardPoolType type) const {
    const CardPile& pile = side->model->GetPoolCard(type);
    return {pile.begin(), pile.end()};
}

// A card that has been taken out of the hand but not yet put on a pile is missing from this sum.
int SideCards::GetAllCardsCount() const {
    return GetListHandCount() + GetPoolCardCount(eCardPoolType::Pool) + GetPoolCardCount(eCardPoolType::Giveup);
}

// Type 0 asks for no particular type and so still works for a side whose cards have lost theirs.
bool SideCards::IgnoresType(int type) const {
    return type != 0 && side->HaveSpecialEffect(eBattleSpecialType::IsRemoveType);
}

}  // namespace selvarn
