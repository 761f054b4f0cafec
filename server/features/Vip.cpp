/*
 * Tells the client its VIP record and pays out the gift of a VIP level, once the row for that
 * level is found to hold a gift and the player to have reached it.
 */
#include "engine/base/Lists.h"
#include "server/features/Features.h"
#include "server/rules/Ledger.h"
#include "server/rules/Points.h"

namespace selvarn::server {
namespace {

void TellVip(Request& request) {
    request.Send(CallBack::GetVipInfoRes, Json::Object({{"Vip", request.GetPlayer().Vip}}));
}

void FetchGift(Request& request) {
    Player& player = request.GetPlayer();
    const int level = request.body.Get<int>("FetchLevel");
    const auto& levels = request.tables.GetAll("vip");
    // The level comes from the client and is used as an index into the rows below, so it must be
    // checked first.
    if (!HasIndex(levels, level)) throw Refusal("没有这份奖励");
    const Goods gift = ReadGoods(levels[level]["gift"]);
    if (gift.empty()) throw Refusal("没有这份奖励");
    if (level > GetVipLevel(request.tables, player, request.now)) throw Refusal("尚未达到这一等级");
    Ledger::Claim(player.Vip.VipFetch, level);
    request.Send(CallBack::FetchVipGiftRes, Json::Object({{"Result", 1}}));
    Ledger(request).Award(gift);
}

}  // namespace

void AddVipRoutes(Routes& routes) {
    routes.On(Require::GetVipInfoReq, TellVip);
    routes.On(Require::FetchVipGiftReq, FetchGift);
}

}  // namespace selvarn::server
