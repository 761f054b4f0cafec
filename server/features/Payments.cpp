// The practice store. It stands in for a platform's store where the game has none: it delivers what costs real money,
// and takes none.

#include "client/tables/AppEnums.h"
#include "engine/platform/Crypto.h"
#include "server/ServerOptions.h"
#include "server/features/Features.h"
#include "server/rules/GiftPacks.h"
#include "server/rules/Ledger.h"
#include "server/rules/TimedEvents.h"
#include "server/rules/Upkeep.h"
#include "server/storage/Database.h"

namespace selvarn::server {
namespace {

/// The first rows of tpl_topup are not for sale.
constexpr int kFirstTopUpForSale = 3;
/// In the region TW, two of the packs also bring gold leaves at once.
constexpr std::pair<int, int> kLeavesInTaiwan[] = {{3, 300}, {4, 600}};

/// The "code" of the answer. A delivered order may be sent again, and is not delivered again.
enum OrderResult { kDelivered, kNotForSale };

Json Report(OrderResult result) { return Json::Object({{"code", static_cast<int>(result)}}); }

void CheckSignature(const HttpCall& call) {
    std::string order;
    // Each of the six fields is followed by a slash, the last one too, and the salt comes after
    // them. The signer must build the same text.
    for (std::size_t i = 0; i < 6; ++i) order += call.GetText(i) + "/";
    if (!EqualsInConstantTime(call.GetText(6), Md5Hex(order + call.options.codeSalt))) {
        throw Refusal("the signature does not match");
    }
}

// Also creates the table that TakeOrder inserts into later, so it must run first. The key is the
// pair, so two accounts may use the same order number.
bool WasDelivered(Database& database, AccountId account, const std::string& number) {
    database.Run("CREATE TABLE IF NOT EXISTS orders (account INTEGER, number TEXT, PRIMARY KEY (account, number))");
    return !database.Run("SELECT 1 FROM orders WHERE account = ? AND number = ?", {account, number}).empty();
}

bool IsForSale(const Player& player, const std::string& table, const Json* row) {
    if (!row) return false;
    const int id = row->Get<int>("id");
    // TakeOrder lets only two tables through, so whatever isn't topup is a gift pack here.
    return table == "topup" ? id >= kFirstTopUpForSale : CostsMoney(*row) && IsGiftPackOpen(player, *row);
}

void DeliverTopUp(Request& request, const Json& row, eRegionType region) {
    const auto count = [&](std::string column) {
        return row.GetOr(column + (region == eRegionType::SG ? "SG" : ""), 0);
    };
    Player& player = request.GetPlayer();
    const int id = row.Get<int>("id");
    // The count before the increment decides: with a diamond of 60 and an extra of 6, the first
    // purchase of a row grants 60 + 60 = 120, and a later one 60 + 6 = 66. Ids start at 1, hence
    // id - 1.
    const bool isFirst = player.TopUpInfo.at(id - 1)++ == 0;
    Ledger(request).Grant({{kGoldLeaves, count("diamond") + count(isFirst ? "diamond" : "extra")}});
    // Only the base amount is counted, without the bonus.
    CountTopUp(request, player, count("diamond"));
    request.Send(CallBack::TopUpRes, Json::Object({{"TopUpInfo", player.TopUpInfo}, {"ProductId", id}}));
}

void DeliverGiftPack(Request& request, const Json& row, eRegionType region) {
    // Stays empty outside TW, and for packs that the list above lacks.
    Goods bonus;
    for (const auto& [id, leaves] : kLeavesInTaiwan) {
        if (region == eRegionType::TW && id == row.Get<int>("id")) bonus = {{kGoldLeaves, leaves}};
    }
    HandOverGiftPack(request, row, bonus);
}

/// practiceOrder/SERVER/PLAYER/REGION/TABLE/ROW/NUMBER/SIGNATURE
Json TakeOrder(HttpCall& call) {
    // First, so that no field is acted on before the signature is checked.
    CheckSignature(call);
    const AccountId account = call.GetAccount(1);
    const auto region = EnumFromName<eRegionType>(call.GetText(2));
    const std::string& table = call.GetText(3);
    const std::string& number = call.GetText(5);
    if (call.GetNumber(0) != kServerId || !region || (table != "topup" && table != "giftpack")) {
        throw Refusal("the order makes no sense");
    }
    // A repeat gets the same answer as the first delivery, so a client that missed the reply can
    // ask again.
    if (WasDelivered(call.database, account, number)) return Report(kDelivered);

    // This stands when the handler below returns early.
    OrderResult result = kNotForSale;
    call.ActFor(account, [&](Request& request) {
        // Comes before the sale check, which depends on the player's state.
        CatchUp(request);
        const Json* row = call.tables.Find(table, call.GetNumber(4));
        if (!IsForSale(request.GetPlayer(), table, row)) return;
        // Recorded only once the row is known to be for sale, so an order turned down here can be
        // sent again under the same number.
        call.database.Run("INSERT INTO orders VALUES (?, ?)", {account, number});
        table == "topup" ? DeliverTopUp(request, *row, *region) : DeliverGiftPack(request, *row, *region);
        request.Send(CallBack::AppChargeRes, Json::Object({{"Code", 0}}));
        result = kDelivered;
    });
    return Report(result);
}

}  // namespace

void AddPaymentRoutes(Routes& routes) { routes.OnGet("practiceOrder", TakeOrder); }

}  // namespace selvarn::server
