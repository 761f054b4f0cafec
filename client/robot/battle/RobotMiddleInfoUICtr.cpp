/*
 * Plays one machine's part in the replay: its figure, walking, blows, effects and the frames for
 * its states. ShowAction starts the attack animation and perhaps an effect; events in the
 * animation then lead to NormalAtk or ApplyChange, which have the screen apply the numbers.
 * CheckAttackOver counts the parts that have ended, and the second one leads to FinishAction,
 * which reports back to the screen. Init must come before BattleStart, and BattleStart before
 * anything that needs the model or the figure. Both machines share the effect figures kept by the
 * screen.
 */
#include "client/robot/battle/RobotMiddleInfoUICtr.h"

#include <array>

#include "client/assets/KLoad.h"
#include "client/assets/audio/KAudioSingleton.h"
#include "client/assets/figures/KSkelNormalCtr.h"
#include "client/assets/figures/KTexsCtr.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/figures/KSkelMng.h"
#include "client/net/records/robot/ReplayRecords.h"
#include "client/robot/battle/RobotBattlingMng.h"
#include "client/robot/battle/RobotBattlingModelInfo.h"
#include "client/robot/battle/RobotBattlingUICtr.h"
#include "client/robot/battle/RobotBullet.h"
#include "client/robot/battle/RobotReplayEnums.h"
#include "client/tables/heroes/TplHero.h"
#include "client/tables/robot/RobotRows.h"
#include "client/ui/ColorConst.h"
#include "client/ui/messages/KHudTextMng.h"
#include "engine/base/Lists.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/skeleton/AnimationState.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

/// After each of these the machine goes back to standing.
constexpr std::array<std::string_view, 10> skillNormalName = {"attack", "attack2", "attack3", "attack4", "attack5",
                                                              "buff",   "buff2",   "attack1", "fanji",   "reborn"};
/// The skills whose effect plays on the target.
constexpr std::array<int, 1> buffJiamYi = {31};
// Serves both as the key in the screen's dicNowInfo and as the name of the animation to play.
constexpr std::string_view kTargetEffect = "jianyi";
constexpr std::string_view kEffectAnim = "1bingfeng";
constexpr std::string_view kBeastEffectAnim = "1";

constexpr float kBeastScale = 0.9f;
constexpr float kFrameScale = 3;

// ShowAction and SkelAnimFinsh both rely on this list. An animation that isn't in it, or an empty
// name, ends its action at once, so a new skill animation has to be added there to be played.
bool IsAttack(std::string_view animation) { return Contains(skillNormalName, animation); }

bool IsBeast(const RobotBattlingModelInfo& model) { return model.robotType == eRobotType::MangHuang; }

/// An opponent's machine has its own colours and parts, as the player's may be of the same design.
Shared<FigureData> LoadMachine(const RobotBattlingModelInfo& model) {
    const std::string name = TplRobotProp::GetSkelModle(model.robotType);
    // The beast has no rival figure, so it loads the same one on either side.
    if (model.side == 1 || IsBeast(model)) return KLoad::LoadSDA(TplRobotProp::GetSkelType(model.robotType), name);
    return KLoad::LoadSDA(eABType::RobotSkel, "rival-" + name);
}

}  // namespace

SELVARN_COMPONENT(RobotMiddleInfoUICtr);

void RobotMiddleInfoUICtr::Init(bool isLeft, Ref<RobotBattlingUICtr> screen) {
    IsLeft = isLeft;
    root = std::move(screen);
    MakeFrames();
}

// Runs once, from Init; later battles reuse the three players. Only the one for frozen and stunned
// loops, because a state lasts until CheckSpecialAnim hides it, while the other two play through
// once for each blow.
void RobotMiddleInfoUICtr::MakeFrames() {
    const auto addPlayer = [](const Ref<Node>& point, float scale) {
        const Ref<KTexsCtr> player = point->AddComponent<KTexsCtr>()->SetSave();
        player->AddImgae();
        player->SetNoNativeSize(scale);
        return player;
    };
    hitEffectCtr = addPlayer(hitPoint, kFrameScale);
    zhongfuMore = addPlayer(zhongDuPoint, kFrameScale);
    stunMore = addPlayer(effectPoint, 1);
    stunMore->SetLoop(true);
}

