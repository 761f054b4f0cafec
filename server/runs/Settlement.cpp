/*
 * Turns a finished run into lasting changes of the account. `Settle` first grants the loot, wears
 * the weapons if the run was lost, and then gathers the run, the client's report and the saved
 * team into one `Result`. From that it counts the goals, the achievements and the hero stories.
 * Finished cells come from what `run` has counted; battles, gold and food come from the team text.
 * A win ends with `Advance`, which may move the dreamland's progress on and open the next one.
 */
#include "server/runs/Settlement.h"

#include <algorithm>

#include "client/net/KNetName.h"
#include "client/tables/dreamland/eDreamGoalType.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "server/Request.h"
#include "server/rules/Counters.h"
#include "server/rules/Ledger.h"
#include "server/rules/Upkeep.h"
#include "server/runs/Run.h"
#include "server/runs/SavedTexts.h"

namespace selvarn::server {
namespace {

namespace CallBack = KNetName::CallBack;

/// All that there is to count.
struct Result {
    int CountFinished(eMapEventType kind) const { return run.finished.contains(kind) ? run.finished.at(kind) : 0; }
    int CountBattles() const { return static_cast<int>(team.listWin.size()); }
    int CountBosses() const { return CountFinished(eMapEventType::Boss); }
    // A lost run has not cleared the floor it ended on, unless its boss fell: lost on floor 3
    // after two bosses gives max(2, 2) = 2, after three bosses max(2, 3) = 3.
    int CountFloors() const { return report.Win ? run.floor : std::max(run.floor - 1, CountBosses()); }

