/*
 * Reports how far the player has come in each dreamland, ranks and scores its goals, and stores
 * and parses the saved run. Goals come from the table and their counters from `DreamlandAchieve`
 * in the record: a goal is turned into a position in its dreamland's counter list, and
 * `IsFinished` judges the value found there. That verdict drives both the order of the goals and
 * the points. Ids and positions count from 1, so direct indexing subtracts 1 after a check with
 * HasEntryFor.
 */
#include "client/game/player/PlayerDreamlands.h"

#include <algorithm>

#include "client/core/KApp.h"
#include "client/dreamland/SavedRun.h"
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
// The positions in `DreamlandData`.
constexpr int kSavedMap = 0;
constexpr int kSavedPlayer = 1;

}  // namespace

PlayerDreamlands::PlayerDreamlands(const Shared<JsonPlayerModel>& record) : model(record) {}

int PlayerDreamlands::GetMaxDreamlandId() const {
    return KApp::HasLaterContent() ? TplDreamland::MaxDreamlandId : TplDreamland::GuMu;
}

int PlayerDreamlands::GetDreamlandProgress(int dreamId) const {
    const Shared<JsonDreamlandModel> dreamland = GetDreamlandModel(dreamId);
    return dreamland ? dreamland->Progress : -1;
}

bool PlayerDreamlands::GetIsOpenDream(int dreamId) const {
    // Dreamland 1 is open even without a record, and the others need a progress of 0 or more. The
    // cap applies to them all, so progress in a dreamland above it does not open it.
    return (dreamId == 1 || GetDreamlandProgress(dreamId) >= 0) && dreamId <= GetMaxDreamlandId();
}

// Walks down from the last id, so a gap does not matter: with progress in 3 but not in 2 it gives
// 3, if the cap allows.
int PlayerDreamlands::GetDreamlandMaxOpenId() const {
    int dreamId = TplDreamland::MaxDreamlandId;
    while (dreamId > 1 && !GetIsOpenDream(dreamId)) --dreamId;
    return dreamId;
}

int PlayerDreamlands::GetDreamlandMaxFloor(int dreamId) const {
    // An unreached dreamland has progress -1, which would give 1 floor, so the outer max lifts it
    // to 2. Progress 3 gives 5 unless MaxFloor is lower.
    return std::max(kFewestFloors, std::min(kFewestFloors + GetDreamlandProgress(dreamId), TplFloor::MaxFloor()));
}

Shared<JsonDreamlandModel> PlayerDreamlands::GetDreamlandModel(int dreamId) const {
    return model->Dreamlands.GetOr(dreamId);
}

std::vector<int> PlayerDreamlands::GetDreamlandAwardFetch(int dreamId) const {
    const Shared<JsonDreamlandModel> dreamland = GetDreamlandModel(dreamId);
    return dreamland ? dreamland->AwardFetch : std::vector<int>();
}

void PlayerDreamlands::SetDreamlandAwardFetch(int dreamId, std::vector<int> fetched) {
    if (const auto dreamland = GetDreamlandModel(dreamId)) dreamland->AwardFetch = std::move(fetched);
}

// Goals.

PlayerDreamlands::Goals PlayerDreamlands::SortedByState(Goals goals, GoalOrder order) const {
    std::ranges::sort(goals, {}, [&](const Shared<TplDreamlandEvent>& goal) {
        // False sorts before true, so the first part of the key must be false for the half that
        // leads. With FinishedFirst a finished goal gives true != true, hence false; with
        // UnfinishedFirst it gives true and goes behind.
        const bool finished = goal->IsFinished(GetDreamlandEventInfoByEvent(*goal));
        return std::pair(finished != (order == GoalOrder::FinishedFirst), goal->id);
    });
    return goals;
}

PlayerDreamlands::Goals PlayerDreamlands::GetTpls(int dreamId, GoalOrder order) const {
    const auto isHere = [&](const TplDreamlandEvent& goal) { return goal.dreamland == dreamId; };
    return SortedByState(TplDreamlandEvent::FindAll(isHere), order);
}

PlayerDreamlands::Goals PlayerDreamlands::GetTplsInfo(int dreamId, GoalLane lane) const {
    const auto isHere = [&](const TplDreamlandEvent& goal) {
        return goal.dreamland == dreamId && goal.isSpecial == ToInt(lane);
    };
    return SortedByState(TplDreamlandEvent::FindAll(isHere), GoalOrder::FinishedFirst);
}

