#include <algorithm>
#include <utility>

#include "server/features/Features.h"
#include "server/rules/Ledger.h"
#include "server/rules/Upkeep.h"

// Each reply comes last: the client answers it by doing what it lacked the points for.

namespace selvarn::server {
namespace {

// In gold leaves, as the client's popup shows them.
constexpr int kStaminaPrice = 100;
/// By the day's earlier purchases. The last holds from then on.
constexpr std::array<int, 5> kEnergyPrices = {100, 100, 200, 200, 300};

void BuyStamina(Request& request) {
    Player& player = request.GetPlayer();
    Stamina& stamina = player.Ap;
    CatchUp(request);
    // No refusal, which would take back the push that tells the client so.
    if (stamina.IsFull()) return request.Warn("体力已满");
    ++stamina.BuyApNum;

    Ledger ledger(request);
    ledger.Charge({{.Tid = kGoldLeaves, .Num = kStaminaPrice}});
    const int points = stamina.MaxNum - stamina.Num;
    if (std::exchange(stamina.LeanRefill, true)) player.LeanStamina += points;
    ledger.GrantStamina(points);
    request.Send(CallBack::BuyApRes, Json::Object({{"BuyApNum", stamina.BuyApNum}}));
}

void BuyEnergy(Request& request) {
    Stamina& energy = request.GetPlayer().Energy;
    CatchUp(request);
    if (energy.IsFull()) return request.Warn("黑火已满");
    const int price = kEnergyPrices[std::clamp<int>(energy.BuyEnergyNum++, 0, kEnergyPrices.size() - 1)];

    Ledger ledger(request);
    ledger.Charge({{.Tid = kGoldLeaves, .Num = price}});
    ledger.GrantEnergy(energy.MaxNum - energy.Num);
    request.Send(CallBack::BuyEnergyRes, Json::Object({{"BuyEnergyNum", energy.BuyEnergyNum}}));
}

}  // namespace

void AddRefillRoutes(Routes& routes) {
    routes.On(Require::BuyApReq, BuyStamina);
    routes.On(Require::BuyEnergyReq, BuyEnergy);
}

}  // namespace selvarn::server
