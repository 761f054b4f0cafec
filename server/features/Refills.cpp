#include "client/net/KNetName.h"
#include "server/Routes.h"
#include "server/features/Features.h"
#include "server/rules/Ledger.h"

namespace selvarn::server {
namespace {

/// In gold leaves.
constexpr int kStaminaPrice = 100;

void BuyStamina(Request& request) {
    Stamina& stamina = request.GetPlayer().Ap;
    stamina.Recover(request.now);
    if (stamina.Num >= stamina.MaxNum) throw Refusal("体力已满");
    ++stamina.BuyApNum;

    // The reply comes last: the client answers it by starting the run that it lacked the stamina for.
    Ledger ledger(request);
    ledger.Charge({{.Tid = kGoldLeaves, .Num = kStaminaPrice}});
    ledger.GrantStamina(stamina.MaxNum - stamina.Num);
    request.Send(KNetName::CallBack::BuyApRes, Json::Object({{"BuyApNum", stamina.BuyApNum}}));
}

}  // namespace

void AddRefillRoutes(Routes& routes) { routes.On(KNetName::Require::BuyApReq, BuyStamina); }

}  // namespace selvarn::server
