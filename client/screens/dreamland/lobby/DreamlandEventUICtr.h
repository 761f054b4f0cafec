#pragma once

#include <string>

#include "client/ui/Child.h"
#include "client/ui/TabButtons.h"
#include "client/ui/lists/RowList.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class EvenItemtUICtr;
class EventGetItemUICtr;
class Json;
class TplDreamland;
class TplDreamlandReward;

/// A dreamland's goals on one tab, and on the other the rewards that their points unlock.
class DreamlandEventUICtr : public KUIPanel {
public:
    static void ShowInfo(const Shared<TplDreamland>& row);
    /// Whether one of those rewards can be claimed.
    static bool HaveInfo(int dreamId);

    void Init() override;
    /// Takes the dreamland's row.
    void Enter(const PanelArgs& args) override;
    void AccountReplaced() override;

    /// The tab of the rewards, and that of the goals.
    void Btn1Click();
    void Btn2Click();
    void BtnHelpClick();

    /// The reward is marked only by the reply, and the server pushes the goods itself.
    void BtnRewardClick(Ref<EventGetItemUICtr> row, Shared<TplDreamlandReward> reward);
    void CallBackFetchDream(const Json& body);

    void UpdateReward();
    void UpdateEvent();
    void UpdateRedPoint();

private:
    void ShowItemInfo(bool rewards);
    /// The name of the normal lane.
    static std::string GetNormalInfo();

    Ref<Button> btn1;
    Ref<Button> btn2;
    TabButtons tabs{TabSize::Small};
    Ref<Button> btnHelp;
    Child<Image> imgRedPoint{this, "imgRedPoint"};

    // The page of the rewards.
    Child<Node> goRewrad{this, "goReward"};
    Child<Text> texNowPoint{this, "texNowPoint"};
    Child<Text> texNormalInfo{this, "texNormalInfo"};
    Child<Image> imgSpecialInfo{this, "imgSpecialInfo"};
    Child<Text> texSpecialInfo{this, "texSpecialInfo"};
    RowList<EventGetItemUICtr> rewards;

    // The page of the goals.
    Child<Node> goEvent{this, "goEvent"};
    Child<Text> texNexPoint{this, "texNexNowPoint"};
    Child<Text> texNormalTiaoZhanInfo{this, "texNormalTiaoZhanInfo"};
    Child<Image> imgTiaoZhanInfo{this, "imgTiaoZhanInfo"};
    Child<Text> texTiaoZhanInfo{this, "texTiaoZhanInfo"};
    RowList<EvenItemtUICtr> normalGoals;
    RowList<EvenItemtUICtr> specialGoals;

    Shared<TplDreamland> dreamland;
    int nowPoint = 0;

    // The claim that is waiting for the server.
    Ref<EventGetItemUICtr> itemUICtr;
    Shared<TplDreamlandReward> reawrd;
};

}  // namespace selvarn
