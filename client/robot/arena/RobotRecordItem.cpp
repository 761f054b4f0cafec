/*
 * Shows one past fight as a row of a list, and hands its record to a callback when the player asks
 * to watch it. ScrollCellInit takes all the records and the callback, ScrollCellIndex picks the
 * record of this row, and the button passes on the one picked last.
 */
#include "client/robot/arena/RobotRecordItem.h"

#include "client/assets/KLoad.h"
#include "client/core/tools/KTool.h"
#include "client/i18n/I18n.h"
#include "client/net/records/robot/ReplayRecords.h"
#include "client/ui/NativeSize.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/widgets/Button.h"

namespace selvarn {

SELVARN_COMPONENT(RobotRecordItem);

void RobotRecordItem::ScrollCellInit(const std::vector<Value>& args) {
    // Looked up once, so setting up the cell again does not register the click a second time.
    if (!btnLook) btnLook = InitBtnHaveSound("btnLookRecord", {this, &RobotRecordItem::BtnLookClick});
    if (args.size() < 2) return;
    infos = args[0].As<std::vector<Shared<JsonReplayModel>>>();
    delInfo = args[1].As<Callback>();
}

void RobotRecordItem::ScrollCellIndex(int index) {
    if (index >= std::ssize(infos) || !infos[index]) return;
    model = infos[index];
    // Any side other than 1 is shown as a loss.
    const bool won = model->WinSide == 1;
    ShowAtNativeSize(imgInfo, KLoad::LoadSprite(eABType::RobotSpriteCommon, won ? "titleWin" : "titleLoser"));
    // RandSeed also serves as the time of the fight, from which the month, day and hour are taken.
    const LocalTime time = KTool::TranTime(model->RandSeed);
    texDesc->SetText(fmt::format("{}{}{}{}{}{}{}{}", time.month, I18n::GetText("月"), time.day, I18n::GetText("日"),
                                 time.hour, I18n::GetText("时,少年"), I18n::GetText(won ? "战胜" : "输给"),
                                 model->EnemyName));
}

void RobotRecordItem::BtnLookClick() { delInfo(model); }

}  // namespace selvarn