// Also resets what an earlier battle left behind. With no action set, late animation events are
// ignored, and with `special` empty, the first state of this battle starts its frames even if the
// last battle ended in the same one.
void RobotMiddleInfoUICtr::BattleStart(Shared<RobotBattlingModelInfo> info) {
    model = std::move(info);
    action = nullptr;
    special = {};
    // Must come before the points are placed, as GetHeight reads the figure. A figure 300 high
    // puts both points at 150.
    MakeSkeleton();
    petPoint->Hide();
    for (const Child<Node>* point : {&hitPoint, &zhongDuPoint}) {
        (*point)->SetAnchoredPosition({0, GetHeight() / 2});
        (*point)->MoveToFront();
    }
    // A walk still running from the last battle would pull the machine away from its place again.
    Tweens::KillByTarget(robotPoint);
    robotPoint->SetAnchoredPosition({});
    robotPoint->SetLocalScale(IsBeast(*model) ? kBeastScale : 1);
    for (const Ref<KTexsCtr>& player : {hitEffectCtr, stunMore, zhongfuMore}) player->ShowOrHide(false);
    UpdateTimerScale();
}

void RobotMiddleInfoUICtr::MakeSkeleton() {
    const auto data = LoadMachine(*model);
    // The figure is made once and afterwards only given new data, so references to it stay valid
    // from battle to battle.
    if (skelCtr) {
        skelCtr->Init(data);
    } else {
        skelCtr = KSkelMng::Instance().GetNormalAnimObj(data, robotPoint, 1);
    }
    skelCtr->SetDir(model->GetIsRight());
    skelCtr->SetCustonEvent({this, &RobotMiddleInfoUICtr::CustomEvent});
    skelCtr->SetCompleteFinsh({this, &RobotMiddleInfoUICtr::SkelAnimFinsh});
    skelCtr->PlayAnim(RobotAnimName::standby, true);
}

void RobotMiddleInfoUICtr::UpdateTimerScale() {
    // There is no figure before the first battle. An effect beside the attacker isn't reached from
    // here; it takes the speed when PlayEffectAnim starts it.
    if (skelCtr) skelCtr->SetTimeScale(RobotBattlingMng::GetRealTime(RobotTime::Speed));
    petPoint->UpdateTimerScale();
    for (const Ref<KTexsCtr>& player : {hitEffectCtr, stunMore, zhongfuMore})
        player->SetTimer(RobotBattlingMng::GetRealTime(RobotTime::Frame));
}

void RobotMiddleInfoUICtr::MoveTarget(float x, Action<> done) {
    // It may still be on its way back.
    Tweens::KillByTarget(robotPoint);
    // The walk takes the same time whatever the distance. `x` is measured from the machine's own
    // place, which is 0.
    Tweens::MoveLocalX(robotPoint, x, RobotBattlingMng::GetRealTime(RobotTime::Move))
        .SetEase(Ease::Linear)
        .OnComplete(std::move(done));
}

void RobotMiddleInfoUICtr::MoveBack() { MoveTarget(0, {}); }

// ---- An action ----

void RobotMiddleInfoUICtr::ShowAction(Shared<JsonActionModel> shown) {
    action = std::move(shown);
    effectFinsh = 0;
    hasStruck = false;
    now = TplRobotSkill::GetTpl(action->GetSkillId());
    std::string animation;
    if (now) {
        animation = now->GetAnimName(model->robotType);
        if (!now->isNormal && !root->IsCovered()) {
            KHudTextMng::Instance().Clear(eHudType::MoveSmall, skelCtr->GetNode());
            KHudTextMng::Instance().ShowIconInfo(TplHero::GetSkillIdIcon(now->id), skelCtr->GetNode(), now->name,
                                                 {0, GetHeight() / 2}, ColorConst::Black);
        }
        // Without an effect to wait for, its part counts as ended now: the count goes from 0 to 1,
        // and the end of the attack animation makes it 2. With an effect, the two ends bring the
        // counts, in either order.
        if (!PlayEffectAnim(*now)) CheckAttackOver();
    }
    // Only the end of an attack would end the action.
    if (!IsAttack(animation)) return FinishAction();
    skelCtr->PlayAnim(animation, /*isLoop=*/false, /*clearInfo=*/true);
    // The figure may lack this animation, and then no end would be reported.
    if (!skelCtr->PlayingAnim(animation)) return FinishAction();
    // A rebirth counts as soon as it starts, and CustomEvent skips its "buff" event so that it
    // isn't applied twice.
    if (now->id == TplRobotSkill::chongsheng) ApplyChange();
}

