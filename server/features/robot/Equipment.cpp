// Requests name a piece in the bag by its slot id there, and a worn one by its slot of the machine.

#include <utility>

#include "server/features/robot/RobotFeatures.h"
#include "server/robot/MachineRules.h"
#include "server/robot/Pieces.h"
#include "server/rules/Dice.h"
#include "server/rules/Ledger.h"
#include "server/rules/MachineUpkeep.h"

namespace selvarn::server {
namespace {

/// The stones that recast pieces for the machine levels from 1, 4 and 7 on.
constexpr int kFirstRecastingStone = 30004;
constexpr int kLevelsPerStone = 3;
/// The only `SelectType`: a worn piece.
constexpr int kWorn = 2;
constexpr int kKeep = 1, kDiscard = 2;

// The slot comes from the client and indexes the machine's arrays, so whatever lies outside 0 to
// kSlots - 1 is refused here.
int ReadSlot(const Request& request, std::string_view key) {
    const int slot = request.body.Get<int>(key);
    if (slot < 0 || slot >= Machine::kSlots) throw Refusal("没有这个部位");
    return slot;
}

// Returns a reference into the player's machine, so what the callers change is the worn piece
// itself. An EquipId of 0 marks an empty slot.
MachinePiece& GetWorn(Request& request, std::string_view key) {
    MachinePiece& piece = request.GetPlayer().Machine.Equip[ReadSlot(request, key)];
    if (piece.EquipId == 0) throw Refusal("这个部位没有装备");
    return piece;
}

// The numbers depend on what is worn, so they are renewed before the machine is sent.
void TellMachine(Request& request) {
    RenewNumbers(request);
    request.Send(CallBack::MachineEquipRes, Json::Object({{"Machine", request.GetPlayer().Machine}}));
}

void TakeOn(Request& request) {
    Machine& machine = request.GetPlayer().Machine;
    const int slot = ReadSlot(request, "Position");
    Ledger ledger(request);
    // Takes the piece out of the bag and hands it over, since its type and required level are
    // known only from its EquipId.
    MachinePiece piece = ledger.ChargePieces({request.body.Get<int>("SlotId")}).front();
    const Json& row = request.tables.Get("robot_equip", piece.EquipId);
    if (row.GetOr("type", 0) != GetSystemOfSlot(slot)) throw Refusal("装备与部位不符");
    if (row.GetOr("levelReq", 0) > machine.Level) throw Refusal("请先升级机关甲等级");
    const MachinePiece before = std::exchange(machine.Equip[slot], std::move(piece));
    // The new piece has left the bag by now, so the old one can take the place it freed. An empty
    // slot gives nothing back.
    if (before.EquipId != 0) ledger.GrantPieces({before});
    TellMachine(request);
}

void TakeOff(Request& request) {
    // Checked before the slot is emptied, as the piece needs a free place in the bag.
    if (request.GetPlayer().Equips.IsFull()) throw Refusal("装备背包已满");
    Ledger(request).GrantPieces({std::exchange(GetWorn(request, "Position"), {})});
    TellMachine(request);
}

/// The level belongs to the slot, whatever piece it holds.
void StrengthenSlot(Request& request) {
    // Called only for its refusal: the level of an empty slot cannot be raised.
    GetWorn(request, "Position");
    Machine& machine = request.GetPlayer().Machine;
    int& level = machine.EquipLevel[ReadSlot(request, "Position")];
    if (level >= machine.Level) throw Refusal("请先升级机关甲等级");
    // Raised first, because the price stands in the row of the level to be reached: going from 4
    // to 5 pays row 5. The check above keeps a slot from passing the machine's level.
    ++level;
    Ledger(request).Charge({{kMeltingStones, request.tables.Get("robot_exp", level).GetOr("equipUpgrade", 0)}});
    RenewNumbers(request);
    request.Send(CallBack::EquipLevelUpgradeRes, Json::Object({{"Result", 1}, {"EquipLevel", machine.EquipLevel}}));
}

void Melt(Request& request) {
    int stones = 0;
    Ledger ledger(request);
    // The charge returns the pieces it removed, so the stones are counted from what was really in
    // the bag, and paid as one sum.
    for (const MachinePiece& piece : ledger.ChargePieces(request.body.Get<std::vector<int>>("IdGroup"))) {
        stones += CountMeltingStones(request.tables, piece);
    }
    // First, as it closes the popup that the reward's would cover.
    request.Confirm(CallBack::EquipDecomposeRes);
    ledger.Award({{kMeltingStones, stones}});
}

// Recasting offers new properties, which the player then keeps or discards.

MachinePiece& GetRecast(Request& request) {
    // Any other value is refused because the key below is then read as a slot of the machine.
    if (request.body.Get<int>("SelectType") != kWorn) throw Refusal("请求有误");
    return GetWorn(request, "SlotIdOrEquipPos");
}

// The new properties go to RecastProp and the ones in force stay untouched until ChooseCast.
// Recasting again before choosing costs another stone and replaces the offer.
void Recast(Request& request) {
    MachinePiece& piece = GetRecast(request);
    const int level = request.tables.Get("robot_equip", piece.EquipId).GetOr("levelReq", 1);
    // A piece for level 5 gives (5 - 1) / 3 = 1 and so stone 30005. One without a required level
    // counts as level 1 and takes 30004.
    const int stone = kFirstRecastingStone + (level - 1) / kLevelsPerStone;
    Ledger(request).Charge({{stone, 1}});
    // The stones are counted after the charge, so the number given to the dice falls by one with
    // each recast unless more are gained.
    Dice dice(request, request.GetPlayer(), "recast", {Ledger(request).Count(stone)});
    piece.RecastProp = DrawExtras(request.tables, piece, dice);
    request.Send(CallBack::RecastEquipRes, Json::Object({{"Equip", piece}}));
}

void ChooseCast(Request& request) {
    MachinePiece& piece = GetRecast(request);
    const int choice = request.body.Get<int>("Choice");
    if (piece.RecastProp.empty() || (choice != kKeep && choice != kDiscard)) throw Refusal("没有可选择的属性");
    // The offer is cleared whichever way the player chooses, so a second choice finds nothing and
    // is refused.
    const auto offered = std::exchange(piece.RecastProp, {});
    if (choice == kKeep) piece.AddOnProp = offered;
    RenewNumbers(request);
    request.Send(CallBack::RecastChoiceRes, Json::Object({{"Equip", piece}}));
}

}  // namespace

void AddMachineEquipmentRoutes(Routes& routes) {
    OnMachine(routes, Require::MachineEquipTakeOnReq, TakeOn);
    OnMachine(routes, Require::MachineEquipTakeOffReq, TakeOff);
    OnMachine(routes, Require::EquipLevelUpgradeReq, StrengthenSlot);
    OnMachine(routes, Require::EquipDecomposeReq, Melt);
    OnMachine(routes, Require::RecastEquipReq, Recast);
    OnMachine(routes, Require::RecastChoiceReq, ChooseCast);
}

}  // namespace selvarn::server
