#pragma once

#include <vector>

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

/// Explains one skill of a machine.
class RobotSkillUICtr : public KUIPanel {
public:
    /// Takes [id, level]. Nothing opens for a skill that the table lacks.
    static void OpenInfo(const std::vector<int>& pair);

    void Enter(const PanelArgs& args) override;

private:
    Child<Image> imgSkill{this, "imgSkillInfo"};
    Child<Text> texName{this, "texName"};
    Child<Text> texType{this, "texType"};
    Child<Text> texUse{this, "texUse"};
    Child<Text> texTimer{this, "texTime"};
    Child<Text> texRange{this, "texRange"};
    Child<Text> texDesc{this, "texDesc"};
};

}  // namespace selvarn
