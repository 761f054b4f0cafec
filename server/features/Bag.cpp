#include "server/ServerOptions.h"
#include "server/features/Features.h"
#include "server/rules/Ledger.h"
#include "server/rules/Upkeep.h"

namespace selvarn::server {
namespace {

/// These restore as much as a refill.
constexpr int kPotionsOfDay = 6;
/// An honest player sees it too, so it is in characters of both scripts.
constexpr const char* kNextIsLean = "今日喝多了，再喝就少得金子";

void UseItem(Request& request) {
    const int itemId = request.body.Get<int>("ItemId");
    const Json* item = request.tables.Find("item", itemId);
    // Restoring stamina is all that using goods can do, so anything else would be lost for nothing.
    const int stamina = item && item->GetOr("canUse", 0) == 1 ? item->GetOr("stamina", 0) : 0;
    if (stamina <= 0) throw Refusal("该物品无法使用");

    CatchUp(request);
    Player& player = request.GetPlayer();
    if (++player.PotionsToday > kPotionsOfDay) player.LeanStamina += stamina;
    Ledger ledger(request);
    ledger.Charge({{.Tid = itemId, .Num = 1}});
    ledger.GrantStamina(stamina);
    request.Confirm(CallBack::UseItemRes);
    if (player.PotionsToday >= kPotionsOfDay) request.Warn(kNextIsLean);
}

/// The row of tpl_store_special that holds an advert's reward and its views a day.
int GetAdvertOffer(int addsType) {
    constexpr int kTaskBallType = 1, kTaskBallOffer = 3;
    constexpr int kSteleBallType = 2, kSteleBallOffer = 4;
    if (addsType == kTaskBallType) return kTaskBallOffer;
    if (addsType == kSteleBallType) return kSteleBallOffer;
    throw Refusal("没有这项奖励");
}

void RewardAdvert(Request& request) {
    const int offer = GetAdvertOffer(request.body.Get<int>("AddsType"));
    const int place = offer + (request.options.region == eRegionType::SG ? kAdvertShiftInSG : 0);
    CatchUp(request);
    std::vector<int>& viewsLeft = request.GetPlayer().SpecialShopInfo;
    if (viewsLeft.at(place - 1) < 1) throw Refusal("今日次数已用完");
    --viewsLeft[place - 1];

    // The reply comes last: the client answers it by looking at the bag and at the views again.
    Ledger(request).Grant(ReadGoods(request.tables.Get("store_special", offer)["items"]));
    request.Send(CallBack::SpecialShopRes, Json::Object({{"Info", viewsLeft}}));
    request.Send(CallBack::AddsRewardsRes);
}

}  // namespace

void AddBagRoutes(Routes& routes) {
    routes.On(Require::UseItemReq, UseItem);
    routes.On(Require::AddsRewardsReq, RewardAdvert);
}

}  // namespace selvarn::server
