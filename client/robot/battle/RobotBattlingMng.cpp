/*
 * Leads a fought battle from request to result as a chain of callbacks. HopeBattling covers the
 * screen, Enter takes the script, and two events, the loaded bundles and the full progress bar,
 * together start RealLoadFinsh. From there ShowRound and ShowAction hand the battle screen one
 * piece at a time, and its callback brings on the next until ShowResult. `battlingState`, `info`
 * and `uiCtr` decide whether a late callback still counts, and End releases what loading took.
 */
#include "client/robot/battle/RobotBattlingMng.h"

#include <algorithm>

#include "client/assets/KLoad.h"
#include "client/assets/KNormalAssetMng.h"
#include "client/assets/KResourceMng.h"
#include "client/assets/LoadingMng.h"
#include "client/assets/audio/KAudioSingleton.h"
#include "client/core/settings/KGameSetupSingleton.h"
#include "client/core/tools/KTool.h"
#include "client/net/KNetMng.h"
#include "client/net/records/robot/ReplayRecords.h"
#include "client/robot/RobotMng.h"
#include "client/robot/battle/BattleScript.h"
#include "client/robot/battle/RobotBattlingModelInfo.h"
#include "client/robot/battle/RobotBattlingUICtr.h"
#include "client/robot/battle/RobotReplayEnums.h"
#include "client/robot/battle/result/RobotLoserUICtr.h"
#include "client/robot/battle/result/RobotWinUICtr.h"
#include "client/tables/robot/RobotRows.h"
#include "client/ui/messages/KHudTextMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

/// What may come in place of a battle.
constexpr const char* kNoBattle[] = {KNetName::CallBack::WarningRes, KNetName::CallBack::LogoutRes,
                                     KNetMng::strBreakConnect};
/// The loading screen stays at least that long.
constexpr float normalLoadingTimer = 2;
constexpr float kLeastTime = 0.01f;

// The names of a set's sprites are `prefix` and a number from `first` to `last`, both included.
struct FrameSet {
    RobotFrames set;
    const char* prefix;
    int first;
    int last;
};

/// The stun frames are those of every figure.
constexpr FrameSet kFrameSets[] = {
    {RobotFrames::Freeze, "bingfeng", 1, 15},    {RobotFrames::Burn, "huoqiubaozha", 1, 9},
    {RobotFrames::Poison, "zhongdubuff", 1, 20}, {RobotFrames::Bleed, "tongyongshouji", 1, 9},
    {RobotFrames::Hit, "hit_DaoJian_", 0, 5},
};

float GetBaseTime(RobotTime kind) {
    switch (kind) {
        case RobotTime::Opening:
        case RobotTime::Gauge:
        case RobotTime::Flash:
            return 0.5f;
        case RobotTime::Move:
            return 0.2f;
        case RobotTime::PuppetSkill:
            return 0.9f;
        default:
            return 0.06f;
    }
}

std::string GetSpecialBundle() { return KResourceMng::TranAbToStr(eABType::RobotSpriteSpecialAnim); }

}  // namespace

RobotBattlingMng::RobotBattlingMng() : type(eRobotSys::None) {}

void RobotBattlingMng::HopeBattling(eRobotSys system) {
    // A wait that is still open is closed first, so that its handlers are not added a second time.
    StopWaiting();
    type = system;
    LoadingMng::Instance().StartLoading(true);
    isWaiting = true;
    for (const char* message : kNoBattle)
        KNetMng::Instance().OpEvent(message, {this, &RobotBattlingMng::CallBackNoBattle}, false);
}

void RobotBattlingMng::StopWaiting() {
    // Clears the flag as it reads it, so a second call does nothing, and Enter may call this
    // whether or not anyone waited.
    if (!std::exchange(isWaiting, false)) return;
    LoadingMng::Instance().HideLoading();
    for (const char* message : kNoBattle)
        KNetMng::Instance().RemoveEvent(message, {this, &RobotBattlingMng::CallBackNoBattle});
}

void RobotBattlingMng::CallBackNoBattle(const Json&) { StopWaiting(); }

void RobotBattlingMng::Enter(Shared<JsonMachineBattleInfo> script) {
    StopWaiting();
    if (battlingState != eState::Idle) {
        // HopeBattling may already have set this for the new fight, and End resets it.
        const eRobotSys origin = type;
        End();
        type = origin;
        // Until the next fight has loaded, no late callback of this one may touch its script.
        uiCtr = nullptr;
    }
    // Before anything reads the script: ShowRound takes a round's first action without asking
    // whether there is one.
    LeaveOutDamaged(*script);
    info = std::move(script);
    battlingState = eState::Replaying;
    KAudioSingleton::Instance().PlayMusicAudio(KAudioName::dream_battling_bgsound);
    LoadRes();
}

