// The shop in town has three counters, with new goods at noon and at midnight. What a player sees there is his until he
// asks again, so he can always buy it at the price that he was shown.

#include <cmath>
#include <utility>

#include "engine/base/Enum.h"
#include "engine/base/Lists.h"
#include "server/features/Features.h"
#include "server/features/Purchases.h"
#include "server/rules/Day.h"
#include "server/rules/Dice.h"
#include "server/rules/Discounts.h"
#include "server/rules/Ledger.h"
#include "server/rules/Region.h"

namespace selvarn::server {
namespace {

constexpr int kRefreshBall = 15;
constexpr int kOffers = 8;
/// How many fragments or souls an offer has.
constexpr int kPieces = 10;
/// About what a mystery offer is worth at its full price, in gold leaves.
constexpr int kMysteryWorth = 60;

/// By the number that the client gives it.
constexpr int kMystery = 2, kCards = 3, kHeroes = 4;

struct Counter {
    int id;
    /// Its goods have that in their `origin`.
    int origin;
    /// The goods that open it; 0 for none.
    int ticket;
};

constexpr std::array kCounters = {Counter{kMystery, 5, 0}, Counter{kCards, 4, 3002}, Counter{kHeroes, 3, 3003}};

const Counter& GetOpenCounter(const Request& request, const Ledger& ledger) {
    const auto counter = std::ranges::find(kCounters, request.body.Get<int>("ShopType"), &Counter::id);
    if (counter == kCounters.end()) throw Refusal("没有这家店");
    if (counter->ticket != 0 && ledger.Count(counter->ticket) == 0) throw Refusal("这家店尚未开张");
    return *counter;
}

Offer MakeOffer(const Json& item, const Counter& counter, Dice& dice) {
    const int id = item.Get<int>("id");
    if (counter.id != kMystery) return {.BuyItem = {id, kPieces}};
    const int count = static_cast<int>(kMysteryWorth / item.Get<float>("price"));
    return {.BuyItem = {id, std::max(count, 1)}, .Discount = dice.Between(5, 9)};
}

/// An advert pays for one offer.
void Restock(Request& request, const Counter& counter, bool withAdvert) {
    TownShop& shop = request.GetPlayer().Shop;
    std::vector<const Json*> goods;
    for (const Json& item : request.tables.GetAll("item")) {
        const bool isHere = Contains(item.GetOr<std::vector<int>>("origin", {}), counter.origin);
        if (isHere && IsOpenHere(request, item.Get<int>("id"))) goods.push_back(&item);
    }
    Dice dice(request, request.GetPlayer(), "shop", {counter.id, ++shop.Restocks});
    std::vector<Offer>& offers = shop.Offers[counter.id];
    offers.clear();
    while (offers.size() < kOffers && !goods.empty()) {
        const Json* item = dice.Pick(goods);
        std::erase(goods, item);
        offers.push_back(MakeOffer(*item, counter, dice));
    }
    if (!offers.empty() && withAdvert) offers.front().IsAdds = 1;
}

Json DescribeMystery(const std::vector<Offer>& offers, std::int64_t refreshTime) {
    Json goods = Json::Array(), discounts = goods, sold = goods, adverts = goods;
    for (const Offer& offer : offers) {
        goods.Add(ToJson(offer.BuyItem));
        discounts.Add(offer.Discount);
        sold.Add(offer.Status);
        adverts.Add(offer.IsAdds);
    }
    return Json::Object({{"Info", goods},
                         {"Discount", discounts},
                         {"Status", sold},
                         {"IsAdds", adverts},
                         {"RefreshTime", refreshTime}});
}

void ShowOffers(Request& request) {
    TownShop& shop = request.GetPlayer().Shop;
    const std::int64_t end = GetNextHalfDay(request.now);
    if (std::exchange(shop.RefreshTime, end) != end) {
        for (const Counter& counter : kCounters) Restock(request, counter, true);
    }
    request.Send(CallBack::GetShopInfoRes,
                 Json::Object({{"MapShop", Json::Object({{"RefreshTime", end}})},
                               {"MysteriousShop", DescribeMystery(shop.Offers[kMystery], end)},
                               {"CardShop", Json::Object({{"Cards", shop.Offers[kCards]}, {"RefreshTime", end}})},
                               {"HeroShop", Json::Object({{"Heros", shop.Offers[kHeroes]}, {"RefreshTime", end}})}}));
}

void Refresh(Request& request) {
    Ledger ledger(request);
    const Counter& counter = GetOpenCounter(request, ledger);
    ledger.Charge({{kRefreshBall, 1}});
    // A ball costs less than an advert's goods, so it brings no second one.
    const bool hasAdvert = std::ranges::any_of(request.GetPlayer().Shop.Offers[counter.id], [](const Offer& offer) {
        return offer.IsAdds != 0 && offer.Status == 0;
    });
    Restock(request, counter, hasAdvert);
    request.Confirm(CallBack::RefreshShopRes);
    ShowOffers(request);
}

/// In single precision, as the client shows it.
int GetPriceInLeaves(const Request& request, const Player& player, const Counter& counter, const Offer& offer) {
    const float each = request.tables.Get("item", offer.BuyItem.Tid).Get<float>("price");
    const auto count = static_cast<float>(offer.BuyItem.Num);
    if (counter.id != kMystery) return static_cast<int>(std::ceil(each)) * offer.BuyItem.Num;
    const float factor = static_cast<float>(offer.Discount) / 10 * (1 - Discounts(request.tables, player).mysteryShop);
    return static_cast<int>(std::floor(each * count * factor));
}

/// The fragments or souls beyond those that the remaining stars take. A player who lacks the card or hero has none.
int CountSpare(const Request& request, const Player& player, const Ledger& ledger, int goodsId) {
    const auto countBeyond = [&](std::string_view column, int star) {
        const int lastStep = request.tables.GetHighestId("upgrade_star");
        return ledger.Count(goodsId) - (ledger.GetStarCost(column, lastStep) - ledger.GetStarCost(column, star));
    };
    const auto card = player.Cards.find(goodsId - kFragmentOffset);
    if (card != player.Cards.end()) return countBeyond("card", card->second.Star);
    const auto hero = player.Heroes.find(goodsId - kSoulOffset);
    return hero != player.Heroes.end() ? countBeyond("hero", hero->second.Star) : 0;
}

/// What the player gives of these goods, which must be of the same kind. 0 when the shop does not take them.
int GetExchangePrice(const Tables& tables, const Stack& wanted, int goodsId) {
    const Json* given = tables.Find("item", goodsId);
    const Json& sold = tables.Get("item", wanted.Tid);
    if (!given || goodsId == wanted.Tid || (*given)["type"] != sold["type"]) return 0;
    for (const Json& rate : tables.GetAll("shop_exchange")) {
        if (rate["origin"] == (*given)["quality"] && rate["dest"] == sold["quality"]) {
            return rate.Get<int>("originNum") * (rate.Get<int>("destNum") / wanted.Num);
        }
    }
    return 0;
}

Stack GetCost(const Request& request, const Player& player, const Ledger& ledger, const Counter& counter,
              const Offer& offer) {
    if (offer.IsAdds != 0) return {kGoldLeaves, 0};
    const int goodsId = request.body.Get<int>("UseItemId");
    if (goodsId == kGoldLeaves) return {goodsId, GetPriceInLeaves(request, player, counter, offer)};
    const int count = counter.id == kMystery ? 0 : GetExchangePrice(request.tables, offer.BuyItem, goodsId);
    if (count == 0) throw Refusal("本店不收此物");
    if (CountSpare(request, player, ledger, goodsId) < count) throw Refusal("没有多余的可换");
    return {goodsId, count};
}

}  // namespace

void BuyInTown(Request& request) {
    Player& player = request.GetPlayer();
    Ledger ledger(request);
    const Counter& counter = GetOpenCounter(request, ledger);
    std::vector<Offer>& offers = player.Shop.Offers[counter.id];
    const int position = request.body.Get<int>("ItemIdOrItemIndex");
    if (!HasIndex(offers, position)) throw Refusal("没有这份商品");
    Offer& offer = offers[position];
    if (std::exchange(offer.Status, 1) != 0) throw Refusal("此物已售出");

    const Stack cost = GetCost(request, player, ledger, counter, offer);
    if (cost.Num != request.body.Get<int>("UseItemNum")) throw Refusal("价格已变，请重新打开商行");
    ledger.Charge({cost});
    ledger.Award({offer.BuyItem});
    request.Send(CallBack::ShopBuyRes, Json::Object({{"Result", true}}));
}

void AddShopRoutes(Routes& routes) {
    routes.On(Require::GetShopInfoReq, ShowOffers);
    routes.On(Require::RefreshShopReq, Refresh);
}

}  // namespace selvarn::server
