#pragma once

#include <string>
#include <vector>

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class Graphic;

/// The popup of a lost battle. A run is saved as dead as soon as it opens, and can then only be settled; the tutorial's
/// battle can be tried again or left.
class MapBattleLoserUICtr : public KUIPanel {
public:
    static void Open();

    void Init() override;
    void Enter(const PanelArgs& args) override;
    /// Never: only its buttons lead on.
    bool GetCanClose() const override;

    /// Settles the run, or tries the tutorial's battle again.
    void BtnSureClick();
    /// Leaves the tutorial's battle.
    void BtnOneClick();
    /// Opens the help centre.
    void BtnThreeClick();

private:
    /// One of the lines about the fall, at random.
    static std::string GetDesc();

    Child<Text> texDesc{this, "TexDesc"};
    Child<Text> texTwo{this, "texTwo"};
    Ref<Button> btnOne;
    Ref<Button> btnThree;
    /// All that fades in.
    std::vector<Ref<Graphic>> info;
};

}  // namespace selvarn
