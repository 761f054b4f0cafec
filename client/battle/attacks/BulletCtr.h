#pragma once

#include <string>

#include "client/assets/figures/AnimEnums.h"
#include "client/ui/KUIBase.h"
#include "engine/tween/Tween.h"

namespace selvarn {

class ActorAttackInfo;
class KSkelPeopleCtr;
class KTexsCtr;
enum class eHeroSubFaction;

/// A pooled projectile that carries one hit of an attack to the other side's front figure. A blow at close quarters
/// arrives at once, and so does a buff's, which makes nobody flinch.
class BulletCtr : public KUIBase {
public:
    using HitHandler = Action<Shared<ActorAttackInfo>, int, int>;

    /// Makes their pool, unless it is there.
    static void AddPool();
    /// Sends one hit of an attack on its way.
    static void SpawnBullet(const Ref<KSkelPeopleCtr>& attacker, Shared<ActorAttackInfo> attack, int hitCount,
                            int hitIndex, HitHandler onHit);

    /// Starts at the attacker's bone "dandao". On arrival it calls `onHit` and goes back to its pool.
    void Init(const Ref<KSkelPeopleCtr>& attacker, Shared<ActorAttackInfo> attack, int hitCount, int hitIndex,
              HitHandler onHit);
    /// Goes back to its pool, and reports nothing.
    void Cancel();

private:
    void Move(int range, bool skill);
    /// Types 0 and 1 are the sprite `name`; any other is the frames `name` + "1", "2" and so on.
    void ShowBullet(int type, const std::string& name);
    void PlayAttackedStart(bool ranged);
    void PlayAttackedEnd(bool ranged);
    /// How hard the hit shakes the screen.
    static int GetSharkPower(bool ranged);
    eHeroSubFaction GetHitStyle() const;
    void FinshInfo();

    int comboCount = 0;
    int comboIndex = 0;
    HitHandler delAttack;
    Ref<Image> imgInfo;
    Ref<KTexsCtr> frames;
    Ref<KSkelPeopleCtr> self;
    Ref<KSkelPeopleCtr> other;
    eAnimState state = eAnimState::None;
    Shared<ActorAttackInfo> info;
    Tween flight;
};

}  // namespace selvarn
