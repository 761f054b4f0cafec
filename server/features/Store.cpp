// The store's gift packs, daily offers and skins. What costs real money is in Payments.cpp.

#include <algorithm>

#include "server/ServerOptions.h"
#include "server/features/Features.h"
#include "server/features/Purchases.h"
#include "server/rules/GiftPacks.h"
#include "server/rules/Ledger.h"
#include "server/rules/Upkeep.h"

namespace selvarn::server {
namespace {

// `ShopType`.
constexpr int kGiftPacks = 5, kDailyOffers = 6;
constexpr int kFirstTopUpHero = 53;

// Packs with another kind of price are refused here, before anything is charged.
void BuyGiftPack(Request& request, const Json& pack) {
    if (!CostsGoldLeaves(pack)) throw Refusal("没有这件商品");
    Ledger(request).Charge({{kGoldLeaves, pack.Get<int>("price")}});
    HandOverGiftPack(request, pack);
}

/// The client has shown the advert of an offer without a price.
void BuyDailyOffer(Request& request, const Json& offer) {
    std::vector<int>& left = request.GetPlayer().SpecialShopInfo;
    // Only an offer with a positive `num` is limited, and the count for id 1 is at index 0. The
    // comparison sees the count before it drops: with 1 left the purchase passes and leaves 0, and
    // the next is refused.
    if (offer.GetOr("num", 0) > 0 && left.at(offer.Get<int>("id") - 1)-- < 1) throw Refusal("今日次数已用完");
    Ledger ledger(request);
    ledger.Charge({{kGoldLeaves, offer.GetOr("price", 0)}});
    ledger.Award(ReadGoods(offer["items"]));
    request.Send(CallBack::SpecialShopRes, Json::Object({{"Info", left}}));
}

void BuySkin(Request& request) {
    const int skin = request.body.Get<int>("SkinId");
    const std::vector<Json>& offers = request.tables.GetAll("store_skin");
    // The request names the skin by its goods id, so the search goes by `itemId` and not by the
    // row's own id.
    const auto offer = std::ranges::find(offers, skin, [](const Json& row) { return row.Get<int>("itemId"); });
    if (offer == offers.end()) throw Refusal("没有这件商品");
    Ledger ledger(request);
    if (ledger.Count(skin) > 0) throw Refusal("已拥有");
    ledger.Charge({{kJadeLeaves, offer->Get<int>("price")}});
    ledger.Award({{skin, 1}});
    request.Confirm(CallBack::BuySkinRes);
}

// Either record is enough: a top-up count above 0, or a pack sold for money that has been fetched
// at least once.
bool HasPaid(const Request& request, const Player& player) {
    const auto wasPaidFor = [&](const Json& pack) {
        return CostsMoney(pack) && player.GiftPackShopInfo.at(pack.Get<int>("id") - 1).LastFetch > 0;
    };
    return std::ranges::any_of(player.TopUpInfo, [](int times) { return times > 0; }) ||
           std::ranges::any_of(request.tables.GetAll("giftpack"), wasPaidFor);
}

void ClaimFirstTopUpGift(Request& request) {
    Player& player = request.GetPlayer();
    if (!HasPaid(request, player)) throw Refusal("充值后即可领取");
    player.Statistics.FirstTopUpHero = 1;
    const bool hasHero = request.options.region != eRegionType::SG;
    const bool isNewHero = hasHero && !player.Heroes.contains(kFirstTopUpHero);
    // There are three cases. A player who already has the hero gets the hero's goods along with
    // the pack, one who lacks him gets the pack and then the hero himself, and in the SG region
    // there is the pack alone.
    HandOverGiftPack(request, request.tables.Get("giftpack", kFirstTopUpPack),
                     hasHero && !isNewHero ? Goods{{kHeroOffset + kFirstTopUpHero, 1}} : Goods());
    // Afterwards, so that his reveal opens above the popup of the goods.
    if (isNewHero) Ledger(request).GrantHero(kFirstTopUpHero);
    request.Confirm(CallBack::FirstChargeGiftRes);
}

}  // namespace

void BuyInStore(Request& request) {
    const int type = request.body.Get<int>("ShopType");
    // The client counts positions from 0 and the tables count ids from 1, so position 0 is row 1.
    const int id = request.body.Get<int>("ItemIdOrItemIndex") + 1;
    const bool isPack = type == kGiftPacks;
    // An unknown shop type leaves the row null, and so gets the same refusal as an unknown id.
    const Json* row =
        isPack || type == kDailyOffers ? request.tables.Find(isPack ? "giftpack" : "store_special", id) : nullptr;
    if (!row) throw Refusal("没有这件商品");
    CatchUp(request);
    // Both throw when they refuse, so the confirmation below goes out only after a completed
    // purchase. For a daily offer it follows the message with the remaining counts.
    isPack ? BuyGiftPack(request, *row) : BuyDailyOffer(request, *row);
    request.Confirm(CallBack::ShopBuyRes);
}

void AddStoreRoutes(Routes& routes) {
    routes.On(Require::BuySkinReq, BuySkin);
    routes.On(Require::FirstChargeGiftReq, ClaimFirstTopUpGift);
}

}  // namespace selvarn::server
