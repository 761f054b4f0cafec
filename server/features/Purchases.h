#pragma once

namespace selvarn::server {

class Request;

// Both shops of the game send `ShopBuyReq`, each with keys of its own. Purchases.cpp tells them apart.

/// {ShopType 2 to 4, ItemIdOrItemIndex, BuyNum, UseItemId, UseItemNum}, from the shop in town.
void BuyInTown(Request& request);
/// {ShopType 5 or 6, ItemIdOrItemIndex}: a gift pack or a daily offer of the store.
void BuyInStore(Request& request);

}  // namespace selvarn::server
