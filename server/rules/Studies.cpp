/*
 * Chooses which card fragments the places of the stele offer for study. Candidates are cards that
 * some hero of the player can study, sorted by quality; a weighted roll picks the quality, then
 * one of its cards is drawn. The quality also sets how long the study takes. Filling the places
 * one after another keeps their cards distinct, since each draw looks at what the stele already
 * holds.
 */
#include "server/rules/Studies.h"

#include <algorithm>
#include <numeric>

#include "client/tables/CardEnums.h"
#include "engine/base/Enum.h"
#include "server/Request.h"
#include "server/rules/Dice.h"
#include "server/rules/Region.h"

namespace selvarn::server {
namespace {

constexpr int kPlaces = 3;

/// For a blue, a purple and an orange card.
constexpr std::array kShares = {6, 3, 1};
constexpr std::array kHours = {1, 2, 4};

using CardsByQuality = std::array<std::vector<int>, kShares.size()>;

bool IsOffered(const Player& player, int fragments) {
    return std::ranges::any_of(player.Stele, [=](const auto& slot) { return slot.second.Award.Tid == fragments; });
}

bool HasAllStars(const Player& player, int cardId) {
    const auto owned = player.Cards.find(cardId);
    return owned != player.Cards.end() && owned->second.Star >= Card::kHighestStar;
}

CardsByQuality ListCards(const Context& context, const Player& player, bool withFinished) {
    CardsByQuality cards;
    for (const Json& card : context.tables.GetAll("card")) {
        const int id = card.Get<int>("id");
        const int fragments = id + kFragmentOffset;
        // A card without a fragment item could not be paid out, so it is never offered.
        if (!context.tables.Find("item", fragments) || IsOffered(player, fragments)) continue;
        if (!IsOpenHere(context, fragments) || (!withFinished && HasAllStars(player, id))) continue;
        const auto canStudy = [&](const auto& hero) { return CanStudy(context.tables, hero.first, card); };
        // Qualities count from 1 and lists from 0. One able hero is enough.
        if (std::ranges::any_of(player.Heroes, canStudy)) cards.at(card.GetOr("quality", 1) - 1).push_back(id);
    }
    return cards;
}

/// The place in `kShares`; -1 when there are no cards at all.
int DrawQuality(const CardsByQuality& cards, Dice& dice) {
    std::array<int, kShares.size()> shares;
    // A quality without cards gets no share, so the roll cannot land on it and the others keep
    // their proportions.
    std::ranges::transform(kShares, cards, shares.begin(),
                           [](int share, const auto& ofQuality) { return ofQuality.empty() ? 0 : share; });
    const int total = std::accumulate(shares.begin(), shares.end(), 0);
    if (total == 0) return -1;
    int quality = 0;
    // Walks through the shares until the roll fits. With shares {6, 0, 1} a roll of 7 becomes 1
    // after blue, passes the empty purple and stops at orange.
    for (int roll = dice.Between(1, total); roll > shares[quality]; ++quality) roll -= shares[quality];
    return quality;
}

}  // namespace

bool CanStudy(const Tables& tables, int heroId, const Json& card) {
    constexpr int kNeutral = ToInt(eCardFaction::ZhongLi);
    const int faction = card.GetOr("faction", kNeutral);
    const Json* hero = tables.Find("hero", heroId);
    // Card factions lie kNeutral above those of heroes: a card of faction kNeutral + 2 needs a
    // hero of faction 2. A neutral card suits any faction, but the hero's quality must still
    // suffice.
    return hero && hero->GetOr("quality", 1) >= card.GetOr("quality", 1) &&
           (faction == kNeutral || hero->GetOr("faction", 0) == faction - kNeutral);
}

SteleSlot OfferStudy(const Context& context, const Player& player, int place) {
    Dice dice(context, player, "study", {place});
    CardsByQuality cards = ListCards(context, player, /*withFinished=*/false);
    // Finished cards come in only when nothing else is left, so that a place does not stay empty
    // needlessly.
    if (std::ranges::all_of(cards, &std::vector<int>::empty)) cards = ListCards(context, player, /*withFinished=*/true);
    const int quality = DrawQuality(cards, dice);
    if (quality < 0) return {};
    // A purple card, at index 1, takes 2 * 3600 = 7200 seconds.
    return {.Award = {.Tid = dice.Pick(cards[quality]) + kFragmentOffset}, .SteleTime = kHours[quality] * 3600};
}

void OfferStudies(const Context& context, Player& player) {
    for (int place = 0; place < kPlaces; ++place) {
        // Asking the tables, not just for an empty slot, also replaces an award whose item no
        // longer exists.
        if (context.tables.Find("item", player.Stele[place].Award.Tid)) continue;
        // Stored before the next place is drawn, so that the next draw leaves this card out.
        player.Stele[place] = OfferStudy(context, player, place);
    }
}

}  // namespace selvarn::server
