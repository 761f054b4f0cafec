// The opening of robot mode, and its part of the account in `GamePlayerMng`.

#include "client/core/KApp.h"
#include "client/game/GamePlayerMng.h"
#include "client/heroes/stele/GameShiBeiUICtr.h"
#include "client/net/records/JsonPlayerModel.h"
#include "client/net/records/robot/MachineRecords.h"
#include "client/tables/robot/RobotEquipRows.h"
#include "client/tutorial/KGuideManager.h"
#include "engine/base/Lists.h"

namespace selvarn {
namespace {

/// The slots whose piece has a table row and passes the test.
template <class Test>
std::vector<int> FindSlots(const Shared<JosnEquipListModel>& store, Test test) {
    // An account without an equipment store has no slots to report.
    if (!store) return {};
    std::vector<int> slotIds;
    for (const auto& [slotId, piece] : store->SlotList) {
        // The row is checked before the test runs, because a test may read Tpl() without checking
        // it again.
        if (piece && piece->Tpl() && test(*piece)) slotIds.push_back(slotId);
    }
    return slotIds;
}

}  // namespace

// Does nothing outside the Dev game type or once the system is open. A starCount below 1 asks for
// the total to be worked out here. With the first milestone at 150, a total of 149 stops and 150
// goes on, provided GetHeroFinshStoryCount is not 0.
void GamePlayerMng::CheckOpenRobot(int starCount) {
    KGuideManager& guide = KGuideManager::Instance();
    if (!KApp::IsGameType(eGameType::Dev) || guide.IsOpenedGameSys(eTplType::Tutorial_Robot)) return;
    if (starCount < 1) starCount = GameShiBeiUICtr::GetNowStarNum();
    if (starCount < GameShiBeiUICtr::allNum.front() || GetHeroFinshStoryCount() == 0) return;
    // This trigger comes first so that the save made by the next call includes it.
    guide.TriggerTutorial(eTplType::Tutorial_robot_Anim);
    // Saves both.
    guide.OpenGameSysInfo(eTplType::Tutorial_Robot);
}

Shared<JsonMachineModel> GamePlayerMng::GetMachine() const { return model->Machine; }

// Replaces the whole record, so passing null clears it.
void GamePlayerMng::UpdateMachine(Shared<JsonMachineModel> machine) { model->Machine = std::move(machine); }

Shared<JsonArenaInfoModel> GamePlayerMng::GetArenaInfo() const { return model->ArenaInfo; }

void GamePlayerMng::UpdateArenaInfo(Shared<JsonArenaInfoModel> arena) { model->ArenaInfo = std::move(arena); }

void GamePlayerMng::UpdateReplay(std::vector<Shared<JsonReplayModel>> replays) { model->Replay = std::move(replays); }

void GamePlayerMng::UpdateRobotEquip(OrderedMap<int, Shared<JsonEquipModel>> slots) {
    // Without an equipment store the slots are dropped, since no store is created here.
    if (model->Equips) model->Equips->SlotList = std::move(slots);
}

Shared<JsonEquipModel> GamePlayerMng::GetRobotEquipBySlotId(int slotId) const {
    // A missing store and an unknown slot both give null.
    return model->Equips ? model->Equips->SlotList.GetOr(slotId) : nullptr;
}

std::vector<int> GamePlayerMng::GetRobotPageEquips(int type) const {
    // With kAny, every piece that has a table row passes, whatever its type.
    return FindSlots(model->Equips,
                     [type](const JsonEquipModel& piece) { return type == kAny || piece.Tpl()->type == type; });
}

std::vector<int> GamePlayerMng::GetRobotAllPageEquips(const std::vector<int>& qualities) const {
    // An empty list of qualities matches nothing.
    return FindSlots(model->Equips, [&](const JsonEquipModel& piece) { return Contains(qualities, piece.Quality); });
}

}  // namespace selvarn
