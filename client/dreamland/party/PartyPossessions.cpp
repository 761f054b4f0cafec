// The cards and the items of `DreamPlayerMng`.

#include <algorithm>

#include "client/assets/audio/KAudioName.h"
#include "client/assets/audio/KAudioSingleton.h"
#include "client/battle/CardModel.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/SavedRun.h"
#include "client/dreamland/party/DreamHeroModel.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/dreamland/run/RunGains.h"
#include "client/net/records/JsonWeaponModel.h"
#include "client/tables/GuideEnums.h"
#include "client/tables/cards/TplCard.h"
#include "client/tutorial/KGuideManager.h"

namespace selvarn {
namespace {

Shared<CardModel> FindFirst(const DreamPlayerMng::Cards& cards, int cardId) {
    const auto found = std::ranges::find_if(cards, [cardId](const auto& card) { return card->Tid == cardId; });
    return found == cards.end() ? nullptr : *found;
}

// Higher quality first, then the lower id. Cards equal in both count as neither before the other,
// which the sort needs.
bool ComesBefore(const Shared<CardModel>& a, const Shared<CardModel>& b) {
    return a->GetQuality() != b->GetQuality() ? a->GetQuality() > b->GetQuality() : a->Tid < b->Tid;
}

}  // namespace

// Puts the card into the deck and tells the guide, but leaves the run's record alone; AddCard is
// the one that writes it there too.
void DreamPlayerMng::OpCard(const Shared<CardModel>& card) {
    if (!card) return;
    listCardInfo.push_back(card);
    KGuideManager::Instance().GetCard(card->Tid);
}

void DreamPlayerMng::AddCard(const Shared<CardModel>& card) {
    if (!card || !playerData) return;
    OpCard(card);
    playerData->extraCards.push_back(MakeShared<CacheMapCard>(*card));
    DreamMapMng& run = DreamMapMng::Instance();
    // These two weapons reward each card that comes through AddCard, and a team with both gets
    // both: health by the number the first one gives, and 1 attack for the second. A card put in
    // by OpCard alone earns nothing.
    if (const auto weapon = GetWeapon(eWeaponType::PanGuan)) {
        run.GetGains().ChangePropertyWithAnim(ePlayerProperty::Hp, weapon->GetMacCd(), GainStyle::FloatNumber);
    }
    if (HaveWeapon(eWeaponType::LuoRi))
        run.GetGains().ChangePropertyWithAnim(ePlayerProperty::Atk, 1, GainStyle::FloatNumber);
}

void DreamPlayerMng::RemoveCard(const Shared<JsonCardModel>& card) {
    // A card that is not a CardModel cannot be in the deck or with a hero, so it is ignored.
    const Shared<CardModel> removed = card.As<CardModel>();
    if (!removed) return;
    // Looks for this very card rather than for its id, unlike HaveCard. The deck goes first, and
    // the heroes are asked only when it is not there.
    if (const auto found = std::ranges::find(listCardInfo, removed); found != listCardInfo.end()) {
        listCardInfo.erase(found);
        return;
    }
    for (const auto& hero : listHero) {
        if (hero->IsHaveCard(removed)) hero->RemoveCard(removed);
    }
}

Shared<CardModel> DreamPlayerMng::HaveCard(int cardId) const {
    if (const auto inDeck = FindFirst(listCardInfo, cardId)) return inDeck;
    // The deck has none by now, so these are heroes' cards only, and the last hero's is taken.
    const Cards ofHeroes = GetCards(cardId);
    return ofHeroes.empty() ? nullptr : ofHeroes.back();
}

DreamPlayerMng::Cards DreamPlayerMng::GetCards(int cardId) const {
    Cards cards = GetOwnCards();
    std::erase_if(cards, [cardId](const auto& card) { return card->Tid != cardId; });
    // The deck gives at most its first match, the heroes all of theirs: two such cards in the deck
    // and two with heroes make three, the deck's in front.
    if (const auto inDeck = FindFirst(listCardInfo, cardId)) cards.insert(cards.begin(), inDeck);
    return cards;
}

DreamPlayerMng::Cards DreamPlayerMng::GetOwnCards() const {
    Cards cards;
    for (const auto& hero : listHero) {
        // The faction decides which card a hero gives; one without a card is left out, so places
        // here need not match places in the team.
        if (const auto card = hero->GetCard(GetIsMpFaction())) cards.push_back(card);
    }
    return cards;
}

DreamPlayerMng::Cards DreamPlayerMng::GetHeroCards() const {
    // During the guide's first run the heroes' cards are held back from the full list. GetOwnCards
    // does not look at the stage.
    return KGuideManager::Instance().GetCurProgress() == GuideStage::kFirstRun ? Cards() : GetOwnCards();
}

DreamPlayerMng::Cards DreamPlayerMng::GetAllCards() const {
    // A copy, so that neither the filter nor the sort disturbs the deck itself.
    Cards cards = listCardInfo;
    std::erase_if(cards, [](const auto& card) { return card->Tid <= 0; });
    for (const auto& card : GetHeroCards()) cards.push_back(card);
    // Stable, so between equal cards the deck's stay ahead of the heroes'.
    std::ranges::stable_sort(cards, ComesBefore);
    return cards;
}

bool DreamPlayerMng::HaveNoUpgradeCard() const {
    const auto isPlain = [](const Shared<CardModel>& card) { return card->Tid > 0 && !card->GetHaveLevel(); };
    return std::ranges::any_of(listCardInfo, isPlain) || std::ranges::any_of(GetOwnCards(), isPlain);
}

void DreamPlayerMng::AddDreamItem(int itemId, int count) {
    if (!playerData) return;
    KAudioSingleton::Instance().PlayEffectAudioByIndex(KAudioName::dream_get_Good);
    // A stack that exists only grows. The guide hears of an item's card just when its stack is
    // new.
    if (const auto stack = GetItem(itemId)) return stack->OpNum(count);
    const auto stack = playerData->dicItem.Add(itemId, MakeShared<JsonItemModel>(itemId, count));
    if (const auto card = stack->GetTplCard()) KGuideManager::Instance().GetCard(card->id);
}

void DreamPlayerMng::AddDreamItem(const std::vector<Shared<JsonItemModel>>& items,
                                  const std::vector<Shared<JsonMapModel>>& maps) {
    if (!playerData) return;
    // Goes through the overload for one item, so equal ids join one stack and the sound is asked
    // for once per item. Maps are not stacked: each stays an entry of its own.
    for (const auto& item : items) AddDreamItem(item->Tid, item->Num);
    playerData->maps.insert(playerData->maps.end(), maps.begin(), maps.end());
}

bool DreamPlayerMng::HaveDreamItem(int itemId) const {
    const Shared<JsonItemModel> stack = GetItem(itemId);
    // A stack may be there and still hold nothing, which counts as not having it.
    return stack && stack->Num > 0;
}

void DreamPlayerMng::RemoveDreamItem(int itemId) {
    // Also makes sure that the stack below exists. An item that is not there changes nothing and
    // makes no sound.
    if (!HaveDreamItem(itemId)) return;
    if (const auto stack = GetItem(itemId); stack->Num > 1) {
        stack->OpNum(-1);
    } else {
        // The last one takes the whole entry with it, so the bag shows no empty stack: 3 becomes
        // 2, but 1 becomes no entry.
        playerData->dicItem.Remove(itemId);
    }
    KAudioSingleton::Instance().PlayEffectAudioByIndex(KAudioName::dream_remove_Good);
}

Shared<JsonItemModel> DreamPlayerMng::GetItem(int itemId) const {
    return playerData ? playerData->dicItem.GetOr(itemId) : nullptr;
}

std::vector<Shared<JsonItemModel>> DreamPlayerMng::GetAllBag() const {
    std::vector<Shared<JsonItemModel>> goods;
    if (!playerData) return goods;
    // Spare equipment comes first, then items, then maps. The list is new but its entries are the
    // bag's own objects, so changing one changes the bag.
    for (const auto& [id, piece] : dicEquipPage) goods.push_back(piece);
    for (const auto& [id, stack] : playerData->dicItem) goods.push_back(stack);
    goods.insert(goods.end(), playerData->maps.begin(), playerData->maps.end());
    return goods;
}

}  // namespace selvarn