    const Run& run;
    const RunReport& report;
    SavedTeam team;
};

SavedTeam ReadTeam(const Player& player) {
    try {
        return ParseJson<SavedTeam>(player.DreamlandData[1]);
    } catch (const JsonError& error) {
        Log::Warning("server: the saved team of player {} is damaged: {}", player.Id, error.what());
        return {};
    }
}

// The two clearing goals keep the best single run: a counter at 3 stays 3 when this run clears 2
// floors. The others hand this run's own amount to `Raise`. What `value` means depends on the
// type: an npc, a card or a cell kind; the rest ignore it.
void CountGoal(const Json& goal, const Result& result, int& counter) {
    const Run& run = result.run;
    const int value = goal.GetOr("value", 0);
    switch (goal.GetOr("type", eDreamGoalType::None)) {
        using enum eDreamGoalType;
        case ClearFloor:
            counter = std::max(counter, result.CountFloors());
            break;
        case ClearDifficulty:
            counter = std::max(counter, result.report.Win ? run.star : 0);
            break;
        case DefeatEnemy:
            Raise(counter, std::ranges::count(result.team.listWin, value, &SavedFight::npcId));
            break;
        case DefeatBoss:
            Raise(counter, result.CountBosses());
            break;
        case HiddenCard:
            Raise(counter, std::ranges::count(run.secrets, value));
            break;
        case GainCard:
            Raise(counter, std::ranges::count(result.team.extraCards, value, &SavedTeam::GainedCard::id));
            break;
        case GainGold:
            Raise(counter, result.team.baseInfo.GetGold);
            break;
        case GainFood:
            Raise(counter, result.team.baseInfo.GetFood);
            break;
        case MeetEnemy:
            Raise(counter, run.heroesMet.contains(value) ? run.heroesMet.at(value) : 0);
            break;
        case OpenTreasureBox:
            Raise(counter, result.CountFinished(eMapEventType::TreasureBox));
            break;
        case SearchCorpse:
            Raise(counter, result.CountFinished(eMapEventType::Corpse));
            break;
        case GainBlessing:
            Raise(counter, result.CountFinished(eMapEventType::Altar));
            break;
        case MeetEvent:
            Raise(counter, result.CountFinished(static_cast<eMapEventType>(value)));
            break;
        // No encounter of this server gives a hero.
        case HiddenHero:
        case None:
            break;
    }
}

void CountGoals(const Tables& tables, Player& player, const Result& result) {
    // Dreamland ids start at 1 and the list at 0, so dreamland 3 has entry 2. `at` throws for a
    // dreamland without an entry, so the lists must have grown with the tables before.
    std::vector<int>& counters = player.DreamlandAchieve.at(result.run.dreamlandId - 1);
    for (const Json& goal : tables.GetAll("dreamland_event")) {
        if (goal.GetOr("dreamland", 0) != result.run.dreamlandId) continue;
        CountGoal(goal, result, counters.at(GetGoalPosition(goal.Get<int>("id"))));
    }
    // Last comes the number of entries, with which the next run greets the player.
    ++counters.back();
}

void CountAchievements(Player& player, const Result& result) {
    const bool won = result.report.Win;
    const SavedTeam::Totals& totals = result.team.baseInfo;
    using enum Achievement;
    // The flags count as 0 or 1: a lost daily run gives 1 to RunsLost and 0 to RunsWon and
    // DailiesWon, yet its stamina counts in full.
    const std::pair<Achievement, std::int64_t> gains[] = {
        {Battles, result.CountBattles()},
        {Bosses, result.CountBosses()},
        {RunsWon, won},
        {Floors, result.CountFloors()},
        {RunsLost, !won},
        {CardsGained, std::ssize(result.team.extraCards)},
        {PiecesGained, std::ssize(result.report.Equipments)},
        {GoldGained, totals.GetGold},
        {FoodEaten, totals.UseFood},
        {DailiesWon, won && result.run.type == Run::kDaily},
        {StaminaSpent, result.run.stamina},
        {GoldSpent, totals.UseGold},
        {MapsUsed, result.run.type == Run::kByMap},
    };
    for (const auto& [achievement, amount] : gains) Raise(player, achievement, amount);
}

void CountStories(Request& request, const Result& result) {
    Player& player = request.GetPlayer();
    // Going through the account's own heroes means that a reported hero whom it lacks counts for
    // nothing, and one reported twice counts once.
    for (const auto& [heroId, hero] : player.Heroes) {
        if (!Contains(result.report.Heros, heroId)) continue;
        for (const int storyId : request.tables.Get("hero", heroId).Get<std::vector<int>>("story")) {
            const auto entry = player.StoryInfo.find(storyId);
            if (entry == player.StoryInfo.end()) continue;
            const int type = request.tables.Get("story", storyId).GetOr("type", 0);
            // Any type besides battles and bosses counts wins, so such a story gains 1 or 0.
            const int gained = type == Story::kBattles  ? result.CountBattles()
                               : type == Story::kBosses ? result.CountBosses()
                                                        : static_cast<int>(result.report.Win);
            Story& story = entry->second;
            // The target caps it: at 8 of 10, five battles give 10, not 13.
            story.FinishNum = std::min(story.FinishNum + gained, story.TargetNum);
        }
    }
    request.Send(CallBack::StoryInfoChangeRes, Json::Object({{"StoryInfo", player.StoryInfo}}));
}

void WearWeapons(Request& request, const Run& run) {
    const auto& owned = request.GetPlayer().Weapons;
    for (const int id : run.weapons) {
        if (!owned.contains(id)) continue;
        // `Wear` acts on a copy, and the account changes only through `SetWeapon`.
        Weapon weapon = owned.at(id);
        weapon.Wear(request.now);
        Ledger(request).SetWeapon(weapon);
    }
}

/// A dreamland opens at its first step, which need not be step 0.
void OpenDreamland(Request& request, int dreamlandId) {
    // The first row of that dreamland in table order decides, and then the search ends. Without
    // such a row, as after the last dreamland, nothing opens.
    for (const Json& step : request.tables.GetAll("dreamland_progress")) {
        if (step.GetOr("dreamlandId", 0) != dreamlandId) continue;
        const DreamlandProgress opened{.Tid = dreamlandId, .Progress = step.GetOr("progress", 0)};
        // `try_emplace` keeps the progress of a dreamland that is already open.
        request.GetPlayer().Dreamlands.try_emplace(dreamlandId, opened);
        return GrowLists(request.tables, request.GetPlayer());
    }
}

/// Only a win at the newest step leads on.
void Advance(Request& request, const Run& run) {
    auto& dreamlands = request.GetPlayer().Dreamlands;
    const auto reached = dreamlands.find(run.dreamlandId);
    // A replay of step 1 when the progress is 2 ends here, as do map and daily runs.
    if (run.type != Run::kNormal || reached == dreamlands.end() || reached->second.Progress != run.step) return;
    // A win at progress 3 makes it 4 and opens the next id. Wins beyond that get here too, so
    // opening must be repeatable. The push comes last so that it carries a newly opened dreamland.
    if (++reached->second.Progress >= kProgressToOpenNext) OpenDreamland(request, run.dreamlandId + 1);
    request.Send(CallBack::ProgressChangeRes, Json::Object({{"DreamlandsData", dreamlands}}));
}

}  // namespace

void Settle(Request& request, const Run& run, const RunReport& report) {
    Player& player = request.GetPlayer();
    Ledger ledger(request);
    ledger.Grant(run.goods);
    ledger.GrantMaps(run.maps);
    if (!report.Win) WearWeapons(request, run);

    const Result result{run, report, ReadTeam(player)};
    CountGoals(request.tables, player, result);
    CountAchievements(player, result);
    CountStories(request, result);
    if (report.Win) Advance(request, run);
}

}  // namespace selvarn::server