void RobotBattlingMng::EnterReply(const Json& body) {
    // Before the script is read, since that may fail.
    StopWaiting();
    const auto script = body.Get<Shared<JsonMachineBattleInfo>>("BattleInfo");
    if (!script) throw Error("a battle's reply has no BattleInfo");
    // The records' fights come without it.
    script->battleType = body.GetOr("BattleType", 0);
    Enter(script);
}

// ---- Loading ----

void RobotBattlingMng::LoadRes() {
    LoadingMng::Instance().StartLoading(true);
    infoSpecialInfo.clear();
    loadingFinshCount = 0;
    GetNeedLoadAbs();
    std::vector<std::string> bundles = skillABName;
    bundles.push_back(GetSpecialBundle());
    // The callback keeps the script it was started for, by which AbLoadFinsh tells a late answer
    // from a current one.
    KNormalAssetMng::Instance().LoadAssetBundles(std::move(bundles), {},
                                                 {this, [this, script = info] { AbLoadFinsh(script); }});
    const auto showProgress = [](float progress) { LoadingMng::Instance().UpdateProgress(progress, ""); };
    // The tween belongs to this object, so End stops it, and the bar of a replaced fight can't add
    // to `loadingFinshCount`.
    Tweens::Number(this, 0, 1, normalLoadingTimer, showProgress)
        .SetEase(Ease::Linear)
        .OnComplete({this, &RobotBattlingMng::PartLoadFinsh});
}

void RobotBattlingMng::GetNeedLoadAbs() {
    skillABName.clear();
    skillAnimName.clear();
    const auto addAll = [this](const std::vector<std::vector<int>>& skills, eRobotType kind) {
        for (const std::vector<int>& skill : skills) {
            // The first number of a skill is its id.
            if (!skill.empty()) OpSkillAbName(skill.front(), kind);
        }
        // Both sides get the normal attack, whatever skills the script lists for them.
        OpSkillAbName(TplRobotSkill::normalAtk, kind);
    };
    addAll(info->Skill1, eRobotType::Robot1);
    addAll(info->Skill2, info->HaveMangHuang());
}

void RobotBattlingMng::OpSkillAbName(int skillId, eRobotType kind) {
    const Shared<TplRobotSkill> skill = TplRobotSkill::GetTpl(skillId);
    const std::string bundle = skill ? skill->GetEffectName(kind, /*withPath=*/true) : "";
    // An unknown skill gives an empty name. A bundle that several skills share is listed once, so
    // that End unloads it once.
    if (bundle.empty() || Contains(skillABName, bundle)) return;
    // Both lists grow together: the same index in each belongs to the same effect.
    skillABName.push_back(bundle);
    skillAnimName.push_back(skill->GetEffectName(kind, /*withPath=*/false) + KTool::skelNameAdd);
}

void RobotBattlingMng::AbLoadFinsh(const Shared<JsonMachineBattleInfo>& script) {
    // Another battle may have taken its place meanwhile.
    if (script == info) PartLoadFinsh();
}

void RobotBattlingMng::PartLoadFinsh() {
    // Either event may come first. It brings the count to 1 and nothing happens; the other brings
    // it to 2.
    if (++loadingFinshCount == 2) RealLoadFinsh();
}

void RobotBattlingMng::LoadingSpecialAnim() {
    for (const auto& [set, prefix, first, last] : kFrameSets) {
        for (int number = first; number <= last; ++number) {
            // Two digits: `bingfeng01` to `bingfeng15`, `hit_DaoJian_00` to `hit_DaoJian_05`. A
            // frame that isn't found is left out, so a set may be shorter than its range.
            const std::string name = fmt::format("{}{:02}", prefix, number);
            if (const auto frame = KLoad::FindSprite(eABType::RobotSpriteSpecialAnim, name))
                infoSpecialInfo[set].push_back(frame);
        }
    }
}

void RobotBattlingMng::RealLoadFinsh() {
    // The sprites are in one of the bundles that LoadRes asked for, so they can't be looked up
    // earlier.
    LoadingSpecialAnim();
    LoadingMng::Instance().HideLoading();
    if (!left) left = MakeShared<RobotBattlingModelInfo>();
    if (!right) right = MakeShared<RobotBattlingModelInfo>();
    // The models are reused from fight to fight, so this has to reset whatever the last replay
    // changed.
    left->UpdateInfo(*info, 1);
    right->UpdateInfo(*info, 2);
    uiCtr = KUISingleton::Instance().OpenWindow(KUIName_Robot::RobotBattlingUICtr).As<RobotBattlingUICtr>();
    // A new login has taken the player out of the mode meanwhile.
    if (!uiCtr) return End();
    uiCtr->BattlingStart(left, right);
    curRound = 0;
    Tweens::Wait(this, GetRealTime(RobotTime::Opening), {this, &RobotBattlingMng::ShowRound});
}

// ---- The replay ----

bool RobotBattlingMng::IsReplaying() const { return battlingState == eState::Replaying && uiCtr; }

