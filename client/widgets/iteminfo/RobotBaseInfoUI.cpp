/*
 * Writes the name, slot, requirements and properties of one machine equipment piece into its texts
 * and images. ShowInfo settles the level first, because the name's suffix and the base properties
 * both depend on it.
 */
#include "client/widgets/iteminfo/RobotBaseInfoUI.h"

#include <algorithm>

#include "client/assets/SpriteGetTool.h"
#include "client/game/GamePlayerMng.h"
#include "client/i18n/I18n.h"
#include "client/net/records/robot/MachineRecords.h"
#include "client/tables/robot/RobotEquipRows.h"
#include "client/ui/ColorConst.h"
#include "client/ui/KExtend.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

int GetHighestLevel(int type) {
    const Shared<JsonMachineModel> machine = GamePlayerMng::Instance().robots.GetMachine();
    int highest = 0;
    // Without a machine the level is 0, the same as for slots that have no level.
    if (!machine) return highest;
    for (const int position : TplRobotEquip::tranTypeToIndex(type)) {
        highest = std::max(highest, machine->GetLevelByPos(position));
    }
    return highest;
}

}  // namespace

SELVARN_COMPONENT(RobotBaseInfoUI);

void RobotBaseInfoUI::ShowInfo(int level, const Shared<JsonEquipModel>& piece, eShowType type) {
    const Shared<TplRobotEquip> row = piece ? piece->Tpl() : nullptr;
    if (!row) return;
    // For a bag piece given level 0 that fits slots at levels 3 and 5, this picks 5 and the name
    // ends in "Lv+5". Other show types keep the level they were given.
    if (level < 1 && type == eShowType::Bag) level = GetHighestLevel(row->type);

    std::string suffix = level > 0 ? fmt::format("Lv+{}", level) : "";
    if (type == eShowType::NextLevel) suffix = KExtend::ChangeStrColor(suffix, ColorConst::GreenHigh);
    texName->SetText(row->GetName() + suffix);
    texLevelReq->SetText(fmt::format("{}{}", I18n::GetText("等级要求："), row->levelReq));
    texPos->SetText(row->GetPos());
    texAdd->SetText(piece->GetExtraPropDesc(/*unidentified=*/type == eShowType::Recast));

    const Shared<TplRobotEquipUpgrade> upgrade = TplRobotEquipUpgrade::GetTpl(level);
    // NextLevel asks for the values one step on; a level without an upgrade row shows the plain
    // base properties.
    texBase->SetText(upgrade ? upgrade->GetRealInfo(row, type == eShowType::NextLevel ? 1 : 0)
                             : row->GetBaseInfo(row->basicProp));
    imgInfo->SetSprite(piece->GetIcon());
    imgBg->SetSprite(SpriteGetTool::GetFiveQuaBgSpr(piece->GetBgIndex()));
}

}  // namespace selvarn
