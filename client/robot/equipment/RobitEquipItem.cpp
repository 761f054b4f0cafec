/*
 * Draws one slot button from the player's records and works out its red point. Init has to come
 * first, since ShowInfo looks up the level and the point by the position it sets, and a click goes
 * to the owner it stores. ShowInfo leaves in `filled` what it drew, and BtnInfoClick chooses by
 * that between the worn piece and the choice of one. The static checks take a position of their
 * own, so they work without an item.
 */
#include "client/robot/equipment/RobitEquipItem.h"

#include <algorithm>

#include "client/assets/KLoad.h"
#include "client/assets/SpriteGetTool.h"
#include "client/core/tools/KTool.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/robot/MachineRecords.h"
#include "client/robot/equipment/MachineEquipUICtr.h"
#include "client/tables/goods/TplItem.h"
#include "client/tables/robot/RobotEquipRows.h"
#include "client/ui/KExtend.h"
#include "client/ui/NativeSize.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {

SELVARN_COMPONENT(RobitEquipItem);

bool RobitEquipItem::HavePoint(int index) {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    const Shared<JsonMachineModel> machine = player.robots.GetMachine();
    const Shared<JsonEquipModel> worn = machine ? machine->GetEquipByPosition(index) : nullptr;
    if (!worn) return false;
    if (worn->HaveEuqipId()) return EquipHavePoint(index);
    // An empty slot gets the point once the bag holds a fitting piece that the machine's level
    // allows: at level 10, a levelReq of 10 counts and 11 does not.
    return std::ranges::any_of(
        player.robots.GetRobotPageEquips(MachineEquipUICtr::tranIndexToType(index)),
        [&](int slotId) { return player.robots.GetRobotEquipBySlotId(slotId)->Tpl()->levelReq <= machine->Level; });
}

bool RobitEquipItem::EquipHavePoint(int index) {
    const GamePlayerMng& player = GamePlayerMng::Instance();
    const Shared<JsonMachineModel> machine = player.robots.GetMachine();
    if (!machine) return false;
    const int level = machine->GetLevelByPos(index);
    const Shared<TplRobotExp> next = TplRobotExp::GetNexExp(level);
    // With the slot at 4, the machine at 5 and a price of 30, holding 30 is enough. A slot at the
    // machine's level gets no point, however much is held.
    return next && level < machine->Level && player.bag.GetGoodNum(TplItem::rongLianShi) >= next->equipUpgrade;
}

void RobitEquipItem::Init(int position, Ref<MachineEquipUICtr> owner) {
    index = position;
    uiCtr = std::move(owner);
    KExtend::AddEventOnBtnHaveSound(GetNode()->GetComponent<Button>(), {this, &RobitEquipItem::BtnInfoClick});
    KTool::DoImgRedPoint(imgPoint, false);
}

void RobitEquipItem::ShowInfo(const Shared<JsonEquipModel>& piece) {
    filled = piece && piece->Tpl();
    imgInfo->GetNode()->SetActive(filled);
    if (filled) imgInfo->SetSprite(piece->GetIcon());
    ShowAtNativeSize(imgAdd, filled ? SpriteGetTool::GetFiveQuaBgSpr(piece->GetBgIndex())
                                    : KLoad::LoadSprite(eABType::UnlessLoginSpriteCommon, "addBtn"));

    const Shared<JsonMachineModel> machine = GamePlayerMng::Instance().robots.GetMachine();
    // Read by position and not from the piece, so an empty slot can show a level too.
    const int level = machine ? machine->GetLevelByPos(index) : 0;
    texPosLevel->SetText(level > 0 ? fmt::format("+{}", level) : "");
    imgPoint->GetNode()->SetActive(HavePoint(index));
}

void RobitEquipItem::BtnInfoClick() { filled ? uiCtr->EquipClick(index) : uiCtr->SelectEquip(index); }

}  // namespace selvarn
