/*
 * Lists the bag's pieces of one type and hands the chosen slot id to a callback. SelectEquip
 * passes both through the panel's arguments, and Enter unpacks them in the same order, so the two
 * have to change together. Each cell reports its click to SelectFinsh, which closes the panel and
 * then calls back.
 */
#include "client/robot/equipment/RobotEquipSelectUICtr.h"

#include "client/game/GamePlayerMng.h"
#include "client/tables/KLangeage.h"
#include "client/tables/robot/RobotEquipRows.h"
#include "client/ui/lists/RecyclingScrollList.h"
#include "client/ui/panels/KUISingleton.h"
#include "client/widgets/GoodUICtr.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(RobotEquipSelectUICtr);

void RobotEquipSelectUICtr::SelectEquip(int type, Action<int> select) {
    KUISingleton::Instance().OpenPopupNormal(KUIName_Robot::RobotEquipSelectUICtr, {type, std::move(select)});
}

void RobotEquipSelectUICtr::Init() {
    KUIPanel::Init();
    InitBtnHaveSound("btnClose", {this, &KUIPanel::CloseSelf});
    texTitle->SetText(KLangeage::GetSelectBackpage());
    loop = GetGo<RecyclingScrollList>("VerticalScroll_Grid");
    loop->cellSource.SetInfo(eABType::UnlessLoginPrefab, "GoodUICtr", 5);
}

void RobotEquipSelectUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    if (args.size() < 2) return;
    const int type = args[0].As<int>();
    delFinsh = args[1].As<Action<int>>();
    texTitle->SetText(TplRobotEquip::TranRobotTypeToStr(type));
    const std::vector<int> slotIds = GamePlayerMng::Instance().robots.GetRobotPageEquips(type);
    texNone->SetActive(slotIds.empty());
    loop->Fill(slotIds.size(), {slotIds, GoodUICtr::Callback(this, &RobotEquipSelectUICtr::SelectFinsh)});
}

void RobotEquipSelectUICtr::AccountReplaced() { CloseNow(); }

void RobotEquipSelectUICtr::SelectFinsh(Ref<GoodUICtr> cell) {
    const int slotId = cell->GetCurSlotId();
    // A negative id means the cell stands for no slot of the bag.
    if (slotId < 0 || !delFinsh) return;
    // Closing comes first, so the callback may close or open other panels after this one.
    // `delFinsh` is still read afterwards, so closing must leave it in place.
    CloseNow();
    delFinsh(slotId);
}

}  // namespace selvarn
