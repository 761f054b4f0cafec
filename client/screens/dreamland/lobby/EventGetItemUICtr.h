#pragma once

#include <string>

#include "client/ui/Child.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class DreamlandEventUICtr;
class GoodUICtr;
class TplDreamlandReward;

/// One level of a dreamland's goal rewards: a good in the normal lane, and one in the special lane.
class EventGetItemUICtr : public KUIBase {
public:
    // The results of `GetState`.
    static constexpr int kNoReward = 0;
    static constexpr int kOutOfReach = 1;
    static constexpr int kClaimable = 2;
    static constexpr int kClaimed = 3;

    static int GetState(int points, const Shared<TplDreamlandReward>& reward);

    void Init(Ref<DreamlandEventUICtr> panel);
    /// For a player who has `points`. Either reward may be none.
    void UpdateInfo(int points, int levelPoints, Shared<TplDreamlandReward> normal, Shared<TplDreamlandReward> special);
    /// Fills one lane.
    void UpdateInfo(int points, bool isNormal, Shared<TplDreamlandReward> reward);
    void UpdateState(bool isNormal, int state);
    /// The reward of that `TplDreamlandReward::type` has been claimed.
    void ShowSus(int type);

    // A tap on a lane's ground or on its good claims the reward, or else explains it.
    void BtnNormalClick();
    void BtnSpecialClick();
    void NormaclClick(Ref<GoodUICtr> cell);
    void SpecialClick(Ref<GoodUICtr> cell);

private:
    void ClickLane(bool isNormal);

    // What each lane has one of.
    Ref<Button> imgNormalBg, imgSpecialBg;
    // Darkens the lane until the level is reached.
    Child<Node> imgNormalBlackBg{this, "imgNormalBlack"};
    Child<Node> imgSpecialBlackBg{this, "imgSpecialBlack"};
    // Marks it as claimed.
    Child<Node> imgNormalGeted{this, "imgNormalGeted"};
    Child<Node> imgSpecialGeted{this, "imgSpecialGeted"};
    Child<Image> imgNormalRedPoint{this, "imgNormalRedPoint"};
    Child<Image> imgSpecialRedPoint{this, "imgSpecialRedPoint"};
    Ref<GoodUICtr> goodNormal, goodSpecial;
    Shared<TplDreamlandReward> normalReward, specialReward;
    int curNormalState = kNoReward;
    int curSpecialState = kNoReward;

    Child<Text> texPoint{this, "texNowPoint"};
    Ref<DreamlandEventUICtr> root;
};

}  // namespace selvarn
