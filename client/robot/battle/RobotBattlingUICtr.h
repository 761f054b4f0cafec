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
    RobotBattlingUICtr();

    void Init() override;

    void BattlingStart(Shared<RobotBattlingModelInfo> leftModel, Shared<RobotBattlingModelInfo> rightModel);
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
    struct Side {
        Child<RobotTopInfoUICtr> top;
        Child<RobotMiddleInfoUICtr> middle;
        Child<RobotBottomInfoUICtr> bottom;
        Child<Image> imgAction;
        Shared<RobotBattlingModelInfo> model;
        float oldXInfo = 0;
        /// How full the action gauge is, from 0 to 1.
        float scale = 0;
    };

    void BtnChangeTimerClick();
    void UpdatePlaySpeed();

    void UpdateTimer(Side& side, float whole, float remaining, bool reset, Action<> done);
    void UpdateProgressInfo(Side& side, float value);
    void CheckIsAtkAnim();

    Side& GetSide(int number);
    void ShowTick(const Ref<RobotMiddleInfoUICtr>& bearer);
    void ShowBuffChange(const Side& bearer);
    /// Walks the actor up to the other machine, unless the skill reaches that from where it stands.
    void MoveTarget(Side& actor, Action<> then);
    /// Whether the two stand near enough for a blow that reaches so far.
    bool IsYuanC(float distance) const;
    static float GetRealPosX(const Side& side);
    /// Where the actor must stand for it, seen from his own place.
    float GetNeedPosX(const Side& actor, float distance) const;

    void UpdateInfo(Side& side, const std::vector<int>& change, const std::vector<std::vector<int>>& buffs);
    /// Floats the loss of health over the struck side, or else the word for what became of the blow.
    void ShowBlow(const Side& struck, const JsonActionModel& of, int hp) const;
    /// Nothing floats for 0.
    void HudInfo(const Side& side, int value, const char* color) const;
    void ShowHudInfo(const Side& side, const std::string& word, const std::string& number, const char* color) const;

    Side left;
    Side right;
    Child<Image> imgAtkAnim{this, "imgAtkAnim"};
    Ref<Button> btnChangeTimer;

    int curRound = 0;
    Shared<JsonActionModel> action;
    Action<> delFinsh;
    bool isNeedBack = false;
};

}  // namespace selvarn
