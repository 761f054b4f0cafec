/*
 * Counts, lists and changes the goods and treasure maps in the player's record, keeping no copy of
 * its own. Stacks lie in `Items` under their goods id and maps in a separate list, so the Item
 * page has to join the two. Queries by id go through GetGood and those by type apply the same
 * test, so a stack below 1 counts as absent in both. A page is collected type by type and sorted
 * once at the end.
 */
#include "client/game/player/PlayerBag.h"

#include <algorithm>

#include "client/i18n/I18n.h"
#include "client/net/records/JsonMapModel.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/heroes/TplHero.h"
#include "client/tables/heroes/TplWeapon.h"
#include "engine/base/Log.h"

namespace selvarn {
namespace {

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

// Both parts of the key fall because the pairs are compared with greater. The sort is stable, so
// goods alike in quality and count label stay in the order they were collected, which on a page is
// that of TypesOnPage.
template <class Good>
void SortLikeTheBag(std::vector<Shared<Good>>& goods) {
    std::ranges::stable_sort(goods, std::greater(), [](const Shared<Good>& good) {
        return std::pair(good->GetGoodQuality(), good->GetGoodNum());
    });
}

}  // namespace

// `model` refers to the caller's handle instead of copying it, so a record put into that handle
// later is seen here. The handle must outlive the bag.
PlayerBag::PlayerBag(const Shared<JsonPlayerModel>& record) : model(record) {}

void PlayerBag::AddGood(const Goods& goods) {
    for (const auto& good : goods) {
        Shared<JsonItemModel>& stack = model->Items[good->Tid];
        // The first good of an id gets a new stack at 0, to which its count is then added. An id
        // listed twice, with 2 and then 3, ends as one stack of 5.
        if (!stack) stack = MakeShared<JsonItemModel>(good->Tid, 0);
        stack->OpNum(good->Num);
    }
}

void PlayerBag::RemoveGood(const Goods& goods) {
    for (const auto& good : goods) RemoveGood(good);
}

void PlayerBag::RemoveGood(const Shared<JsonItemModel>& good) {
    const int goodsId = good->Tid;
    const Shared<JsonItemModel> stack = model->Items.GetOr(goodsId);
    if (!stack) return Log::Info("{}{}{}", I18n::GetText("身上没有物品: "), goodsId, I18n::GetText(",怎么丢失"));
    stack->OpNum(-good->Num);
    if (stack->Num < 1) model->Items.Remove(goodsId);
}

Shared<JsonItemModel> PlayerBag::GetGood(int goodsId) const {
    const Shared<JsonItemModel> stack = model->Items.GetOr(goodsId);
    return stack && stack->Num >= 1 ? stack : nullptr;
}

int PlayerBag::GetGoodNum(int goodsId) const {
    const Shared<JsonItemModel> stack = GetGood(goodsId);
    return stack ? stack->Num : 0;
}

bool PlayerBag::HaveGood(int goodsId) const { return GetGoodNum(goodsId) > 0; }

Shared<JsonItemModel> PlayerBag::GetHeroItem(int heroId) const { return GetGood(heroId + TplHero::HeroItemAdd); }

Shared<JsonItemModel> PlayerBag::GetCardItem(int cardId) const { return GetGood(cardId + TplCard::CardItemAdd); }

Shared<JsonItemModel> PlayerBag::GetWeaponItem(int weaponId) const {
    return GetGood(weaponId + TplWeapon::WeaponItemAdd);
}

bool PlayerBag::HaveHeroItem(int heroId) const { return HaveGood(heroId + TplHero::HeroItemAdd); }

PlayerBag::Goods PlayerBag::GetGoods(eGoodType type, int quality) const {
    Goods found;
    for (const auto& [id, stack] : model->Items) {
        if (!stack || stack->Num < 1 || stack->GetGoodType() != type) continue;
        if (quality == kAny || ToInt(stack->GetGoodQuality()) == quality) found.push_back(stack);
    }
    return found;
}

PlayerBag::Goods PlayerBag::GetGoods(const std::vector<int>& goodsIds) const {
    Goods found;
    for (const int goodsId : goodsIds) {
        if (const auto stack = GetGood(goodsId)) found.push_back(stack);
    }
    return found;
}

PlayerBag::Goods PlayerBag::GetGoods(eBagType page) const {
    Goods found;
    for (const eGoodType type : TypesOnPage(page)) std::ranges::copy(GetGoods(type), std::back_inserter(found));
    // Appended before the sort, so that maps rank among the goods by quality instead of following
    // them.
    if (page == eBagType::Item) std::ranges::copy(GetAllMaps(), std::back_inserter(found));
    SortLikeTheBag(found);
    return found;
}

bool PlayerBag::GetHaveBagGood() const {
    return std::ranges::any_of(EnumValues<eBagType>(), [this](eBagType page) { return !GetGoods(page).empty(); });
}

// Treasure maps.

void PlayerBag::OpMap(const Maps& maps) { std::ranges::copy(maps, std::back_inserter(model->Maps)); }

void PlayerBag::SetMaps(Maps maps) { model->Maps = std::move(maps); }

PlayerBag::Maps PlayerBag::GetAllMaps() const {
    // Works on a copy of the list, because erasing from and sorting the record's own would shift
    // the positions that GetMapIndex reports.
    Maps maps = model->Maps;
    std::erase_if(maps, [](const Shared<JsonMapModel>& map) { return !map || !map->IsCan(); });
    SortLikeTheBag(maps);
    return maps;
}

PlayerBag::Maps PlayerBag::GetConDreamMaps(int dreamId) const {
    Maps maps = GetAllMaps();
    std::erase_if(maps, [dreamId](const Shared<JsonMapModel>& map) { return map->GetTid() != dreamId; });
    return maps;
}

bool PlayerBag::HaveDreamMap(int dreamId) const { return !GetConDreamMaps(dreamId).empty(); }

// Compares handles, not contents, so another object with equal values gives -1. A null map needs
// its own test, since the search would match a null entry in the list.
int PlayerBag::GetMapIndex(const Shared<JsonMapModel>& map) const {
    const auto found = std::ranges::find(model->Maps, map);
    return map && found != model->Maps.end() ? static_cast<int>(found - model->Maps.begin()) : -1;
}

}  // namespace selvarn
