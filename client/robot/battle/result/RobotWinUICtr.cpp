/*
 * Opens the popup for a won battle and on entry lists items and equipment in one row, under a
 * sentence that names a machine, with a win sound. Open packs id, items and equipment in that
 * order, and Enter reads them by these positions.
 */
#include "client/robot/battle/result/RobotWinUICtr.h"

#include "client/assets/audio/KAudioSingleton.h"
#include "client/core/tools/KTool.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonItemModel.h"
#include "client/net/records/robot/MachineRecords.h"
#include "client/tables/robot/RobotRows.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/base/Strings.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(RobotWinUICtr);

void RobotWinUICtr::Open(int machineId, const std::vector<Shared<JsonItemModel>>& items,
                         const std::vector<Shared<JsonEquipModel>>& equips) {
    KUISingleton::Instance().OpenPopupNormal(KUIName_Robot::RobotWinUICtr, {machineId, items, equips});
}

void RobotWinUICtr::Enter(const PanelArgs& args) {
    RobotResultUICtr::Enter(args);
    std::vector<Shared<IGoodUI>> goods;
    AppendGoods<JsonItemModel>(goods, args, 1);
    AppendGoods<JsonEquipModel>(goods, args, 2);
    // Without arguments the id is 0 and the lookup decides whether a name is found.
    UpdateInfo(GetDesc(args.empty() ? 0 : KTool::TranToInt(args[0])), goods);
    KAudioSingleton::Instance().PlayMusicAudio(Shared<AudioClip>{});
    KAudioSingleton::Instance().PlayEffectAudioByIndex(KAudioName::dream_win);
}

std::string RobotWinUICtr::GetDesc(int machineId) {
    const Shared<TplRobotProp> machine = TplRobotProp::GetTpl(machineId);
    // The name replaces xx after translation, so a translated sentence has to keep that mark. If
    // no row is found, the mark is just removed.
    return ReplaceAll(
        I18n::GetText("少年立于xx机关甲背部的楼阁之上，冷眼望向刚刚击败的机关甲残骸，搜寻着有价值的装配。"), "xx",
        machine ? machine->GetName() : "");
}

}  // namespace selvarn
