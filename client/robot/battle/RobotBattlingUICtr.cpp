/*
 * Plays a battle's rounds and actions on the screen and keeps the two models in step with what is
 * shown. A round moves both gauges. An action is a tick, a change of states, or a move followed by
 * the machine's own animation, and UpdateChange applies its numbers. RobotBattlingMng passes a
 * callback with each round and action and goes on when it is called, so an action has to end in
 * AttackFinsh or the replay stands still. BattlingStart comes before all that, since it hands out
 * the models.
 */
#include "client/robot/battle/RobotBattlingUICtr.h"

#include <algorithm>
#include <cmath>

#include "client/assets/KLoad.h"
#include "client/assets/figures/KSkelNormalCtr.h"
#include "client/assets/pools/KPoolName.h"
#include "client/assets/pools/KPoolSingleton.h"
#include "client/core/settings/KGameSetupSingleton.h"
#include "client/i18n/I18n.h"
#include "client/net/records/robot/ReplayRecords.h"
#include "client/robot/battle/RobotBattlingMng.h"
#include "client/robot/battle/RobotBattlingModelInfo.h"
#include "client/robot/battle/RobotMiddleInfoUICtr.h"
#include "client/robot/battle/RobotReplayEnums.h"
#include "client/robot/battle/bars/RobotBottomInfoUICtr.h"
#include "client/robot/battle/bars/RobotTopInfoUICtr.h"
#include "client/tables/robot/RobotRows.h"
#include "client/ui/ColorConst.h"
#include "client/ui/messages/KHudTextMng.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Button.h"

