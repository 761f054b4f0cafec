/*
 * Routes a purchase by the mere presence of UseItemId, whatever its value: with it, to the shop in
 * town.
 */
#include "server/features/Purchases.h"

#include "server/features/Features.h"

namespace selvarn::server {
namespace {

void Buy(Request& request) { request.body.Has("UseItemId") ? BuyInTown(request) : BuyInStore(request); }

}  // namespace

void AddPurchaseRoutes(Routes& routes) { routes.On(Require::ShopBuyReq, Buy); }

}  // namespace selvarn::server
