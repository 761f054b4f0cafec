#pragma once

#include <string>

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class Json;
class MainMenuLeftUICtr;
class MainMenuRightUICtr;
class Sprite;

/// The window of the Game scene: the player's header, the buttons of the systems, and two pages, the city on the left
/// and the dreamlands on the right. It keeps nothing of the account, and reads it anew whenever it comes to the front.
class MainMenuUICtr : public KUIPanel {
public:
    void Init() override;
    void End() override;
    void Enter(const PanelArgs& args) override;
    void UpdatePanel() override;

    /// Turns to the dreamlands, or else to the city.
    void ShowSelvarn(bool dreamlands, bool atOnce);
    /// Whether it has turned to the city.
    bool IsLeft() const;

    /// Shows the controls that the tutorial has reached.
    void UpdateSysShow();

    // The red dots.
    void UpdateAchieveState();
    void UpdateDreamlandEventState();
    void UpdateEmailState();
    void UpdateVipState();
    void UpdateHeroState();
    /// For news on the page that is not shown.
    void UpdateChangeState();
    void UpdateStoreState();
    /// The buttons of the events, with its dot, and of the first top-up.
    void UpdateEventState();

    /// Starts the stamina countdown anew, from the account's record and the server's clock.
    void DelUpdateAp();
    void DelUpdateDiammon();

    static void OpenPanel(KUIName_Game panel);

protected:
    void OnApplicationPause(bool paused) override;

private:
    enum class TimerFont { Word, Number };

    void FindChildren();
    void BindButtons();

    void BtnBagClick();
    void BtnHeroClick();
    void BtnArmyClick();
    void BtnEmailClick();
    void BtnAchieveClick();
    void BtnStoreClick();
    void BtnTopupClick();
    void BtnVipClick();
    void BtnSettingClick();
    void BtnChangeClick();
    void BtnEventClick();
    void BtnCommunityClick();
    void BtnFirstTopUpClick();

    void CallBackAchieveInfo(const Json& body);
    void CallBackGetVipInfo(const Json& body);
    void CallBackGetEvents(const Json& body);

    /// Slides the button off the screen, and back with the name of the page that it now leads to.
    void TurnChangeButton(float seconds);
    void ShowChangeMarks(bool show);

    /// Counts down to each next point, and adds it to the record that was the account's when it began.
    Routine CountDownAp();
    /// Says that the stamina is full, or else clears the countdown.
    bool CheckIsMaxAp();
    void UpdateApTimeInfo(std::string text, TimerFont font);
    void UpdateApPowerInfo(int points);

    Child<Node> goCommon{this, "common"};
    Child<Node> goUser{this, "userInfo"};
    Child<Text> texVip{this, "texVip"};
    Child<Text> texName{this, "TexName"};
    Child<Text> texAp{this, "TexPower"};
    Child<Text> texApTime{this, "TexPowerTimer"};
    Child<Text> texDammon{this, "TexDammon"};
    Ref<Button> btnHead;
    Ref<Button> btnChange;
    Ref<MainMenuLeftUICtr> left;
    Ref<MainMenuRightUICtr> right;
    /// The light that pulses on the change button.
    Child<Image> imgFade{this, "imgFade"};
    Child<Image> imgAchievePoint{this, "imgAchievePoint"};
    Child<Image> imgEamilPoint{this, "imgEmailPoint"};
    Child<Image> imgVipPoint{this, "imgVipPoint"};
    Child<Image> imgHeroPoint{this, "imgHeroPoint"};
    Child<Image> imgChangePoint{this, "imgChangePoint"};
    Child<Image> imgStorePoint{this, "imgStorePoint"};
    Child<Image> imgStoreTabPoint{this, "imgStoreTabPoint"};
    Child<Image> imgEventPoint{this, "imgEventPoint"};
    Child<Image> imgBgInfo{this, "bgInfo"};
    Child<Image> eventGlow{this, "eventGlow"};
    /// The faces of the change button: to the dreamlands, and to the city.
    Shared<Sprite> sprSelvarn;
    Shared<Sprite> sprShiJing;
    Ref<Button> btnHero;
    Ref<Button> btnBag;
    Ref<Button> btnArmy;
    Ref<Button> btnEmail;
    Ref<Button> btnAchieve;
    Ref<Button> btnStore;
    Ref<Button> btnEvent;
    Ref<Button> btnCommunity;
    Ref<Button> btnFirstTopUp;

    /// It has turned to the dreamlands.
    bool preState = true;
    Tween changeAnim;
    RoutineHandle corAp;
};

}  // namespace selvarn
