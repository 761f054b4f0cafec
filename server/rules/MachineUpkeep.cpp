/*
 * Keeps the machine numbers stored in a player's record in step with his heroes and items. One
 * helper recomputes them in place and reports a change: the login path ignores that answer, the
 * request path uses it to decide whether to push. A contestant for a duel takes the numbers as
 * last stored, so they must be renewed before he is made.
 */
#include "server/rules/MachineUpkeep.h"

#include "client/net/KNetName.h"
#include "server/Request.h"
#include "server/robot/MachineRules.h"

namespace selvarn::server {
namespace {

/// Tells whether they have changed.
bool UpdateNumbers(const Tables& tables, Player& player) {
    Machine& machine = player.Machine;
    const MachineNumbers before = machine.Prop;
    machine.Prop = WorkOutNumbers(tables, machine, {.heroes = player.Heroes, .items = player.Items});
    machine.power = RatePower(machine.Prop);
    // The power is rated from Prop alone, so comparing Prop is enough.
    return machine.Prop != before;
}

}  // namespace

void BringMachineUpToDate(const Context& context, Player& player) {
    player.Energy.RecoveryTime = context.start.energy.RecoveryTime;
    UpdateNumbers(context.tables, player);
    // By other rules a fight might end against its title.
    const int edition = SkillBook(context.tables).GetEdition();
    std::erase_if(player.Replay, [edition](const Replay& replay) { return replay.Edition != edition; });
}

void RenewNumbers(Request& request) {
    // A reference into the record, so the push below carries the numbers as they are after the
    // update.
    const Machine& machine = request.GetPlayer().Machine;
    if (!UpdateNumbers(request.tables, request.GetPlayer())) return;
    request.Send(KNetName::CallBack::MachinePropChangeRes,
                 Json::Object({{"Prop", machine.Prop}, {"Power", machine.power}}));
}

Contestant MakeContestant(const Tables& tables, const Player& player) {
    const Machine& machine = player.Machine;
    // The numbers are the stored ones, but the skills are listed afresh from heroes and items.
    return {.name = player.Name,
            .headId = player.HeadId,
            .machineId = machine.MainMachine,
            .level = machine.Level,
            .numbers = machine.Prop,
            .skills = ListSkills(tables, machine, {.heroes = player.Heroes, .items = player.Items})};
}

}  // namespace selvarn::server
