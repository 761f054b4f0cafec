/*
 * Swaps a run's map text and its boss for the tutorial's while the guide's progress is below
 * GuideStage::kOver. CheckGuideInfo picks the text; CheckGuideBossId parses the tutorial's text
 * for its boss and writes that id into the given map record.
 */
#include "client/dreamland/run/GuideMap.h"

#include <algorithm>

#include "client/dreamland/MapBattteInfo.h"
#include "client/dreamland/SavedRun.h"
#include "client/game/GamePlayerMng.h"
#include "client/tables/GuideEnums.h"
#include "client/tutorial/KGuideManager.h"

namespace selvarn {
namespace {

constexpr int kDefaultBoss = 1;

bool InTutorial() { return KGuideManager::Instance().GetCurProgress() < GuideStage::kOver; }

// Tests battleInfo as well, because both users dereference it.
bool IsBossCell(const Shared<CacheOpInfo>& cell) {
    return cell && cell->valid && cell->type == eMapEventType::Boss && cell->battleInfo;
}

}  // namespace

std::string GuideMap::CheckGuideInfo(const std::string& map) {
    const std::string fixed = InTutorial() ? KGuideManager::Instance().GetMapData() : "";
    return fixed.empty() ? map : fixed;
}

void GuideMap::CheckGuideBossId(const Shared<CacheDreamlandMapData>& map) {
    if (!InTutorial()) return;
    const int guideNpcId = GetNpcBossId(KGuideManager::Instance().GetMapData());
    SetNpcBossId(map, guideNpcId);
}

int GuideMap::GetNpcBossId(std::string_view map) {
    const auto record = GamePlayerMng::Instance().dreamlands.TranMapInfo(map);
    if (!record) return kDefaultBoss;
    // Searched from the back, so with bosses 5 and 9 in that order the result is 9.
    const auto last = std::find_if(record->opInfo.rbegin(), record->opInfo.rend(), IsBossCell);
    return last == record->opInfo.rend() ? kDefaultBoss : (*last)->battleInfo->npcId;
}

void GuideMap::SetNpcBossId(const Shared<CacheDreamlandMapData>& map, int npcId) {
    // Changes the record in place, and each valid boss cell in it, not only the last.
    for (const Shared<CacheOpInfo>& cell : map->opInfo) {
        if (IsBossCell(cell)) cell->battleInfo->npcId = npcId;
    }
}

}  // namespace selvarn
