/*
 * Settles one battle of the player's machine. FightAndPay computes the whole fight at once, then
 * grants the prize, adds the experience and sends the finished script, which the client only
 * replays. The seed is drawn from the player's dice, and the prize comes from a callback that
 * learns the outcome first. WriteBattle makes the bare script; the rewards are set on it
 * afterwards.
 */
#include "server/features/robot/MachineFights.h"

#include <algorithm>

#include "client/net/KNetName.h"
#include "server/Request.h"
#include "server/rules/Dice.h"
#include "server/rules/Ledger.h"
#include "server/rules/MachineUpkeep.h"

namespace selvarn::server {
namespace {

/// A defeat teaches that part of what a victory does.
constexpr int kPartOfDefeat = 3;

/// What the fight teaches.
int GetLesson(const Tables& tables, int opponentLevel, bool hasWon, bool isFree) {
    const int ofVictory = tables.Get("robot_exp", opponentLevel).GetOr("monsterExp", 0);
    // A defeat's third is cut to a whole number: a victory worth 100 leaves 33 for a defeat, one
    // worth 2 leaves nothing.
    if (hasWon) return ofVictory;
    return isFree ? 0 : ofVictory / kPartOfDefeat;
}

/// Tells whether the machine has reached a new level. Its numbers follow with the next request: until then the client
/// shows what the level adds to them.
bool GainExperience(Request& request, int gain) {
    Machine& machine = request.GetPlayer().Machine;
    const int levelBefore = machine.Level;
    machine.Exp += gain;
    const auto getWhole = [&] { return request.tables.Get("robot_exp", machine.Level).GetOr("levelExp", 0); };
    // One gain can pass several levels, so the need is read anew for each. With 290 points and
    // needs of 100 and then 150, the machine climbs two levels and keeps 40.
    while (machine.Level < Machine::kHighestLevel && machine.Exp >= getWhole()) {
        machine.Exp -= getWhole();
        ++machine.Level;
    }
    // This matters at the highest level, where the loop stops and points beyond the need are
    // dropped.
    machine.Exp = std::min(machine.Exp, getWhole());
    request.Send(KNetName::CallBack::AddExpRes,
                 Json::Object({{"MachineLevel", machine.Level}, {"MachineExp", machine.Exp}}));
    return machine.Level > levelBefore;
}

}  // namespace

Json WriteBattle(const Contestant& one, const Contestant& two, const Fight& fight) {
    return Json::Object({{"HeadId1", one.headId},
                         {"HeadId2", two.headId},
                         {"Name1", one.name},
                         {"Name2", two.name},
                         {"Level1", one.level},
                         {"Level2", two.level},
                         {"MachineId1", one.machineId},
                         {"MachineId2", two.machineId},
                         {"Skill1", one.skills},
                         {"Skill2", two.skills},
                         {"Prop1", one.numbers},
                         {"Prop2", two.numbers},
                         {"Info", fight.rounds},
                         {"WinSide", fight.winner}});
}

std::int64_t GetFightSeed(Request& request) { return Dice(request, request.GetPlayer(), "fight").DrawSeed(); }

bool FightAndPay(Request& request, const Contestant& opponent, const std::function<Goods(bool hasWon)>& getPrize,
                 FightTerms terms) {
    // Taken before any experience is added, so the script shows the level at which the machine
    // fought.
    const Contestant player = MakeContestant(request.tables, request.GetPlayer());
    const Fight fight = FightOut(SkillBook(request.tables), player, opponent, GetFightSeed(request));
    // The player is passed to FightOut first and is therefore side 1.
    const bool hasWon = fight.winner == 1;
    // Without the reward popup, which would cover the fight. The client shows the script's rewards after it.
    const Ledger::Receipt prize = Ledger(request).Grant(getPrize(hasWon));

    Json battle = WriteBattle(player, opponent, fight);
    battle.Set("Awards", ToJson(prize.goods));
    battle.Set("Equips", ToJson(prize.pieces));
    const int lesson = GetLesson(request.tables, opponent.level, hasWon, terms.isFree);
    battle.Set("LevelUp", GainExperience(request, lesson) ? 1 : 0);
    request.Send(KNetName::CallBack::MachineBattleRes,
                 Json::Object({{"BattleInfo", battle}, {"BattleType", static_cast<int>(terms.type)}}));
    return hasWon;
}

}  // namespace selvarn::server