namespace selvarn {
namespace {

/// The two ends of the action gauges' track, from its middle.
constexpr float actionInfo[] = {-110, 114};
/// The two markers stand on either side of it.
constexpr float kMarkerY = 15;

// The results of an action.
constexpr int kCritical = 2;
constexpr int kDodged = 4;
constexpr int kBlocked = 5;
constexpr int kImmune = 6;

}  // namespace

SELVARN_COMPONENT(RobotBattlingUICtr);

void RobotBattlingUICtr::Init() {
    KUIPanel::Init();
    for (const Ref<RobotTopInfoUICtr>& bar : {leftTop, rightTop}) bar->Init();
    for (const Ref<RobotBottomInfoUICtr>& plate : {leftBottom, rightBottom}) plate->Init();
    leftMiddle->Init(/*isLeft=*/true, this);
    rightMiddle->Init(/*isLeft=*/false, this);
    // Taken before any figure moves: these are the places from which distances and targets are
    // worked out later.
    leftOldXInfo = leftMiddle->GetNode()->GetLocalPosition().x;
    rightOldXInfo = rightMiddle->GetNode()->GetLocalPosition().x;
    btnChangeTimer = InitBtnHaveSound("btnChangeTimer", {this, &RobotBattlingUICtr::BtnChangeTimerClick});
}

void RobotBattlingUICtr::BattlingStart(const Shared<RobotBattlingModelInfo>& left,
                                       const Shared<RobotBattlingModelInfo>& right) {
    leftBottom->BattlingStart(left);
    rightBottom->BattlingStart(right);
    leftTop->BattlingStart(left);
    rightTop->BattlingStart(right);
    leftMiddle->BattleStart(left);
    rightMiddle->BattleStart(right);
    // The gauges still stand where the last fight left them.
    for (const bool isLeft : {true, false}) UpdateProgressInfo(isLeft, 0);
    action = nullptr;
    imgAtkAnim->SetAlpha(0);
    UpdatePlaySpeed();
}

void RobotBattlingUICtr::ExitBattling() {
    // The member is emptied before the loop starts, so an effect's End can't disturb the map being
    // walked. Entries whose effect is already gone are skipped.
    for (const auto& [name, effect] : std::exchange(dicNowInfo, {})) {
        if (effect) effect->End();
    }
    KPoolSingleton& pools = KPoolSingleton::Instance();
    if (pools.HaveSpawnPool(KPoolName::robotBullet)) pools.DisSpawnGo(KPoolName::robotBullet);
}

// ---- The replay's speed ----

void RobotBattlingUICtr::UpdatePlaySpeed() {
    const bool isFast = KGameSetupSingleton::Instance().GetRobotSpeed() == 2;
    btnChangeTimer->GetNode()->GetComponent<Image>()->SetSprite(
        KLoad::LoadSprite(eABType::RobotSpriteCommon, isFast ? "btnchange2" : "btnchange1"));
    for (const View& view : {leftMiddle, rightMiddle}) view->UpdateTimerScale();
}

void RobotBattlingUICtr::BtnChangeTimerClick() {
    KGameSetupSingleton& setup = KGameSetupSingleton::Instance();
    // A setting other than 1 goes back to 1, so the button leaves the speed at 1 or 2. A gauge
    // that is already moving keeps the seconds it was started with.
    setup.SetRobotSpeed(setup.GetRobotSpeed() == 1 ? 2 : 1);
    UpdatePlaySpeed();
}

// ---- The action gauges ----

void RobotBattlingUICtr::ShowRound(int round, const JsonActionModel& first, Action<> done) {
    isNeedBack = false;
    curRound = round;
    const std::vector<float> times(first.Progress.begin(), first.Progress.end());
    // The four numbers are total and remaining for the left side, then the same for the right.
    // LeaveOutDamaged has dropped actions with fewer, on which `at` would throw.
    const float leftTotal = times.at(0), leftRemaining = times.at(1);
    const float rightTotal = times.at(2), rightRemaining = times.at(3);
    const bool reset = first.OtherRound == 0;
    // The left gauge alone carries `done`; given to both, it would start the round's first action
    // twice.
    UpdateTimer(/*isLeft=*/true, leftTotal, leftRemaining, reset, std::move(done));
    UpdateTimer(/*isLeft=*/false, rightTotal, rightRemaining, reset, {});
}

void RobotBattlingUICtr::UpdateTimer(bool isLeft, float total, float remaining, bool reset, Action<> done) {
    float& scale = isLeft ? leftScale : rightScale;
    // A full gauge starts again from the left end. One that isn't full goes on from where it
    // stands.
    if (reset && scale >= 1) scale = 0;
    // With a total of 200 and 50 remaining the gauge goes to 0.75. Without a total it stays where
    // it is.
    const float end = total > 0 ? std::clamp(1 - remaining / total, 0.0f, 1.0f) : scale;
    // The time depends on the way to go: from 0.25 to 0.75 is half the track, so half of the Gauge
    // time, 0.25 seconds at speed 1. A gauge that would have to go back jumps there in no time.
    const float seconds = std::max(end - scale, 0.0f) * RobotBattlingMng::GetRealTime(RobotTime::Gauge);
    Tweens::Number(this, scale, end, seconds,
                   {this, [this, isLeft](float value) { UpdateProgressInfo(isLeft, value); }})
        .SetEase(Ease::Linear)
        .OnComplete({this, [this, done] {
                         done();
                         CheckIsAtkAnim();
                     }});
}

void RobotBattlingUICtr::UpdateProgressInfo(bool isLeft, float value) {
    (isLeft ? leftScale : rightScale) = value;
    const Ref<Image>& marker = isLeft ? imgLeft : imgRight;
    // At 0 the marker stands at -110, at 1 at 114, and at 0.5 at 2.
    marker->GetNode()->SetAnchoredPosition(
        {std::lerp(actionInfo[0], actionInfo[1], value), isLeft ? kMarkerY : -kMarkerY});
}

void RobotBattlingUICtr::CheckIsAtkAnim() {
    // Flashes when at least one gauge is full, which means that a machine may act.
    if (leftScale < 1 && rightScale < 1) return;
    // The last fade left the picture at alpha 0, so its colour has to be set again before the
    // next.
    imgAtkAnim->SetColor(kWhite);
    Tweens::Fade(imgAtkAnim, 0, RobotBattlingMng::GetRealTime(RobotTime::Flash));
}

// ---- An action ----

void RobotBattlingUICtr::ShowAction(bool isLast, Shared<JsonActionModel> shown, Action<> done) {
    // Remembered until AttackFinsh, which sends the machines back after the round's last action.
    isNeedBack = isLast;
    delFinsh = std::move(done);
    action = std::move(shown);
    UpdateActionInfo();
}

void RobotBattlingUICtr::UpdateActionInfo() {
    const View& actor = GetMiddle(action->GetSide());
    if (action->IsBuffDamage()) return ShowTick(actor);
    if (action->IsBuffChange()) return ShowBuffChange(actor);
    // The acting machine is drawn over the other while it strikes.
    actor->GetNode()->MoveToFront();
    // The callback holds its own reference to the action, so it doesn't depend on the member when
    // the move ends.
    MoveTarget(actor, {this, [actor, shown = action] { actor->ShowAction(shown); }});
}

const RobotBattlingUICtr::View& RobotBattlingUICtr::GetMiddle(int side) const {
    return side == 1 ? leftMiddle : rightMiddle;
}

void RobotBattlingUICtr::ShowTick(const View& bearer) {
    // The numbers change before the animation starts.
    UpdateChange();
    const RobotBattlingMng& replay = RobotBattlingMng::Instance();
    switch (action->GetSkillId()) {
        case JsonBuffInfo::keleiBuffType:
            // The puppet's skill is waited for. The other ticks start their frames and finish at
            // once.
            Tweens::Wait(this, bearer->PlayKuiLeiSkill(), {this, &RobotBattlingUICtr::AttackFinsh});
            return;
        case JsonBuffInfo::zhuosao:
            bearer->PlayZhongDu(replay.GetSpecialAnim(RobotFrames::Burn));
            break;
        case JsonBuffInfo::zhongdu:
            bearer->PlayZhongDu(replay.GetSpecialAnim(RobotFrames::Poison));
            break;
        default:
            break;
    }
    AttackFinsh();
}

void RobotBattlingUICtr::ShowBuffChange(const View& bearer) {
    const Shared<RobotBattlingModelInfo> model = bearer->GetModel();
    // Has to be read before UpdateChange, which may take the state away. The puppet leaves only
    // when it was there before and is gone after.
    const bool hadPuppet = model->HaveBuff(JsonBuffInfo::keleiBuffType);
    UpdateChange();
    if (hadPuppet && !model->HaveBuff(JsonBuffInfo::keleiBuffType)) bearer->MoveKuiLei();
    // After the change, so that the figure is checked against the states it has now.
    bearer->CheckSpecialAnim();
    AttackFinsh();
}

void RobotBattlingUICtr::MoveTarget(const View& actor, Action<> then) {
    const Shared<TplRobotSkill> skill = TplRobotSkill::GetTpl(action->GetSkillId());
    // One that the table lacks is shown from where the machine stands.
    if (!skill) return then();
    const auto distance = static_cast<float>(skill->GetDistance(actor->GetModel()->robotType));
    // Already near enough, so it acts from where it stands.
    if (IsYuanC(distance)) return then();
    actor->MoveTarget(GetNeedPosX(actor, distance), std::move(then));
}

bool RobotBattlingUICtr::IsYuanC(float distance) const {
    // With the figures at -200 and 200 the gap is 400: a distance of 400 or more reaches across,
    // 399 doesn't.
    return std::abs(GetRealPosX(leftMiddle) - GetRealPosX(rightMiddle)) <= distance;
}

float RobotBattlingUICtr::GetRealPosX(const View& view) const {
    // The figure's place counts from its own half of the screen, so the half's starting place is
    // added to make both sides comparable.
    return view->GetNowPeoplePosx() + (view->IsLeft ? leftOldXInfo : rightOldXInfo);
}

float RobotBattlingUICtr::GetNeedPosX(const View& actor, float distance) const {
    // Stops short of the opponent's starting place, on the near side: with the halves at -300 and
    // 300 and a distance of 120, the left machine goes to 180 and the right one to -180.
    return actor->IsLeft ? rightOldXInfo - distance : leftOldXInfo + distance;
}

void RobotBattlingUICtr::AttackFinsh() {
    // Reading the flag clears it, so the way back is taken once for a round. Earlier actions go
    // straight on.
    if (!std::exchange(isNeedBack, false)) return delFinsh();
    const JsonMachineBattleInfo& script = *RobotBattlingMng::Instance().GetBattleInfo();
    // `curRound` counts from 0: in a script of five rounds, 4 is the last. After it the winner
    // alone goes back.
    const bool isOver = curRound + 1 >= std::ssize(script.Info);
    const int winner = script.WinSide == 1 ? 1 : 2;
    const View resting = GetMiddle(isOver ? winner : 3 - winner);
    MoveBack(isOver ? winner : 0, {this, [this, resting] {
                                       resting->Rest();
                                       delFinsh();
                                   }});
}

void RobotBattlingUICtr::MoveBack(int which, Action<> done) {
    // 0 moves both machines back, 1 the left one and 2 the right one.
    if (which != 2) leftMiddle->MoveBack();
    if (which != 1) rightMiddle->MoveBack();
    // `done` comes after this fixed wait, however long the machines take to return.
    Tweens::Wait(this, RobotBattlingMng::GetRealTime(RobotTime::Frame), std::move(done));
}

Ref<RobotMiddleInfoUICtr> RobotBattlingUICtr::GetOtherCtr(const View& view) const {
    return view == leftMiddle ? rightMiddle : leftMiddle;
}

bool RobotBattlingUICtr::IsCovered() const {
    const Ref<KUIPanel> top = KUISingleton::Instance().GetCurTopPanel();
    return top.Get() != this && !top->Same(KUIName_Robot::RobotBuffConUICtr);
}

// ---- What it changes ----

void RobotBattlingUICtr::UpdateChange() { UpdateChange(*action, 1, 1); }

// The S lists belong to the acting side and the E lists to its opponent. An action of several hits
// is applied in parts, `hit` of `hits`; the overload without arguments takes it whole, as hit 1 of
// 1.
void RobotBattlingUICtr::UpdateChange(const JsonActionModel& of, int hit, int hits) {
    const View& actor = GetMiddle(of.GetSide());
    const View other = GetOtherCtr(actor);
    const int own = of.GetSChange(hit, hits).front();
    UpdateInfo(actor, of.GetSChange(hit, hits), of.Sbuff);
    // A gain is green and a loss has the damage colour. A 0 falls under the latter, but HudInfo
    // doesn't show it.
    HudInfo(actor, own, own < 1 ? ColorConst::Damage : ColorConst::GreenLow);
    UpdateInfo(other, of.GetEChange(hit, hits), of.Ebuff);
    // The opponent's loss of life goes through here and not through UpdateInfo, because a word
    // such as a dodge may replace or accompany the number.
    ShowBlow(other, of, of.GetEChange(hit, hits).front());
}

void RobotBattlingUICtr::UpdateInfo(const View& view, const std::vector<int>& change,
                                    const std::vector<std::vector<int>>& buffs) {
    RobotBattlingModelInfo& model = *view->GetModel();
    // Read before the change: a later hit on a machine already at 0 must not start its fall again.
    const bool wasStanding = model.curHp > 0;
    // The order within a change is life, then Mp, then the extra life.
    const bool isDestroyed = model.OpHp(change[0]);
    model.OpMp(change[1]);
    model.OpExtraHp(change[2]);
    model.BuffChange(buffs);
    if (wasStanding && isDestroyed) view->PlayAnim(RobotAnimName::dead, /*loop=*/false);
    (view->IsLeft ? leftTop : rightTop)->UpdateHpMpExtraHp();
    HudInfo(view, change[1], ColorConst::MpColor);
    HudInfo(view, change[2], ColorConst::ExtraHp);
}

void RobotBattlingUICtr::ShowBlow(const View& struck, const JsonActionModel& of, int hp) const {
    // The result may stand in either of the two statuses, so both are asked.
    const auto has = [&](int result) { return of.GetSelfDstatus() == result || of.GetEmenyDstatus() == result; };
    // A dodge goes before the other results, and its word stands without a number.
    if (has(kDodged)) return ShowHudInfo(struck, I18n::GetText("闪避"), "", ColorConst::Damage);
    if (has(kImmune)) return ShowHudInfo(struck, I18n::GetText("免疫"), "", ColorConst::Damage);
    if (!has(kCritical) && !has(kBlocked)) return HudInfo(struck, hp, ColorConst::Damage);
    // A blow can be both, one in each status, and then shows both words before its number.
    const std::string word =
        (has(kCritical) ? I18n::GetText("暴击 ") : "") + (has(kBlocked) ? I18n::GetText("格挡 ") : "");
    // Here a 0 is shown too, as "0", since the word needs its number. A gain of 12 becomes "+12",
    // and a loss brings its own minus sign.
    ShowHudInfo(struck, word, hp > 0 ? fmt::format("+{}", hp) : std::to_string(hp), ColorConst::Damage);
}

void RobotBattlingUICtr::HudInfo(const View& view, int value, const char* color) const {
    if (value != 0) ShowHudInfo(view, "", fmt::format("{:+}", value), color);
}

void RobotBattlingUICtr::ShowHudInfo(const View& view, const std::string& word, const std::string& number,
                                     const char* color) const {
    // Words would float over the panel that covers the battle. The models have changed all the
    // same, so nothing is missed but the display.
    if (IsCovered()) return;
    const Vec2 offset(0, view->GetHeight() / 2);
    KHudTextMng::Instance().ShowWordInfo(eHudType::MoveBig, word, number, color, view->GetRobotPoint(), offset);
}

}  // namespace selvarn
