#pragma once

#include <vector>

#include "client/robot/machine/MachineRightCommon.h"
#include "client/ui/Child.h"
#include "client/ui/TabButtons.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class JsonMachineModel;
class KSkelNormalCtr;
enum class eRobotType;

/// The screen where the player builds up his fighting machine: its figure on the left, and on the right tabs for its
/// numbers, its war souls and its equipment. It opens on the tab that was shown last.
class MachineUICtr : public KUIPanel {
public:
    enum class eMachineType { None, Property, Hero, Equip };

    /// The red dot of whatever leads here. A star to gain has its dot on this screen alone.
    static bool HavePoint();

    void Init() override;
    void Enter(const PanelArgs& args) override;
    void UpdatePanel() override;
    void AccountReplaced() override;

    void BtnOneClick();
    void BtnTwoClick();
    void BtnThreeClick();
    /// Sets the red dots of the tabs.
    void UpdateInfo();
    void UpgradeMachineStarRes(const Json& body);

private:
    void BtnInfo(const Ref<Button>& tab, eMachineType type);
    void ShowAgain();
    void UpdateMachine();
    void ShowFigure(eRobotType kind);
    void UpdateBaseInfo(const JsonMachineModel& machine);

    TabButtons tabs{TabSize::Large};
    Ref<Button> btnOne;
    Ref<Button> btnTwo;
    Ref<Button> btnThree;
    Child<Image> imgOnePoint{this, "imgOnePoint"};
    Child<Image> imgTwoPoint{this, "imgTwoPoint"};
    Child<Image> imgThreePoint{this, "imgThreePoint"};
    Child<MachineRightCommon> properCtr{this, "RobotPropertyUICtr"};
    Child<MachineRightCommon> heroCtr{this, "RobotHeroUICtr"};
    Child<MachineRightCommon> equipCtr{this, "RobotEquipUICtr"};
    eMachineType machineType = eMachineType::None;

    Child<Node> traSkel{this, "skelPoine"};
    /// None before the first showing.
    Ref<KSkelNormalCtr> skelCtr;
    Child<Text> texMachineName{this, "texName"};
    Child<Image> imgExp{this, "imgExp"};
    Child<Text> texLevel{this, "texLevel"};
    Child<Text> texExp{this, "texExp"};
    std::vector<Ref<Image>> imgStarArray;
};

}  // namespace selvarn