void RobotMiddleInfoUICtr::ApplyChange() {
    hasStruck = true;
    root->UpdateChange();
}

// False tells ShowAction to count the effect's part at once. That is also the answer when the
// skill names no effect or its data can't be loaded.
bool RobotMiddleInfoUICtr::PlayEffectAnim(const TplRobotSkill& skill) {
    const std::string name = skill.GetEffectName(model->robotType, /*withPath=*/false);
    if (name.empty()) return false;
    if (Contains(buffJiamYi, skill.id)) {
        const Ref<KSkelNormalCtr> effect =
            PrepareEffect(std::string(kTargetEffect), KLoad::LoadSDA(eABType::RobotSkel, "buff_SkeletonData"),
                          GetOther()->robotPoint);
        if (effect) effect->PlayAnim(kTargetEffect, /*isLoop=*/false, /*clearInfo=*/true);
        return false;
    }
    const std::string bundle = skill.GetEffectName(model->robotType, /*withPath=*/true);
    const Ref<KSkelNormalCtr> effect =
        PrepareEffect(name, KLoad::LoadSDA(bundle, name + KTool::skelNameAdd), robotPoint);
    if (!effect) return false;
    effect->SetDir(model->GetIsRight());
    effect->SetTimeScale(RobotBattlingMng::GetRealTime(RobotTime::Speed));
    const std::string_view animation = IsBeast(*model) ? kBeastEffectAnim : kEffectAnim;
    effect->PlayAnim(animation, /*isLoop=*/false, /*clearInfo=*/true);
    // An effect without this animation would report no end, and the action would wait for it.
    return effect->PlayingAnim(animation);
}

Ref<KSkelNormalCtr> RobotMiddleInfoUICtr::PrepareEffect(const std::string& name, const Shared<FigureData>& data,
                                                        const Ref<Node>& parent) {
    if (!data) return nullptr;
    // The figure is kept by name, so `data` and the first parent matter only when it is made.
    // Either machine may have used it last, which is why its parent, place, scale and callback are
    // set again each time; otherwise its end would be reported to the wrong machine.
    Ref<KSkelNormalCtr>& effect = root->dicNowInfo[name];
    if (!effect) effect = KSkelMng::Instance().GetNormalAnimObj(data, parent, 1);
    effect->SetParent(parent, /*first=*/false)->SetPos({}, Space::Self)->SetScale(Vec2(1));
    effect->SetCompleteFinsh({this, &RobotMiddleInfoUICtr::Effect});
    return effect;
}

void RobotMiddleInfoUICtr::Effect(Ref<KSkelNormalCtr> view, Shared<TrackEntry>) {
    view->ShowOrHide(false);
    CheckAttackOver();
}

void RobotMiddleInfoUICtr::CustomEvent(Ref<KSkelNormalCtr> view, Shared<TrackEntry>, const AnimationEvent& event) {
    // An attack animation can run on after its action has ended, and its events must not count
    // again. Past this line `now` is set too, since ShowAction ends an action without a skill row
    // at once.
    if (!action) return;
    if (event.name == "shoot" || event.name == "hit") return NormalAtk(1, 1);
    if (event.name == "buff") {
        // A rebirth has already counted.
        if (now->id != TplRobotSkill::chongsheng) ApplyChange();
        // The puppet is placed at the opponent's point, so a machine's own `petPoint` holds the
        // one that the other's skill has put there.
        if (now->id == TplRobotSkill::kuiLeiId) GetOther()->petPoint->InsPetCtr();
        return;
    }
    // Events that carry no combo number give 0 and are ignored.
    if (const int combo = KSkelNormalCtr::GetComboNumber(event.name).value_or(0); combo > 0)
        NormalAtk(combo, view->GetComboCount());
}

