#pragma once

#include <string>

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class DailyDreamlandModel;
class DailyUICtr;
class GameBagLeftUICtr;
class GameHeroModel;
class JsonEquipModel;
class JsonItemModel;
class JsonWeaponModel;

/// The popup "EquipItemCommonUICtr", which `EquipItemUIMng` opens: the bag's detail pane, with up to two buttons and a
/// section for the daily dreamland.
class EquipItemUICtr : public KUIPanel {
public:
    struct Choice {
        /// Without one there is no button.
        std::string text;
        Action<> action;
        /// The popup closes before the action runs.
        bool close = true;
    };

    void Init() override;
    void End() override;
    void Enter(const PanelArgs& args) override;
    void AccountReplaced() override;

    EquipItemUICtr& ShowInfo(const Shared<JsonItemModel>& item);
    EquipItemUICtr& ShowInfo(const Shared<JsonEquipModel>& piece);
    EquipItemUICtr& ShowInfo(const Shared<GameHeroModel>& hero, bool isMp);
    EquipItemUICtr& ShowInfo(const Shared<JsonWeaponModel>& weapon, bool isMp);
    void ShowDaily(int dreamlandId, Shared<DailyDreamlandModel> daily,
                   Action<Shared<DailyDreamlandModel>> chooseDifficulty);

    /// Sets the buttons.
    void ShowInfo(Choice first, Choice second);
    /// Offers to enter the treasure map that is shown.
    void SetMapEnter(Action<> enter);
    /// Offers to use the ball that is shown, which runs the action and then closes the popup.
    void SetBallSure(Action<> use);

    void BtnOneClick();
    void BtnTwoClick();

private:
    void InfoClick(const Choice& choice);
    void HideButtons();

    Child<Text> texOne{this, "BtnOne/TexOne"};
    Child<Text> texTwo{this, "BtnTwo/TexTwo"};
    Ref<Button> btnOne;
    Ref<Button> btnTwo;
    /// Where the first button stands beside the second.
    float xTwo = 0;
    Choice one;
    Choice two;
    Ref<GameBagLeftUICtr> info;
    Ref<DailyUICtr> dailyUICtr;
};

}  // namespace selvarn
