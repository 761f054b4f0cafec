#pragma once

// What changes in an account while its player does nothing: with the clock, and with the tables.

namespace selvarn::server {

class Request;
class Tables;
struct Context;
struct Player;

/// In the region SG the client counts the adverts for balls so many places behind their offers in the store. Nothing is
/// offered at those places, or it would sell out with the adverts.
inline constexpr int kAdvertShiftInSG = 2;

/// Readies a record for a login. Only here do expired maps go: a client names a map by its place in the list that it
/// got then.
void BringUpToDate(const Context& context, Player& player);

/// The same for a player who is logged in, with a push for the stamina, for each weapon that has recovered, and after
/// midnight for all that a day renews. The client adds no overdue points by itself, so this belongs before the replies
/// that lead to the start of a run.
void CatchUp(Request& request);
/// Whether nothing has caught up since midnight.
bool IsNewDay(Request& request);
/// What the store still offers today. Only the main menu's scene takes it in.
void TellStore(Request& request);

/// Gives each list that follows a table an entry for every row. The client sets a flag only where the list has one.
void GrowLists(const Tables& tables, Player& player);

}  // namespace selvarn::server