void RobotMiddleInfoUICtr::SkelAnimFinsh(Ref<KSkelNormalCtr>, Shared<TrackEntry> entry) {
    const std::string name = entry->GetName();
    const bool isAttack = IsAttack(name);
    // A fallen machine isn't stood up again: "dead" is left out here and in the check of states
    // below.
    if (isAttack || name == RobotAnimName::damage) PlayAnim(RobotAnimName::standby, true);
    if (name != RobotAnimName::dead) CheckSpecialAnim();
    // Comes last, because it may end the action and so let the screen start the next one, whose
    // animation a later return to standing would replace. "dead" counts as well, as a machine that
    // falls during its own action doesn't get to finish the attack.
    if (isAttack || name == RobotAnimName::dead) CheckAttackOver();
}

void RobotMiddleInfoUICtr::CheckAttackOver() {
    // Without an action nothing is counted, so an effect or a projectile that ends late does no
    // harm to the count.
    if (action && ++effectFinsh == 2) FinishAction();
}

void RobotMiddleInfoUICtr::FinishAction() {
    // The animation is missing, or has no event for the blow, or the effect ended before that.
    if (!hasStruck) ApplyChange();
    // Cleared before the screen is told, so that an action started from within AttackFinsh isn't
    // wiped out.
    action = nullptr;
    root->AttackFinsh();
}

// ---- A blow ----

void RobotMiddleInfoUICtr::NormalAtk(int index, int count) {
    // Other machines strike directly, and one call applies the whole action. The beast's hits each
    // bring a share: a combo of three gives 1 of 3, 2 of 3 and 3 of 3.
    if (!IsBeast(*model)) {
        GetOther()->DamageAnim();
        return ApplyChange();
    }
    // Set when the shot is fired, not when it lands. Otherwise an action that ends during the
    // flight would apply the whole change, and the projectile its share on top.
    hasStruck = true;
    const auto help = MakeShared<RobotBulletHelp>(index, count, this, action);
    if (!Contains(TplRobotSkill::robot2DanDao, now->id)) return BulletFinsh(help);
    Shoot(help);
}

void RobotMiddleInfoUICtr::Shoot(const Shared<RobotBulletHelp>& help) {
    // Only the beast gets here, so its type is given directly.
    help->SetSprites(KLoad::LoadSprites(now->GetEffectName(eRobotType::MangHuang, /*withPath=*/true), false));
    const Ref<RobotBullet> bullet = RobotBullet::Spawn(robotPoint);
    // Set for each shot, since a bullet from the pool may have had the other size before.
    bullet->GetNode()->SetLocalScale(now->isNormal ? 2 : 1);
    bullet->StartMove(help, {this, &RobotMiddleInfoUICtr::BulletFinsh});
}

void RobotMiddleInfoUICtr::BulletFinsh(Shared<RobotBulletHelp> help) {
    // The reaction starts first, so DamageAnim reads health and states before this hit's
    // UpdateChange.
    GetOther()->DamageAnim();
    root->UpdateChange(*help->action, help->comboIndex, help->comboCount);
    // Only the last hit of the combo counts as a part, and only while its own action is still
    // running. A shot that lands during this machine's next action would otherwise end that one
    // too early.
    if (help->comboIndex == help->comboCount && help->action == action) CheckAttackOver();
}

void RobotMiddleInfoUICtr::DamageAnim() {
    // A late projectile interrupts neither a fall nor an action, which would then never end.
    if (!action && model->curHp > 0) PlayAnim(RobotAnimName::damage, false);
    const RobotBattlingMng& replay = RobotBattlingMng::Instance();
    // The hit frames and the sound play for each blow, even if the machine itself doesn't flinch.
    hitEffectCtr->PlayAnim(replay.GetSpecialAnim(RobotFrames::Hit));
    if (model->HaveBuff(JsonBuffInfo::liuxie)) PlayZhongDu(replay.GetSpecialAnim(RobotFrames::Bleed));
    KAudioSingleton::Instance().PlayEffectAudioByIndex(KAudioName::dream_damage_daojian);
}

