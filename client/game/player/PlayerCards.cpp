/*
 * Reads and extends the player's cards in the record and sets their star costs against the
 * fragments in the bag. A card's fragments are goods whose id is the card's plus `CardItemAdd`, so
 * both upgrade checks take their count from GetItemNum. The state of the stele is stored here as
 * well.
 */
#include "client/game/player/PlayerCards.h"

#include <algorithm>

#include "client/game/player/PlayerBag.h"
#include "client/net/records/JsonCardModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/heroes/HeroGrowthRows.h"

namespace selvarn {
namespace {

constexpr int kLowestStudyLimit = 9;

}  // namespace

PlayerCards::PlayerCards(const Shared<JsonPlayerModel>& record, const PlayerBag& bag) : model(record), bag(bag) {}

void PlayerCards::AddCard(Shared<JsonCardModel> card) {
    // A null entry under the id counts as not owned, so it is replaced.
    if (card && !IsHaveCard(card->GetTid())) model->Cards.Set(card->GetTid(), card);
}

bool PlayerCards::IsHaveCard(int cardId) const { return bool(GetCard(cardId)); }

Shared<JsonCardModel> PlayerCards::GetCard(int cardId) const { return model->Cards.GetOr(cardId); }

std::vector<Shared<JsonCardModel>> PlayerCards::GetCards() const {
    std::vector<Shared<JsonCardModel>> cards = model->Cards.Values();
    std::erase(cards, nullptr);
    return cards;
}

int PlayerCards::GetNowStarNum() const {
    if (!model) return 0;
    int total = 0;
    for (const auto& card : GetCards()) total += card->GetStar();
    return total;
}

int PlayerCards::GetItemNum(int cardId) const { return bag.GetGoodNum(cardId + TplCard::CardItemAdd); }

int PlayerCards::CardItemIsEnough(int cardId) const {
    const Shared<JsonCardModel> card = GetCard(cardId);
    // With 12 fragments and 20 still to be spent on higher stars, the result is -8.
    return card ? GetItemNum(cardId) - TplUpgradeStar::GetSumAbove(card->GetStar(), &TplUpgradeStar::card) : 0;
}

bool PlayerCards::CanUpgradeStar(const JsonCardModel& card) const {
    const int fragments = GetItemNum(card.Tid);
    const Shared<TplUpgradeStar> costs = card.GetUpgrade();
    // The test for more than 0 keeps a star that costs nothing from passing without fragments.
    return fragments > 0 && card.CanUpgradeLevel() && costs && fragments >= costs->card;
}

void PlayerCards::UpdateSteleInfo(OrderedMap<int, Shared<JsonSteleModel>> steles, int studyLimit) {
    model->Stele = std::move(steles);
    // A limit of 5 is stored as 9, while 12 stays 12.
    model->SteleMaxNum = std::max(studyLimit, kLowestStudyLimit);
}

}  // namespace selvarn
