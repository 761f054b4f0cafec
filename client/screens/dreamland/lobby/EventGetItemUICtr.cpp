#include "client/screens/dreamland/lobby/EventGetItemUICtr.h"

#include "client/core/tools/KTool.h"
#include "client/game/GamePlayerMng.h"
#include "client/net/records/JsonItemModel.h"
#include "client/screens/dreamland/lobby/DreamlandEventUICtr.h"
#include "client/tables/dreamland/TplDreamlandEvent.h"
#include "client/widgets/GoodUICtr.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/widgets/Button.h"

namespace selvarn {

SELVARN_COMPONENT(EventGetItemUICtr);

int EventGetItemUICtr::GetState(int points, const Shared<TplDreamlandReward>& reward) {
    if (!reward) return kNoReward;
    if (GamePlayerMng::Instance().GetDreamlandEventState(*reward)) return kClaimed;
    return points < reward->point ? kOutOfReach : kClaimable;
}

void EventGetItemUICtr::Init(Ref<DreamlandEventUICtr> panel) {
    root = std::move(panel);
    texPoint = GetTex("texNowPoint");
    normal = FindLane("Normal");
    special = FindLane("Special");
    normal.good->Init({this, &EventGetItemUICtr::NormaclClick});
    special.good->Init({this, &EventGetItemUICtr::SpecialClick});
    InitBtnHaveSound("imgNormal", {this, &EventGetItemUICtr::BtnNormalClick});
    InitBtnHaveSound("imgSpecial", {this, &EventGetItemUICtr::BtnSpecialClick});
}

EventGetItemUICtr::Lane EventGetItemUICtr::FindLane(const std::string& word) const {
    return {.shade = GetGo("img" + word + "Black"),
            .claimedMark = GetGo("img" + word + "Geted"),
            .redPoint = GetImg("img" + word + "RedPoint"),
            .good = GetGo<GoodUICtr>("good" + word)};
}

void EventGetItemUICtr::UpdateInfo(int points, int levelPoints, Shared<TplDreamlandReward> normalReward,
                                   Shared<TplDreamlandReward> specialReward) {
    texPoint->SetText(std::to_string(levelPoints));
    normal.shade->SetActive(points < levelPoints);
    special.shade->SetActive(points < levelPoints);
    UpdateInfo(points, true, std::move(normalReward));
    UpdateInfo(points, false, std::move(specialReward));
}

void EventGetItemUICtr::UpdateInfo(int points, bool isNormal, Shared<TplDreamlandReward> reward) {
    Lane& lane = isNormal ? normal : special;
    lane.reward = reward;
    if (reward && !reward->reward.empty()) {
        lane.good->ShowHide(true);
        lane.good->ShowInfo(MakeShared<JsonItemModel>(reward->reward[0], reward->reward.at(1)), GoodUICtr::kOwnCount);
    } else {
        lane.good->RemoveGood(true);
    }
    UpdateState(isNormal, GetState(points, reward));
}

void EventGetItemUICtr::UpdateState(bool isNormal, int state) {
    Lane& lane = isNormal ? normal : special;
    lane.state = state;
    lane.claimedMark->SetActive(state == kClaimed);
    lane.redPoint->GetNode()->SetActive(state == kClaimable);
    if (state == kClaimable) KTool::DoImgRedPoint(lane.redPoint, true);
}

void EventGetItemUICtr::ShowSus(int type) { UpdateState(type == TplDreamlandReward::kNormalLane, kClaimed); }

void EventGetItemUICtr::BtnNormalClick() { ClickLane(normal); }

void EventGetItemUICtr::BtnSpecialClick() { ClickLane(special); }

void EventGetItemUICtr::NormaclClick(Ref<GoodUICtr>) { ClickLane(normal); }

void EventGetItemUICtr::SpecialClick(Ref<GoodUICtr>) { ClickLane(special); }

void EventGetItemUICtr::ClickLane(const Lane& lane) {
    if (lane.state == kClaimable) return root->BtnRewardClick(this, lane.reward);
    GoodUICtr::NormalShowInfoByItem(lane.good->GetGood());
}

}  // namespace selvarn
