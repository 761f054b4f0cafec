#pragma once

#include <string>

#include "server/storage/Accounts.h"

namespace selvarn::server {

struct Context;

/// The record of a new account, with the starting collection and as yet no name.
Player MakeNewPlayer(const Context& context, AccountId id, const std::string& loginName);

/// Readies a record for being sent whole: stamina and durability come back, expired maps go, a new day renews the
/// special offers, and the lists that have an entry for each row of a table grow with it. The client sets a flag only
/// where the list has one.
void BringUpToDate(const Context& context, Player& player);

/// Where the client looks for the flag of a row of tpl_dreamland_progress.
int GetAwardPosition(int dreamlandId, int rowId);
/// Where a dreamland's list of counters has that of a row of tpl_dreamland_event.
int GetGoalPosition(int rowId);

}  // namespace selvarn::server
