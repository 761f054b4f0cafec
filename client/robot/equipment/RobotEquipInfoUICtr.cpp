/*
 * Shows the slot at `position` in one of two layouts: the piece alone, or two panes side by side
 * with a material and its price. BtnOpenUpgradeClick and BtnOpenChangeClick set up the second, and
 * leave in `isUpgrade`, `id` and `haveInfo` what BtnSureClick goes by. An upgrade reply changes
 * the machine's record and redraws from it. A recast reply only offers a piece, which needs a
 * second request through Choose before the record is updated. Enter has to set `position` before
 * anything is drawn, as the piece, the level and the requests depend on it.
 */
#include "client/robot/equipment/RobotEquipInfoUICtr.h"

#include "client/assets/SpriteGetTool.h"
#include "client/core/tools/KTool.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/KNetMng.h"
#include "client/net/records/robot/MachineRecords.h"
#include "client/robot/equipment/MachineEquipUICtr.h"
#include "client/robot/equipment/RobitEquipItem.h"
#include "client/robot/equipment/RobotEquipSelectUICtr.h"
#include "client/tables/goods/TplItem.h"
#include "client/tables/robot/RobotEquipRows.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "client/widgets/iteminfo/EquipItemUIMng.h"
#include "client/widgets/iteminfo/RobotBaseInfoUI.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

using eShowType = RobotBaseInfoUI::eShowType;

/// The `SelectType` of a worn piece.
constexpr int kWornPiece = 2;
// Used for the price shown and for the check before the request, which itself carries no amount.
constexpr int kStonesForRecast = 1;
/// How far the two pieces stand from the middle, when they are compared.
constexpr float kApart = 200;
constexpr float kMaterialHeight = -115;

}  // namespace

SELVARN_COMPONENT(RobotEquipInfoUICtr);

void RobotEquipInfoUICtr::ShowEquipBySlot(int position) {
    KUISingleton::Instance().OpenPopupNormal(KUIName_Robot::RobotEquipInfoUICtr, {position});
}

void RobotEquipInfoUICtr::Init() {
    KUIPanel::Init();
    now = GetGo<RobotBaseInfoUI>("now");
    next = GetGo<RobotBaseInfoUI>("nex");
    InitBtnHaveSound("btnClose", {this, &KUIPanel::CloseSelf});
    InitBtnHaveSound("btnOpenUpgrade", {this, &RobotEquipInfoUICtr::BtnOpenUpgradeClick});
    InitBtnHaveSound("btnOpenChange", {this, &RobotEquipInfoUICtr::BtnOpenChangeClick});
    imgConInfo = InitBtnHaveSound("btnMaterial", {this, &RobotEquipInfoUICtr::BtnMaterialClick});
    btn1 = InitBtnHaveSound("btn1", {this, &RobotEquipInfoUICtr::BtnOneClick});
    btn2 = InitBtnHaveSound("btn2", {this, &RobotEquipInfoUICtr::BtnTwoClick});
    btnSave = InitBtnHaveSound("btnSave", {this, &RobotEquipInfoUICtr::BtnSaveClick});
    btnGiveup = InitBtnHaveSound("btnGiveUp", {this, &RobotEquipInfoUICtr::BtnGiveupClick});
    InitBtnHaveSound("btnSure", {this, &RobotEquipInfoUICtr::BtnSureClick});
    KTool::DoImgRedPoint(imgPoint, false);
    Hear(KNetName::CallBack::EquipLevelUpgradeRes, {this, &RobotEquipInfoUICtr::EquipLevelUpgradeRes});
    Hear(KNetName::CallBack::RecastEquipRes, {this, &RobotEquipInfoUICtr::RecastEquipRes});
    Hear(KNetName::CallBack::RecastChoiceRes, {this, &RobotEquipInfoUICtr::RecastChoiceRes});
}

void RobotEquipInfoUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    // Without a position there is no slot to show, so the panel closes before anything is drawn.
    if (args.empty()) return CloseNow();
    position = KTool::TranToInt(args[0]);
    ShowEquipInfo();
}

void RobotEquipInfoUICtr::AccountReplaced() { CloseNow(); }

// Looked up afresh on each call, so a redraw after a reply sees the updated record. The result is
// null without a machine, and may be null for a slot with no piece.
Shared<JsonEquipModel> RobotEquipInfoUICtr::GetEquip() const {
    const Shared<JsonMachineModel> machine = GamePlayerMng::Instance().robots.GetMachine();
    return machine ? machine->GetEquipByPosition(position) : nullptr;
}

