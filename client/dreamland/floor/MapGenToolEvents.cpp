// What stands in the cells of a floor: their events, and the opponents of the fights.

#include <algorithm>

#include "client/core/tools/KTool.h"
#include "client/dreamland/DreamInfo.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/MapAffix.h"
#include "client/dreamland/MapBattteInfo.h"
#include "client/dreamland/floor/MapEventGenMng.h"
#include "client/dreamland/floor/MapGenTool.h"
#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/run/RunAffixes.h"
#include "client/game/GamePlayerMng.h"
#include "client/tables/dreamland/LevelRows.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tables/dreamland/TplMapEvent.h"
#include "client/tables/goods/TplItem.h"
#include "engine/base/Lists.h"

namespace selvarn {
namespace {

/// The events that every floor has, in the order of the cells that are drawn for them.
constexpr eMapEventType kFixedEvents[] = {
    eMapEventType::Fighting,  eMapEventType::Fighting,  eMapEventType::Fighting,
    eMapEventType::Fighting,  eMapEventType::RangeHero, eMapEventType::RangeHero,
    eMapEventType::RangeHero, eMapEventType::Hospital,  eMapEventType::BusinessPeople,
};
/// After those come the cells of the dreamland's own event, of a herb or an ore, and perhaps of a weapon.
constexpr int kPicksWithoutWeapon = std::ssize(kFixedEvents) + 2;

constexpr int kFirstSpecialDreamId = 2;
constexpr eMapEventType kSpecialEvents[] = {eMapEventType::IceHouse, eMapEventType::WaterHouse, eMapEventType::Bonfire,
                                            eMapEventType::Binghuolian, eMapEventType::Shoucangjia};

/// The server puts the floor's real boss in its place.
constexpr int kPlaceholderBossId = 1;
constexpr int kBossExpFactor = 2;
constexpr int kBossGoldFactor = 3;

bool DrawsEven(const Shared<SeededRandom>& random) { return KTool::RangeInt(100, random) % 2 == 0; }

// Throws for an empty list, since there would be nothing to index.
int DrawEnemy(const std::vector<int>& ids, const Shared<SeededRandom>& random) {
    if (ids.empty()) throw Error("the dreamland has no enemy for one of its kinds of fight");
    return ids[KTool::RangeInt(static_cast<int>(ids.size()), random)];
}

/// Whether the player has nothing left to gain from the dreamland's weapons.
bool HasMasteredWeapons(const TplDreamland& dreamland) {
    auto& player = GamePlayerMng::Instance();
    // `all_of` is true for an empty list, so a dreamland without weapons is ruled out first and
    // does not count as mastered.
    return !dreamland.weapon.empty() && std::ranges::all_of(dreamland.weapon, [&player](int id) {
        return player.weapons.GetWeapon(id) && player.weapons.IsWeaponMaxStar(id);
    });
}

/// `None` where the floor has no event of the dreamland's own.
eMapEventType SpecialEventOf(const DreamInfo& run) {
    const eMapEventType type = MapGenTool::GetSpecialEvent(run.Id);
    // This one event appears on odd floors only; the others do not depend on the floor.
    return type == eMapEventType::IceHouse && run.CurFloor % 2 == 0 ? eMapEventType::None : type;
}

/// Spells out entries that are one id, or the first and last of a range.
std::vector<int> ExpandRanges(const std::vector<std::vector<int>>& entries) {
    std::vector<int> ids;
    for (const auto& entry : entries) {
        // An entry of any other length is skipped. With one id, the front and the back are the
        // same; {5, 8} gives 5, 6, 7 and 8, and a reversed pair gives nothing.
        if (entry.size() != 1 && entry.size() != 2) continue;
        for (int id = entry.front(); id <= entry.back(); ++id) ids.push_back(id);
    }
    return ids;
}

/// No library sort will do: the order in which this one leaves equal distances decides their levels and their draws.
void SortByDistance(std::vector<Shared<MapItemData>>& cells, int low, int high) {
    if (low >= high) return;
    // The pivot is a distance copied from the middle cell, so it stays the same while the cells
    // are swapped.
    const int pivot = cells[low + (high - low) / 2]->Distance;
    int left = low;
    int right = high;
    while (true) {
        while (left < high && cells[left]->Distance < pivot) ++left;
        while (right > low && pivot < cells[right]->Distance) --right;
        if (left > right) break;
        // Cells equal to the pivot are swapped as well, which can reverse their order. That is
        // part of the result that must be kept.
        std::swap(cells[left++], cells[right--]);
    }
    SortByDistance(cells, low, right);
    SortByDistance(cells, left, high);
}

/// The level of a fight that has that many others between it and the start.
int LevelOfFight(const TplFloor& floor, int fightsBefore) {
    // With `num1` 3 and `num2` 4, the first three fights get `level1`, the next four `level2` and
    // the rest `level3`.
    const int level = fightsBefore < floor.num1                ? floor.level1
                      : fightsBefore < floor.num1 + floor.num2 ? floor.level2
                                                               : floor.level3;
    // A level below 1 in the row is replaced by the middle one.
    return level < 1 ? floor.level2 : level;
}

}  // namespace

// Dreamland 2 gives index 0, the `IceHouse`, and 6 gives the last one. Ids outside 2 to 6 give
// `None`.
eMapEventType MapGenTool::GetSpecialEvent(int dreamId) {
    const int position = dreamId - kFirstSpecialDreamId;
    return HasIndex(kSpecialEvents, position) ? kSpecialEvents[position] : eMapEventType::None;
}

void MapGenTool::SetMapBaseEventInfo() {
    auto& events = MapEventGenMng::Instance();
    // Must precede the draws below, which use up the weights.
    events.Reset(dreamInfo->GetMainHeroLength());

    CellList candidates;
    // The places in this list are what `DealSpecialInfo` draws and returns, so its order must stay
    // the same between the two calls.
    for (const auto& [pos, cell] : dicCur) {
        if (cell->Valid && cell != startPointData && cell != endPointData) candidates.push_back(cell);
    }
    const Shared<SeededRandom> random = GetRange();
    // The special events are placed first, and the free cells are then filled from the same
    // generator. So a change in the number of draws in the first call shifts all those of the
    // second.
    RangePowerInfo(candidates, DealSpecialInfo(candidates, random), random);

    startPointData->SetEventData(events.GetEvent(eMapEventType::Altar));
    startPointData->SetEventState(eMapEventState::Opened);
    endPointData->SetEventData(events.GetEvent(eMapEventType::Boss));
    // The altar is open from the start, while the boss begins half open.
    endPointData->SetEventState(eMapEventState::OpenHalf);

    if (!noFighting) return;
    for (const auto& cell : candidates) {
        const auto& event = cell->EventData;
        // Only the kind changes, after all the draws, so the layout is the same as on an ordinary
        // floor. It has to happen before `SetMapBattleEvent`, which picks the opponent by kind.
        if (event && event->Type == eMapEventType::Fighting) event->Type = eMapEventType::RangeHero;
    }
}

std::vector<int> MapGenTool::DealSpecialInfo(const CellList& candidates, const Shared<SeededRandom>& random) const {
    const bool forgeIsOpen = GamePlayerMng::Instance().bag.HaveGood(TplItem::obliShop);
    // The order matters: nothing is drawn while the account lacks the item, but once it has it,
    // the draw is made whether or not the weapons are mastered.
    const bool weapon = forgeIsOpen && DrawsEven(random) && !HasMasteredWeapons(*dreamInfo->DreamlandInfo());

    // Comes to 11 cells, or 12 with a weapon.
    const int needed = kPicksWithoutWeapon + (weapon ? 1 : 0);
    std::vector<int> picks = KTool::RangeIntMore(static_cast<int>(candidates.size()), needed, random);
    // The draws may give up before they have found enough.
    for (int index = 0; std::ssize(picks) < needed; ++index) {
        if (!Contains(picks, index)) picks.push_back(index);
    }

    // `types` runs parallel to `picks`: the entry at a position belongs to the cell picked at that
    // position.
    std::vector<eMapEventType> types(std::begin(kFixedEvents), std::end(kFixedEvents));
    types.push_back(SpecialEventOf(*dreamInfo));
    // Draws only if the forge is open; otherwise it is a herb without a draw.
    types.push_back(forgeIsOpen ? RangeDrugAndOre(random) : eMapEventType::Drug);
    if (weapon) types.push_back(eMapEventType::WeaponItem);

    std::vector<int> taken;
    for (int place = 0; place < needed; ++place) {
        // The place is skipped but not reported as taken, so `RangePowerInfo` later gives that
        // cell an ordinary event.
        if (types[place] == eMapEventType::None) continue;
        MapItemData& cell = *candidates.at(picks[place]);
        cell.SetEventData(MapEventGenMng::Instance().GetEvent(types[place]));
        if (types[place] == eMapEventType::Bonfire) cell.SetEventState(eMapEventState::OpenHalf);
        taken.push_back(picks[place]);
    }
    return taken;
}

eMapEventType MapGenTool::RangeDrugAndOre(const Shared<SeededRandom>& random) const {
    return DrawsEven(random) ? eMapEventType::Drug : eMapEventType::Ore;
}

// Goes through the cells in order and leaves the taken ones alone. An event that could not be made
// still leaves its empty result in the cell.
void MapGenTool::RangePowerInfo(const CellList& candidates, const std::vector<int>& taken,
                                const Shared<SeededRandom>& random) const {
    for (int index = 0; index < std::ssize(candidates); ++index) {
        if (Contains(taken, index)) continue;
        const Shared<MapEventData> event = MapEventGenMng::Instance().RangeEventInfo(random);
        candidates[index]->SetEventData(event);
        // Noted at once and not after the loop, so that the next cell of this same floor already
        // rejects a second one.
        if (event && event->Type == eMapEventType::HeTong) DreamPlayerMng::Instance().history.SetShowHeTong();
    }
}

void MapGenTool::SetMapBattleEvent() {
    initGetOneHero();
    CellList cells;
    for (const auto& [pos, cell] : dicCur) {
        if (cell->Valid && cell != startPointData) cells.push_back(cell);
    }
    // Nearest first, so that fights get harder with their distance in the order of the floor's
    // levels.
    SortByDistance(cells, 0, static_cast<int>(cells.size()) - 1);

    const Shared<SeededRandom> random = GetRange();
    const Shared<TplFloor> floor = dreamInfo->FloorInfo();
    int fights = 0;
    for (const auto& cell : cells) {
        const Shared<MapEventData> event = cell->EventData;
        if (!event || !TplMapEvent::IsFighting(event->Type)) continue;
        int level = LevelOfFight(*floor, fights);
        // A main hero takes the level of its place but does not count: if two fights come before
        // it, the next ordinary fight still has two before it.
        if (event->Type != eMapEventType::MainHero) ++fights;

        int npcId = kPlaceholderBossId;
        switch (event->Type) {
            case eMapEventType::Fighting:
                npcId = DrawEnemy(canCanMinions, random);
                break;
            case eMapEventType::RangeHero:
                npcId = getHero(haveRangeId, canRangeHero, random);
                break;
            case eMapEventType::MainHero:
                npcId = getHero(haveMainId, dreamInfo->DreamlandInfo()->heroes, random);
                break;
            case eMapEventType::Boss:
                // The boss has its own level, whatever the count says, and keeps the placeholder
                // as its opponent.
                level = floor->bossLevel;
                break;
            default:
                // Skips the rest of the loop body, so a fighting kind not named here gets no
                // battle.
                continue;
        }
        // The coins are drawn here, after the opponent and from the same generator, before the
        // next cell has its turn.
        event->SetBattleInfo(getBattleInfo(npcId, level, event->Type, random));
    }
}

void MapGenTool::initGetOneHero() {
    const Shared<TplDreamland> dreamland = dreamInfo->DreamlandInfo();
    for (const int id : ExpandRanges(dreamland->randHeroes)) {
        // Main heroes are left out, so they cannot also turn up as random ones.
        if (!Contains(dreamland->heroes, id)) canRangeHero.push_back(id);
    }
    for (const int id : ExpandRanges(dreamland->minions)) {
        // An id covered by several ranges is kept once, so the overlap does not make it likelier.
        if (!Contains(canCanMinions, id)) canCanMinions.push_back(id);
    }
}

// Avoids repeats on a floor by recording each drawn id in `placed`. When every candidate has been
// used, it returns the first one without a draw; with no candidates at all, `DrawEnemy` throws.
int MapGenTool::getHero(std::vector<int>& placed, const std::vector<int>& candidates,
                        const Shared<SeededRandom>& random) const {
    std::vector<int> unplaced = candidates;
    std::erase_if(unplaced, [&placed](int id) { return Contains(placed, id); });
    if (unplaced.empty() && !candidates.empty()) return candidates.front();
    return placed.emplace_back(DrawEnemy(unplaced, random));
}

Shared<MapBattteInfo> MapGenTool::getBattleInfo(int npcId, int level, eMapEventType kind,
                                                const Shared<SeededRandom>& random) {
    const Shared<TplDrop> drop = TplDrop::GetTpl(level);
    if (!drop) throw Error("tpl_drop has no row for the level {}", level);
    int gold = KTool::RandomNext(random, drop->minGold, drop->maxGold);
    int exp = drop->exp;
    if (kind == eMapEventType::Boss) {
        const float talent = GamePlayerMng::Instance().talents.bossAddExpNum;
        // The experience is doubled, raised by the talent and rounded up: 33 with a talent of 0.25
        // makes 66, then 82.5, then 83. The drawn coins are tripled.
        exp = KTool::FloatCelling((talent + 1) * static_cast<float>(exp * kBossExpFactor));
        gold *= kBossGoldFactor;
    }
    const auto battle = MakeShared<MapBattteInfo>();
    // The affixes cut the coins after the boss's factor, not before it.
    battle->SetLevel(level).SetNpc(npcId).SetExp(exp).SetDropGold(ExtraGoldDeal(gold)).SetEventType(kind);
    return battle;
}

// The cut is a fraction, and the rest is rounded down: a cut of 0.25 leaves 22 of 30 coins.
// Without a positive cut the amount stays as it is.
int MapGenTool::ExtraGoldDeal(int gold) {
    const float cut = DreamMapMng::Instance().GetAffixes().GetMapAffixValue(MapAffix::kLessGold);
    return cut > 0 ? KTool::FloatFloor((1 - cut) * static_cast<float>(gold)) : gold;
}

}  // namespace selvarn
