#pragma once

#include <vector>

#include "client/screens/dreamland/lobby/SuitTagButton.h"
#include "client/tables/HeroEnums.h"
#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class GoodUICtr;
class IDreamData;
class JsonItemModel;
class RecyclingScrollList;

/// Previews the equipment sets that the lobby's run can find: the dreamland's own ("map"), those of the team's faction
/// ("job"), and those for everybody ("all").
class SeeSuitUICtr : public KUIPanel {
public:
    void Init() override;
    /// The lobby must have been opened, for its dreamland and team.
    void Enter(const PanelArgs& args) override;

    void showMap();
    void showJob();
    void showAll();

    // For scripts; the panel's own buttons use none of these.

    /// Lists the sets of all three tabs.
    void ShowAllHero();
    /// Fills a list of goods cells, which explain themselves when tapped.
    void UpdateInfo(const std::vector<Shared<JsonItemModel>>& items, const Ref<RecyclingScrollList>& list);
    void BtnRightItemClick(Ref<GoodUICtr> cell);

private:
    void getMapData();
    void showButton(SuitTagButton& chosen);
    void updateInfo(const std::vector<int>& suits);

    Ref<RecyclingScrollList> loopL;
    Child<Text> text_title{this, "text_title"};
    Child<Text> text_suit_map{this, "text_suit_map"};
    Child<Text> text_suit_all{this, "text_suit_all"};
    Child<Text> text_suit_job{this, "text_suit_job"};
    SuitTagButton obj_map;
    SuitTagButton obj_all;
    SuitTagButton obj_job;

    Shared<IDreamData> dreamData;
    /// `None` for a team without a leader.
    eHeroFaction heroType = eHeroFaction::None;
};

}  // namespace selvarn
