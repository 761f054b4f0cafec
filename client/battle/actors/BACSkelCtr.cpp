#include "client/battle/actors/BACSkelCtr.h"

#include "client/assets/figures/KSkelPeopleCtr.h"
#include "client/battle/DreamBattleMng.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/attacks/ActorAttackAnimCtr.h"
#include "client/battle/attacks/ActorAttackInfo.h"
#include "client/battle/attacks/BulletCtr.h"
#include "client/battle/attacks/UnseenAttackRun.h"
#include "client/dreamland/DreamMapMng.h"
#include "client/dreamland/IRunScreen.h"
#include "client/screens/dreamland/map/DreamlandUICtr.h"
#include "client/tables/eTplType.h"
#include "client/tutorial/KGuideManager.h"
#include "client/tutorial/TutorialLevelMng.h"
#include "client/ui/panels/KUIName.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/base/Lists.h"

namespace selvarn {
namespace {

/// Where the player's figures stand between battles, if anywhere.
Ref<Node> GetTravelParent() {
    const DreamMapMng& run = DreamMapMng::Instance();
    const Ref<Node> stage = run.OnDreaming() ? run.GetScreen().GetSkelParent() : nullptr;
    if (stage) return stage;
    const Ref<DreamlandUICtr>& tutorial = TutorialLevelMng::Instance().bgUICtr;
    return tutorial ? tutorial->GetSkelParent() : nullptr;
}

}  // namespace

void BACSkelCtr::Init(const Ref<BattleActorCtr>& side) {
    ctr = side;
    skels.clear();
}

void BACSkelCtr::SetAnim(const std::vector<Ref<KSkelPeopleCtr>>& heroes) {
    for (int i = 0; i < std::ssize(heroes); ++i) {
        heroes[i]->SetGameName(i);
        SetAnim(heroes[i]);
    }
}

void BACSkelCtr::SetAnim(const Ref<KSkelPeopleCtr>& figure) {
    figure->SetParent(GetNode());
    figure->SetClick({this, &BACSkelCtr::BtnSkelClick});
    skels.push_back(figure);
    figure->SetStandOldPos(figure->GetSkelPos(Space::Self));
    figure->ResetAnimState();
    figure->PlayAnim(eAnimState::Standby);
}

void BACSkelCtr::BattlingStart() {
    const std::vector<Shared<SkillModel>>& skills = ctr->Model()->skills;
    for (int i = 0; i < std::ssize(skels); ++i)
        skels[i]->BattlingStart(i, i < std::ssize(skills) ? skills[i] : nullptr);
}

void BACSkelCtr::End() {
    CancelAttacks();
    if (!ctr->IsUser()) return;
    for (const Ref<KSkelPeopleCtr>& figure : skels) {
        if (!figure) continue;
        figure->BattlingEnd();
        if (const Ref<Node> parent = GetTravelParent()) figure->SetParent(parent);
        figure->ShowOrHideSkill(false);
    }
}

void BACSkelCtr::Reviving() {
    CancelAttacks();
    for (const Ref<KSkelPeopleCtr>& figure : skels) figure->SetPos(figure->standPos, Space::Self);
}

void BACSkelCtr::CancelAttacks() {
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

Vec2 BACSkelCtr::GetFirstPos(Space space) const { return skels.empty() ? Vec2(0) : skels.front()->GetSkelPos(space); }

Ref<KSkelPeopleCtr> BACSkelCtr::GetFirstOne() const { return GetSkel(0); }

Ref<KSkelPeopleCtr> BACSkelCtr::GetPeopleByIndex(int index) const { return GetSkel(index); }

Ref<KSkelPeopleCtr> BACSkelCtr::GetSkel(int index) const { return HasIndex(skels, index) ? skels[index] : nullptr; }

void BACSkelCtr::PlayAttack(const Shared<ActorAttackInfo>& info) {
    PlayAttack(info, std::exchange(curIndex, GetNextIndex(curIndex)));
}

void BACSkelCtr::PlayAttack(const Shared<ActorAttackInfo>& info, int index) {
    if (const auto running = dicAnim.find(index); running != dicAnim.end()) {
        running->second->Continue(info);
        return;
    }
    const auto onBack = [this, info, index] {
        dicAnim.erase(index);
        info->DelBack();
    };
    const Ref<AttackRun> run = dicAnim[index] = NewRun(index);
    run->Init(info, {this, onBack});
}

Ref<AttackRun> BACSkelCtr::NewRun(int index) const {
    const Ref<KSkelPeopleCtr> figure = GetSkel(index);
    if (!figure) return GetNode()->AddComponent<UnseenAttackRun>();
    const Ref<ActorAttackAnimCtr> run = GetNode()->AddComponent<ActorAttackAnimCtr>();
    run->SetAnimCtr(figure).SetOldPos(figure->standPos);
    return run;
}

int BACSkelCtr::GetNextIndex(int index) const { return index + 1 < std::ssize(skels) ? index + 1 : 0; }

bool BACSkelCtr::IsAttacking() const { return !dicAnim.empty(); }

void BACSkelCtr::BtnSkelClick(Ref<KSkelPeopleCtr> figure, bool down) {
    // A release always closes it, since the battle may have ended under the finger.
    if (!down) {
        KUISingleton::Instance().ClosePopupPanel(KUIName_Dream::BattlingPeopleUICtr, false);
        return;
    }
    if (DreamBattleMng::Instance().BattleIsOver()) return;
    if (KGuideManager::Instance().Guiding(KGuideManager::skillIndex, eTplType::Tutorial)) return;
    KUISingleton::Instance().OpenPopupNoMask(KUIName_Dream::BattlingPeopleUICtr, {figure, ctr->IsUser()});
}

}  // namespace selvarn
