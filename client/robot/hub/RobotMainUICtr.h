#pragma once

#include <cstdint>
#include <string>

#include "client/ui/Child.h"
#include "client/ui/Countdown.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class ExploreUICtr;
class JsonApModel;
enum class eRobotSys;

/// The hub of robot mode. It leads to the machine, its equipment, the arena and the expedition, and explores for black
/// fire.
class RobotMainUICtr : public KUIPanel {
public:
    /// What the main or the minor war souls are good for.
    static std::string GetMainMinorInfo(bool main);

    void Init() override;
    void Enter(const PanelArgs& args) override;
    void UpdatePanel() override;
    void AccountReplaced() override;

    /// Shows the black fire that is left, and how it has changed.
    void UpdateEnergy(const Shared<JsonApModel>& energy, int change);
    /// Turns the view to the way there.
    void ShowInfo(eRobotSys system);

    void BtnBackClick();
    void BtnMachineClick();
    void BtnBankClick();
    void BtnSportsClick();
    void BtnExpeditionClick();
    void BtnExploreClick();
    void BtnPowerClick();
    void BtnMainClick();
    void BtnMinorClick();
    void BtnApClick();

private:
    /// Each second until the next point of black fire.
    void IeAp(std::int64_t seconds);
    /// The next map that a level has opened and that hasn't shown yet, from 1. 0 when there is none.
    static int GetExploreIndex();
    void ShowIndex(int index);
    void UpdateMapState();
    static void Explain(const Ref<Button>& icon, std::string text);

    Ref<ExploreUICtr> explore;
    Ref<Button> btnPower;
    Ref<Button> btnMain;
    Ref<Button> btnMinor;
    Ref<Button> btnAp;
    Child<Text> texPower{this, "texPower"};
    Child<Text> texMain{this, "texMain"};
    Child<Text> texMinor{this, "texMinor"};
    Child<Text> texAp{this, "texAp"};
    Child<Text> texApDesc{this, "texApDesc"};
    /// Stands beside the newest map.
    Child<Node> imgMp{this, "imgMp"};
    Child<Image> imgPoint{this, "imgMachinePoint"};
    Countdown cor;
};

}  // namespace selvarn
