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

RobotBattlingUICtr::RobotBattlingUICtr()
    : left{{this, "topleft"}, {this, "middleleft"}, {this, "bottomleft"}, {this, "imgActionLeft"}},
      right{{this, "topright"}, {this, "middleright"}, {this, "bottomright"}, {this, "imgActionRight"}} {}

void RobotBattlingUICtr::Init() {
    KUIPanel::Init();
    for (Side* side : {&left, &right}) {
        side->top->Init();
        side->middle->Init(side == &left, this);
        side->bottom->Init();
        side->oldXInfo = side->middle->GetNode()->GetLocalPosition().x;
    }
    btnChangeTimer = InitBtnHaveSound("btnChangeTimer", {this, &RobotBattlingUICtr::BtnChangeTimerClick});
}

void RobotBattlingUICtr::BattlingStart(Shared<RobotBattlingModelInfo> leftModel,
                                       Shared<RobotBattlingModelInfo> rightModel) {
    left.model = std::move(leftModel);
    right.model = std::move(rightModel);
    for (Side* side : {&left, &right}) {
        side->bottom->BattlingStart(side->model);
        side->top->BattlingStart(side->model);
        side->middle->BattleStart(side->model);
        UpdateProgressInfo(*side, 0);
    }
    action = nullptr;
    imgAtkAnim->SetAlpha(0);
    UpdatePlaySpeed();
}

void RobotBattlingUICtr::ExitBattling() {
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
    for (const Side* side : {&left, &right}) side->middle->UpdateTimerScale();
}

void RobotBattlingUICtr::BtnChangeTimerClick() {
    KGameSetupSingleton& setup = KGameSetupSingleton::Instance();
    setup.SetRobotSpeed(setup.GetRobotSpeed() == 1 ? 2 : 1);
    UpdatePlaySpeed();
}

// ---- The action gauges ----

void RobotBattlingUICtr::ShowRound(int round, const JsonActionModel& first, Action<> done) {
    isNeedBack = false;
    curRound = round;
    const auto number = [&](int position) { return static_cast<float>(first.Progress.at(position)); };
    const bool reset = first.OtherRound == 0;
    UpdateTimer(left, number(0), number(1), reset, std::move(done));
    UpdateTimer(right, number(2), number(3), reset, {});
}

void RobotBattlingUICtr::UpdateTimer(Side& side, float whole, float remaining, bool reset, Action<> done) {
    if (reset && side.scale >= 1) side.scale = 0;
    const float end = whole > 0 ? std::clamp(1 - remaining / whole, 0.0f, 1.0f) : side.scale;
    const float seconds = std::max(end - side.scale, 0.0f) * RobotBattlingMng::GetRealTime(RobotTime::Gauge);
    Tweens::Number(this, side.scale, end, seconds,
                   {this, [this, &side](float value) { UpdateProgressInfo(side, value); }})
        .SetEase(Ease::Linear)
        .OnComplete({this, [this, done] {
                         done();
                         CheckIsAtkAnim();
                     }});
}

void RobotBattlingUICtr::UpdateProgressInfo(Side& side, float value) {
    side.scale = value;
    const float y = &side == &left ? kMarkerY : -kMarkerY;
    side.imgAction->GetNode()->SetAnchoredPosition({std::lerp(actionInfo[0], actionInfo[1], value), y});
}

void RobotBattlingUICtr::CheckIsAtkAnim() {
    if (left.scale < 1 && right.scale < 1) return;
    imgAtkAnim->SetColor(kWhite);
    Tweens::Fade(imgAtkAnim, 0, RobotBattlingMng::GetRealTime(RobotTime::Flash));
}

// ---- An action ----

RobotBattlingUICtr::Side& RobotBattlingUICtr::GetSide(int number) { return number == 1 ? left : right; }

void RobotBattlingUICtr::ShowAction(bool isLast, Shared<JsonActionModel> shown, Action<> done) {
    isNeedBack = isLast;
    delFinsh = std::move(done);
    action = std::move(shown);
    Side& actor = GetSide(action->GetSide());
    if (action->IsBuffDamage()) return ShowTick(actor.middle);
    if (action->IsBuffChange()) return ShowBuffChange(actor);

    actor.middle->GetNode()->MoveToFront();
    const Ref<RobotMiddleInfoUICtr> view = actor.middle;
    MoveTarget(actor, {this, [view, shown = action] { view->ShowAction(shown); }});
}

