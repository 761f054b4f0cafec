#pragma once

#include "client/ui/Child.h"

namespace selvarn {

class GoodUICtr;
class TplAchievementAwards;

/// A reward for achievement points. A tap takes it once it is reached, and until then explains it.
class AchieveGetItemUICtr : public KUIBase {
public:
    /// Takes the reward's id.
    using Fetch = Action<int>;

    void Init(Fetch fetch);
    void ShowInfo(int nowPoint, const Shared<TplAchievementAwards>& row);
    void BtnGetClick(Ref<GoodUICtr> cell);

private:
    Ref<GoodUICtr> gooduiCtr;
    Child<Text> texNeedCount{this, "texNeedCount"};
    Child<Text> texRewardCount{this, "texRewardCount"};
    Child<Image> imgRedPoint{this, "imgRedPoint"};
    Fetch del;
    Shared<TplAchievementAwards> tpl;
    bool enougth = false;
};

}  // namespace selvarn
