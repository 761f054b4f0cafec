#include "server/runs/Loot.h"

#include <algorithm>

#include "client/net/KNetName.h"
#include "engine/base/Lists.h"
#include "server/Request.h"
#include "server/content/Tables.h"
#include "server/rules/Dice.h"
#include "server/rules/Ledger.h"
#include "server/rules/TutorialGifts.h"
#include "server/runs/Run.h"
#include "server/runs/SavedTexts.h"

namespace selvarn::server {
namespace {

// The values of an item's `origin`.
constexpr int kAnyDreamland = 10;
constexpr int kDreamlandOffset = 100;

constexpr int kFragmentsOfWholeCard = 20;
constexpr int kFragmentsOfKnownCard = 5;
constexpr int kMapPercent = 30;
constexpr int kHighestMapQuality = 5;
/// The jade leaves that the daily challenge's ladder promises for each floor.
constexpr int kLeavesPerFloor = 4;
constexpr int kLeavesPerStar = 8;

/// A cell of that kind may drop goods of that type. The counts are those of the easiest difficulty.
struct DropRate {
    eMapEventType cell;
    eGoodType goods;
    int percent;
    int fewest, most;
};

constexpr DropRate kDropRates[] = {
    {eMapEventType::Drug, eGoodType::Drug, 100, 2, 4},
    {eMapEventType::Ore, eGoodType::Are, 100, 3, 5},
    {eMapEventType::WeaponItem, eGoodType::WeaponItem, 100, 2, 3},
    {eMapEventType::Fighting, eGoodType::Drug, 30, 1, 1},
    {eMapEventType::RangeHero, eGoodType::Are, 40, 1, 2},
    {eMapEventType::MainHero, eGoodType::Coin, 100, 2, 4},
    {eMapEventType::Boss, eGoodType::Coin, 100, 8, 12},
    {eMapEventType::Boss, eGoodType::HeroItem, 100, 1, 2},
    {eMapEventType::Boss, eGoodType::WeaponItem, 60, 1, 2},
    {eMapEventType::Boss, eGoodType::NormalItem, 20, 1, 1},
};

/// The goods of that type that drop in the dreamland.
std::vector<int> GetDroppedIds(const Tables& tables, int dreamlandId, eGoodType type) {
    std::vector<int> ids;
    for (const Json& item : tables.GetAll("item")) {
        if (item.GetOr("type", 0) != ToInt(type)) continue;
        const auto isHere = [&](int origin) {
            return origin == kAnyDreamland || origin == kDreamlandOffset + dreamlandId;
        };
        if (std::ranges::any_of(item.Get<std::vector<int>>("origin"), isHere)) ids.push_back(item.Get<int>("id"));
    }
    return ids;
}

int CountIn(const Goods& goods, int id) {
    const auto held = std::ranges::find(goods, id, &Stack::Tid);
    return held == goods.end() ? 0 : held->Num;
}

Goods DrawGoods(const Tables& tables, const Run& run, eMapEventType kind, Dice& dice) {
    Goods goods;
    for (const DropRate& rate : kDropRates) {
        if (rate.cell != kind || !dice.Hits(rate.percent)) continue;
        const std::vector<int> ids = GetDroppedIds(tables, run.dreamlandId, rate.goods);
        if (ids.empty()) continue;
        const int id = dice.Pick(ids);
        // Each star above the first adds a half.
        const int count = dice.Between(rate.fewest, rate.most) * (run.star + 1) / 2 * run.ratio;
        const int found =
            id == kGoldLeaves && run.isLean ? std::min(count, run.stamina - CountIn(run.goods, id)) : count;
        if (found > 0) goods.push_back({id, found});
    }
    if (kind == eMapEventType::Boss && run.type == Run::kDaily) {
        goods.push_back({kJadeLeaves, kLeavesPerFloor + run.star * kLeavesPerStar});
    }
    return goods;
}

/// Only the last boss may carry a map.
std::vector<TreasureMap> DrawMaps(Request& request, const Run& run, eMapEventType kind, Dice& dice) {
    if (kind != eMapEventType::Boss || run.floor < run.lastFloor || run.isLean || !dice.Hits(kMapPercent)) return {};
    if (GetDroppedIds(request.tables, run.dreamlandId, eGoodType::TreasureMap).empty()) return {};
    const int quality = dice.Between(1, std::min(run.star + 2, kHighestMapQuality));
    return {Ledger(request).DrawMap(run.dreamlandId, quality, run.star)};
}

/// The fragments that a main hero gives in the hidden encounter, as many as the client has promised.
std::optional<Stack> LearnSecret(Request& request, Run& run, const SavedCell& cell) {
    if (cell.type != eMapEventType::MainHero || !cell.battleInfo) return std::nullopt;
    const int heroId = cell.battleInfo->npcId;
    const Json& dreamland = request.tables.Get("dreamland", run.dreamlandId);
    if (!Contains(dreamland.Get<std::vector<int>>("heroes"), heroId)) return std::nullopt;
    const Json& hero = request.tables.Get("npc", heroId);
    const int fragmentsId = hero.GetOr("hiddenCard", 0);
    if (fragmentsId == 0 || hero.GetOr("hiddenEvent", -1) != cell.battleInfo->heroEventId) return std::nullopt;

    const int cardId = fragmentsId - kFragmentOffset;
    const bool known = request.GetPlayer().Cards.contains(cardId) || Contains(run.secrets, cardId) ||
                       Ledger(request).Count(fragmentsId) >= kFragmentsOfWholeCard;
    run.secrets.push_back(cardId);
    return Stack{fragmentsId, known ? kFragmentsOfKnownCard : kFragmentsOfWholeCard};
}

void AddTo(Goods& goods, const Stack& added) {
    const auto held = std::ranges::find(goods, added.Tid, &Stack::Tid);
    if (held == goods.end()) return goods.push_back(added);
    held->Num += added.Num;
}

}  // namespace

void DropLoot(Request& request, Run& run, const SavedCell& cell) {
    if (Contains(run.looted, cell.GetKey())) return;
    const auto isAlike = [&](const auto& other) {
        return other.second == cell.type && Contains(run.looted, other.first);
    };
    const std::int64_t alike = std::ranges::count_if(run.counted, isAlike);
    run.looted.push_back(cell.GetKey());

    // The client shows this one by itself.
    if (cell.type == eMapEventType::Drug) {
        for (const Stack& gift : GetTutorialHerbGift(request.GetPlayer())) AddTo(run.goods, gift);
    }

    // A step that is taken again rolls the same. So does another cell of that kind in its place, or a client could look
    // for the best one.
    Dice dice({run.seed, run.floor, ToInt(cell.type), alike});
    Goods goods = DrawGoods(request.tables, run, cell.type, dice);
    if (const std::optional<Stack> secret = LearnSecret(request, run, cell)) goods.push_back(*secret);
    const std::vector<TreasureMap> maps = DrawMaps(request, run, cell.type, dice);
    if (goods.empty() && maps.empty()) return;

    for (const Stack& stack : goods) AddTo(run.goods, stack);
    run.maps.insert(run.maps.end(), maps.begin(), maps.end());
    request.Send(KNetName::CallBack::GetAwardRes,
                 Json::Object({{"ItemGroup", goods}, {"MapGroup", maps}, {"EquipGroup", Json::Array()}}));
}

}  // namespace selvarn::server
