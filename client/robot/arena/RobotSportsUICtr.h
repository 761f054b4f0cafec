#pragma once

#include <vector>

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class HeroInfoItemUICtr;
class JsonArenaDataModel;
class JsonArenaInfoModel;

/// The arena: the player's rank, and the opponents whose machines he may challenge.
class RobotSportsUICtr : public KUIPanel {
public:
    void Init() override;
    /// Shows the stored record, and asks for a new one.
    void Enter(const PanelArgs& args) override;
    void UpdatePanel() override;

    void UpdateInfo(Shared<JsonArenaInfoModel> arena);
    void RequreFighting(const Shared<JsonArenaDataModel>& opponent);

    /// Asks for other opponents.
    void BtnRefreshClick();
    void BtnRecordClick();
    void BtnOrderClick();
    void BtnShopClick();

private:
    void RefreshArenaInfoRes(const Json& body);

    Child<Image> imgHeadInfo{this, "headInfo"};
    Child<Text> texRank{this, "texRank"};
    Child<Text> texPower{this, "texPower"};
    Child<Text> texCount{this, "texCount"};
    Child<Node> traMiddle{this, "middle"};
    std::vector<Ref<HeroInfoItemUICtr>> heros;
    Shared<JsonArenaInfoModel> info;
};

}  // namespace selvarn
