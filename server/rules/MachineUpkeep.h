#pragma once

#include <vector>

#include "server/robot/Duel.h"

namespace selvarn::server {

class Request;
struct Context;
struct Player;

/// Readies what the record holds of robot mode for a login.
void BringMachineUpToDate(const Context& context, Player& player);

/// Works the machine's numbers out again, and pushes them when they have changed. Heroes also grow where nobody would
/// hear that push, so every request of robot mode begins with this.
void RenewNumbers(Request& request);

/// The player and his machine, with the numbers that his record has.
Contestant MakeContestant(const Tables& tables, const Player& player);

}  // namespace selvarn::server
