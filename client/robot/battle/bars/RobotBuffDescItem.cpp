/*
 * Sets one line's icon and text and returns the width from which RobotBuffConUICtr places the
 * list.
 */
#include "client/robot/battle/bars/RobotBuffDescItem.h"

#include "client/core/tools/KTool.h"
#include "client/net/records/robot/ReplayRecords.h"
#include "client/ui/NativeSize.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

/// Around the text, with the icon.
constexpr float kMargins = 50;

}  // namespace

SELVARN_COMPONENT(RobotBuffDescItem);

int RobotBuffDescItem::ShowInfo(const JsonBuffInfo& buff) {
    ShowAtNativeSize(imgIcon, buff.GetIcon());
    texDesc->SetText(buff.GetDesc());
    // Measured after the text is set, as it depends on it: 120.4 becomes 170.4, returned as 171.
    const float width = texDesc->GetPreferredWidth() + kMargins;
    tra->SetWidth(width);
    return KTool::FloatCelling(width);
}

}  // namespace selvarn
