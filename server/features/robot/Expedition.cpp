// Twelve opponents in a row, and a chest after each third. The ladder stands until the player starts it anew.

#include <algorithm>

#include "server/features/robot/MachineFights.h"
#include "server/features/robot/RobotFeatures.h"
#include "server/robot/MachineRules.h"
#include "server/rules/Ledger.h"

namespace selvarn::server {
namespace {

constexpr int kEnemiesPerChest = 3;
/// For the first victory, and as much more for each further one.
constexpr int kCoppersPerVictory = 5;
// Chest 0 belongs to opponents 0 to 2, and chest 3 to opponents 9 to 11.
constexpr std::array<int, Expedition::kChests> kCoppersInChest = {40, 80, 120, 200};

// Rebuilds opponents and chests from the beginning but leaves ResetNum alone. The stored opponents
// carry no skills: FightNext builds each anew from the rival at the same index, so the two lists
// must keep the same order.
void SetUp(Request& request) {
    Expedition& expedition = request.GetPlayer().Expedition;
    // Also the sign that the expedition exists, as TellExpedition sets one up when this is not
    // above zero.
    expedition.RefreshTime = request.now;
    // Zero means that a chest is still shut, which StartAnew relies on when it pays for those left
    // behind.
    expedition.AwardFetch.assign(Expedition::kChests, 0);
    expedition.Enemy.clear();
    for (const Rival& rival : request.rivals.expedition) {
        const Contestant enemy = MakeContestant(request.tables, rival);
        expedition.Enemy.push_back({.Name = enemy.name,
                                    .HeadId = enemy.headId,
                                    .MachineId = enemy.machineId,
                                    .Level = enemy.level,
                                    .Prop = enemy.numbers});
    }
}

void Tell(Request& request, std::string_view reply) {
    request.Send(reply, Json::Object({{"Expedition", request.GetPlayer().Expedition}}));
}

void TellExpedition(Request& request) {
    if (request.GetPlayer().Expedition.RefreshTime <= 0) SetUp(request);
    Tell(request, CallBack::GetExpeditionRes);
}

/// Only the first who stands can be fought.
void FightNext(Request& request) {
    std::vector<ExpeditionEnemy>& enemies = request.GetPlayer().Expedition.Enemy;
    // With opponents 0 and 1 beaten, only index 2 is accepted. Once all are beaten there is no
    // next one, and every index is refused.
    const auto next = std::ranges::find_if(
        enemies, [](const ExpeditionEnemy& enemy) { return enemy.Status != ExpeditionEnemy::kBeaten; });
    const int index = request.body.Get<int>("Index");
    if (next == enemies.end() || index != next - enemies.begin()) throw Refusal("还不能挑战这个对手");

    const Contestant enemy = MakeContestant(request.tables, request.rivals.expedition.at(index));
    // The first opponent pays 5 coppers and the twelfth 60.
    const Goods prize = {{kCopperCoins, kCoppersPerVictory * (index + 1)}};
    const auto getPrize = [&prize](bool hasWon) { return hasWon ? prize : Goods(); };
    // Only a victory marks the opponent, so after a defeat the same one can be tried again. The
    // iterator points into the player's list, which must not be resized during the fight.
    if (FightAndPay(request, enemy, getPrize, {.isFree = true})) next->Status = ExpeditionEnemy::kBeaten;
    Tell(request, CallBack::ExpeditionBattleRes);
}

// Chest 1 looks at opponents 3 to 5. The chest must be a valid index and the list complete, as
// nothing here checks the range.
bool IsChestWon(const Expedition& expedition, int chest) {
    const auto guards = expedition.Enemy.begin() + chest * kEnemiesPerChest;
    return std::all_of(guards, guards + kEnemiesPerChest,
                       [](const ExpeditionEnemy& enemy) { return enemy.Status == ExpeditionEnemy::kBeaten; });
}

void OpenChest(Request& request) {
    Expedition& expedition = request.GetPlayer().Expedition;
    const int chest = request.body.Get<int>("AwardIndex");
    Ledger::Claim(expedition.AwardFetch, chest);
    if (!IsChestWon(expedition, chest)) throw Refusal("请先击败守卫宝箱的对手");
    Ledger(request).Award({{kCopperCoins, kCoppersInChest.at(chest)}});
    request.Send(CallBack::GetExpeditionAwardRes, Json::Object({{"AwardFetch", expedition.AwardFetch}}));
}

/// One tap does it, so the chests that were won but left shut are paid.
void StartAnew(Request& request) {
    Expedition& expedition = request.GetPlayer().Expedition;
    if (expedition.ResetNum < 1) throw Refusal("今日重置次数已用完");
    --expedition.ResetNum;
    int coppers = 0;
    // Must run before SetUp, which wipes both the victories and the chest marks. With seven
    // opponents beaten and only chest 0 opened, chest 1 pays 80, while chest 2 pays nothing
    // because two of its guards still stand.
    for (int chest = 0; chest < std::ssize(expedition.AwardFetch); ++chest) {
        if (expedition.AwardFetch[chest] == 0 && IsChestWon(expedition, chest)) coppers += kCoppersInChest.at(chest);
    }
    SetUp(request);
    Tell(request, CallBack::ResetExpeditionRes);
    Ledger(request).Award({{kCopperCoins, coppers}});
}

}  // namespace

void AddExpeditionRoutes(Routes& routes) {
    OnMachine(routes, Require::GetExpeditionReq, TellExpedition);
    OnMachine(routes, Require::ExpeditionBattleReq, FightNext);
    OnMachine(routes, Require::GetExpeditionAwardReq, OpenChest);
    OnMachine(routes, Require::ResetExpeditionReq, StartAnew);
}

}  // namespace selvarn::server