int RobotEquipInfoUICtr::GetLevel() const {
    const Shared<JsonMachineModel> machine = GamePlayerMng::Instance().robots.GetMachine();
    return machine ? machine->GetLevelByPos(position) : 0;
}

// Resets everything the two layouts share, so callers run it first and then fill the panes. It
// also hides the save and give-up buttons, which takes back an offer still on show when the player
// moves to another view.
void RobotEquipInfoUICtr::ShowPanelInfo(eView view) {
    const bool compare = view == eView::Compare;
    now->GetNode()->SetLocalPosition({compare ? -kApart : 0, 0});
    next->GetNode()->SetLocalPosition({compare ? kApart : 0, 0});
    next->GetNode()->SetActive(compare);
    for (const Ref<Button>& button : {btn1, btn2}) button->GetNode()->SetActive(!compare);
    ShowOrHideSaveAndGiveUp(false);
    imgPoint->GetNode()->SetActive(!compare);
}

void RobotEquipInfoUICtr::ShowOrHideSaveAndGiveUp(bool show) {
    for (const Ref<Button>& button : {btnSave, btnGiveup}) button->GetNode()->SetActive(show);
}

void RobotEquipInfoUICtr::ShowEquipInfo() {
    isUpgrade = false;
    ShowPanelInfo(eView::Plain);
    now->ShowInfo(GetLevel(), GetEquip(), eShowType::Worn);
    // Has to follow ShowPanelInfo, which switches the point on for the plain layout whether or not
    // the slot can be strengthened.
    imgPoint->GetNode()->SetActive(RobitEquipItem::EquipHavePoint(position));
}

void RobotEquipInfoUICtr::BtnOpenUpgradeClick() { ShowUpgradeInfo(/*announce=*/true); }

void RobotEquipInfoUICtr::ShowUpgradeInfo(bool announce) {
    const Shared<JsonMachineModel> machine = GamePlayerMng::Instance().robots.GetMachine();
    const int level = GetLevel();
    const Shared<TplRobotExp> nextLevel = TplRobotExp::GetNexExp(level);
    // A slot may not pass the machine's level: with both at 7 the preview is refused, with the
    // slot at 6 it opens and shows 7. The last row of the table ends it as well. Either way the
    // plain view comes back, so a stale preview never stays on screen.
    if (!machine || !nextLevel || level >= machine->Level) {
        if (announce) KMoveInfoMng::Instance().ShowInfo(I18n::GetText("请先升级机关甲等级"));
        return ShowEquipInfo();
    }
    isUpgrade = true;
    ShowPanelInfo(eView::Compare);
    texConSure->SetText(I18n::GetText("强化"));
    now->ShowInfo(level, GetEquip(), eShowType::Worn);
    ShowItemId(TplItem::rongLianShi, nextLevel->equipUpgrade);
    // Same piece, drawn at the level of the next row: strengthening raises the slot and leaves the
    // piece alone.
    next->ShowInfo(nextLevel->level, GetEquip(), eShowType::NextLevel);
}

void RobotEquipInfoUICtr::BtnOpenChangeClick() {
    const Shared<JsonEquipModel> piece = GetEquip();
    const Shared<TplRobotEquip> row = piece ? piece->Tpl() : nullptr;
    // The material for a recast comes from the piece's row, so without one there is nothing to
    // offer.
    if (!row) return;
    // Sends the shared confirm button to the recast branch, even if an upgrade preview was open
    // just before.
    isUpgrade = false;
    ShowPanelInfo(eView::Compare);
    texConSure->SetText(I18n::GetText("重铸"));
    ShowItemId(row->GetXiLianId(), kStonesForRecast);
    next->ShowInfo(GetLevel(), piece, eShowType::Recast);
}

// Keeps `id` and `haveInfo` for later clicks: the material button shows the item with that id, and
// the confirm button trusts the check made here. Call it again whenever the held amount may have
// changed. Holding 3 with 5 needed shows "3/5" and leaves `haveInfo` false.
void RobotEquipInfoUICtr::ShowItemId(int itemId, int needed) {
    id = itemId;
    const int held = GamePlayerMng::Instance().bag.GetGoodNum(id);
    haveInfo = held >= needed;
    const Ref<Node> icon = imgConInfo->GetNode();
    icon->GetComponent<Image>()->SetSprite(SpriteGetTool::GetItemSpr(id));
    texConPrice->SetText(fmt::format("{}/{}", held, needed));
    // Together they stay in the middle.
    const float half = texConPrice->GetPreferredWidth() / 2;
    icon->SetAnchoredPosition({-half, kMaterialHeight});
    texConPrice->GetNode()->SetAnchoredPosition({half, kMaterialHeight});
}

