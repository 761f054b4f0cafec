/*
 * Shows what the player's machine wears, slot by slot, and asks the server for changes.
 * SelectEquip remembers the slot and opens the chooser, whose answer goes through SelectEnd to
 * TakeOn. That only sends the request; the machine held by the player is replaced when
 * MachineEquipRes brings the new one.
 */
#include "client/robot/equipment/MachineEquipUICtr.h"

#include "client/game/GamePlayerMng.h"
#include "client/net/KNetMng.h"
#include "client/net/records/robot/MachineRecords.h"
#include "client/robot/equipment/RobitEquipItem.h"
#include "client/robot/equipment/RobotEquipInfoUICtr.h"
#include "client/robot/equipment/RobotEquipSelectUICtr.h"
#include "client/robot/machine/MachineUICtr.h"
#include "client/tables/robot/RobotEquipRows.h"
#include "client/ui/KExtend.h"
#include "engine/base/Lists.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

// HaveRedPoint is static and has no equipUIs to count, so it needs this number.
constexpr int kSlotCount = 11;

}  // namespace

SELVARN_COMPONENT(MachineEquipUICtr);

int MachineEquipUICtr::tranIndexToType(int position) {
    // Turns tranTypeToIndex round by searching: the lowest type whose positions include this one
    // wins. A position that no type lists counts as type 1.
    for (int type = 1; type <= TplRobotEquip::kTypeCount; ++type) {
        if (Contains(TplRobotEquip::tranTypeToIndex(type), position)) return type;
    }
    return 1;
}

bool MachineEquipUICtr::HaveRedPoint() {
    for (int slot = 0; slot < kSlotCount; ++slot) {
        if (RobitEquipItem::HavePoint(slot)) return true;
    }
    return false;
}

void MachineEquipUICtr::TakeOn(int bagSlotId, int position) {
    KNetMng::Instance().RequireInfo(KNetName::Require::MachineEquipTakeOnReq,
                                    Json::Object({{"SlotId", bagSlotId}, {"Position", position}}), true);
}

void MachineEquipUICtr::Init(Ref<MachineUICtr> root) {
    MachineRightCommon::Init(std::move(root));
    KExtend::GetCom(GetGo("allItem"), equipUIs);
    // A piece's position is the index in equipUIs, so the order in which the items are found
    // decides which slot each one shows.
    for (int slot = 0; slot < std::ssize(equipUIs); ++slot) equipUIs[slot]->Init(slot, Ref(this));
    Hear(KNetName::CallBack::MachineEquipRes, {this, &MachineEquipUICtr::MachineEquipRes});
}

void MachineEquipUICtr::Show() {
    MachineRightCommon::Show();
    UpdatePanel();
}

void MachineEquipUICtr::UpdatePanel() {
    MachineRightCommon::UpdatePanel();
    const Shared<JsonMachineModel> machine = GamePlayerMng::Instance().robots.GetMachine();
    for (int slot = 0; slot < std::ssize(equipUIs); ++slot) {
        // An empty slot, or a missing machine, is passed on as null, so that every item is drawn
        // again.
        equipUIs[slot]->ShowInfo(machine ? machine->GetEquipByPosition(slot) : nullptr);
    }
}

void MachineEquipUICtr::EquipClick(int slot) {
    position = slot;
    RobotEquipInfoUICtr::ShowEquipBySlot(slot);
}

void MachineEquipUICtr::SelectEquip(int slot) {
    // The chooser's answer holds only the bag slot, so the target has to be kept until SelectEnd.
    position = slot;
    RobotEquipSelectUICtr::SelectEquip(tranIndexToType(slot), {this, &MachineEquipUICtr::SelectEnd});
}

void MachineEquipUICtr::SelectEnd(int bagSlotId) { TakeOn(bagSlotId, position); }

void MachineEquipUICtr::MachineEquipRes(const Json& body) {
    // The new machine is stored before the redraw, because UpdatePanel reads it back from
    // GamePlayerMng.
    GamePlayerMng::Instance().robots.UpdateMachine(body.Get<Shared<JsonMachineModel>>("Machine"));
    UpdatePanel();
    rootUI->UpdateInfo();
}

}  // namespace selvarn
