#pragma once

#include <vector>

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

/// Shows the machine's new star, and what its talents have become.
class RobotStarShow : public KUIPanel {
public:
    static void ShowStar();

    void Init() override;
    void Enter(const PanelArgs& args) override;

private:
    Child<Image> imgHead{this, "imgHeadInfo"};
    std::vector<Ref<Image>> starInfo;
    Child<Text> texTalent{this, "texTalentDesc"};
};

}  // namespace selvarn
