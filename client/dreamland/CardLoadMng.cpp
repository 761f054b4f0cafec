/*
 * Hands out card models and draws random cards for choices and shops. Models come from one shared
 * instance per id, which is copied when a caller needs its own. A draw narrows the ids step by
 * step: by type, then to owned cards that suit the hero's faction, then to a rolled quality, and
 * last to a single card. Seeded draws repeat only if the pools, their order and the number of
 * samples stay the same, so reordering these steps changes the results.
 */
#include "client/dreamland/CardLoadMng.h"

#include <algorithm>
#include <array>
#include <set>

#include "client/battle/CardModel.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/game/GamePlayerMng.h"
#include "client/tables/HeroEnums.h"
#include "client/tables/cards/TplCard.h"
#include "client/tutorial/KGuideManager.h"
#include "engine/base/Lists.h"

namespace selvarn {
namespace {

using CardIds = CardLoadMng::CardIds;
using enum eThreeQuationType;

// The key under which every card of the table is filed, next to its real types.
constexpr int kAnyType = 0;
constexpr int kNoSlot = -1;

/// The weights of blue, purple and orange in a normal draw, and of purple and orange in a high one.
constexpr std::array<int, 3> listNormalInfo = {69, 30, 1};
// Each set of weights adds up to 100, so before any bonus they read as percentages.
constexpr std::array<int, 2> listHighInfo = {40, 60};

/// How long a draw tries to avoid a card that is on offer already: for each slot of a choice, and for a whole shop.
constexpr int kDrawsPerSlot = 11;
// Shared by all slots of a shop, whereas the limit above starts anew for each slot and includes
// its first draw.
constexpr int kRedrawsPerShop = 50;

/// Besides its own cards a faction gets the neutral summons, and the neutral arts that its energy pays for.
bool Suits(const TplCard& card, eHeroFaction faction) {
    if (card.faction == KTool::TranFaction(faction)) return true;
    // `QiZong` is paired with the neutral `NeiGong` cards, every other faction with the neutral
    // `WaiGong` ones.
    const eCardType ownArt = faction == eHeroFaction::QiZong ? eCardType::NeiGong : eCardType::WaiGong;
    return card.faction == eCardFaction::ZhongLi && (card.type == eCardType::ZhaoHuan || card.type == ownArt);
}

// Returns the first group in `order` that has cards, so a rolled quality without cards falls back
// to the next instead of yielding nothing. `groups` is this function's own copy, which lets the
// winner be moved out.
CardIds FirstFilled(std::map<eThreeQuationType, CardIds> groups, const std::array<eThreeQuationType, 3>& order) {
    for (const eThreeQuationType quality : order) {
        if (!groups[quality].empty()) return std::move(groups[quality]);
    }
    return {};
}

// `cards` must not be empty. A null `random` draws from the global generator.
int PickOne(const CardIds& cards, const Shared<SeededRandom>& random) {
    return cards[KTool::RandomNext(random, 0, static_cast<int>(cards.size()))];
}

}  // namespace

// Returns the shared model, so a change made to it is seen by everyone else who holds it; use
// `SpawnCard` for one to alter. Id 0 gives a fresh blank model each time, and an id without a row
// gives none.
Shared<CardModel> CardLoadMng::GetCard(int cardId) {
    if (cardId == 0) return MakeShared<CardModel>(0);
    const Shared<TplCard> row = TplCard::GetTpl(cardId);
    // Checked before the map is indexed, so that unknown ids leave no empty entries behind.
    if (!row) return nullptr;
    Shared<CardModel>& card = dicAllCard[cardId];
    // A card holds on to its row, and the tables are read anew at each login, perhaps in another language.
    if (!card || card->Tpl() != row) card = MakeShared<CardModel>(cardId);
    // Runs on every call, not just for a new model, so the star follows the player's collection. A
    // card that is not owned keeps the star it had.
    if (const auto owned = GamePlayerMng::Instance().cards.GetCard(cardId)) card->SetStar(owned->GetStar());
    card->SetHaveLevel(false);
    return card;
}

Shared<CardModel> CardLoadMng::SpawnCard(int cardId) {
    const Shared<CardModel> kept = GetCard(cardId);
    return kept ? MakeShared<CardModel>(*kept) : nullptr;
}

std::vector<Shared<CardModel>> CardLoadMng::SpawnCard(const CardIds& idList) {
    std::vector<Shared<CardModel>> cards;
    for (const int id : idList) {
        // `GetCard` would answer 0 with a blank model. Unknown ids are dropped as well, so
        // positions in the result need not match those in `idList`.
        if (id == 0) continue;
        if (auto card = SpawnCard(id)) cards.push_back(std::move(card));
    }
    return cards;
}

Shared<JsonCardModel> CardLoadMng::CopyOneCard(const Shared<JsonCardModel>& card) {
    // An id of 0 or less is refused here, although `SpawnCard` would make a blank card from 0.
    const Shared<CardModel> copy = card->GetTid() > 0 ? SpawnCard(card->GetTid()) : nullptr;
    if (!copy) return nullptr;
    // The spawned card carries the star of the player's collection; the copy must show that of its
    // source.
    copy->SetStar(card->GetStar());
    copy->OpBattlingSpeicalEffect(eCardSpeicalType::BoningUp, false);
    return copy;
}

// The index is built on the first call. Types, subtypes and factions share one map, so their
// numbers must not overlap, or a lookup would mix unrelated cards.
CardLoadMng::CardIds CardLoadMng::GetAllCardsByType(int type) {
    if (dicCardsByType.empty()) {
        for (const auto& card : TplCard::GetAll()) {
            // A set, so that two equal keys file the card once.
            const std::set<int> keys = {ToInt(card->type), ToInt(card->subType), ToInt(card->faction), kAnyType};
            for (const int key : keys) {
                if (!Contains(dicCardsByType[key], card->id)) dicCardsByType[key].push_back(card->id);
            }
        }
    }
    // `find` rather than indexing, so asking for an unknown type adds no entry.
    const auto found = dicCardsByType.find(type);
    return found == dicCardsByType.end() ? CardIds() : found->second;
}

// The owned cards of all the types together. A card that belongs to two of them is listed once, at
// its first place.
CardLoadMng::CardIds CardLoadMng::GetAllCardsByType(const std::vector<int>& types) {
    CardIds owned;
    for (const int type : types) {
        for (const int id : GetAllCardsByType(type)) {
            if (GamePlayerMng::Instance().cards.IsHaveCard(id) && !Contains(owned, id)) owned.push_back(id);
        }
    }
    return owned;
}

// Keeps the order of `cards`; a seeded draw picks by position, so it relies on that.
CardLoadMng::CardIds CardLoadMng::GetSameFac(const CardIds& cards) const {
    const eHeroFaction faction = DreamPlayerMng::Instance().heroes.GetHeroFac();
    CardIds offerable;
    for (const int id : cards) {
        // Ids from `xianjinMinId` upwards are never offered, whatever their faction.
        const Shared<TplCard> card = id < TplCard::xianjinMinId ? TplCard::GetTpl(id) : nullptr;
        if (card && Suits(*card, faction) && GamePlayerMng::Instance().cards.IsHaveCard(id)) offerable.push_back(id);
    }
    return offerable;
}

std::map<eThreeQuationType, CardLoadMng::CardIds> CardLoadMng::GetThreeQuaCards(const CardIds& cards) const {
    std::map<eThreeQuationType, CardIds> groups = {{Blue, {}}, {Purple, {}}, {Orange, {}}};
    for (const int id : cards) {
        const Shared<TplCard> card = TplCard::GetTpl(id);
        // Cards of any quality besides these three are left out, and so can never be drawn.
        if (card && groups.contains(card->quality)) groups[card->quality].push_back(id);
    }
    return groups;
}

CardLoadMng::CardIds CardLoadMng::RangeHightCards(const CardIds& cards, const Shared<SeededRandom>& random) const {
    const auto [purple, orange] = listHighInfo;
    // One sample decides: 0 to 39 means purple, 40 to 99 orange. Blue comes up only when both are
    // missing.
    if (KTool::RangeInt(purple + orange, random) < purple) {
        return FirstFilled(GetThreeQuaCards(cards), {Purple, Orange, Blue});
    }
    return FirstFilled(GetThreeQuaCards(cards), {Orange, Purple, Blue});
}

CardLoadMng::CardIds CardLoadMng::RangeNormalCards(const CardIds& cards, const Shared<SeededRandom>& random,
                                                   float hightRange) const {
    auto [blue, purple, orange] = listNormalInfo;
    // A bonus raises the two rarer weights and with them the total. At 0.5 purple becomes 45 and
    // orange 1.5, rounded up to 2, so blue falls from 69 in 100 to 69 in 116. Because of the
    // rounding even a bonus of 0.01 doubles orange.
    if (hightRange > 0) {
        purple = KTool::FloatCelling((hightRange + 1) * static_cast<float>(purple));
        orange = KTool::FloatCelling((hightRange + 1) * static_cast<float>(orange));
    }
    const int roll = KTool::RangeInt(blue + purple + orange, random);
    // Without a bonus 0 to 68 is blue, 69 to 98 purple and 99 orange.
    if (roll < blue) return FirstFilled(GetThreeQuaCards(cards), {Blue, Purple, Orange});
    if (roll < blue + purple) return FirstFilled(GetThreeQuaCards(cards), {Purple, Blue, Orange});
    return FirstFilled(GetThreeQuaCards(cards), {Orange, Purple, Blue});
}

// One roll chooses the quality and a second the card. `hightRange` has no effect on a high draw.
int CardLoadMng::SpawnCardRangeFromCards(bool high, const Shared<SeededRandom>& random, const CardIds& cards,
                                         float hightRange) const {
    // Returns before any roll, so an empty pool takes no sample.
    if (cards.empty()) return kNoCard;
    const CardIds group = high ? RangeHightCards(cards, random) : RangeNormalCards(cards, random, hightRange);
    return group.empty() ? kNoCard : PickOne(group, random);
}

int CardLoadMng::SpawnCardRangeByType(bool high, const Shared<SeededRandom>& random, int type, float hightRange) {
    return SpawnCardRangeFromCards(high, random, GetSameFac(GetAllCardsByType(type)), hightRange);
}

CardLoadMng::CardIds CardLoadMng::SpawnCardRangeByNum(int num, bool high, std::int64_t seed, float hightRange) {
    const Shared<SeededRandom> random = KTool::GetRandom(seed);
    const CardIds offerable = GetSameFac(GetAllCardsByType(kAnyType));
    CardIds met;
    CardIds unmet;
    // Splits the offer by whether the guide's list contains the card. Both halves keep the order
    // of `offerable`.
    for (const int id : offerable) (Contains(KGuideManager::Instance().GetGetCards(), id) ? met : unmet).push_back(id);

    // A high choice has no use for the slot, but its cards depend on the number having been drawn.
    const int newSlot = std::ssize(unmet) >= std::max(1, num - 1) ? KTool::RangeInt(num, random) : kNoSlot;
    // When set, one slot draws from `unmet` and all others from `met`. For three slots that takes
    // at least two unmet cards.
    const bool hasNewSlot = !high && newSlot != kNoSlot;

    CardIds choice;
    for (int slot = 0; slot < num; ++slot) {
        const CardIds& pool = !hasNewSlot ? offerable : slot == newSlot ? unmet : met;
        int id = SpawnCardRangeFromCards(high, random, pool, hightRange);
        // Up to ten more draws, after which a repeat is accepted. `kNoCard` is never in `choice`,
        // so an empty pool ends this at once.
        for (int draws = 1; draws < kDrawsPerSlot && Contains(choice, id); ++draws) {
            id = SpawnCardRangeFromCards(high, random, pool, hightRange);
        }
        // A slot without a card is skipped, so the choice can be shorter than `num`.
        if (id != kNoCard) choice.push_back(id);
    }
    return choice;
}

CardLoadMng::CardIds CardLoadMng::SpawnShopCards(int num, const Shared<SeededRandom>& random) {
    const int ownFaction = ToInt(KTool::TranFaction(DreamPlayerMng::Instance().heroes.GetHeroFac()));
    const int factionSlot = KTool::RangeInt(num, random);
    // The loop below moves the high slot off the faction slot. With a single slot they must
    // coincide, and the loop would never end without its test of `num`.
    int highSlot = factionSlot;
    while (num > 1 && highSlot == factionSlot) highSlot = KTool::RangeInt(num, random);

    CardIds stock;
    int redraws = 0;
    for (int slot = 0; slot < num; ++slot) {
        // `kAnyType` is still narrowed to what suits the hero; the faction slot merely leaves out
        // the neutral cards.
        const int type = slot == factionSlot ? ownFaction : kAnyType;
        int id = SpawnCardRangeByType(false, random, type, 0);
        for (; redraws < kRedrawsPerShop && Contains(stock, id); ++redraws)
            id = SpawnCardRangeByType(false, random, type, 0);
        // The normal draw above is made for this slot too, and its samples are part of the
        // sequence. The high card replaces it without being compared with the stock.
        if (slot == highSlot) id = SpawnCardRangeByType(true, random, type, 0);
        if (id != kNoCard) stock.push_back(id);
    }
    return stock;
}

// Draws from all cards of this type, with no regard to ownership or faction, and from the global
// generator, so no seed reproduces it. Gives 0 when the table has none.
int CardLoadMng::SpawnCardRangeByXianJing() {
    const CardIds traps = GetAllCardsByType(ToInt(eCardType::XianJin));
    return traps.empty() ? 0 : PickOne(traps, nullptr);
}

}  // namespace selvarn
