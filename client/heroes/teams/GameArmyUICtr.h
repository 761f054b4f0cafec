#pragma once

#include <vector>

#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class ArmyBtnUICtr;
class GameArmyRightUICtr;
class Json;
enum class eArmyFailType;

/// Where the player builds his teams of heroes. It opens on the team that it showed last.
class GameArmyUICtr : public KUIPanel {
public:
    static void ShowGameArmyUI();
    /// Whether these heroes can go together: the others must share the first one's faction, unless either is neutral.
    /// Heroes that the player does not own are passed over.
    static eArmyFailType armySuit(const std::vector<int>& heroIds);

    void Init() override;
    void Enter(const PanelArgs& args) override;
    void UpdatePanel() override;

    /// Shows that team; of several empty ones in a row, the first.
    void BtnHeadClick(int index);
    /// Puts the hero into that slot of the shown team and sends the teams, or tells the player why not.
    /// Hero 0 in slot 0 empties the team.
    void DelHeroChange(int slot, int heroId);
    void SetTeamResCallBacxk(const Json& body);

private:
    void UpdateHeadInfo();
    void SendTeam(const std::vector<int>& heroIds) const;

    // One of each for every team.
    std::vector<Ref<ArmyBtnUICtr>> btnInfo;
    std::vector<Ref<Text>> texNames;

    Ref<GameArmyRightUICtr> rightUICtr;
    int curIndex = 0;
};

}  // namespace selvarn
