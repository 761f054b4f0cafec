/*
 * Carries one hit from the attacker to the target's first figure and reports it on arrival.
 * Bullets are pooled: SpawnBullet takes one out, Init sets it up, and Cancel clears it and gives
 * it back. A ranged hit flies as a tween, while a melee hit, a buff or a hit without a target
 * finishes within the spawning call, so callers must expect the report before SpawnBullet returns.
 * FinshInfo is the common end of every completed hit.
 */
#include "client/battle/attacks/BulletCtr.h"

#include <cmath>
#include <numbers>

#include "client/assets/KLoad.h"
#include "client/assets/audio/KAudioSingleton.h"
#include "client/assets/eABType.h"
#include "client/assets/pools/KPoolName.h"
#include "client/assets/pools/KPoolSingleton.h"
#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/attacks/ActorAttackInfo.h"
#include "client/battle/powers/DealPowerResultModel.h"
#include "client/dreamland/figures/KSkelPeopleCtr.h"
#include "client/tables/heroes/TplHero.h"
#include "client/ui/effects/ShakeMng.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

constexpr std::string_view kMuzzleBone = "dandao";
/// A hero with at least this reach shoots.
constexpr int kShootingRange = 1000;
/// World units a second.
constexpr float bulletMoveSpeed = 500;
constexpr int kMaxFrames = 20;
constexpr int kShotShake = 1;
constexpr int kBlowShake = 3;

// Loads name1, name2 and so on up to kMaxFrames and stops at the first gap: with 1, 2 and 4
// present, only two frames are used.
KTexsCtr::Frames LoadBulletFrames(const std::string& name) {
    KTexsCtr::Frames frames;
    for (int number = 1; number <= kMaxFrames; ++number) {
        const Shared<Sprite> frame =
            KLoad::FindSprite(eABType::DreamAndGameSpriteBullet, name + std::to_string(number));
        if (!frame) break;
        frames.push_back(frame);
    }
    return frames;
}

}  // namespace

SELVARN_COMPONENT(BulletCtr);

void BulletCtr::AddPool() {
    KPoolSingleton& pools = KPoolSingleton::Instance();
    // The pool is registered on first use, so later spawns skip loading the prefab.
    if (pools.HaveSpawnPool(KPoolName::dreamBulletCtr)) return;
    pools.AddSpawnPool(KPoolName::dreamBulletCtr, KLoad::LoadGo(eABType::DreamAndGamePrefab, "BulletCtr"));
}

void BulletCtr::SpawnBullet(const Ref<KSkelPeopleCtr>& attacker, Shared<ActorAttackInfo> attack, int hitCount,
                            int hitIndex, HitHandler onHit) {
    AddPool();
    const Ref<Node> bullet = KPoolSingleton::Instance().SpawnGo(KPoolName::dreamBulletCtr);
    bullet->SetParent(attacker->GetNode(), Keep::World);
    bullet->SetLocalScale(1);
    bullet->GetComponent<BulletCtr>()->Init(attacker, std::move(attack), hitCount, hitIndex, std::move(onHit));
}

// The object may have served an earlier hit, so the image is hidden until ShowBullet finds
// something to show, and the position is set afresh: at the muzzle bone, or at the figure's origin
// if it has none.
void BulletCtr::Init(const Ref<KSkelPeopleCtr>& attacker, Shared<ActorAttackInfo> attack, int hitCount, int hitIndex,
                     HitHandler onHit) {
    comboCount = hitCount;
    comboIndex = hitIndex;
    delAttack = std::move(onHit);
    self = attacker;
    info = std::move(attack);
    other = info->model->other->Figures().GetFirstOne();
    state = info->GetAnimState(self->Model);
    imgInfo = GetNode()->GetComponent<Image>();
    imgInfo->SetEnabled(false);
    GetNode()->SetLocalPosition(self->GetBone(kMuzzleBone) ? self->GetBonePos(kMuzzleBone) : Vec2(0));

    // Nothing has to fly or be struck, but the hit is still reported, because the battle counts on
    // it.
    if (state == eAnimState::Buff || !other) {
        FinshInfo();
    } else if (state == eAnimState::SkillNormal) {
        Move(self->Model->skillRange, true);
    } else {
        Move(self->Model->range, false);
    }
}

