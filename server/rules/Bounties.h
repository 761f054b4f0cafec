#pragma once

#include <optional>

namespace selvarn::server {

struct Bounty;
struct Context;
struct Player;

/// The board has three slots. Six hours after one has become empty it gets a new bounty, one slot after another.
void RefillBounties(const Context& context, Player& player);

/// Takes a bounty off the board, whose reward has been fetched.
void RemoveBounty(const Context& context, Player& player, int taskId);

/// One that is not on the board. None when tpl_task has no other.
std::optional<Bounty> DrawBounty(const Context& context, const Player& player, int refreshNum);

}  // namespace selvarn::server
