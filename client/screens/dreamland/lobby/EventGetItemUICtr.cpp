/*
 * Turns the player's points and two optional rewards into the look and tap behaviour of one level.
 * Filling a lane stores its reward, works out a state with GetState and hands that to UpdateState,
 * the one place that records and paints it. Taps later act on the recorded state, so whatever
 * changes a reward's standing has to go through UpdateState as well. Claims are passed to the
 * owning panel, and ShowSus brings the result back to the row.
 */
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

// The claimed flag is tested before the points, so a claimed reward stays claimed whatever the
// points are. For an unclaimed reward at 50 points, 49 is out of reach and 50 is already
// claimable.
int EventGetItemUICtr::GetState(int points, const Shared<TplDreamlandReward>& reward) {
    if (!reward) return kNoReward;
    if (GamePlayerMng::Instance().dreamlands.GetDreamlandEventState(*reward)) return kClaimed;
    return points < reward->point ? kOutOfReach : kClaimable;
}

void EventGetItemUICtr::Init(Ref<DreamlandEventUICtr> panel) {
    root = std::move(panel);

    imgNormalBg = InitBtnHaveSound("imgNormal", {this, &EventGetItemUICtr::BtnNormalClick});
    goodNormal = GetGo<GoodUICtr>("goodNormal");
    goodNormal->Init({this, &EventGetItemUICtr::NormaclClick});

    imgSpecialBg = InitBtnHaveSound("imgSpecial", {this, &EventGetItemUICtr::BtnSpecialClick});
    goodSpecial = GetGo<GoodUICtr>("goodSpecial");
    goodSpecial->Init({this, &EventGetItemUICtr::SpecialClick});
}

void EventGetItemUICtr::UpdateInfo(int points, int levelPoints, Shared<TplDreamlandReward> normal,
                                   Shared<TplDreamlandReward> special) {
    texPoint->SetText(std::to_string(levelPoints));
    // The covers compare with the level's points, while GetState compares with the reward's own,
    // so a lane brightens and becomes claimable together only when the two are equal.
    imgNormalBlackBg->SetActive(points < levelPoints);
    imgSpecialBlackBg->SetActive(points < levelPoints);
    UpdateInfo(points, true, std::move(normal));
    UpdateInfo(points, false, std::move(special));
}

void EventGetItemUICtr::UpdateInfo(int points, bool isNormal, Shared<TplDreamlandReward> reward) {
    (isNormal ? normalReward : specialReward) = reward;
    const Ref<GoodUICtr>& good = isNormal ? goodNormal : goodSpecial;
    if (reward && !reward->reward.empty()) {
        good->ShowHide(true);
        // A reward list that is not empty needs at least two entries, since at(1) throws on a
        // single one.
        good->ShowInfo(MakeShared<JsonItemModel>(reward->reward[0], reward->reward.at(1)), GoodUICtr::kOwnCount);
    } else {
        good->RemoveGood(true);
    }
    UpdateState(isNormal, GetState(points, reward));
}

void EventGetItemUICtr::UpdateState(bool isNormal, int state) {
    (isNormal ? curNormalState : curSpecialState) = state;
    (isNormal ? imgNormalGeted : imgSpecialGeted)->SetActive(state == kClaimed);
    const Ref<Image>& redPoint = isNormal ? imgNormalRedPoint : imgSpecialRedPoint;
    redPoint->GetNode()->SetActive(state == kClaimable);
    if (state == kClaimable) KTool::DoImgRedPoint(redPoint, true);
}

// Any type other than the normal lane's marks the special lane. This repaints the row alone and
// leaves the account's records as they are.
void EventGetItemUICtr::ShowSus(int type) { UpdateState(type == TplDreamlandReward::kNormalLane, kClaimed); }

void EventGetItemUICtr::BtnNormalClick() { ClickLane(true); }

void EventGetItemUICtr::BtnSpecialClick() { ClickLane(false); }

void EventGetItemUICtr::NormaclClick(Ref<GoodUICtr>) { ClickLane(true); }

void EventGetItemUICtr::SpecialClick(Ref<GoodUICtr>) { ClickLane(false); }

void EventGetItemUICtr::ClickLane(bool isNormal) {
    if ((isNormal ? curNormalState : curSpecialState) == kClaimable) {
        return root->BtnRewardClick(this, isNormal ? normalReward : specialReward);
    }
    GoodUICtr::NormalShowInfoByItem((isNormal ? goodNormal : goodSpecial)->GetGood());
}

}  // namespace selvarn
