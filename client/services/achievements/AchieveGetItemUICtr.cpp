/*
 * Draws one reward of the achievement screen and decides what a tap on it does. ShowInfo keeps the
 * row and whether the points reach it, and BtnGetClick reads both later, so a tap needs a ShowInfo
 * before it.
 */
#include "client/services/achievements/AchieveGetItemUICtr.h"

#include "client/core/KApp.h"
#include "client/core/tools/KTool.h"
#include "client/net/records/JsonItemModel.h"
#include "client/tables/services/RewardRows.h"
#include "client/widgets/GoodUICtr.h"
#include "engine/scene/ComponentRegistry.h"

namespace selvarn {
namespace {

constexpr Color kUnreached{1, 0, 0, 1};

}  // namespace

SELVARN_COMPONENT(AchieveGetItemUICtr);

void AchieveGetItemUICtr::Init(Fetch fetch) {
    del = std::move(fetch);
    gooduiCtr = GetGo<GoodUICtr>("GoodUICtr");
    gooduiCtr->Init({this, &AchieveGetItemUICtr::BtnGetClick});
}

void AchieveGetItemUICtr::ShowInfo(int nowPoint, const Shared<TplAchievementAwards>& row) {
    tpl = row;
    // Meeting the figure exactly is enough: for a reward at 100, 100 points reach it and 99 do
    // not.
    enougth = nowPoint >= tpl->point;
    texNeedCount->SetText(std::to_string(tpl->point));
    texNeedCount->SetColor(enougth ? kWhite : kUnreached);
    // The model's count of 1 is a filler and stays hidden; the real amount, awards.at(1), goes
    // into texRewardCount.
    gooduiCtr->ShowInfo(MakeShared<JsonItemModel>(tpl->awards.at(0), 1), GoodUICtr::kOwnCount);
    gooduiCtr->ShowOrHideCount(false);
    texRewardCount->SetText(fmt::format("x{}", tpl->awards.at(1)));
    const bool marked = enougth && !KApp::IsGameType(eGameType::Version);
    imgRedPoint->GetNode()->SetActive(marked);
    if (marked) KTool::DoImgRedPoint(imgRedPoint, true);
}

void AchieveGetItemUICtr::BtnGetClick(Ref<GoodUICtr> cell) {
    if (enougth) return del(tpl->id);
    GoodUICtr::NormalShowInfo(std::move(cell));
}

}  // namespace selvarn
