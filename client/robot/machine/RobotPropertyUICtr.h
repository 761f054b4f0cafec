#pragma once

#include <map>
#include <utility>

#include "client/robot/machine/MachineRightCommon.h"
#include "client/tables/RobotEnums.h"
#include "client/ui/Child.h"

namespace selvarn {

class JsonMachineModel;

/// The machine screen's first tab: the machine's numbers, its talents, and its next star.
class RobotPropertyUICtr : public MachineRightCommon {
public:
    /// Whether there is a next star, and the goods for it.
    static bool HavePoint();

    void Init(Ref<MachineUICtr> root) override;
    void Show() override;
    void UpdatePanel() override;

    void BtnPropertyClick(eRobotProperty property);
    void BtnLookInfo();
    void BtnUpgradeClick();
    void MachinePropChangeRes(const Json& body);

private:
    struct StarCost {
        int held = 0;
        int needed = 1;

        bool IsEnough() const;
    };
    /// A star takes the goods of the row that is reached and of the next one.
    static StarCost GetUpgradeInfo(const JsonMachineModel& machine);
    static void UpgradeMachineStar(int machineId);

    /// Each number's text, and the two buttons that explain it.
    void InitBtnInfo();

    std::map<eRobotProperty, Ref<Text>> values;
    Child<Text> texTalent1Name{this, "texTalent1Name"};
    Child<Text> texTalent1Desc{this, "texTalent1Desc"};
    Child<Text> texTalent2Desc{this, "texTalent2Desc"};
    Ref<Button> btnQuaInfo;
    Child<Image> imgProgress{this, "imgProgress"};
    Child<Text> texProgress{this, "TexSliderInfo"};
    Child<Image> imgUpgradePoint{this, "imgUpgradePoint"};
};

}  // namespace selvarn
