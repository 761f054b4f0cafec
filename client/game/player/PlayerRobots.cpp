/*
 * Keeps the robot-mode parts of the account record: the update methods replace a part whole, and
 * the getters read it back. The equipment queries share one search over the store and differ only
 * in the test that they pass to it. They return slot ids rather than pieces, so a caller fetches a
 * piece with `GetRobotEquipBySlotId`.
 */
#include "client/game/player/PlayerRobots.h"

#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/robot/MachineRecords.h"
#include "client/tables/robot/RobotEquipRows.h"
#include "engine/base/Lists.h"

namespace selvarn {
namespace {

/// The slots whose piece has a table row and passes the test.
template <class Test>
std::vector<int> FindSlots(const Shared<JosnEquipListModel>& store, Test test) {
    if (!store) return {};
    std::vector<int> slotIds;
    for (const auto& [slotId, piece] : store->SlotList) {
        // The row is tested before `test` runs, which lets the tests below use `Tpl()` without a
        // check of their own.
        if (piece && piece->Tpl() && test(*piece)) slotIds.push_back(slotId);
    }
    return slotIds;
}

}  // namespace

PlayerRobots::PlayerRobots(const Shared<JsonPlayerModel>& record) : model(record) {}

Shared<JsonMachineModel> PlayerRobots::GetMachine() const { return model->Machine; }

void PlayerRobots::UpdateMachine(Shared<JsonMachineModel> machine) { model->Machine = std::move(machine); }

Shared<JsonArenaInfoModel> PlayerRobots::GetArenaInfo() const { return model->ArenaInfo; }

void PlayerRobots::UpdateArenaInfo(Shared<JsonArenaInfoModel> arena) { model->ArenaInfo = std::move(arena); }

void PlayerRobots::UpdateReplay(std::vector<Shared<JsonReplayModel>> replays) { model->Replay = std::move(replays); }

void PlayerRobots::UpdateRobotEquip(OrderedMap<int, Shared<JsonEquipModel>> slots) {
    // The store is not created here; without one the new slots are dropped.
    if (model->Equips) model->Equips->SlotList = std::move(slots);
}

Shared<JsonEquipModel> PlayerRobots::GetRobotEquipBySlotId(int slotId) const {
    return model->Equips ? model->Equips->SlotList.GetOr(slotId) : nullptr;
}

std::vector<int> PlayerRobots::GetRobotPageEquips(int type) const {
    // Type 2 gives only the slots whose row has type 2; `kAny` accepts each piece that has a row.
    return FindSlots(model->Equips,
                     [type](const JsonEquipModel& piece) { return type == kAny || piece.Tpl()->type == type; });
}

std::vector<int> PlayerRobots::GetRobotAllPageEquips(const std::vector<int>& qualities) const {
    return FindSlots(model->Equips, [&](const JsonEquipModel& piece) { return Contains(qualities, piece.Quality); });
}

}  // namespace selvarn
