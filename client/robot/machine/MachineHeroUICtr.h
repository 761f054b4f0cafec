#pragma once

#include <vector>

#include "client/robot/machine/MachineRightCommon.h"
#include "client/ui/Child.h"
#include "client/ui/lists/RecyclingScrollList.h"

namespace selvarn {

class JsonMachineModel;

/// The machine screen's second tab: the heroes whose war souls the machine carries. The main ones give it numbers and
/// skills, and the minor ones only numbers.
class MachineHeroUICtr : public MachineRightCommon {
public:
    /// Whether a slot of either kind is free, and a hero for it.
    static bool HaveRedPoint();

    void Init(Ref<MachineUICtr> root) override;
    void Show() override;

    /// Whether the hero has finished his stories and is in no slot yet.
    bool CanSelectHero(int heroId) const;
    void SetMachineHeroReq(int setType, int heroType, int heroId);
    void SetMachineHeroRes(const Json& body);
    void BtnHelp1Click();
    void BtnHelp2Click();

private:
    static bool HeroHave(const JsonMachineModel& machine, bool main);
    /// The main slots.
    void UpdateHero1(const JsonMachineModel& machine);
    /// The minor ones.
    void UpdateHero2(const JsonMachineModel& machine);
    std::vector<Value> GetCellArgs(const JsonMachineModel& machine, bool main);
    static void ShowHelp(const Ref<Button>& button, bool main);

    Ref<Button> imgHelp1;
    Ref<Button> imgHelp2;
    Child<RecyclingScrollList> loop1{this, "VerticalScroll_Grid1"};
    Child<RecyclingScrollList> loop2{this, "VerticalScroll_Grid2"};
    /// In place of the minor slots, until the first one opens.
    Child<Node> texNoMinor{this, "texNoMinor"};
};

}  // namespace selvarn