// Whatever this flight added or started has to go before the node returns to the pool, or the next
// hit to use it would inherit it.
void BulletCtr::Cancel() {
    flight.Kill();
    if (frames) frames->DestroyImmediate();
    info = nullptr;
    KPoolSingleton::Instance().DisSpawnGo(KPoolName::dreamBulletCtr, GetNode());
}

void BulletCtr::Move(int range, bool skill) {
    // The limit applies to the hero's reach as the table gives it, while the walk multiplies the
    // same number by 30 to get units.
    const bool ranged = range >= kShootingRange;
    PlayAttackedStart(ranged);
    // In melee the blow lands at once, with no picture and no flight.
    if (!ranged) {
        PlayAttackedEnd(false);
        return;
    }
    const TplHero& hero = *self->Model;
    ShowBullet(skill ? hero.bulletType2 : hero.bulletType1, skill ? hero.bullet2 : hero.bullet1);

    const Vec2 target = other->GetMiddlePos();
    // Measured from the attacker's skeleton, not from the muzzle, and it sets the flight time:
    // 1000 units take 2 seconds.
    const float distance = glm::distance(target, self->GetSkelPos(Space::World));
    const float slope = distance > 0 ? (target.y - GetNode()->GetWorldPosition().y) / distance : 0;
    GetNode()->SetLocalRotation(std::tanh(slope) * 180 / std::numbers::pi_v<float>);
    flight = Tweens::MoveWorld(GetNode(), target, distance / bulletMoveSpeed).SetEase(Ease::Linear);
    flight.OnComplete({this, [this] { PlayAttackedEnd(true); }});
}

void BulletCtr::ShowBullet(int type, const std::string& name) {
    // A hero without a bullet picture still gets the flight and its delay; the image just stays
    // hidden.
    if (name.empty()) return;
    imgInfo->SetEnabled(true);
    // Types 0 and 1 are a single picture, any other type a sequence of numbered frames.
    if (type != 0 && type != 1) {
        // It loops, because a player that finishes would take the pooled image with it.
        frames = GetNode()->AddComponent<KTexsCtr>()->SetSave();
        frames->SetLoop(true);
        frames->PlayAnim(LoadBulletFrames(name), imgInfo);
    } else if (const Shared<Sprite> sprite = KLoad::LoadSprite(eABType::DreamAndGameSpriteBullet, name)) {
        imgInfo->SetSprite(sprite);
        imgInfo->SetNativeSize();
    }
}

void BulletCtr::PlayAttackedStart(bool ranged) {
    if (ranged) KAudioSingleton::Instance().PlayEffectAudioByIndex(KAudioName::dream_yuan_atk);
}

// Style and target are copied first, because FinshInfo hands this object back to the pool, where
// the report or a later spawn may give it a new hit. The target is tested only afterwards, since
// the report may have removed it.
void BulletCtr::PlayAttackedEnd(bool ranged) {
    const eHeroSubFaction style = GetHitStyle();
    const Ref<KSkelPeopleCtr> target = other;
    ShakeMng::Instance().StartShake(GetSharkPower(ranged));
    FinshInfo();
    if (!target) return;
    target->PlayAnim(eAnimState::Attacked);
    target->PlayAttackedEffect(style);
    KAudioSingleton::Instance().PlayDamage(style);
}

int BulletCtr::GetSharkPower(bool ranged) { return ranged ? kShotShake : kBlowShake; }

// The hero's style for this kind of attack comes first, then the hero's own type, and DaoJian
// last, so that the effect and the sound never get None.
eHeroSubFaction BulletCtr::GetHitStyle() const {
    const TplHero& hero = *self->Model;
    const eHeroSubFaction style = state == eAnimState::SkillNormal ? hero.attacked2 : hero.attacked1;
    if (style != eHeroSubFaction::None) return style;
    return hero.type != eHeroSubFaction::None ? hero.type : eHeroSubFaction::DaoJian;
}

void BulletCtr::FinshInfo() {
    // Reported before Cancel, which clears info and gives the node away.
    delAttack(info, comboCount, comboIndex);
    Cancel();
}

}  // namespace selvarn
