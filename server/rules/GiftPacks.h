#pragma once

#include <cstdint>

#include "server/content/Goods.h"

namespace selvarn {
class Json;
}

namespace selvarn::server {

class Ledger;
class Request;
struct Context;
struct Player;

/// The pack that waits for whoever has paid for anything.
inline constexpr int kFirstTopUpPack = 1;

/// The `DayOf` on which a purchase of this moment opens again; 0 for never.
std::int64_t GetRenewalDay(const Context& context, const Json& pack);

/// Opens the purchases whose limit is over, and all of a pack that the player never had.
void RenewGiftPacks(const Context& context, Player& player);

/// Mails a day's goods of each pack that delivers daily. A day on which the player stays away is not lost.
void DeliverGiftPacks(const Context& context, Player& player, Ledger& ledger);

// What a row of tpl_giftpack costs. The first top-up's gift costs neither.
bool CostsGoldLeaves(const Json& pack);
bool CostsMoney(const Json& pack);

/// Whether the player may have that row of tpl_giftpack now.
bool IsGiftPackOpen(const Player& player, const Json& pack);

/// Uses up a purchase and gives the goods, or begins their daily delivery. `bonus` comes at once in any case. Refuses a
/// pack that is not open. Its price is the caller's matter.
void HandOverGiftPack(Request& request, const Json& pack, const Goods& bonus = {});

}  // namespace selvarn::server
