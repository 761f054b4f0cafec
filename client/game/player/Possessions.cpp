// The bag, the cards, the weapons and the treasure maps of `GamePlayerMng`.

#include <algorithm>

#include "client/game/GameHeroModel.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonCardModel.h"
#include "client/net/records/JsonMapModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/JsonWeaponModel.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/heroes/HeroGrowthRows.h"
#include "client/tables/heroes/TplHero.h"
#include "client/tables/heroes/TplWeapon.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"

namespace selvarn {
namespace {

// The order of the types matters: GetGoods gathers them in this order, and the stable sort keeps
// it between goods of equal quality and number. A page without a case yields no types, so it shows
// as empty.
std::vector<eGoodType> TypesOnPage(eBagType page) {
    switch (page) {
        case eBagType::Item:
            return {eGoodType::NormalItem, eGoodType::TreasureMap, eGoodType::TiaoZhanLing, eGoodType::None,
                    eGoodType::HeroSkin};
        case eBagType::Hero:
            return {eGoodType::HeroItem, eGoodType::Hero};
        case eBagType::Card:
            return {eGoodType::Card, eGoodType::CardItem};
        case eBagType::Drug:
            return {eGoodType::Drug};
        case eBagType::Weapon:
            return {eGoodType::WeaponItem, eGoodType::Are};
        default:
            return {};
    }
}

// Puts the highest quality first and, within one quality, the largest number. Goods of quality 3
// with 1 piece come before quality 2 with 50, which come before quality 2 with 10. Each element is
// dereferenced, so null entries must be removed beforehand.
template <class Good>
void SortLikeTheBag(std::vector<Shared<Good>>& goods) {
    std::ranges::stable_sort(goods, std::greater(), [](const Shared<Good>& good) {
        return std::pair(good->GetGoodQuality(), good->GetGoodNum());
    });
}

/// What the stars above this one still take, by one column of their table.
int CostOfRemainingStars(int star, int TplUpgradeStar::*column) {
    // Only rows strictly above the current star count, since that star is already paid for. With
    // costs of 10, 20 and 30 for stars 1 to 3, a star of 1 gives 50, and a star of 3 gives 0.
    int cost = 0;
    for (const auto& step : TplUpgradeStar::GetAll()) {
        if (step->star > star) cost += (*step).*column;
    }
    return cost;
}

}  // namespace

// The bag.

void GamePlayerMng::AddGood(const Goods& goods) {
    for (const auto& good : goods) {
        // Indexing creates an empty entry for a new id, and the reference lets the next line fill
        // that entry in place. A new stack starts at 0, so the amount is added only once, by
        // OpNum.
        Shared<JsonItemModel>& stack = model->Items[good->Tid];
        if (!stack) stack = MakeShared<JsonItemModel>(good->Tid, 0);
        stack->OpNum(good->Num);
    }
}

void GamePlayerMng::RemoveGood(const Goods& goods) {
    // Entries are taken off one by one, so an id that occurs twice is reduced twice.
    for (const auto& good : goods) RemoveGood(good);
}

void GamePlayerMng::RemoveGood(const Shared<JsonItemModel>& good) {
    const int goodsId = good->Tid;
    const Shared<JsonItemModel> stack = model->Items.GetOr(goodsId);
    // Removing something the bag does not hold is logged and changes nothing.
    if (!stack) return Log::Info("{}{}{}", I18n::GetText("身上没有物品: "), goodsId, I18n::GetText(",怎么丢失"));
    stack->OpNum(-good->Num);
    // A used-up stack leaves the map. Taking 5 from a stack of 3 also ends here, so no negative
    // amount stays in the bag.
    if (stack->Num < 1) model->Items.Remove(goodsId);
}

Shared<JsonItemModel> GamePlayerMng::GetGood(int goodsId) const {
    const Shared<JsonItemModel> stack = model->Items.GetOr(goodsId);
    // A stack with less than 1 piece is treated as missing, so callers need only the null check.
    return stack && stack->Num >= 1 ? stack : nullptr;
}

int GamePlayerMng::GetGoodNum(int goodsId) const {
    const Shared<JsonItemModel> stack = GetGood(goodsId);
    return stack ? stack->Num : 0;
}

bool GamePlayerMng::HaveGood(int goodsId) const { return GetGoodNum(goodsId) > 0; }

// Hero items share one id space with the other goods: a hero's item is stored under the hero's id
// plus a fixed offset. Cards and weapons follow the same scheme with their own offsets.
Shared<JsonItemModel> GamePlayerMng::GetHeroItem(int heroId) const { return GetGood(heroId + TplHero::HeroItemAdd); }

Shared<JsonItemModel> GamePlayerMng::GetCardItem(int cardId) const { return GetGood(cardId + TplCard::CardItemAdd); }

Shared<JsonItemModel> GamePlayerMng::GetWeaponItem(int weaponId) const {
    return GetGood(weaponId + TplWeapon::WeaponItemAdd);
}

bool GamePlayerMng::HaveHeroItem(int heroId) const { return HaveGood(heroId + TplHero::HeroItemAdd); }

// Passing kAny as the quality turns that filter off. The result holds the bag's own stacks, so
// changing one changes the bag.
GamePlayerMng::Goods GamePlayerMng::GetGoods(eGoodType type, int quality) const {
    Goods found;
    for (const auto& [id, stack] : model->Items) {
        if (!stack || stack->Num < 1 || stack->GetGoodType() != type) continue;
        if (quality == kAny || ToInt(stack->GetGoodQuality()) == quality) found.push_back(stack);
    }
    return found;
}

// The result follows the order of the ids asked for, repeats a repeated id and skips those not in
// the bag.
GamePlayerMng::Goods GamePlayerMng::GetGoods(const std::vector<int>& goodsIds) const {
    Goods found;
    for (const int goodsId : goodsIds) {
        if (const auto stack = GetGood(goodsId)) found.push_back(stack);
    }
    return found;
}

GamePlayerMng::Goods GamePlayerMng::GetGoods(eBagType page) const {
    Goods found;
    for (const eGoodType type : TypesOnPage(page)) std::ranges::copy(GetGoods(type), std::back_inserter(found));
    // Usable treasure maps live in their own list outside Items, so the item page has to fetch
    // them separately. They join before the sort and are ranked together with the other goods.
    if (page == eBagType::Item) std::ranges::copy(GetAllMaps(), std::back_inserter(found));
    SortLikeTheBag(found);
    return found;
}

bool GamePlayerMng::GetHaveBagGood() const {
    // Goods whose type belongs to no page do not count here, even though they are in Items.
    return std::ranges::any_of(EnumValues<eBagType>(), [this](eBagType page) { return !GetGoods(page).empty(); });
}

// The result is a surplus, not a yes or no: 60 pieces against a remaining cost of 50 give 10, and
// 40 pieces give -10. A card that is not owned gives 0, the same as an exact match.
int GamePlayerMng::CardItemIsEnough(int cardId) const {
    const Shared<JsonCardModel> card = GetCard(cardId);
    if (!card) return 0;
    return GetGoodNum(cardId + TplCard::CardItemAdd) - CostOfRemainingStars(card->GetStar(), &TplUpgradeStar::card);
}

// Works like CardItemIsEnough, with the hero column of the star table. Here too, 0 means either an
// exact match or a hero who is not owned.
int GamePlayerMng::HeroItemIsEnough(int heroId) const {
    const Shared<GameHeroModel> hero = GetHero(heroId);
    if (!hero) return 0;
    return GetGoodNum(heroId + TplHero::HeroItemAdd) - CostOfRemainingStars(hero->GetStar(), &TplUpgradeStar::hero);
}

GamePlayerMng::Goods GamePlayerMng::GetItems(eThreeQuationType quality, bool isCard, int count,
                                             int excludedGoodsId) const {
    const auto canSpare = [&](const JsonItemModel& stack) {
        // The two kinds have different lower bounds. With a count of 0, a card needs a surplus of
        // at least 1, while a hero item passes with a surplus of 0, which includes a hero who is
        // not owned.
        if (isCard) {
            const Shared<TplCard> card = stack.GetTplCard();
            return card && card->quality == quality && CardItemIsEnough(card->id) >= std::max(count, 1);
        }
        const Shared<TplHero> hero = stack.GetTplHero();
        return hero && hero->quality == quality && HeroItemIsEnough(hero->id) >= std::max(count, 0);
    };
    Goods offers;
    for (const auto& [id, stack] : model->Items) {
        if (!stack || stack->Tid == excludedGoodsId || !canSpare(*stack)) continue;
        // Each offer is a new stack of the requested size, so editing an offer leaves the bag
        // alone.
        offers.push_back(MakeShared<JsonItemModel>(stack->Tid, count));
    }
    return offers;
}

// Cards.

void GamePlayerMng::AddCard(Shared<JsonCardModel> card) {
    // A card that is already owned keeps its present record, and the new one is dropped.
    if (card && !IsHaveCard(card->GetTid())) model->Cards.Set(card->GetTid(), card);
}

bool GamePlayerMng::IsHaveCard(int cardId) const { return bool(GetCard(cardId)); }

Shared<JsonCardModel> GamePlayerMng::GetCard(int cardId) const { return model->Cards.GetOr(cardId); }

std::vector<Shared<JsonCardModel>> GamePlayerMng::GetCards() const {
    std::vector<Shared<JsonCardModel>> cards = model->Cards.Values();
    // Empty entries are removed, so callers can use each card without a null check.
    std::erase(cards, nullptr);
    return cards;
}

// Weapons.

void GamePlayerMng::SetWeapon(Shared<JsonWeaponModel> weapon) {
    if (!weapon) return;
    if (const auto owned = GetWeapon(weapon->GetId())) {
        // Updates the existing object instead of replacing it, so holders of the weapon see the
        // new values.
        owned->UpdateInfo(*weapon);
    } else {
        model->Weapons.Set(weapon->GetId(), weapon);
    }
}

void GamePlayerMng::ChangeWeaponCd(int weaponId, int cd, bool isSet) {
    if (const auto weapon = GetWeapon(weaponId)) weapon->ChangeWeaponCd(cd, isSet);
}

bool GamePlayerMng::IsHaveWeapon(int weaponId) const { return bool(GetWeapon(weaponId)); }

Shared<JsonWeaponModel> GamePlayerMng::GetWeapon(int weaponId) const { return model->Weapons.GetOr(weaponId); }

// Hands out the record's map itself, so additions and removals made by a caller change the
// account.
GamePlayerMng::Weapons& GamePlayerMng::GetAllWeapon() const { return model->Weapons; }

int GamePlayerMng::GetWeaponCount() const {
    int count = 0;
    for (const auto& [id, weapon] : model->Weapons) count += weapon && weapon->GetStar() > 0;
    return count;
}

GamePlayerMng::Weapons GamePlayerMng::GetAllCanEquipWeapon(const std::vector<int>& excludedIds) const {
    Weapons usable;
    for (const auto& [id, weapon] : model->Weapons) {
        // Weapons without a star or without durability cannot be equipped. The returned map is
        // new, but its weapons are the account's own.
        if (!weapon || weapon->GetStar() < 1 || weapon->GetDurability() < 1) continue;
        if (!Contains(excludedIds, id)) usable.Add(id, weapon);
    }
    return usable;
}

std::vector<int> GamePlayerMng::GetAllWeaponItemId() const {
    std::vector<int> weaponIds;
    for (const auto& [id, stack] : model->Items) {
        // Subtracting the offset turns the drawing's goods id back into the weapon's id.
        if (stack && stack->GetGoodType() == eGoodType::WeaponItem) weaponIds.push_back(id - TplWeapon::WeaponItemAdd);
    }
    return weaponIds;
}

// Once no star is left to gain, the remaining cost is 0, so an owned weapon passes even without
// drawings.
bool GamePlayerMng::IsWeaponMaxStar(int weaponId) const {
    const Shared<JsonWeaponModel> weapon = GetWeapon(weaponId);
    return weapon && GetGoodNum(weapon->Tid + TplWeapon::WeaponItemAdd) >=
                         CostOfRemainingStars(weapon->Star, &TplUpgradeStar::weapon);
}

// Treasure maps.

void GamePlayerMng::OpMap(Maps maps, bool replace) {
    // Without replace, the new maps go to the end, so the indexes of the existing ones stay valid.
    if (replace) model->Maps.clear();
    std::ranges::move(maps, std::back_inserter(model->Maps));
}

GamePlayerMng::Maps GamePlayerMng::GetAllMaps() const {
    // Filters a copy, so unusable maps stay in the record. Null entries must go before the sort,
    // which dereferences each map.
    Maps maps = model->Maps;
    std::erase_if(maps, [](const Shared<JsonMapModel>& map) { return !map || !map->IsCan(); });
    SortLikeTheBag(maps);
    return maps;
}

GamePlayerMng::Maps GamePlayerMng::GetConDreamMaps(int dreamId) const {
    Maps maps = GetAllMaps();
    // No null check is needed, because GetAllMaps has already dropped the empty entries.
    std::erase_if(maps, [dreamId](const Shared<JsonMapModel>& map) { return map->GetTid() != dreamId; });
    return maps;
}

bool GamePlayerMng::HaveDreamMap(int dreamId) const { return !GetConDreamMaps(dreamId).empty(); }

// The index refers to the unfiltered record, not to the sorted list from GetAllMaps. A null map
// gives -1 even if the record contains an empty entry.
int GamePlayerMng::GetMapIndex(const Shared<JsonMapModel>& map) const {
    const auto found = std::ranges::find(model->Maps, map);
    return map && found != model->Maps.end() ? static_cast<int>(found - model->Maps.begin()) : -1;
}

}  // namespace selvarn
