// The progress in the dreamlands, their goals and the saved run in `GamePlayerMng`.

#include <algorithm>

#include "client/dreamland/SavedRun.h"
#include "client/game/GamePlayerMng.h"
#include "client/game/player/IdLists.h"
#include "client/i18n/I18n.h"
#include "client/net/records/DreamlandRecords.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/tables/dreamland/LevelRows.h"
#include "client/tables/dreamland/TplDreamland.h"
#include "client/tables/dreamland/TplDreamlandEvent.h"
#include "client/tables/tutorial/TutorialRows.h"
#include "engine/base/Log.h"
#include "engine/json/Json.h"

namespace selvarn {
namespace {

/// The floors of a run before any progress.
constexpr int kFewestFloors = 2;
/// An order of `TplDreamlandEvent::GetTpls`.
constexpr int kUnfinishedFirst = 1;
// The positions in `DreamlandData`.
constexpr int kSavedMap = 0;
// `DreamlandData` keeps the map and the player as two separate JSON texts, each written and parsed
// on its own.
constexpr int kSavedPlayer = 1;

}  // namespace

// Progress.

int GamePlayerMng::GetMaxDreamlandId() const {
    return HasLaterContent() ? TplDreamland::MaxDreamlandId : TplDreamland::GuMu;
}

int GamePlayerMng::GetDreamlandProgress(int dreamId) const {
    const Shared<JsonDreamlandModel> dreamland = GetDreamlandModel(dreamId);
    // -1 means that the account has no record of the dreamland, which `GetIsOpenDream` tells apart
    // from a progress of 0.
    return dreamland ? dreamland->Progress : -1;
}

bool GamePlayerMng::GetIsOpenDream(int dreamId) const {
    // The first dreamland needs no record, and a record does not open a dreamland above the
    // current limit.
    return (dreamId == 1 || GetDreamlandProgress(dreamId) >= 0) && dreamId <= GetMaxDreamlandId();
}

int GamePlayerMng::GetDreamlandMaxOpenId() const {
    // Walks down from the highest id, so gaps between open dreamlands do not matter. It stops at 1
    // without asking.
    int dreamId = TplDreamland::MaxDreamlandId;
    while (dreamId > 1 && !GetIsOpenDream(dreamId)) --dreamId;
    return dreamId;
}

int GamePlayerMng::GetDreamlandMaxFloor(int dreamId) const {
    // A progress of 3 gives floor 5, or the table's last floor if that is lower. Without a record
    // the sum is 2 - 1 = 1, which the outer `max` raises to 2.
    return std::max(kFewestFloors, std::min(kFewestFloors + GetDreamlandProgress(dreamId), TplFloor::MaxFloor()));
}

Shared<JsonDreamlandModel> GamePlayerMng::GetDreamlandModel(int dreamId) const {
    return model->Dreamlands.GetOr(dreamId);
}

std::vector<int> GamePlayerMng::GetDreamlandAwardFetch(int dreamId) const {
    const Shared<JsonDreamlandModel> dreamland = GetDreamlandModel(dreamId);
    return dreamland ? dreamland->AwardFetch : std::vector<int>();
}

void GamePlayerMng::SetDreamlandAwardFetch(int dreamId, std::vector<int> fetched) {
    // Without a record of this dreamland the list is dropped, and no record is made for it.
    if (const auto dreamland = GetDreamlandModel(dreamId)) dreamland->AwardFetch = std::move(fetched);
}

// Goals.

int GamePlayerMng::GetDreamlandEventIndex(const TplDreamlandEvent& goal) {
    // Turns a goal's id, which runs on through all dreamlands, into its number within its own. If
    // a dreamland had 10 ids, goal 24 of dreamland 3 would give 24 - 20 = 4.
    return goal.id - (goal.dreamland - 1) * TplDreamlandEvent::oneDreamLength;
}

int GamePlayerMng::GetDreamlandEventInfo(int dreamId, int position) const {
    const auto& counters = model->DreamlandAchieve;
    // Both numbers count from 1: goal 4 of dreamland 3 is read from `counters[2][3]`. A missing
    // list or entry gives 0.
    return HasEntryFor(counters, dreamId) ? EntryFor(counters[dreamId - 1], position) : 0;
}

int GamePlayerMng::GetDreamlandEventInfoByEvent(const TplDreamlandEvent& goal) const {
    return GetDreamlandEventInfo(goal.dreamland, GetDreamlandEventIndex(goal));
}

int GamePlayerMng::GetDreamlandEventInfoByEvent(int dreamId, eDreamGoalType type) const {
    // The first goal of the type wins, so where several share it, the order asked for here decides
    // which counter is returned.
    for (const auto& goal : TplDreamlandEvent::GetTpls(dreamId, kUnfinishedFirst)) {
        if (goal->type == type) return GetDreamlandEventInfoByEvent(*goal);
    }
    return 0;
}

int GamePlayerMng::GetDreamlandEventPoint(int dreamId) const {
    int points = 0;
    for (const auto& goal : TplDreamlandEvent::GetTpls(dreamId, kUnfinishedFirst)) {
        // A goal gives all its points or none: of two goals worth 10 and 20 with only the first
        // finished, the sum is 10.
        if (goal->IsFinished(GetDreamlandEventInfoByEvent(*goal))) points += goal->point;
    }
    return points;
}

int GamePlayerMng::GetEnterDreamCount(int dreamId) const {
    // The number of entries is kept as the last element of the dreamland's counters, behind those
    // of the goals. `back()` needs a list that is not empty.
    const std::vector<int> counters = EntryFor(model->DreamlandAchieve, dreamId);
    return counters.empty() ? 0 : counters.back();
}

bool GamePlayerMng::GetDreamlandEventState(const TplDreamlandReward& reward) const {
    return EntryFor(model->DreamlandFetch, reward.id) == 1;
}

void GamePlayerMng::SetDreamlandEventState(int rewardId) {
    // An id beyond the account's list is only logged, and nothing is marked.
    if (!HasEntryFor(model->DreamlandFetch, rewardId)) return Log::Info(I18n::GetText("数组长度不对"));
    model->DreamlandFetch[rewardId - 1] = 1;
}

// The daily challenge and the teaching battles.

Shared<DailyDreamlandModel> GamePlayerMng::GetDailyDreamland() const { return model->DailyDreamland; }

void GamePlayerMng::SetDreamDaily(Shared<DailyDreamlandModel> daily) {
    // May come before there is an account model, and is dropped then.
    if (model) model->DailyDreamland = std::move(daily);
}

int GamePlayerMng::DreamlandGetTutorialProgress(int dreamId) const { return EntryFor(model->Teaching, dreamId); }

bool GamePlayerMng::DreamlandHaveTutorial(int dreamId) const {
    // The progress is compared with the number of teaching battles in the table, so a dreamland
    // without such battles has none left: 0 < 0 is false.
    return DreamlandGetTutorialProgress(dreamId) < std::ssize(TplTutorialEvent::GetTpls(dreamId));
}

// The saved run.

void GamePlayerMng::SetDreamlandMap(std::string text) { model->DreamlandData[kSavedMap] = std::move(text); }

void GamePlayerMng::SetDreamlandPlayer(std::string text) { model->DreamlandData[kSavedPlayer] = std::move(text); }

Shared<CacheDreamlandMapData> GamePlayerMng::GetDreamlandMap() const {
    return TranMapInfo(model->DreamlandData[kSavedMap]);
}

Shared<CacheDreamlandMapData> GamePlayerMng::TranMapInfo(std::string_view text) const {
    // No text means no saved run. Text that does not parse gives the same result, so a caller
    // can't tell the two apart.
    if (text.empty()) return nullptr;
    try {
        return ParseJson<Shared<CacheDreamlandMapData>>(text);
    } catch (const JsonError&) {
        return nullptr;
    }
}

Shared<CacheDreamlandPlayerData> GamePlayerMng::GetDreamlandPlayer() const {
    const std::string& text = model->DreamlandData[kSavedPlayer];
    if (text.empty()) return nullptr;
    try {
        const auto saved = ParseJson<Shared<CacheDreamlandPlayerData>>(text);
        // Stands inside the `try`, so that a `JsonError` raised by this check is logged and ends
        // as none, just like a failed parse.
        if (saved) saved->RequireSound();
        return saved;
    } catch (const JsonError& error) {
        Log::Error("GetDreamlandPlayer: 解析失败  {}\n{}", text, error.what());
        return nullptr;
    }
}

}  // namespace selvarn
