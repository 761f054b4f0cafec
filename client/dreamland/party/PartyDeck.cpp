/*
 * Holds the run's deck as live cards and combines it with the cards that the heroes bring. The
 * deck is a list apart from the saved record, so it has to be restored when a run is loaded and
 * written back by `Save`. Heroes' cards are asked for afresh at each query and are not part of
 * that list.
 */
#include "client/dreamland/party/PartyDeck.h"

#include <algorithm>

#include "client/battle/CardModel.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/SavedRun.h"
#include "client/dreamland/party/DreamHeroModel.h"
#include "client/dreamland/party/PartyHeroes.h"
#include "client/dreamland/party/PartyWeapons.h"
#include "client/dreamland/run/RunGains.h"
#include "client/net/records/JsonWeaponModel.h"
#include "client/tables/GuideEnums.h"
#include "client/tutorial/KGuideManager.h"

namespace selvarn {
namespace {

Shared<CardModel> FindFirst(const PartyDeck::Cards& cards, int cardId) {
    const auto found = std::ranges::find_if(cards, [cardId](const auto& card) { return card->Tid == cardId; });
    return found == cards.end() ? nullptr : *found;
}

bool ComesBefore(const Shared<CardModel>& a, const Shared<CardModel>& b) {
    return a->GetQuality() != b->GetQuality() ? a->GetQuality() > b->GetQuality() : a->Tid < b->Tid;
}

}  // namespace

PartyDeck::PartyDeck(const Shared<CacheDreamlandPlayerData>& record, const PartyHeroes& heroes,
                     const PartyWeapons& weapons)
    : playerData(record), heroes(heroes), weapons(weapons) {}

void PartyDeck::Clear() { listCardInfo.clear(); }

// Appends without emptying the deck first, so `Clear` has to come before. It goes through
// `OpCard`, because `AddCard` would record the cards as gained once more and set off the weapons
// again.
void PartyDeck::Restore(const CacheDreamlandPlayerData& saved) {
    for (const auto& card : saved.cards) OpCard(card->Restore());
}

void PartyDeck::Save(CacheDreamlandPlayerData& record) const {
    record.cards.clear();
    for (const auto& card : listCardInfo) record.cards.push_back(MakeShared<CacheMapCard>(*card));
}

void PartyDeck::OpCard(const Shared<CardModel>& card) {
    if (!card) return;
    listCardInfo.push_back(card);
    KGuideManager::Instance().GetCard(card->Tid);
}

void PartyDeck::AddCard(const Shared<CardModel>& card) {
    if (!card || !playerData) return;
    OpCard(card);
    // A separate entry made from the card as it is now, which stays when the card later leaves the
    // deck.
    playerData->extraCards.push_back(MakeShared<CacheMapCard>(*card));
    DreamMapMng& run = DreamMapMng::Instance();
    if (const auto weapon = weapons.GetWeapon(eWeaponType::PanGuan)) {
        run.GetGains().ChangePropertyWithAnim(ePlayerProperty::Hp, weapon->GetMacCd(), GainStyle::FloatNumber);
    }
    if (weapons.HaveWeapon(eWeaponType::LuoRi)) {
        run.GetGains().ChangePropertyWithAnim(ePlayerProperty::Atk, 1, GainStyle::FloatNumber);
    }
}

// Compares the card itself and not its id, so of two alike the one that was passed goes. The
// heroes are searched only if the deck does not hold it.
void PartyDeck::RemoveCard(const Shared<JsonCardModel>& card) {
    const Shared<CardModel> removed = card.As<CardModel>();
    if (!removed) return;
    if (const auto found = std::ranges::find(listCardInfo, removed); found != listCardInfo.end()) {
        listCardInfo.erase(found);
        return;
    }
    for (const auto& hero : heroes.GetHeroes()) {
        if (hero->IsHaveCard(removed)) hero->RemoveCard(removed);
    }
}

Shared<CardModel> PartyDeck::HaveCard(int cardId) const {
    if (const auto inDeck = FindFirst(listCardInfo, cardId)) return inDeck;
    // The deck has no such card at this point, so the list holds heroes' cards only. If several
    // heroes have it, the last one's is given.
    const Cards ofHeroes = GetCards(cardId);
    return ofHeroes.empty() ? nullptr : ofHeroes.back();
}

// However many copies the deck has, it adds one at most: with two of id 7 in the deck and one with
// a hero, the result has two cards.
PartyDeck::Cards PartyDeck::GetCards(int cardId) const {
    Cards cards = GetOwnCards();
    std::erase_if(cards, [cardId](const auto& card) { return card->Tid != cardId; });
    if (const auto inDeck = FindFirst(listCardInfo, cardId)) cards.insert(cards.begin(), inDeck);
    return cards;
}

PartyDeck::Cards PartyDeck::GetOwnCards() const {
    Cards cards;
    for (const auto& hero : heroes.GetHeroes()) {
        if (const auto card = hero->GetCard(heroes.GetIsMpFaction())) cards.push_back(card);
    }
    return cards;
}

PartyDeck::Cards PartyDeck::GetHeroCards() const {
    return KGuideManager::Instance().GetCurProgress() == GuideStage::kFirstRun ? Cards() : GetOwnCards();
}

PartyDeck::Cards PartyDeck::GetAllCards() const {
    // Sorts a copy, since the deck itself must keep its order of gain. The sort is stable, so
    // among cards of the same quality and id the deck's stand before the heroes'.
    Cards cards = listCardInfo;
    std::erase_if(cards, [](const auto& card) { return card->Tid <= 0; });
    for (const auto& card : GetHeroCards()) cards.push_back(card);
    std::ranges::stable_sort(cards, ComesBefore);
    return cards;
}

bool PartyDeck::HaveNoUpgradeCard() const {
    const auto isPlain = [](const Shared<CardModel>& card) { return card->Tid > 0 && !card->GetHaveLevel(); };
    // Uses `GetOwnCards`, so heroes' cards count here even in the tutorial's first run, when
    // `GetHeroCards` hides them.
    return std::ranges::any_of(listCardInfo, isPlain) || std::ranges::any_of(GetOwnCards(), isPlain);
}

}  // namespace selvarn
