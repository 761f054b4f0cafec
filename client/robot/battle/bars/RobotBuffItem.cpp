/*
 * Shows one state as its icon with the stack text; RobotTopInfoUICtr fills a row of these from the
 * model's buffInfo.
 */
#include "client/robot/battle/bars/RobotBuffItem.h"

#include "client/net/records/robot/ReplayRecords.h"
#include "client/ui/NativeSize.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {

SELVARN_COMPONENT(RobotBuffItem);

void RobotBuffItem::ShowInfo(const JsonBuffInfo& buff) {
    ShowAtNativeSize(imgBuffItem, buff.GetIcon());
    texStack->SetText(buff.GetStack());
}

}  // namespace selvarn
