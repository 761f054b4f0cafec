#pragma once

#include <vector>

#include "engine/base/OrderedMap.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class JsonArenaInfoModel;
class JsonEquipModel;
class JsonMachineModel;
class JsonPlayerModel;
class JsonReplayModel;

/// The account's part in robot mode.
class PlayerRobots {
public:
    /// Leaves a query by type of equipment unrestricted.
    static constexpr int kAny = -1;

    Shared<JsonMachineModel> GetMachine() const;
    void UpdateMachine(Shared<JsonMachineModel> machine);
    Shared<JsonArenaInfoModel> GetArenaInfo() const;
    void UpdateArenaInfo(Shared<JsonArenaInfoModel> arena);
    void UpdateReplay(std::vector<Shared<JsonReplayModel>> replays);

    /// Replaces the pieces of the equipment store, when the account has one.
    void UpdateRobotEquip(OrderedMap<int, Shared<JsonEquipModel>> slots);
    Shared<JsonEquipModel> GetRobotEquipBySlotId(int slotId) const;
    /// The slot ids of the pieces of one type or `kAny`, and of those whose `Quality` is listed. Each has a table row.
    std::vector<int> GetRobotPageEquips(int type) const;
    std::vector<int> GetRobotAllPageEquips(const std::vector<int>& qualities) const;

private:
    friend class GamePlayerMng;
    explicit PlayerRobots(const Shared<JsonPlayerModel>& record);

    const Shared<JsonPlayerModel>& model;
};

}  // namespace selvarn
