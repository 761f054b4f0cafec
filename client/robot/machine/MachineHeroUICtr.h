#pragma once

#include "client/robot/machine/MachineRightCommon.h"
#include "client/ui/Child.h"

namespace selvarn {

class JsonMachineModel;
class RecyclingScrollList;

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
    void UpdateHeroes(bool main);
    static void ShowHelp(const Ref<Button>& button, bool main);

    Ref<Button> imgHelp1;
    Ref<Button> imgHelp2;
    Ref<RecyclingScrollList> loop1;
    Ref<RecyclingScrollList> loop2;
    /// In place of the minor slots, until the first one opens.
    Child<Node> texNoMinor{this, "texNoMinor"};
};

}  // namespace selvarn
