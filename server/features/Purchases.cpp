#include "server/features/Purchases.h"

#include "server/features/Features.h"

namespace selvarn::server {
namespace {

void Buy(Request& request) {
    if (request.body.Has("UseItemId")) return BuyInTown(request);
    throw Refusal("没有这份商品");
}

}  // namespace

void AddPurchaseRoutes(Routes& routes) { routes.On(Require::ShopBuyReq, Buy); }

}  // namespace selvarn::server
