#pragma once

#include <map>
#include <string>
#include <vector>

#include "client/core/MonoSingleton.h"

namespace selvarn {

class JsonMachineBattleInfo;
class Json;
class RobotBattlingModelInfo;
class RobotBattlingUICtr;
class Sprite;
enum class RobotFrames;
enum class RobotTime;
enum class eRobotSys;
enum class eRobotType;

/// Replays the battles of machines, which the server has fought. It loads what a script needs, leads the battle screen
/// through its rounds and actions, and then shows the result.
class RobotBattlingMng : public MonoSingleton<RobotBattlingMng> {
public:
    using Frames = std::vector<Shared<Sprite>>;

    /// Before a request for a battle is sent: covers the screen until the script comes. A refusal and a broken
    /// connection uncover it again. `system` is where the player returns to.
    void HopeBattling(eRobotSys system);
    void StopWaiting();

    /// Replays the script, in place of any other. What is damaged in it is left out.
    void Enter(Shared<JsonMachineBattleInfo> script);
    /// Replays the script that the server has sent. Without one it uncovers the screen and throws.
    void EnterReply(const Json& body);
    /// Leaves the result, for where the battle began.
    void EndBattling();

    Shared<JsonMachineBattleInfo> GetBattleInfo() const;
    /// Empty for a set without frames.
    Frames GetSpecialAnim(RobotFrames set) const;

    /// In seconds at the replay's speed, which the player chooses; at least 0.01.
    static float GetRealTime(RobotTime kind);
    /// The same for any other number of seconds, without the limit.
    static float TranToRealTime(float seconds);

private:
    enum class eState { Idle, Replaying, Finished };
    using Step = void (RobotBattlingMng::*)();

    friend MonoSingleton;
    RobotBattlingMng();

    void CallBackNoBattle(const Json& body);

    void LoadRes();
    void GetNeedLoadAbs();
    void OpSkillAbName(int skillId, eRobotType kind);
    void LoadingSpecialAnim();
    /// The bundles for that script have loaded.
    void AbLoadFinsh(const Shared<JsonMachineBattleInfo>& script);
    /// The bundles have loaded, or the bar is full. The second of the two goes on.
    void PartLoadFinsh();
    void RealLoadFinsh();

    // The steps of the replay. Each waits until the screen has finished the one before.

    void ShowRound();
    void ShowAction();
    void ActionFinsh();
    void RoundFinsh();
    void ShowResult();
    void OpenResult();
    /// What the player is reading would cover the result.
    void CloseExplanations();
    /// Takes the step now; or, within another, right after that one. So a long script doesn't pile up calls.
    void GoOn(Step step);
    bool IsReplaying() const;

    void End();

    Shared<RobotBattlingModelInfo> left;
    Shared<RobotBattlingModelInfo> right;
    Shared<JsonMachineBattleInfo> info;
    Ref<RobotBattlingUICtr> uiCtr;
    int curRound = 0;
    int curAction = 0;
    eState battlingState = eState::Idle;
    eRobotSys type;
    bool isWaiting = false;
    int loadingFinshCount = 0;
    Step nextStep = nullptr;
    bool isStepping = false;

    /// The bundles of the skills' effects, and the figure in each.
    std::vector<std::string> skillABName;
    std::vector<std::string> skillAnimName;
    std::map<RobotFrames, Frames> infoSpecialInfo;
};

}  // namespace selvarn
