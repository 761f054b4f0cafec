/*
 * Redeems one fixed gift code per account over HTTP. Redeem checks the signature before it looks
 * at anything else, then the server and the code, and records the use in the database before it
 * awards the gift. A signature that doesn't match is thrown as a refusal, while a wrong or
 * repeated code comes back as a verdict.
 */
#include "engine/platform/Crypto.h"
#include "server/ServerOptions.h"
#include "server/features/Features.h"
#include "server/rules/Ledger.h"
#include "server/storage/Database.h"

namespace selvarn::server {
namespace {

constexpr std::string_view kWelcomeCode = "TINGYU";
constexpr Stack kWelcomeGift = {kGoldLeaves, 100};

/// The client takes every "code" but 0 as a failure.
enum Verdict { kRedeemed, kUnknownCode, kAlreadyRedeemed };

Json Answer(Verdict verdict) { return Json::Object({{"code", static_cast<int>(verdict)}}); }

/// False when the account has used the code before.
bool MarkAsUsed(Database& database, AccountId account, const std::string& code) {
    database.Run("CREATE TABLE IF NOT EXISTS usedCodes (account INTEGER, code TEXT, PRIMARY KEY (account, code))");
    // The primary key turns a second insert of the same pair into a no-op, so RETURNING yields a
    // row only the first time.
    return !database.Run("INSERT OR IGNORE INTO usedCodes VALUES (?, ?) RETURNING code", {account, code}).empty();
}

/// redeemCDKey/SERVER/PLAYER/CODE/SIGNATURE
Json Redeem(HttpCall& call) {
    const std::string& code = call.GetText(2);
    const std::string signature = Md5Hex(call.GetText(0) + call.GetText(1) + code + call.options.codeSalt);
    if (!EqualsInConstantTime(call.GetText(3), signature)) throw Refusal("the signature does not match");
    if (call.GetNumber(0) != kServerId || code != kWelcomeCode) return Answer(kUnknownCode);
    const AccountId account = call.GetAccount(1);
    if (!MarkAsUsed(call.database, account, code)) return Answer(kAlreadyRedeemed);
    call.ActFor(account, [](Request& request) { Ledger(request).Award({kWelcomeGift}); });
    return Answer(kRedeemed);
}

}  // namespace

void AddGiftCodeRoutes(Routes& routes) { routes.OnGet("redeemCDKey", Redeem); }

}  // namespace selvarn::server
