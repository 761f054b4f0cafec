/*
 * Keeps a row of type buttons, a list of pieces and a detail pane in step. Clicks, opening the
 * panel and server replies all end in BtnInfoClick, which refills the list and decides which piece
 * the pane shows. `curType` and `preSlot` outlive a closing of the panel, and that is how a
 * refresh finds its way back to them.
 */
#include "client/robot/equipment/RobotPageUICtr.h"

#include "client/game/GamePlayerMng.h"
#include "client/net/KNetName.h"
#include "client/net/records/robot/MachineRecords.h"
#include "client/robot/equipment/RobotPageLeftUICtr.h"
#include "client/ui/lists/RecyclingScrollList.h"
#include "client/widgets/GoodUICtr.h"
#include "engine/json/Json.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

constexpr int kTypeCount = 5;

}  // namespace

SELVARN_COMPONENT(RobotPageUICtr);

void RobotPageUICtr::Init() {
    KUIPanel::Init();
    for (int type = 1; type <= kTypeCount; ++type) {
        // Pushed in order of type, so type 1 sits at index 0; BtnInfoClick relies on that.
        buttons.push_back(InitBtnHaveSound(fmt::format("Btn{}", type),
                                           {this, [this, type] { BtnInfoClick(type, /*changed=*/true); }}));
    }
    InitBtnHaveSound("BtnClose", {this, &KUIPanel::CloseSelf});
    loop = GetGo<RecyclingScrollList>("VerticalScroll_Grid");
    loop->cellSource.SetInfo(eABType::UnlessLoginPrefab, "GoodUICtr", 5);
    left = GetGo<RobotPageLeftUICtr>("Left");
    left->Init(Ref(this));
    Hear(KNetName::CallBack::EquipDecomposeRes, {this, &RobotPageUICtr::EquipDecomposeRes});
}

void RobotPageUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    UpdatePanel();
}

void RobotPageUICtr::UpdatePanel() {
    KUIPanel::UpdatePanel();
    BtnInfoClick(curType, /*changed=*/false);
}

void RobotPageUICtr::BtnInfoClick(int type, bool changed) {
    tabs.Choose(buttons[type - 1]);
    curType = type;
    const GamePlayerMng& player = GamePlayerMng::Instance();
    const std::vector<int> slotIds = player.robots.GetRobotPageEquips(type);
    loop->Fill(slotIds.size(), {slotIds, GoodUICtr::Callback(this, &RobotPageUICtr::BtnGoodUIClick)});
    goEmpty->SetActive(slotIds.empty());
    // With no pieces of the type there is nothing to detail, and `front` below needs a filled
    // list.
    if (slotIds.empty()) return left->Hide();
    // After melting slot 12 the lookup finds nothing there, so the first piece is shown; if 12
    // still holds one, it stays selected. A click on a type goes to the first piece without trying
    // the old slot, which may belong to another type.
    ShowPiece(!changed && player.robots.GetRobotEquipBySlotId(preSlot) ? preSlot : slotIds.front());
}

void RobotPageUICtr::BtnGoodUIClick(Ref<GoodUICtr> cell) {
    if (cell->GetGood().As<JsonEquipModel>()) ShowPiece(cell->GetCurSlotId());
}

void RobotPageUICtr::ShowPiece(int slotId) {
    preSlot = slotId;
    left->Show(slotId);
}

void RobotPageUICtr::EquipDecomposeRes(const Json&) {
    if (GetNode()->IsActiveInHierarchy()) UpdatePanel();
}

}  // namespace selvarn
