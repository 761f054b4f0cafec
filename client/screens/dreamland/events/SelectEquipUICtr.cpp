/*
 * A popup that lists the run's equipment and hands the chosen piece to a callback. UpgeadeEquip
 * passes the mode and the callback as panel arguments, and Enter reads them back in the same order
 * and fills the inventory. A tap arrives at SelectFinsh, which closes the popup, raises the piece
 * if that was asked for, and runs the callback.
 */
#include "client/screens/dreamland/events/SelectEquipUICtr.h"

#include "client/dreamland/party/DreamPlayerMng.h"
#include "client/dreamland/party/EquipModel.h"
#include "client/i18n/I18n.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "client/widgets/InventoryUICtr.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

constexpr int kCellsInRow = 4;

}  // namespace

SELVARN_COMPONENT(SelectEquipUICtr);

void SelectEquipUICtr::UpgeadeEquip(bool isUpgrade, Callback finish) {
    KUISingleton::Instance().OpenPopupNormal(KUIName_Dream::SelectEquipUICtr, {isUpgrade, std::move(finish)});
}

void SelectEquipUICtr::Init() {
    KUIPanel::Init();
    InitBtnHaveSound("mask", {this, &SelectEquipUICtr::CloseSelf});
    GetTex("TexTitle")->SetText(I18n::GetText("请选择装备"));
    inventory = GetNode()->AddComponent<InventoryUICtr>();
    inventory->Init({this, &SelectEquipUICtr::SelectFinsh}, kCellsInRow);
}

void SelectEquipUICtr::Enter(const PanelArgs& args) {
    KUIPanel::Enter(args);
    // Without arguments the mode, the callback and the listed pieces are left as they were.
    if (args.empty()) return;
    isUpgrade = args.at(0).As<bool>();
    delFinshStr = args.at(1).As<Callback>();
    // Cleared before the check for an empty list, so that the early return leaves no pieces from
    // the last opening behind.
    inventory->ClearGood();

    const PartyEquipment& equipment = DreamPlayerMng::Instance().equipment;
    const auto pieces = isUpgrade ? equipment.GetUpgradable() : equipment.GetAllEquip();
    if (pieces.empty()) {
        CloseNow();
        KMoveInfoMng::Instance().ShowInfo(I18n::GetText(isUpgrade ? "没有可以升级的装备" : "没有装备"));
        return;
    }
    inventory->UpdateGood(InventoryUICtr::Goods(pieces.begin(), pieces.end()),
                          {this, &SelectEquipUICtr::CheckShowLevel});
}

// Handed to UpdateGood rather than called directly, because it walks over the cells that the
// inventory makes for the pieces.
void SelectEquipUICtr::CheckShowLevel() {
    if (!isUpgrade) return;
    for (const Ref<GoodUICtr>& cell : inventory->GetGoodUIs()) cell->CheckLevel(true);
}

void SelectEquipUICtr::SelectFinsh(Ref<GoodUICtr> cell) {
    // Read before closing, so the cell itself is not needed afterwards.
    const auto piece = cell->GetGood().As<EquipModel>();
    // Also while it still grows into place, or a second tap would raise a second piece.
    CloseNow();
    if (!piece) return;
    // Here the piece is passed on unchanged, with a single space as its text.
    if (!isUpgrade) return delFinshStr(piece, " ");
    // Raised before the callback runs, which therefore receives the piece at its new level. The
    // numbers are refreshed last, so they also take in what the callback has done.
    piece->UpgradeLevel();
    delFinshStr(piece, KExtend::ChangeStrColor(piece->GetGoodName(), ColorConst::GreenLow) + I18n::GetText(" 等级+1"));
    DreamPlayerMng::Instance().numbers.UpdateUserInfo();
}

}  // namespace selvarn
