/*
 * Holds the figures of one side and turns battle events into their animations, floating texts and
 * attack runs. An attack goes to a given index or to the figure whose turn it is, and `dicAnim`
 * keeps the run of that index from its start until the figure is back. `Init` must come first,
 * because the side supplies the model, and `SetAnim` must come before `BattlingStart`, which pairs
 * figures and skills by their position. `End` and `Reviving` both cancel the running attacks
 * before they touch the figures. Taps on a figure come back here as callbacks, and a skill that is
 * ready is passed on to `BattleActions`.
 */
#include "client/battle/actors/BACSkelCtr.h"

#include "client/assets/audio/KAudioSingleton.h"
#include "client/assets/figures/EffectFrames.h"
#include "client/battle/BattleActions.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/SkillModel.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/attacks/ActorAttackAnimCtr.h"
#include "client/battle/attacks/ActorAttackInfo.h"
#include "client/battle/attacks/BulletCtr.h"
#include "client/battle/attacks/UnseenAttackRun.h"
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "client/tables/BattleEnums.h"
#include "client/tables/KLangeage.h"
#include "client/tables/eTplType.h"
#include "client/tutorial/KGuideManager.h"
#include "client/ui/messages/KHudTextMng.h"
#include "client/ui/panels/KUIName.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/base/Lists.h"