void RobotEquipInfoUICtr::BtnMaterialClick() { EquipItemUIMng::Instance().ShowGoods(id); }

// With too little material nothing is sent, and the message names the item that is lacking.
// Otherwise `isUpgrade`, set by whichever preview was opened last, picks the request.
void RobotEquipInfoUICtr::BtnSureClick() {
    if (!haveInfo) {
        const Shared<TplItem> item = TplItem::GetTpl(id);
        if (item) KMoveInfoMng::Instance().ShowInfo(item->GetName() + I18n::GetText("不足"));
    } else if (isUpgrade) {
        KNetMng::Instance().RequireInfo(KNetName::Require::EquipLevelUpgradeReq, Json::Object({{"Position", position}}),
                                        true);
    } else {
        KNetMng::Instance().RequireInfo(KNetName::Require::RecastEquipReq,
                                        Json::Object({{"SelectType", kWornPiece}, {"SlotIdOrEquipPos", position}}),
                                        true);
    }
}

void RobotEquipInfoUICtr::EquipLevelUpgradeRes(const Json& body) {
    const Shared<JsonMachineModel> machine = GamePlayerMng::Instance().robots.GetMachine();
    // A result other than 1 leaves the levels and the view as they are.
    if (!machine || body.Get<int>("Result") != 1) return;
    machine->EquipLevel = body.Get<std::vector<int>>("EquipLevel");
    KMoveInfoMng::Instance().ShowInfo(I18n::GetText("强化成功"));
    // Moves the preview on by one level, so the player can go on strengthening. When the slot has
    // just reached the machine's level, this falls back to the plain view, without the hint,
    // because the player did not ask for another step.
    ShowUpgradeInfo(/*announce=*/false);
}

void RobotEquipInfoUICtr::RecastEquipRes(const Json& body) {
    // The bag's detail pane listens for the same reply, so a hidden panel must not take it for its
    // own.
    if (!GetNode()->IsActiveInHierarchy()) return;
    const auto offer = body.Get<Shared<JsonEquipModel>>("Equip");
    // The offer's new properties are put where a piece's current ones are kept, so that the pane
    // can draw it like a worn piece. The machine's record is not updated until RecastChoiceRes.
    offer->AddOnProp = offer->RecastProp;
    next->ShowInfo(GetLevel(), offer, eShowType::Worn);
    // The material is still the one BtnOpenChangeClick chose; this reads the held amount again, so
    // that another recast is checked against the new count.
    ShowItemId(id, kStonesForRecast);
    ShowOrHideSaveAndGiveUp(true);
}

void RobotEquipInfoUICtr::BtnSaveClick() { Choose(kKeep); }

void RobotEquipInfoUICtr::BtnGiveupClick() { Choose(kDiscard); }

void RobotEquipInfoUICtr::Choose(eChoice choice) {
    // Remembered here because RecastChoiceRes uses it to decide whether to report success.
    isSave = choice == kKeep;
    KNetMng::Instance().RequireInfo(
        KNetName::Require::RecastChoiceReq,
        Json::Object({{"SelectType", kWornPiece}, {"SlotIdOrEquipPos", position}, {"Choice", int{choice}}}), true);
}

void RobotEquipInfoUICtr::RecastChoiceRes(const Json& body) {
    const Shared<JsonMachineModel> machine = GamePlayerMng::Instance().robots.GetMachine();
    if (!machine) return;
    // Takes the piece from the reply for either choice, so the client need not work out which
    // properties were kept. The record has to change before ShowEquipInfo reads it.
    machine->UpdateEquip(position, body.Get<Shared<JsonEquipModel>>("Equip"));
    ShowEquipInfo();
    if (isSave) KMoveInfoMng::Instance().ShowInfo(I18n::GetText("重铸成功"));
}

void RobotEquipInfoUICtr::BtnOneClick() {
    KNetMng::Instance().RequireInfo(KNetName::Require::MachineEquipTakeOffReq, Json::Object({{"Position", position}}),
                                    true);
    // Closes without waiting for the reply; this panel has no handler for it.
    CloseNow();
}

void RobotEquipInfoUICtr::BtnTwoClick() {
    // The bag is sorted by type and not by position, so the position is converted first. This
    // panel stays open until SelectEnd is called, and leaving the choice without a piece changes
    // nothing here.
    RobotEquipSelectUICtr::SelectEquip(MachineEquipUICtr::tranIndexToType(position),
                                       {this, &RobotEquipInfoUICtr::SelectEnd});
}

void RobotEquipInfoUICtr::SelectEnd(int bagSlotId) {
    MachineEquipUICtr::TakeOn(bagSlotId, position);
    CloseNow();
}

}  // namespace selvarn
