/*
 * Draws one piece of the bag as a row for MoreDecomposeUICtr and passes its tick back.
 * ScrollCellInit takes the slots and the panel and must come before ScrollCellIndex, which picks a
 * slot, draws it and sets the tick from the panel's selection.
 */
#include "client/robot/equipment/MoreItem.h"

#include "client/assets/SpriteGetTool.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/robot/MachineRecords.h"
#include "client/robot/equipment/MoreDecomposeUICtr.h"
#include "client/tables/robot/RobotEquipRows.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Toggle.h"

namespace selvarn {
namespace {

/// Of a name, by quality from 1.
constexpr const char* kNameColors[] = {ColorConst::GreenHigh, ColorConst::Blue, ColorConst::Purple, ColorConst::Orange};

std::string AddColorInfo(const std::string& text, int quality) {
    // Quality 1 takes the first colour, 4 the last. Outside that range the text itself is dropped,
    // so the name stays blank.
    if (quality < 1 || quality > std::ssize(kNameColors)) return {};
    return KExtend::ChangeStrColor(text, kNameColors[quality - 1]);
}

}  // namespace

SELVARN_COMPONENT(MoreItem);

void MoreItem::ScrollCellInit(const std::vector<Value>& args) {
    // The cell can be set up more than once; the check keeps it from adding its listener again and
    // reporting each tick twice.
    if (!togSure) {
        togSure = GetGo<Toggle>("togInfo");
        togSure->onValueChanged.Add({this, &MoreItem::TogInfo});
    }
    allSlots = args.at(0).As<std::vector<int>>();
    uiCtr = args.at(1).As<Ref<MoreDecomposeUICtr>>();
}

void MoreItem::ScrollCellIndex(int index) {
    // Set before the toggle, because SetOn can run TogInfo, which reports for this slot. With the
    // former slot, the tick would go to another piece.
    slot = allSlots.at(index);
    ShowInfo();
    togSure->SetOn(uiCtr->IsSelected(slot));
}

void MoreItem::ShowInfo() {
    const Shared<JsonEquipModel> piece = GamePlayerMng::Instance().robots.GetRobotEquipBySlotId(slot);
    const Shared<TplRobotEquip> row = piece ? piece->Tpl() : nullptr;
    // Without a piece or its row, the cell keeps what it showed before.
    if (!row) return;
    imgBg->SetSprite(SpriteGetTool::GetFiveQuaBgSpr(piece->GetBgIndex()));
    imgInfo->SetSprite(piece->GetIcon());
    texName->SetText(AddColorInfo(fmt::format("{}Lv.{}", row->GetName(), row->level), piece->Quality));
    texDesc->SetText(piece->GetExtraPropDesc(/*unidentified=*/false));
}

void MoreItem::TogInfo(bool ticked) { uiCtr->SureClick(slot, ticked); }

}  // namespace selvarn