void RobotBattlingUICtr::ShowTick(const Ref<RobotMiddleInfoUICtr>& bearer) {
    UpdateChange();
    const RobotBattlingMng& replay = RobotBattlingMng::Instance();
    switch (action->GetSkillId()) {
        case JsonBuffInfo::keleiBuffType:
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

void RobotBattlingUICtr::ShowBuffChange(const Side& bearer) {
    const bool hadPuppet = bearer.model->HaveBuff(JsonBuffInfo::keleiBuffType);
    UpdateChange();
    if (hadPuppet && !bearer.model->HaveBuff(JsonBuffInfo::keleiBuffType)) bearer.middle->MoveKuiLei();
    bearer.middle->CheckSpecialAnim();
    AttackFinsh();
}

void RobotBattlingUICtr::MoveTarget(Side& actor, Action<> then) {
    const Shared<TplRobotSkill> skill = TplRobotSkill::GetTpl(action->GetSkillId());
    // One that the table lacks is shown from where the machine stands.
    if (!skill) return then();
    const auto distance = static_cast<float>(skill->GetDistance(actor.model->robotType));
    if (IsYuanC(distance)) return then();
    actor.middle->MoveTarget(GetNeedPosX(actor, distance), std::move(then));
}

bool RobotBattlingUICtr::IsYuanC(float distance) const {
    return std::abs(GetRealPosX(left) - GetRealPosX(right)) <= distance;
}

float RobotBattlingUICtr::GetRealPosX(const Side& side) { return side.middle->GetNowPeoplePosx() + side.oldXInfo; }

float RobotBattlingUICtr::GetNeedPosX(const Side& actor, float distance) const {
    return &actor == &left ? right.oldXInfo - distance : left.oldXInfo + distance;
}

void RobotBattlingUICtr::AttackFinsh() {
    if (!std::exchange(isNeedBack, false)) return delFinsh();
    const JsonMachineBattleInfo& script = *RobotBattlingMng::Instance().GetBattleInfo();
    const bool isOver = curRound + 1 >= std::ssize(script.Info);
    const int winner = script.WinSide == 1 ? 1 : 2;
    const Ref<RobotMiddleInfoUICtr> resting = GetSide(isOver ? winner : 3 - winner).middle;
    MoveBack(isOver ? winner : 0, {this, [this, resting] {
                                       resting->Rest();
                                       delFinsh();
                                   }});
}

void RobotBattlingUICtr::MoveBack(int which, Action<> done) {
    if (which != 2) left.middle->MoveBack();
    if (which != 1) right.middle->MoveBack();
    Tweens::Wait(this, RobotBattlingMng::GetRealTime(RobotTime::Frame), std::move(done));
}

Ref<RobotMiddleInfoUICtr> RobotBattlingUICtr::GetOtherCtr(const Ref<RobotMiddleInfoUICtr>& view) const {
    return view == left.middle ? right.middle : left.middle;
}

bool RobotBattlingUICtr::IsCovered() const {
    const Ref<KUIPanel> top = KUISingleton::Instance().GetCurTopPanel();
    return top.Get() != this && !top->Same(KUIName_Robot::RobotBuffConUICtr);
}

// ---- What it changes ----

void RobotBattlingUICtr::UpdateChange() { UpdateChange(*action, 1, 1); }

void RobotBattlingUICtr::UpdateChange(const JsonActionModel& of, int hit, int hits) {
    Side& actor = GetSide(of.GetSide());
    Side& other = &actor == &left ? right : left;
    const int own = of.GetSChange(hit, hits).front();
    UpdateInfo(actor, of.GetSChange(hit, hits), of.Sbuff);
    HudInfo(actor, own, own < 1 ? ColorConst::Damage : ColorConst::GreenLow);
    UpdateInfo(other, of.GetEChange(hit, hits), of.Ebuff);
    ShowBlow(other, of, of.GetEChange(hit, hits).front());
}

void RobotBattlingUICtr::UpdateInfo(Side& side, const std::vector<int>& change,
                                    const std::vector<std::vector<int>>& buffs) {
    const bool wasStanding = side.model->curHp > 0;
    const bool isDestroyed = side.model->OpHp(change[0]);
    side.model->OpMp(change[1]);
    side.model->OpExtraHp(change[2]);
    side.model->BuffChange(buffs);
    if (wasStanding && isDestroyed) side.middle->PlayAnim(RobotAnimName::dead, /*loop=*/false);
    side.top->UpdateHpMpExtraHp();
    HudInfo(side, change[1], ColorConst::MpColor);
    HudInfo(side, change[2], ColorConst::ExtraHp);
}

void RobotBattlingUICtr::ShowBlow(const Side& struck, const JsonActionModel& of, int hp) const {
    const auto has = [&](int result) { return of.GetSelfDstatus() == result || of.GetEmenyDstatus() == result; };
    if (has(kDodged)) return ShowHudInfo(struck, I18n::GetText("闪避"), "", ColorConst::Damage);
    if (has(kImmune)) return ShowHudInfo(struck, I18n::GetText("免疫"), "", ColorConst::Damage);
    if (!has(kCritical) && !has(kBlocked)) return HudInfo(struck, hp, ColorConst::Damage);
    const std::string word =
        (has(kCritical) ? I18n::GetText("暴击 ") : "") + (has(kBlocked) ? I18n::GetText("格挡 ") : "");
    ShowHudInfo(struck, word, hp > 0 ? fmt::format("+{}", hp) : std::to_string(hp), ColorConst::Damage);
}

void RobotBattlingUICtr::HudInfo(const Side& side, int value, const char* color) const {
    if (value != 0) ShowHudInfo(side, "", fmt::format("{:+}", value), color);
}

void RobotBattlingUICtr::ShowHudInfo(const Side& side, const std::string& word, const std::string& number,
                                     const char* color) const {
    if (IsCovered()) return;
    const Vec2 offset(0, side.middle->GetHeight() / 2);
    KHudTextMng::Instance().ShowWordInfo(eHudType::MoveBig, word, number, color, side.middle->GetRobotPoint(), offset);
}

}  // namespace selvarn
