/*
 * Opens the popup for a lost battle with the rewards as its only argument, and on entry shows them
 * under a text picked at random.
 */
#include "client/robot/battle/result/RobotLoserUICtr.h"

#include "client/core/tools/KTool.h"
#include "client/i18n/I18n.h"
#include "client/net/records/JsonItemModel.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

// Each text is handed to I18n::GetText as it stands, so its wording is also what the translation
// is looked up by.
constexpr std::string_view infos[] = {
    "在敌人身边连续翻滚了数次后，少年体力不支，中招倒地。",
    "“哦，糟了！”敌人的示弱声试图骗过少年。少年快步追上前去，结果露出了破绽。",
    "只见敌人身法如电如风，刹那闪到少年身前，以浑厚内力拍下一掌。一道金光冲天而起，少年的武器落到了地上。",
};

}  // namespace

SELVARN_COMPONENT(RobotLoserUICtr);

void RobotLoserUICtr::Open(const std::vector<Shared<JsonItemModel>>& rewards) {
    KUISingleton::Instance().OpenPopupNormal(KUIName_Robot::RobotLoserUICtr, {rewards});
}

void RobotLoserUICtr::Enter(const PanelArgs& args) {
    RobotResultUICtr::Enter(args);
    std::vector<Shared<IGoodUI>> goods;
    AppendGoods<JsonItemModel>(goods, args, 0);
    // The bound comes from the array, so a further text needs no change here.
    UpdateInfo(I18n::GetText(infos[KTool::RangeInt(static_cast<int>(std::size(infos)))]), goods);
}

}  // namespace selvarn
