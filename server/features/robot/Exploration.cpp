// Exploring costs black fire and comes upon a find or a fight. There is one event at a time: the next takes its place.

#include "server/features/robot/MachineFights.h"
#include "server/features/robot/RobotFeatures.h"
#include "server/robot/Pieces.h"
#include "server/rules/Dice.h"
#include "server/rules/Ledger.h"
#include "server/rules/MachineUpkeep.h"

namespace selvarn::server {
namespace {

constexpr int kEnergyOfExploring = 1;
constexpr int kBeastPercent = 15;
constexpr int kFindPercent = 30;

constexpr int kPiecePercent = 35;
constexpr int kStarItemPercent = 30;
constexpr int kSystems = 5;

/// What an explored opponent has of the player's own health and attack, in thousandths.
constexpr int kOpponentShare = 900;

// The machine's experience and the energy left go into the dice with the purpose, so it matters
// whether this is called before or after either of them changes.
Dice MakeDice(Request& request, std::string_view purpose) {
    const Player& player = request.GetPlayer();
    return Dice(request, player, purpose, {player.Machine.Exp, player.Energy.Num});
}

ExploreEvent DrawEvent(Request& request) {
    Dice dice = MakeDice(request, "explore");
    // A roll of 1 to 15 is a beast, 16 to 45 a find and 46 to 100 a machine, which leaves 55 in a
    // hundred for the last.
    const int roll = dice.Between(1, 100);
    if (roll <= kBeastPercent) return ExploreEvent::MakeBeast();
    if (roll <= kBeastPercent + kFindPercent) return {.EventType = ExploreEvent::kFind};
    const Rival& rival = dice.Pick(request.rivals.arena);
    return {
        .EventType = ExploreEvent::kMachine, .HeadId = rival.headId, .Name = rival.name, .MachineId = rival.machine};
}

/// The beast leaves twice as much.
Goods DrawPrize(Request& request, int times) {
    Dice dice = MakeDice(request, "prize");
    const Machine& machine = request.GetPlayer().Machine;
    // The halving drops the remainder: at level 5 there are 4 + 2 = 6 stones, and 12 from a beast.
    Goods goods = {{kMeltingStones, times * (4 + machine.Level / 2)}};
    // For a beast both the chance and the number double, to 60 percent and two items. The piece
    // below doubles only its chance, to 70 percent, and remains a single one.
    if (dice.Hits(kStarItemPercent * times)) goods.push_back({kStarItemOffset + machine.MainMachine, times});
    if (dice.Hits(kPiecePercent * times)) {
        const int system = dice.Between(1, kSystems);
        goods.push_back({kPieceOffset + FindBestPiece(request.tables, system, machine.Level), 1});
    }
    return goods;
}

/// The player's equal but for a tenth: a fixed opponent would nearly always win, or lose.
Contestant MakeOpponent(Request& request) {
    using enum eRobotProperty;
    const ExploreEvent& event = request.GetPlayer().Explore;
    // Starts from the player's own contestant, so level and all numbers not lowered below are the
    // player's. The event supplies only name, head and machine.
    Contestant opponent = MakeContestant(request.tables, request.GetPlayer());
    opponent.name = event.Name;
    opponent.headId = event.HeadId;
    opponent.machineId = event.MachineId;
    for (const eRobotProperty property : {Hp, MinAtk, MaxAtk}) {
        // Of 2000 health the opponent gets 1800.
        opponent.numbers[property] = Share(opponent.numbers[property], kOpponentShare);
    }
    Dice dice = MakeDice(request, "opponent");
    const std::vector<Json>& skills = request.tables.GetAll("robot_skill");
    // One roll picks the first skill and the rest follow it in the table, wrapping at the end:
    // with ten rows and a first of 8, the next are 9 and 0. This avoids repeats as long as the
    // table has at least as many rows as there are skill slots.
    const int first = dice.Between(0, static_cast<int>(skills.size()) - 1);
    for (std::size_t i = 0; i < opponent.skills.size(); ++i) {
        // Only the id is replaced, and the other values of the entry stay those of the player's
        // skill.
        opponent.skills[i][0] = skills[(first + i) % skills.size()].GetOr("id", 0);
    }
    return opponent;
}

// Stores the event before sending it, so the client sees what the next request will be checked
// against. An empty event clears the place once a fight or find is over.
void TellEvent(Request& request, ExploreEvent event) {
    request.GetPlayer().Explore = std::move(event);
    // A fight's script says whether it has raised the level.
    request.Send(CallBack::ExploreRes, Json::Object({{"ExploreInfo", request.GetPlayer().Explore}, {"LevelUp", 0}}));
}

void Explore(Request& request) {
    // Paid before the event is drawn, as the dice take in the energy that is left.
    Ledger(request).ChargeEnergy(kEnergyOfExploring);
    TellEvent(request, DrawEvent(request));
}

void FightExplored(Request& request) {
    const int type = request.GetPlayer().Explore.EventType;
    if (type != ExploreEvent::kBeast && type != ExploreEvent::kMachine) throw Refusal("这里没有对手");
    const bool isBeast = type == ExploreEvent::kBeast;
    // Handed over as a function because the prize depends on the outcome. A defeat brings nothing.
    const auto getPrize = [&](bool hasWon) { return hasWon ? DrawPrize(request, isBeast ? 2 : 1) : Goods(); };
    FightAndPay(request, MakeOpponent(request), getPrize, {.type = isBeast ? BattleType::Beast : BattleType::Machine});
    // The opponent is gone after a defeat too, so a new fight needs another exploration.
    TellEvent(request, {});
}

void TakeFind(Request& request) {
    if (request.GetPlayer().Explore.EventType != ExploreEvent::kFind) throw Refusal("这里没有宝物");
    Ledger(request).Award(DrawPrize(request, 1));
    TellEvent(request, {});
}

}  // namespace

void AddExplorationRoutes(Routes& routes) {
    OnMachine(routes, Require::ExploreReq, Explore);
    OnMachine(routes, Require::ExploreBattleReq, FightExplored);
    OnMachine(routes, Require::GetExploreAwardReq, TakeFind);
}

}  // namespace selvarn::server
