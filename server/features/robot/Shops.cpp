/*
 * Sells goods for the coins of the arena and of the expedition. Both shops share the rows of one
 * table, and each handler picks its column, coin and reply for Buy.
 */
#include "server/features/robot/RobotFeatures.h"
#include "server/rules/Ledger.h"

namespace selvarn::server {
namespace {

/// The column of tpl_robot_shop has [goods id, count, price].
void Buy(Request& request, const char* column, int coin, std::string_view reply) {
    const Json* row = request.tables.Find("robot_shop", request.body.Get<int>("ShopId"));
    if (!row) throw Refusal("没有这件商品");
    const auto offer = row->Get<std::array<int, 3>>(column);
    Ledger ledger(request);
    // The price comes first, so a charge that throws awards nothing. An offer of [7, 3, 50] takes
    // 50 coins and gives 3 of goods 7.
    ledger.Charge({{coin, offer[2]}});
    ledger.Award({{offer[0], offer[1]}});
    request.Confirm(reply);
}

void BuyInArena(Request& request) { Buy(request, "shop1", kArenaCoins, CallBack::ArenaShopBuyRes); }

void BuyOnExpedition(Request& request) { Buy(request, "shop2", kCopperCoins, CallBack::ExpeditionShopBuyRes); }

}  // namespace

void AddMachineShopRoutes(Routes& routes) {
    OnMachine(routes, Require::ArenaShopBuyReq, BuyInArena);
    OnMachine(routes, Require::ExpeditionShopBuyReq, BuyOnExpedition);
}

}  // namespace selvarn::server
