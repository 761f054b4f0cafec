#pragma once

#include <vector>

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class ArmyItemUICtr;

/// Lets the player pick the team for a run, or go and build one.
class ArmySelectUICtr : public KUIPanel {
public:
    /// Gets the team's number and its hero ids.
    using Callback = Action<int, const std::vector<int>&>;

    void Init() override;
    /// Takes the `Callback`, and the number of the team that is in use.
    void Enter(const PanelArgs& args) override;
    void UpdatePanel() override;

private:
    void MakeRows();
    void realEnter(const PanelArgs& args);
    void Pick(int teamIndex, const std::vector<int>& heroIds);

    Child<Node> parent{this, "Parent"};
    /// One for each team, from the first opening on.
    std::vector<Ref<ArmyItemUICtr>> list;
    Callback del;
    int curTeamIndex = 0;
};

}  // namespace selvarn
