/*
 * Hands over gift packs and delivers them, with one `GiftPackState` per pack in the player's
 * record. `HandOverGiftPack` either awards the content at once or sets `LeftDays`, from which
 * `DeliverGiftPacks` mails one share per call. `RenewGiftPacks` restores the purchases once
 * `RenewalDay` has come.
 */
#include "server/rules/GiftPacks.h"

#include <array>

#include "client/net/KNetName.h"
#include "server/Request.h"
#include "server/rules/Day.h"
#include "server/rules/Ledger.h"

namespace selvarn::server {
namespace {

constexpr int kNoLimit = 0;
/// After how many days a limit is over, by the `type` of the pack. 0 is never.
constexpr std::array<int, 5> kLimitDays = {0, 0, 30, 7, 1};

template <class AnyPlayer>
auto& StateOf(AnyPlayer& player, const Json& pack) {
    // Ids count from 1 and states from 0. `at` throws when the player's list has no entry for the
    // pack.
    return player.GiftPackShopInfo.at(pack.Get<int>("id") - 1);
}

}  // namespace

std::int64_t GetRenewalDay(const Context& context, const Json& pack) {
    // Type 3 bought on day 100 renews on day 107. Type 1 has a limit that never ends, and a type
    // beyond 4 throws.
    const int days = kLimitDays.at(pack.GetOr("type", 0));
    return days > 0 ? DayOf(context.now) + days : 0;
}

void RenewGiftPacks(const Context& context, Player& player) {
    const std::int64_t today = DayOf(context.now);
    for (const Json& pack : context.tables.GetAll("giftpack")) {
        GiftPackState& state = StateOf(player, pack);
        const bool isOver = state.RenewalDay != 0 && state.RenewalDay <= today;
        // A pack that was never fetched takes its count from the table on each call, so a change
        // of the table still reaches it.
        if (!isOver && state.LastFetch != 0) continue;
        state.Num = pack.GetOr("num", 0);
        state.RenewalDay = 0;
    }
}

void DeliverGiftPacks(const Context& context, Player& player, Ledger& ledger) {
    for (const Json& pack : context.tables.GetAll("giftpack")) {
        GiftPackState& state = StateOf(player, pack);
        // No date is checked here. Each call delivers one day's share, so the caller has to see to
        // it that there is one call a day.
        if (state.LeftDays < 1) continue;
        --state.LeftDays;
        state.LastFetch = context.now;
        ledger.Post({.Title = "今日的份",
                     .From = "青竹居",
                     .Desc = state.LeftDays > 0 ? "今日的一份在此，明日再送。" : "今日的一份在此，至此送完。",
                     .ItemList = ReadGoods(pack["items"])});
    }
}

bool CostsGoldLeaves(const Json& pack) { return pack.GetOr("priceType", 0) == 1; }

bool CostsMoney(const Json& pack) { return !CostsGoldLeaves(pack) && pack.Get<int>("id") != kFirstTopUpPack; }

bool IsGiftPackOpen(const Player& player, const Json& pack) {
    const GiftPackState& state = StateOf(player, pack);
    // While deliveries are under way the pack can't be had again, even one without a limit.
    return state.LeftDays < 1 && (state.Num > 0 || pack.GetOr("type", 0) == kNoLimit);
}

void HandOverGiftPack(Request& request, const Json& pack, const Goods& bonus) {
    Player& player = request.GetPlayer();
    if (!IsGiftPackOpen(player, pack)) throw Refusal("礼包已售罄");
    GiftPackState& state = StateOf(player, pack);
    if (pack.GetOr("type", 0) != kNoLimit) --state.Num;
    // Only the first purchase of a period sets the day. A pack of type 3 bought on days 100 and
    // 105 still renews on day 107.
    if (state.RenewalDay == 0) state.RenewalDay = GetRenewalDay(request, pack);
    state.LastFetch = request.now;
    state.LeftDays = pack.GetOr("time", 0);

    Goods goods = bonus;
    if (state.LeftDays < 1) {
        const Goods content = ReadGoods(pack["items"]);
        goods.insert(goods.end(), content.begin(), content.end());
    }
    Ledger(request).Award(goods);
    request.Send(KNetName::CallBack::GiftPackShopRes, Json::Object({{"Info", player.GiftPackShopInfo}}));
}

}  // namespace selvarn::server
