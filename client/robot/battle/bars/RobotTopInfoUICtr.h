#pragma once

#include "client/ui/Child.h"
#include "client/ui/lists/RowList.h"

namespace selvarn {

class RobotBattlingModelInfo;
class RobotBuffItem;

/// A machine's plate at the top of the battle screen: its name, bars and states. Pressing its head explains the states.
class RobotTopInfoUICtr : public KUIBase {
public:
    void Init();
    void BattlingStart(Shared<RobotBattlingModelInfo> info);
    /// Shows the present numbers and states.
    void UpdateHpMpExtraHp();

    Shared<RobotBattlingModelInfo> GetModel() const;
    Ref<Image> GetHeadIcon() const;

private:
    /// With the level.
    void UpdateName();
    void UpdateHead();
    void UpdateHp();
    void UpdateMp();
    void UpdateExtraHp();
    static void UpdateBar(const Ref<Image>& bar, const Ref<Text>& text, int current, int max);

    Child<Image> imgHp{this, "imgHp"};
    Child<Image> imgHead{this, "imgHead"};
    Child<Image> imgPower{this, "imgPower"};
    Child<Image> imgExtraHp{this, "imgExtraHp"};
    Child<Text> texPower{this, "texPower"};
    Child<Text> texHp{this, "texHp"};
    Child<Text> texName{this, "texName"};
    Child<Text> texLevel{this, "texLevel"};
    Child<Text> texExtraHp{this, "texExtraHp"};
    Child<Node> rectBuff{this, "buff"};
    RowList<RobotBuffItem> buffs;
    Shared<RobotBattlingModelInfo> model;
};

}  // namespace selvarn
