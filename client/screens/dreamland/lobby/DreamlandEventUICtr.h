#pragma once

#include <string>
#include <vector>

#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class EvenItemtUICtr;
class EventGetItemUICtr;
class GridLayout;
class Json;
class Template;
class TplDreamland;
class TplDreamlandEvent;
class TplDreamlandReward;

/// A dreamland's goals on one tab, and on the other the rewards that their points unlock.
class DreamlandEventUICtr : public KUIPanel {
public:
    static void ShowInfo(const Shared<TplDreamland>& row);
    /// Whether one of those rewards can be claimed.
    static bool HaveInfo(int dreamId);

    void Init() override;
    void End() override;
    /// Takes the dreamland's row.
    void Enter(const PanelArgs& args) override;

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
    void UpdateEventInfo(const std::vector<Shared<TplDreamlandEvent>>& goals, std::vector<Ref<EvenItemtUICtr>>& rows,
                         const Ref<Node>& container);

    Ref<Button> btn1;
    Ref<Button> btn2;
    Ref<Button> preBtn;
    Ref<Button> btnHelp;
    Ref<Image> imgRedPoint;

    // The page of the rewards.
    Ref<Node> goRewrad;
    Ref<Text> texNowPoint;
    Ref<Text> texNormalInfo;
    Ref<Image> imgSpecialInfo;
    Ref<Text> texSpecialInfo;
    Ref<GridLayout> parentGrid;
    Ref<Node> parentRect;
    Shared<Template> rewardTemplate;
    std::vector<Ref<EventGetItemUICtr>> listUi;

    // The page of the goals.
    Ref<Node> goEvent;
    Ref<Text> texNexPoint;
    Ref<Text> texNormalTiaoZhanInfo;
    Ref<Image> imgTiaoZhanInfo;
    Ref<Text> texTiaoZhanInfo;
    Ref<Node> normalParent;
    Ref<Node> specialParent;
    Shared<Template> goalTemplate;
    std::vector<Ref<EvenItemtUICtr>> normalEvent;
    std::vector<Ref<EvenItemtUICtr>> SpecialEvent;

    Shared<TplDreamland> dreamland;
    int nowPoint = 0;

    // The claim that is waiting for the server.
    Ref<EventGetItemUICtr> itemUICtr;
    Shared<TplDreamlandReward> reawrd;
};

}  // namespace selvarn