namespace selvarn {
namespace {

/// From the point over a figure's head. Health and armour start on the body, below the skill's button and the intents.
constexpr Vec2 kHudOffset{0, 50};
constexpr Vec2 kNumberOffset{0, -100};
// Of the flash over the button of a skill that is used.
constexpr float kFlashFrameSeconds = 0.02f;
constexpr int kFlashScale = 2;

// These kinds go to `ShowIconInfo`, which is given the bare number. Every other kind, health
// included, gets its text and colour from `KLangeage`.
bool IsShownAsIcon(eBattleResoultType kind) {
    using enum eBattleResoultType;
    return kind == Ap || kind == Mp || kind == Atk || kind == Gold || kind == Def;
}

}  // namespace

void BACSkelCtr::Init(const Ref<BattleActorCtr>& owner) { side = owner; }

void BACSkelCtr::SetHome(const Ref<Node>& node) { home = node; }

void BACSkelCtr::SetAnim(const std::vector<Ref<KSkelPeopleCtr>>& heroes) {
    for (int i = 0; i < std::ssize(heroes); ++i) {
        heroes[i]->SetGameName(i);
        SetAnim(heroes[i]);
    }
}

// Appends, so the order of the calls sets the index by which a figure is found later.
void BACSkelCtr::SetAnim(const Ref<KSkelPeopleCtr>& figure) {
    figure->SetParent(GetNode());
    figure->SetClick({this, &BACSkelCtr::BtnSkelClick});
    figure->SetSkillClick({this, &BACSkelCtr::BtnSkillClick});
    skels.push_back(figure);
    // Read after `SetParent`, so that the position is relative to this node. `Reviving` also works
    // in `Space::Self`.
    figure->SetStandOldPos(figure->GetSkelPos(Space::Self));
    figure->ResetAnimState();
    figure->PlayAnim(eAnimState::Standby);
}

void BACSkelCtr::BattlingStart() {
    const std::vector<Shared<SkillModel>>& skills = side->Model()->skills;
    // Figures and skills are matched by index, and a figure beyond the last skill gets null. With
    // three figures and two skills, figure 2 has none.
    for (int i = 0; i < std::ssize(skels); ++i)
        skels[i]->BattlingStart(i, i < std::ssize(skills) ? skills[i] : nullptr);
}

void BACSkelCtr::End() {
    CancelAttacks();
    // An enemy's figures stay under this node and go with it. The player's must be moved out here,
    // before the owner destroys the node.
    if (!side->IsUser()) return;
    for (const Ref<KSkelPeopleCtr>& figure : skels) {
        if (!figure) continue;
        figure->BattlingEnd();
        if (home) figure->SetParent(home);
        figure->ShowOrHideSkill(false);
    }
}

void BACSkelCtr::Reviving() {
    CancelAttacks();
    for (const Ref<KSkelPeopleCtr>& figure : skels) figure->SetPos(figure->standPos, Space::Self);
}

void BACSkelCtr::CancelAttacks() {
    // The map is emptied before the first run is destroyed. Whatever that sets off finds no attack
    // under way, and cannot disturb the loop, which walks the old contents.
    for (const auto& [index, run] : std::exchange(dicAnim, {})) {
        if (run) run->DestroyImmediate();
    }
    // A projectile may still be flying when its figure is back.
    for (const Ref<KSkelPeopleCtr>& figure : skels) {
        if (!figure) continue;
        for (const Ref<BulletCtr>& bullet : figure->GetNode()->GetComponentsInChildren<BulletCtr>()) bullet->Cancel();
    }
}

void BACSkelCtr::AllHeroPlayAnim(eAnimState state) {
    for (const Ref<KSkelPeopleCtr>& figure : skels) figure->PlayAnim(state);
}

void BACSkelCtr::ResetAnimState() {
    for (const Ref<KSkelPeopleCtr>& figure : skels) figure->ResetAnimState();
}

void BACSkelCtr::PlayAnim(int index, eAnimState state) {
    if (const auto figure = GetSkel(index)) figure->PlayAnim(state);
}

void BACSkelCtr::PlaySkillAnim(int index) {
    if (const auto figure = GetSkel(index)) figure->PlayBuff(eBuffType::zengyi);
}

void BACSkelCtr::PlayEffect(eBuffType effect) {
    if (const auto figure = GetFirstOne()) figure->PlayBuff(effect);
}

void BACSkelCtr::PlayBuffEffect(bool isDebuff) { PlayEffect(isDebuff ? eBuffType::jianyi : eBuffType::zengyi); }

// An icon with the number 0 is not shown. For the other kinds an empty text from `KLangeage`
// decides that nothing appears, so a word may still float when the number is 0.
void BACSkelCtr::FloatHud(eBattleResoultType kind, int num) {
    const Ref<KSkelPeopleCtr> figure = GetFirstOne();
    if (!figure) return;
    const Ref<Node> target = figure->GetNode();
    if (IsShownAsIcon(kind)) {
        if (num != 0) KHudTextMng::Instance().ShowIconInfo(kind, target, num, kHudOffset);
        return;
    }
    const HudText hud = KLangeage::GetHudInfo(kind, num);
    if (hud.text.empty()) return;
    // Only one of the two strings is filled. A number goes into the second and starts at the body,
    // while a word goes into the first and starts over the head.
    KHudTextMng::Instance().ShowWordInfo(eHudType::MoveBig, hud.isNum ? "" : hud.text, hud.isNum ? hud.text : "",
                                         hud.color, target, hud.isNum ? kNumberOffset : kHudOffset);
}

Vec2 BACSkelCtr::GetFirstPos(Space space) const { return skels.empty() ? Vec2(0) : skels.front()->GetSkelPos(space); }

Ref<KSkelPeopleCtr> BACSkelCtr::GetFirstOne() const { return GetSkel(0); }

Ref<KSkelPeopleCtr> BACSkelCtr::GetPeopleByIndex(int index) const { return GetSkel(index); }

// An index out of range gives null, on which the callers rely: animations are skipped, and
// `NewRun` picks an unseen run.
Ref<KSkelPeopleCtr> BACSkelCtr::GetSkel(int index) const { return HasIndex(skels, index) ? skels[index] : nullptr; }

void BACSkelCtr::PlayAttack(const Shared<ActorAttackInfo>& info) {
    // The turn moves on before the attack starts, and does so even if the figure is still busy.
    // Three figures attack in the order 0, 1, 2, 0.
    PlayAttack(info, std::exchange(curIndex, GetNextIndex(curIndex)));
}

void BACSkelCtr::PlayAttack(const Shared<ActorAttackInfo>& info, int index) {
    if (const auto running = dicAnim.find(index); running != dicAnim.end()) {
        // The run in progress takes the attack over. No callback is made for this `info` here, so
        // its `DelBack` is not called from this class.
        running->second->Continue(info);
        return;
    }
    const auto onBack = [this, info, index] {
        // Erased before `DelBack`, so that `IsAttacking` no longer counts this run. If `DelBack`
        // starts another attack at the same index, that gets a new run and is not handed to the
        // finished one.
        dicAnim.erase(index);
        info->DelBack();
    };
    // Stored before `Init`, so that a run that reports back during `Init` still finds its entry to
    // erase.
    const Ref<AttackRun> run = dicAnim[index] = NewRun(index);
    run->Init(info, {this, onBack});
}

Ref<AttackRun> BACSkelCtr::NewRun(int index) const {
    const Ref<KSkelPeopleCtr> figure = GetSkel(index);
    if (!figure) return GetNode()->AddComponent<UnseenAttackRun>();
    const Ref<ActorAttackAnimCtr> run = GetNode()->AddComponent<ActorAttackAnimCtr>();
    // The run gets the place where the figure stands in the line, not the place where it happens
    // to be now.
    run->SetAnimCtr(figure).SetOldPos(figure->standPos);
    return run;
}

// Wraps to 0 after the last figure. With no figures it stays 0, so all the unseen attacks that
// take turns share one run while it lasts.
int BACSkelCtr::GetNextIndex(int index) const { return index + 1 < std::ssize(skels) ? index + 1 : 0; }

bool BACSkelCtr::IsAttacking() const { return !dicAnim.empty(); }

void BACSkelCtr::BtnSkelClick(Ref<KSkelPeopleCtr> figure, bool down) {
    // A release always closes it, since the battle may have ended under the finger.
    if (!down) {
        KUISingleton::Instance().ClosePopupPanel(KUIName_Dream::BattlingPeopleUICtr, false);
        return;
    }
    // A press opens nothing once the battle is over, or while the guide is at its `skillIndex`
    // step.
    if (DreamBattleMng::Instance().BattleIsOver()) return;
    if (KGuideManager::Instance().Guiding(KGuideManager::skillIndex, eTplType::Tutorial)) return;
    KUISingleton::Instance().OpenPopupNoMask(KUIName_Dream::BattlingPeopleUICtr, {figure, side->IsUser()});
}

void BACSkelCtr::BtnSkillClick(Ref<KSkelPeopleCtr> figure) {
    if (!DreamBattleMng::Instance().IsGameState(eBattleState::LeftCtr)) return;
    if (side->HaveSpecialEffect(eBattleSpecialType::EndRoundNow)) return;
    // The figure must hold a `SkillModel`, since the result is used without a check.
    const Shared<SkillModel> skill = figure->GetSkill().As<SkillModel>();
    if (skill->GetCanUse()) UseSkill(figure, skill);
    // The button is hidden even if the skill was not ready. The cooldown is read after `UseSkill`,
    // because using the skill starts it anew.
    figure->ShowOrHideSkill(false);
    figure->ShowSkillInfo(skill->GetCurCd());
}

void BACSkelCtr::UseSkill(const Ref<KSkelPeopleCtr>& figure, const Shared<SkillModel>& skill) {
    const int index = figure->GetIndex();
    // `Use` returns false when the skill is only armed and waits for its timing. The effect is
    // then not played here, but the animated part below follows in both cases.
    if (skill->Use()) BattleActions::PlaySkillNoAnim(side, skill, index, {}, {});
    BattleActions::PlaySkillHaveAnim(side, skill, {.index = index});
    figure->PlaySprAnim(EffectFrames::Instance().LoadSkillBtn(), false, kFlashFrameSeconds, kFlashScale);
    KAudioSingleton::Instance().PlayEffectAudioByIndex(KAudioName::dream_btnskilleffect, 1);
}

}  // namespace selvarn
