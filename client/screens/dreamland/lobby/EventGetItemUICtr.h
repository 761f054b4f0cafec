#pragma once

#include <string>

#include "client/ui/KUIBase.h"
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
    void UpdateInfo(int points, int levelPoints, Shared<TplDreamlandReward> normalReward,
                    Shared<TplDreamlandReward> specialReward);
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
    struct Lane {
        /// Darkens the lane until the level is reached.
        Ref<Node> shade;
        Ref<Node> claimedMark;
        Ref<Image> redPoint;
        Ref<GoodUICtr> good;
        Shared<TplDreamlandReward> reward;
        int state = kNoReward;
    };

    /// `word` is what the names of the lane's nodes have in common.
    Lane FindLane(const std::string& word) const;
    void ClickLane(const Lane& lane);

    Lane normal;
    Lane special;
    Ref<Text> texPoint;
    Ref<DreamlandEventUICtr> root;
};

}  // namespace selvarn