// Relies on the goal ids of each dreamland filling a block of `oneDreamLength`. If that were 20,
// goal 45 of dreamland 3 would be at 45 - 40 = 5.
int PlayerDreamlands::GetDreamlandEventIndex(const TplDreamlandEvent& goal) {
    return goal.id - (goal.dreamland - 1) * TplDreamlandEvent::oneDreamLength;
}

int PlayerDreamlands::GetDreamlandEventInfo(int dreamId, int position) const {
    const auto& counters = model->DreamlandAchieve;
    return HasEntryFor(counters, dreamId) ? EntryFor(counters[dreamId - 1], position) : 0;
}

int PlayerDreamlands::GetDreamlandEventInfoByEvent(const TplDreamlandEvent& goal) const {
    return GetDreamlandEventInfo(goal.dreamland, GetDreamlandEventIndex(goal));
}

// A result of 0 can mean that the counter stands at 0 or that the dreamland has no goal of the
// type.
int PlayerDreamlands::GetDreamlandEventInfoByEvent(int dreamId, eDreamGoalType type) const {
    for (const auto& goal : GetTpls(dreamId, GoalOrder::UnfinishedFirst)) {
        if (goal->type == type) return GetDreamlandEventInfoByEvent(*goal);
    }
    return 0;
}

int PlayerDreamlands::GetDreamlandEventPoint(int dreamId) const {
    int points = 0;
    for (const auto& goal : GetTpls(dreamId, GoalOrder::UnfinishedFirst)) {
        if (goal->IsFinished(GetDreamlandEventInfoByEvent(*goal))) points += goal->point;
    }
    return points;
}

int PlayerDreamlands::GetEnterDreamCount(int dreamId) const {
    const std::vector<int> counters = EntryFor(model->DreamlandAchieve, dreamId);
    // The count is read from the end of the list, not from a goal's position, so whatever fills
    // the list must keep it last.
    return counters.empty() ? 0 : counters.back();
}

bool PlayerDreamlands::GetDreamlandEventState(const TplDreamlandReward& reward) const {
    return EntryFor(model->DreamlandFetch, reward.id) == 1;
}

void PlayerDreamlands::SetDreamlandEventState(int rewardId) {
    // The list is not lengthened here: a reward it has no place for is logged and stays untaken.
    if (!HasEntryFor(model->DreamlandFetch, rewardId)) return Log::Info(I18n::GetText("数组长度不对"));
    model->DreamlandFetch[rewardId - 1] = 1;
}

// The daily challenge and the teaching battles.

Shared<DailyDreamlandModel> PlayerDreamlands::GetDailyDreamland() const { return model->DailyDreamland; }

void PlayerDreamlands::SetDreamDaily(Shared<DailyDreamlandModel> daily) {
    if (model) model->DailyDreamland = std::move(daily);
}

int PlayerDreamlands::DreamlandGetTutorialProgress(int dreamId) const { return EntryFor(model->Teaching, dreamId); }

bool PlayerDreamlands::DreamlandHaveTutorial(int dreamId) const {
    // Of 3 battles, 2 done leaves one and 3 done leaves none.
    return DreamlandGetTutorialProgress(dreamId) < std::ssize(TplTutorialEvent::GetTpls(dreamId));
}

// The saved run.

void PlayerDreamlands::SetDreamlandMap(std::string text) { model->DreamlandData[kSavedMap] = std::move(text); }

void PlayerDreamlands::SetDreamlandPlayer(std::string text) { model->DreamlandData[kSavedPlayer] = std::move(text); }

Shared<CacheDreamlandMapData> PlayerDreamlands::GetDreamlandMap() const {
    return TranMapInfo(model->DreamlandData[kSavedMap]);
}

Shared<CacheDreamlandMapData> PlayerDreamlands::TranMapInfo(std::string_view text) const {
    if (text.empty()) return nullptr;
    try {
        return ParseJson<Shared<CacheDreamlandMapData>>(text);
    } catch (const JsonError&) {
        return nullptr;
    }
}

Shared<CacheDreamlandPlayerData> PlayerDreamlands::GetDreamlandPlayer() const {
    const std::string& text = model->DreamlandData[kSavedPlayer];
    if (text.empty()) return nullptr;
    try {
        const auto saved = ParseJson<Shared<CacheDreamlandPlayerData>>(text);
        // The text may parse to null, hence the test. The call is inside the try so that a
        // JsonError from it also ends in the log and a null result.
        if (saved) saved->RequireSound();
        return saved;
    } catch (const JsonError& error) {
        Log::Error("GetDreamlandPlayer: 解析失败  {}\n{}", text, error.what());
        return nullptr;
    }
}

}  // namespace selvarn