void RobotBattlingMng::GoOn(Step step) {
    nextStep = step;
    // A screen that finishes at once calls back while its step is still running. That inner call
    // stores its step and returns here, and the loop of the outer call takes it next. Three
    // instant actions thus run one after another and not inside each other.
    if (isStepping) return;
    isStepping = true;
    while (const Step current = std::exchange(nextStep, nullptr)) Guarded([&] { (this->*current)(); });
    isStepping = false;
}

void RobotBattlingMng::ShowRound() {
    if (!IsReplaying()) return;
    // A script with no rounds left goes straight to its result.
    if (curRound >= std::ssize(info->Info)) return ShowResult();
    curAction = 0;
    uiCtr->ShowRound(curRound, *info->Info[curRound].front(), {this, &RobotBattlingMng::ShowAction});
}

void RobotBattlingMng::ShowAction() {
    if (!IsReplaying()) return;
    const auto& actions = info->Info[curRound];
    const bool isLast = curAction + 1 == std::ssize(actions);
    uiCtr->ShowAction(isLast, actions[curAction], {this, &RobotBattlingMng::ActionFinsh});
}

void RobotBattlingMng::ActionFinsh() {
    if (!IsReplaying()) return;
    // With three actions `curAction` goes through 0, 1 and 2; at 3 the round is over.
    if (++curAction < std::ssize(info->Info[curRound])) return GoOn(&RobotBattlingMng::ShowAction);
    RoundFinsh();
}

void RobotBattlingMng::RoundFinsh() {
    ++curRound;
    GoOn(&RobotBattlingMng::ShowRound);
}

void RobotBattlingMng::ShowResult() {
    // IsReplaying is false from here on, so a late callback of a round or an action does nothing.
    battlingState = eState::Finished;
    // A WinSide other than 1 counts as a win of side 2.
    uiCtr->MoveBack(info->WinSide == 1 ? 1 : 2, {this, &RobotBattlingMng::OpenResult});
}

void RobotBattlingMng::CloseExplanations() {
    KUISingleton& panels = KUISingleton::Instance();
    // With the battle screen itself on top there is nothing to close.
    if (panels.GetCurTopPanel() == uiCtr) return;
    for (const KUIName_Robot panel : {KUIName_Robot::RobotBuffConUICtr, KUIName_Robot::RobotSkillUICtr})
        panels.ClosePopupPanel(panel, /*update=*/false);
}

void RobotBattlingMng::OpenResult() {
    KHudTextMng::Instance().Clear();
    CloseExplanations();
    if (info->WinSide == 1) {
        RobotWinUICtr::Open(info->MachineId1, info->Awards, info->Equips);
    } else {
        RobotLoserUICtr::Open(info->Awards);
    }
}

// ---- The end ----

void RobotBattlingMng::EndBattling() {
    if (battlingState == eState::Idle) return;
    KAudioSingleton::Instance().PlayMusicAudio(KAudioName::dream_map_bgsound);
    // Has to come before End, which sets `type` to None.
    RobotMng::Instance().OpenSys(type, info->LevelUp == 1);
    End();
}

void RobotBattlingMng::End() {
    // First of all, so that no wait of this fight calls back once its state is gone.
    Tweens::KillByTarget(this);
    battlingState = eState::Idle;
    type = eRobotSys::None;
    if (uiCtr) uiCtr->ExitBattling();
    // The names stay in the list, since RobotExitBattling needs them below. GetNeedLoadAbs clears
    // them for the next fight.
    for (const std::string& bundle : skillABName) KNormalAssetMng::Instance().Unload(bundle);
    KNormalAssetMng::Instance().Unload(GetSpecialBundle());
    KLoad::RobotExitBattling(skillABName, skillAnimName);
}

Shared<JsonMachineBattleInfo> RobotBattlingMng::GetBattleInfo() const { return info; }

RobotBattlingMng::Frames RobotBattlingMng::GetSpecialAnim(RobotFrames set) const {
    if (set == RobotFrames::Stun) return KLoad::LoadTurnSprites();
    const auto found = infoSpecialInfo.find(set);
    return found == infoSpecialInfo.end() ? Frames() : found->second;
}

float RobotBattlingMng::GetRealTime(RobotTime kind) {
    // This kind is no duration: it gives the chosen speed itself.
    if (kind == RobotTime::Speed) return static_cast<float>(KGameSetupSingleton::Instance().GetRobotSpeed());
    // At speed 2 a move takes 0.1 seconds instead of 0.2, and a kind without a case of its own
    // 0.03 instead of 0.06.
    return std::max(TranToRealTime(GetBaseTime(kind)), kLeastTime);
}

float RobotBattlingMng::TranToRealTime(float seconds) {
    // A speed below 1 counts as 1, which also rules out a division by zero.
    return seconds / static_cast<float>(std::max(KGameSetupSingleton::Instance().GetRobotSpeed(), 1));
}

}  // namespace selvarn