// ---- States ----

void RobotMiddleInfoUICtr::PlayAnim(std::string_view name, bool loop) {
    skelCtr->PlayAnim(name, loop, /*clearInfo=*/true);
}

void RobotMiddleInfoUICtr::Rest() {
    if (model->curHp == 0) return;
    PlayAnim(RobotAnimName::standby, true);
    CheckSpecialAnim();
}

// Being frozen goes before being stunned when both apply. When neither does, a `special` that is
// still set means that a state has just ended: its frames are hidden, and the machine stands again
// only if it still holds that pose, so that an attack or a flinch isn't cut off.
void RobotMiddleInfoUICtr::CheckSpecialAnim() {
    if (model->curHp == 0) return;
    if (model->HaveBuff(JsonBuffInfo::ice)) return PlaySpecialInfo(RobotAnimName::freeze);
    if (model->HaveBuff(JsonBuffInfo::stun)) return PlaySpecialInfo(RobotAnimName::stun);
    if (std::exchange(special, {}).empty()) return;
    stunMore->ShowOrHide(false);
    if (skelCtr->PlayingAnim(RobotAnimName::freeze) || skelCtr->PlayingAnim(RobotAnimName::stun))
        PlayAnim(RobotAnimName::standby, true);
}

void RobotMiddleInfoUICtr::PlaySpecialInfo(std::string_view name) {
    PlayAnim(name, true);
    // The pose is played again on each call, as an attack or a blow may have replaced it, but the
    // frames start only when the state changes. `special` keeps just a view of the name, so
    // callers must pass text that outlives the call, such as the RobotAnimName constants.
    if (std::exchange(special, name) == name) return;
    const bool isFrozen = name == RobotAnimName::freeze;
    // On a figure 200 high, ice sits at 100, and the stun frames at 150 for the beast or 200 for
    // the others.
    const float height = isFrozen ? 0.5f : IsBeast(*model) ? 0.75f : 1;
    effectPoint->SetAnchoredPosition({0, GetHeight() * height});
    effectPoint->MoveToFront();
    effectPoint->SetLocalScale(1);
    stunMore->SetNoNativeSize(!isFrozen ? 1 : IsBeast(*model) ? 2.5f : 2.0f);
    stunMore->PlayAnim(RobotBattlingMng::Instance().GetSpecialAnim(isFrozen ? RobotFrames::Freeze : RobotFrames::Stun));
}

void RobotMiddleInfoUICtr::PlayZhongDu(Frames frames) { zhongfuMore->PlayAnim(std::move(frames)); }

float RobotMiddleInfoUICtr::PlayKuiLeiSkill() { return petPoint->PlayKuiLeiSkill(); }

void RobotMiddleInfoUICtr::MoveKuiLei() { petPoint->MoveKuiLei(GetOther()->petPoint); }

// ---- Where it stands ----

const Shared<RobotBattlingModelInfo>& RobotMiddleInfoUICtr::GetModel() const { return model; }

Ref<KSkelNormalCtr> RobotMiddleInfoUICtr::GetMainPeople() const { return skelCtr; }

Ref<Node> RobotMiddleInfoUICtr::GetRobotPoint() const { return robotPoint; }

Ref<Node> RobotMiddleInfoUICtr::GetHitPoint() const { return hitPoint; }

float RobotMiddleInfoUICtr::GetNowPeoplePosx() const { return robotPoint->GetAnchoredPosition().x; }

// Gives 0 until the first BattleStart has made the figure.
float RobotMiddleInfoUICtr::GetHeight() const { return skelCtr ? skelCtr->GetHeigth() : 0; }

Ref<RobotMiddleInfoUICtr> RobotMiddleInfoUICtr::GetOther() const {
    return root->GetOtherCtr(const_cast<RobotMiddleInfoUICtr*>(this));
}

}  // namespace selvarn
