/*
 * Keeps up to two figures of one hero row under this node and plays them in step: standing by,
 * striking, then standing by again. InsPetCtr and MoveKuiLei both end in SetKuiLei, which ends the
 * figures being replaced, then places, starts and times the new ones.
 */
#include "client/robot/battle/RobotPuppet.h"

#include "client/assets/figures/KSkelNormalCtr.h"
#include "client/dreamland/figures/KSkelMng.h"
#include "client/robot/battle/RobotBattlingMng.h"
#include "client/robot/battle/RobotMiddleInfoUICtr.h"
#include "client/robot/battle/RobotReplayEnums.h"
#include "client/tables/heroes/TplHero.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/skeleton/AnimationState.h"

namespace selvarn {
namespace {

constexpr std::string_view kStrike = "skill";

/// After its blow it stands again.
void PetAnimFinsh(Ref<KSkelNormalCtr> view, Shared<TrackEntry> entry) {
    // Only the strike leads back to standby. The end of any other entry is passed over, so a
    // running standby is not started anew from here.
    if (entry->GetName() == kStrike) view->PlayAnim(RobotAnimName::standby, /*isLoop=*/true, /*clearInfo=*/true);
}

}  // namespace

SELVARN_COMPONENT(RobotPuppet);

void RobotPuppet::InsPetCtr() {
    const Shared<TplHero> hero = TplHero::GetTpl(TplHero::KuiLei);
    // Figures already held are kept and go through SetKuiLei once more, which puts them back in
    // place and on standby.
    if (!petCtr && hero) {
        KSkelMng& figures = KSkelMng::Instance();
        figures.LoadAb(hero->GetABName());
        petCtr = figures.GetNormalAnimObj(hero, hero->model, /*isPeople=*/true, GetNode());
        petAnimCtr = figures.GetNormalAnimObj(hero, hero->model, /*isPeople=*/false, GetNode());
        figures.Unload(hero->GetABName());
    }
    SetKuiLei(petCtr, petAnimCtr);
}

void RobotPuppet::Hide() {
    for (const Ref<KSkelNormalCtr>& puppet : {petCtr, petAnimCtr}) {
        if (puppet) puppet->ShowOrHide(false);
    }
}

void RobotPuppet::UpdateTimerScale() {
    for (const Ref<KSkelNormalCtr>& puppet : {petCtr, petAnimCtr}) {
        if (puppet) puppet->SetTimeScale(RobotBattlingMng::GetRealTime(RobotTime::Speed));
    }
}

float RobotPuppet::PlayKuiLeiSkill() {
    for (const Ref<KSkelNormalCtr>& puppet : {petAnimCtr, petCtr}) {
        if (puppet) puppet->PlayAnim(kStrike, false);
    }
    return RobotBattlingMng::GetRealTime(RobotTime::PuppetSkill);
}

void RobotPuppet::MoveKuiLei(const Ref<RobotPuppet>& other) {
    // Both fields are emptied before the other place takes the figures, so two places never hold
    // the same ones. With nothing to give, the other keeps its own.
    if (petCtr) other->SetKuiLei(std::exchange(petCtr, {}), std::exchange(petAnimCtr, {}));
}

void RobotPuppet::SetKuiLei(Ref<KSkelNormalCtr> body, Ref<KSkelNormalCtr> effect) {
    // InsPetCtr can pass the very figures held here, so only those that differ from the new ones
    // are ended.
    for (const auto& [mine, given] : {std::pair(petCtr, body), {petAnimCtr, effect}}) {
        if (mine && mine != given) mine->End();
    }
    petCtr = std::move(body);
    petAnimCtr = std::move(effect);
    for (const Ref<KSkelNormalCtr>& puppet : {petCtr, petAnimCtr}) {
        if (!puppet) continue;
        puppet->SetParent(GetNode(), /*first=*/false)->SetPos({}, Space::Self);
        puppet->SetDir(false);
        puppet->PlayAnim(RobotAnimName::standby, true);
        puppet->SetCompleteFinsh(&PetAnimFinsh);
    }
    // Comes after the fields are set, because it reads them. New figures would otherwise miss the
    // current speed.
    UpdateTimerScale();
}

}  // namespace selvarn
