/*
 * Shows the piece its owner picked and starts the melting of it. The owner calls Init once and
 * then Show or Hide as the selection changes. Show keeps the slot id and the record, which
 * BtnDecomposeClick uses for the request and for the name in the question, so a piece must have
 * been shown before that click. The reply to melting is handled by the owner, while a recast reply
 * is heard here and passed on to it.
 */
#include "client/robot/equipment/RobotPageLeftUICtr.h"

#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/net/records/robot/MachineRecords.h"
#include "client/robot/equipment/MoreDecomposeUICtr.h"
#include "client/robot/equipment/RobotPageUICtr.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "client/ui/dialogs/CommonSureUICtr.h"
#include "client/widgets/iteminfo/RobotBaseInfoUI.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(RobotPageLeftUICtr);

void RobotPageLeftUICtr::Init(Ref<RobotPageUICtr> owner) {
    rootInfo = std::move(owner);
    baseInfo = GetNode()->GetComponent<RobotBaseInfoUI>();
    InitBtnHaveSound("btnDecompose", {this, &RobotPageLeftUICtr::BtnDecomposeClick});
    InitBtnHaveSound("btnMoreDe", {this, &RobotPageLeftUICtr::BtnMoreDecomposeClick});
    Hear(KNetName::CallBack::RecastEquipRes, {this, &RobotPageLeftUICtr::RefreshEquipRes});
}

void RobotPageLeftUICtr::End() {}

void RobotPageLeftUICtr::Show(int bagSlotId) {
    slotId = bagSlotId;
    model = GamePlayerMng::Instance().robots.GetRobotEquipBySlotId(slotId);
    GetNode()->SetActive(true);
    // Level 0, because levels belong to the machine's slots and a piece in the bag is in none.
    baseInfo->ShowInfo(0, model, RobotBaseInfoUI::eShowType::Bag);
}

void RobotPageLeftUICtr::Hide() { GetNode()->SetActive(false); }

void RobotPageLeftUICtr::BtnDecomposeClick() {
    // Copies the slot id when the question is asked, so confirming melts the piece it named even
    // if another has been shown since.
    const auto melt = [melted = slotId] {
        KNetMng::Instance().RequireInfo(KNetName::Require::EquipDecomposeReq,
                                        Json::Object({{"IdGroup", std::vector{melted}}}), true);
    };
    const auto dialog = CommonSureUICtr::ShowInfo(
        {.info = I18n::GetText("确认要熔炼装备:") +
                 KExtend::ChangeStrColor(model->GetGoodName(), ColorConst::GreenHigh) + I18n::GetText("吗?"),
         .oneInfo = I18n::GetText("确定"),
         .delOne = {this, melt},
         .twoInfo = I18n::GetText("取消")});
    // The dialog may not have opened, hence the check.
    if (dialog) dialog->WarnOfOne();
}

void RobotPageLeftUICtr::BtnMoreDecomposeClick() { MoreDecomposeUICtr::Open(); }

void RobotPageLeftUICtr::RefreshEquipRes(const Json&) {
    // Redraws through the owner, so that the list and this pane both read the new record.
    if (GetNode()->IsActiveInHierarchy()) rootInfo->UpdatePanel();
}

}  // namespace selvarn
