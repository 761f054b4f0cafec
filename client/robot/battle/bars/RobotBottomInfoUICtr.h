#pragma once

#include <vector>

#include "client/ui/Child.h"

namespace selvarn {

class RobotBattlingModelInfo;
class RobotSkillItem;

/// A machine's plate at the bottom of the battle screen: its properties and its skills, as it entered the battle.
class RobotBottomInfoUICtr : public KUIBase {
public:
    void Init();
    void BattlingStart(const Shared<RobotBattlingModelInfo>& model);

private:
    void UpdateChange(const RobotBattlingModelInfo& model);

    Child<Text> texAtk{this, "texAtk"};
    Child<Text> texHit{this, "texHit"};
    Child<Text> texCrit{this, "texCrit"};
    Child<Text> texDef{this, "texDef"};
    Child<Text> texSpeed{this, "texSpeed"};
    Child<Text> texDodge{this, "texDodge"};
    Child<Text> texResi{this, "texResi"};
    Child<Text> texPtr{this, "texPtr"};
    std::vector<Ref<RobotSkillItem>> skills;
};

}  // namespace selvarn
