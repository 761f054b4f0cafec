#pragma once

#include <map>
#include <string>
#include <vector>

#include "client/robot/battle/RobotMiddleInfoUICtr.h"
#include "client/robot/battle/bars/RobotBottomInfoUICtr.h"
#include "client/robot/battle/bars/RobotTopInfoUICtr.h"
#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"

namespace selvarn {

class JsonActionModel;
class KSkelNormalCtr;
class RobotBattlingModelInfo;

/// The screen on which a battle of two machines is replayed. `RobotBattlingMng` leads it step by step, and each step
/// calls back when it has been shown.
class RobotBattlingUICtr : public KUIPanel {
public:
    void Init() override;

    void BattlingStart(const Shared<RobotBattlingModelInfo>& left, const Shared<RobotBattlingModelInfo>& right);
    /// Moves the action gauges to where they stand in the round's first action.
    void ShowRound(int round, const JsonActionModel& first, Action<> done);
    /// After the last action of a round the machines walk back.
    void ShowAction(bool isLast, Shared<JsonActionModel> shown, Action<> done);
    /// Side 1 or 2, or 0 for both. It is done before they have arrived.
    void MoveBack(int which, Action<> done);
    /// Ends what was made for this battle alone.
    void ExitBattling();

    // For the two machines' views.

    /// Applies the whole of the action on the screen.
    void UpdateChange();
    /// Applies one hit's share of an action, which need no longer be the one on the screen.
    void UpdateChange(const JsonActionModel& of, int hit, int hits);
    void AttackFinsh();
    Ref<RobotMiddleInfoUICtr> GetOtherCtr(const Ref<RobotMiddleInfoUICtr>& view) const;
    /// Whether the player is busy with a popup. The battle goes on beneath it, but its texts would float over it.
    bool IsCovered() const;

    /// The figures of the skills' effects, by name. Both machines use them.
    std::map<std::string, Ref<KSkelNormalCtr>> dicNowInfo;

private:
    using View = Ref<RobotMiddleInfoUICtr>;

    void BtnChangeTimerClick();
    void UpdatePlaySpeed();

    void UpdateTimer(bool isLeft, float total, float remaining, bool reset, Action<> done);
    void UpdateProgressInfo(bool isLeft, float value);
    void CheckIsAtkAnim();

    void UpdateActionInfo();
    const View& GetMiddle(int side) const;
    void ShowTick(const View& bearer);
    void ShowBuffChange(const View& bearer);
    /// Walks the actor up to the other machine, unless the skill reaches that from where it stands.
    void MoveTarget(const View& actor, Action<> then);
    /// Whether the two stand near enough for a blow that reaches so far.
    bool IsYuanC(float distance) const;
    float GetRealPosX(const View& view) const;
    /// Where the actor must stand for it, seen from his own place.
    float GetNeedPosX(const View& actor, float distance) const;

    void UpdateInfo(const View& view, const std::vector<int>& change, const std::vector<std::vector<int>>& buffs);
    /// Floats the loss of health over the struck machine, or else the word for what became of the blow.
    void ShowBlow(const View& struck, const JsonActionModel& of, int hp) const;
    /// Nothing floats for 0.
    void HudInfo(const View& view, int value, const char* color) const;
    void ShowHudInfo(const View& view, const std::string& word, const std::string& number, const char* color) const;

    Child<RobotTopInfoUICtr> leftTop{this, "topleft"};
    Child<RobotTopInfoUICtr> rightTop{this, "topright"};
    Child<RobotMiddleInfoUICtr> leftMiddle{this, "middleleft"};
    Child<RobotMiddleInfoUICtr> rightMiddle{this, "middleright"};
    Child<RobotBottomInfoUICtr> leftBottom{this, "bottomleft"};
    Child<RobotBottomInfoUICtr> rightBottom{this, "bottomright"};
    /// Where the two machines' views stand.
    float leftOldXInfo = 0;
    float rightOldXInfo = 0;

    /// The markers of the action gauges, and how full these are, from 0 to 1.
    Child<Image> imgLeft{this, "imgActionLeft"};
    Child<Image> imgRight{this, "imgActionRight"};
    float leftScale = 0;
    float rightScale = 0;
    Child<Image> imgAtkAnim{this, "imgAtkAnim"};
    Ref<Button> btnChangeTimer;

    int curRound = 0;
    Shared<JsonActionModel> action;
    Action<> delFinsh;
    bool isNeedBack = false;
};

}  // namespace selvarn
