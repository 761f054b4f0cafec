/*
 * Decides whether a finished cell counts towards the run: `counted` holds the current floor's
 * cells and sets the limit, while `finished` and `heroesMet` add up over the whole run.
 */
#include "server/runs/FloorLimits.h"

#include <algorithm>
#include <ranges>

#include "server/runs/Run.h"
#include "server/runs/SavedTexts.h"

namespace selvarn::server {

int GetMostOnFloor(eMapEventType kind) {
    switch (kind) {
        using enum eMapEventType;
        case Boss:
        case Drug:
        case Ore:
        case WeaponItem:
            return 1;
        case TreasureBox:
        case Corpse:
        case MainHero:
            return 2;
        default:
            // All small fights, where an affix gives them to heroes.
            return 9;
    }
}

bool CountCell(Run& run, const SavedCell& cell) {
    if (const auto known = run.counted.find(cell.GetKey()); known != run.counted.end()) {
        return known->second == cell.type;
    }
    // With one Boss in `counted`, 1 >= 1 refuses a second. Nothing has been written yet, so a
    // refused cell leaves the run unchanged.
    if (std::ranges::count(run.counted | std::views::values, cell.type) >= GetMostOnFloor(cell.type)) return false;
    run.counted.emplace(cell.GetKey(), cell.type);
    ++run.finished[cell.type];
    if (cell.type == eMapEventType::MainHero && cell.battleInfo) ++run.heroesMet[cell.battleInfo->npcId];
    return true;
}

}  // namespace selvarn::server
