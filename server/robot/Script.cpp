/*
 * Writes a fight down as differences. Each action holds what has changed in both fighters' vitals
 * and states since the action before, and `told` then moves on to the new vitals. Actions gather
 * in `round` until `EndRound` stamps them and files them in `rounds`. `now` must be set before a
 * write, since the time left of a state is counted from it.
 */
#include "server/robot/Script.h"

#include <utility>

namespace selvarn::server {
namespace {

enum Kind { kDeed = 1, kTick = 5, kChange = 6 };
enum Result { kPlain = 0, kCritical = 2, kDodged = 4, kBlocked = 5 };

}  // namespace

// Changes are counted from the vitals at this moment, so anything altered earlier never shows in
// the script.
Script::Script(const Fighter& one, const Fighter& two) : told{one.GetVitals(), two.GetVitals()} {}

void Script::WriteDeed(Fighter& actor, Fighter& other, int skillId, const Blow& blow) {
    // The client shows both results over the other side, so the first is only for a blow that has two.
    int first = kPlain;
    int second = blow.dodged ? kDodged : blow.blocked ? kBlocked : kPlain;
    // A critical blow that is also blocked gives 2 and 5; one that is only critical gives 0 and 2.
    if (blow.critical) (second == kPlain ? second : first) = kCritical;
    Write(actor, other, {kDeed, skillId, first, second});
}

void Script::WriteTick(Fighter& bearer, Fighter& other, int state) { Write(bearer, other, {kTick, state, 0, 0}); }

void Script::WriteChange(Fighter& bearer, Fighter& other) { Write(bearer, other, {kChange, 0, 0, 0}); }

void Script::Write(Fighter& actor, Fighter& other, std::array<int, 4> heading) {
    const auto own = TakeChange(actor);
    const auto others = TakeChange(other);
    round.push_back({.Sbuff = actor.states.TakeChanges(now),
                     .Ebuff = other.states.TakeChanges(now),
                     .Common = {actor.GetSide(), heading[0], heading[1], heading[2], heading[3], own[0], own[1], own[2],
                                others[0], others[1], others[2]}});
}

std::array<int, 3> Script::TakeChange(const Fighter& fighter) {
    const Fighter::Vitals& current = fighter.GetVitals();
    // Sides are 1 and 2, the indexes 0 and 1. Health that fell from 100 to 80 gives -20 once, and
    // 0 if asked again.
    const Fighter::Vitals before = std::exchange(told[fighter.GetSide() - 1], current);
    return {current.hp - before.hp, current.mp - before.mp, current.extraHp - before.extraHp};
}

void Script::EndRound(const Gauges& gauges, bool isExtra) {
    if (round.empty()) return;
    // The gauges are known only at the end of the round, so its actions all get the same ones.
    for (ScriptAction& action : round) {
        action.Progress = gauges;
        action.OtherRound = isExtra ? 1 : 0;
    }
    rounds.push_back(std::exchange(round, {}));
}

}  // namespace selvarn::server
