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

    /// Sets the buttons. One without a text is hidden; with `close` it closes the popup before its action runs.
    void ShowInfo(const std::string& text1, Action<> action1, bool close1, const std::string& text2, Action<> action2,
                  bool close2);
    /// Offers to enter the treasure map that is shown.
    void SetMapEnter(Action<> enter);
    /// Offers to use the ball that is shown, which runs the action and then closes the popup.
    void SetBallSure(Action<> use);

    void BtnOneClick();
    void BtnTwoClick();

private:
    void InfoClick(bool close, Action<> action);
    void HideButtons();

    Child<Text> texOne{this, "BtnOne/TexOne"};
    Child<Text> texTwo{this, "BtnTwo/TexTwo"};
    Ref<Button> btnOne;
    Ref<Button> btnTwo;
    /// Where the first button stands beside the second.
    float xTwo = 0;
    Action<> delOne;
    Action<> delTwo;
    bool closeSelf1 = true;
    bool closeSelf2 = true;
    Ref<GameBagLeftUICtr> info;
    Ref<DailyUICtr> dailyUICtr;
};

}  // namespace selvarn
