#pragma once

// The time-limited events of events.json, and what a player does in them.

namespace selvarn::server {

struct Context;
struct Player;
struct Stack;

/// Readies the player's events for a message that tells the client of them. He can claim only from those.
void AnnounceEvents(const Context& context, Player& player);

/// To be called for all that a player tops up, in gold leaves.
void CountTopUp(const Context& context, Player& player, int leaves);
/// To be called for all that he spends.
void CountSpending(const Context& context, Player& player, Stack spent);

/// While it is on, the library hides dolls beside its heroes.
bool IsHeroExchangeOn(const Context& context, Player& player);

}  // namespace selvarn::server
