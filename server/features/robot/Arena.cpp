// The player climbs the ranking by defeating one of those who are offered. Each fight can be watched again.

#include <algorithm>

#include "engine/base/Lists.h"
#include "server/features/robot/Ladder.h"
#include "server/features/robot/MachineFights.h"
#include "server/features/robot/RobotFeatures.h"
#include "server/rules/Dice.h"
#include "server/rules/MachineUpkeep.h"

namespace selvarn::server {
namespace {

constexpr int kOffered = 4;
/// The offered stand at most so many ranks above the player, and one or two below.
constexpr int kReach = 8;
constexpr int kReachBelow = 2;
constexpr int kTopRanks = 20;
constexpr std::size_t kMostReplays = 10;

constexpr Stamina kChallenges{.Num = 10, .MaxNum = 10, .RecoveryTime = 60};
constexpr int kCoinsForVictory = 20;
constexpr int kCoinsForDefeat = 5;

// Takes the ranks within reach, drops the player and erases at random until four are left, still
// in order of rank. At rank 20 the ranks 12 to 22 give ten candidates, of whom six go. Near the
// top there may be fewer than four: rank 1 has only ranks 2 and 3 to offer, since ranks below 1
// match no row.
std::vector<ArenaOpponent> DrawOpponents(Request& request, Ladder& ladder, int ownRank) {
    std::vector<ArenaOpponent> opponents = ladder.List(ownRank - kReach, ownRank + kReachBelow);
    std::erase_if(opponents, [ownRank](const ArenaOpponent& opponent) { return opponent.Rank == ownRank; });
    Dice dice(request, request.GetPlayer(), "opponents");
    while (opponents.size() > kOffered) {
        opponents.erase(opponents.begin() + dice.Between(0, static_cast<int>(opponents.size()) - 1));
    }
    return opponents;
}

void RefreshArena(Request& request) {
    Arena& arena = request.GetPlayer().ArenaInfo;
    // A maximum of zero marks challenges that have not been set up yet.
    if (arena.ArenaNum.MaxNum == 0) arena.ArenaNum = kChallenges;
    arena.ArenaNum.Recover(request.now);
    Ladder ladder(request);
    // This enters a newcomer at the bottom of the ranking, so it must come before the draw, which
    // needs a rank to look around.
    arena.MyRank = ladder.GetOwnRank();
    arena.Enemy = DrawOpponents(request, ladder, arena.MyRank);
    request.Send(CallBack::RefreshArenaInfoRes, Json::Object({{"ArenaInfo", arena}}));
}

// Replays.

Replay Record(Request& request, const Contestant& one, const Contestant& two, int winner) {
    // Holds what the fight was computed from, not its course: numbers, skills, levels and seed of
    // both sides, so that PlayAgain can run it again. The player's own name is not kept, and
    // PlayAgain uses the present one. Side 1 is the player and side 2 the opponent.
    return {.MachineId1 = one.machineId,
            .MachineId2 = two.machineId,
            .Prop1 = one.numbers,
            .Prop2 = two.numbers,
            .Skill1 = one.skills,
            .Skill2 = two.skills,
            .WinSide = winner,
            .EnemyName = two.name,
            .RandSeed = request.now,
            .Seed = GetFightSeed(request),
            .Level1 = one.level,
            .Level2 = two.level,
            .HeadId1 = one.headId,
            .HeadId2 = two.headId,
            .Edition = SkillBook(request.tables).GetEdition()};
}

void PlayAgain(Request& request) {
    const std::vector<Replay>& replays = request.GetPlayer().Replay;
    const int index = request.body.Get<int>("ReplayIndex");
    if (!HasIndex(replays, index)) throw Refusal("没有这场战斗的记录");
    const Replay& replay = replays[index];
    const Contestant one{
        request.GetPlayer().Name, replay.HeadId1, replay.MachineId1, replay.Level1, replay.Prop1, replay.Skill1};
    const Contestant two{replay.EnemyName, replay.HeadId2, replay.MachineId2,
                         replay.Level2,    replay.Prop2,   replay.Skill2};
    // The sides must be in the same order as in the record, and the seed must be the recorded one,
    // for the fight to take the same course.
    const Fight fight = FightOut(SkillBook(request.tables), one, two, replay.Seed);
    request.Send(CallBack::ReplayRes, Json::Object({{"BattleInfo", WriteBattle(one, two, fight)}}));
}

// Challenges.

void Challenge(Request& request) {
    Arena& arena = request.GetPlayer().ArenaInfo;
    const int index = request.body.Get<int>("TargetIndex");
    if (!HasIndex(arena.Enemy, index)) throw Refusal("没有这个对手");
    // Recovery comes before the check, so challenges regained since the last refresh count. One is
    // then spent whether the fight is won or lost.
    arena.ArenaNum.Recover(request.now);
    if (arena.ArenaNum.Num < 1) throw Refusal("挑战次数已达上限");
    --arena.ArenaNum.Num;

    // The opponent is fought as stored at the last refresh, with the numbers the player was
    // offered, even if the ladder has moved since.
    const ArenaOpponent target = arena.Enemy[index];
    const Contestant opponent{target.Name,         target.HeadId, target.MachineId,
                              target.MachineLevel, target.Prop,   target.Skill};
    // Built before the fight, which can raise the player's level, because the replay must hold the
    // numbers that went into it.
    const Contestant player = MakeContestant(request.tables, request.GetPlayer());
    const bool hasWon = FightAndPay(request, opponent, [](bool won) {
        return Goods{{kArenaCoins, won ? kCoinsForVictory : kCoinsForDefeat}};
    });
    // A victory over someone who now ranks below the player leaves the ranking as it is.
    if (hasWon) Ladder(request).Overtake(target);

    std::vector<Replay>& replays = request.GetPlayer().Replay;
    // The newest goes first, so index 0 is the latest fight and the eleventh, dropped below, is
    // the oldest.
    replays.insert(replays.begin(), Record(request, player, opponent, hasWon ? 1 : 2));
    if (replays.size() > kMostReplays) replays.pop_back();
    request.Send(CallBack::UpdateReplayRes, Json::Object({{"Replay", replays}}));
    request.Confirm(CallBack::ArenaBattleRes);
}

void TellRanking(Request& request) {
    request.Send(CallBack::GetArenaRankRes, Json::Object({{"TopRank", Ladder(request).List(1, kTopRanks)}}));
}

}  // namespace

void AddArenaRoutes(Routes& routes) {
    OnMachine(routes, Require::RefreshArenaInfoReq, RefreshArena);
    OnMachine(routes, Require::ArenaBattleReq, Challenge);
    OnMachine(routes, Require::GetArenaRankReq, TellRanking);
    OnMachine(routes, Require::ReplayReq, PlayAgain);
}

}  // namespace selvarn::server
