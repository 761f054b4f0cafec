/*
 * Flies a pooled, animated sprite in a straight line from the shooter's figure to the other
 * machine and reports the hit when it lands. RobotBulletHelp carries the hit's number, frames and
 * action through the flight, and the callback gets it back on arrival. A caller spawns a bullet
 * first and then calls StartMove, which sets up the sprite player on first use.
 */
#include "client/robot/battle/RobotBullet.h"

#include "client/assets/KLoad.h"
#include "client/assets/figures/KSkelNormalCtr.h"
#include "client/assets/figures/KTexsCtr.h"
#include "client/assets/pools/KPoolName.h"
#include "client/assets/pools/KPoolSingleton.h"
#include "client/robot/battle/RobotBattlingMng.h"
#include "client/robot/battle/RobotMiddleInfoUICtr.h"
#include "client/robot/battle/RobotReplayEnums.h"
#include "engine/render/Image.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/tween/Tweens.h"

namespace selvarn {
namespace {

/// World units a second.
constexpr float bulletMoveSpeed = 500;

}  // namespace

RobotBulletHelp::RobotBulletHelp(int index, int count, Ref<RobotMiddleInfoUICtr> shooter, Shared<JsonActionModel> shown)
    : comboIndex(index), comboCount(count), now(std::move(shooter)), action(std::move(shown)) {}

void RobotBulletHelp::SetSprites(std::vector<Shared<Sprite>> frames) { infos = std::move(frames); }

Ref<RobotMiddleInfoUICtr> RobotBulletHelp::GetOther() const { return now->GetOther(); }

SELVARN_COMPONENT(RobotBullet);

void RobotBullet::AddPool() {
    KPoolSingleton& pools = KPoolSingleton::Instance();
    if (pools.HaveSpawnPool(KPoolName::robotBullet)) return;
    pools.AddSpawnPool(KPoolName::robotBullet,
                       KLoad::LoadGo(eABType::RobotPrefab, std::string(KPoolName::robotBullet)));
}

Ref<RobotBullet> RobotBullet::Spawn(const Ref<Node>& parent) {
    AddPool();
    const Ref<Node> bullet = KPoolSingleton::Instance().SpawnGo(KPoolName::robotBullet);
    bullet->SetParent(parent);
    return bullet->GetComponent<RobotBullet>();
}

// The player stays on the node when the bullet goes back to its pool, so a reused bullet returns
// here at once instead of adding a second one.
void RobotBullet::Init() {
    if (texCtr) return;
    texCtr = GetNode()->AddComponent<KTexsCtr>()->SetSave();
    texCtr->SetImage(GetNode()->GetComponent<Image>());
    texCtr->SetLoop(true);
}

void RobotBullet::StartMove(Shared<RobotBulletHelp> flight, Callback arrived) {
    help = std::move(flight);
    del = std::move(arrived);
    Init();
    texCtr->SetTimer(RobotBattlingMng::GetRealTime(RobotTime::BulletFrame));
    texCtr->ShowOrHide(false);
    texCtr->PlayAnim(help->infos);

    const Ref<Node> myTra = GetNode();
    const Ref<KSkelNormalCtr> shooter = help->now->GetMainPeople();
    myTra->SetParent(shooter->GetNode(), Keep::World);
    myTra->SetLocalPosition(shooter->GetBonePos("dandao"));
    // The target point is read once, so the flight doesn't follow a machine that walks on. A
    // distance of 250 gives 250 / 500 = 0.5 seconds, before TranToRealTime converts it.
    const Vec2 target = help->GetOther()->GetHitPoint()->GetWorldPosition();
    const float seconds = glm::distance(target, myTra->GetWorldPosition()) / bulletMoveSpeed;
    Tweens::MoveWorld(myTra, target, RobotBattlingMng::TranToRealTime(seconds))
        .SetEase(Ease::Linear)
        .OnComplete({this, &RobotBullet::BulletMoveFinsh});
}

void RobotBullet::BulletMoveFinsh() {
    // The player has left the battle.
    if (!GetNode()->IsActiveInHierarchy()) return;
    // The hit is reported while the bullet is still out of the pool, so a shot fired from within
    // the callback can't be given this same node.
    del(help);
    KPoolSingleton::Instance().DisSpawnGo(KPoolName::robotBullet, GetNode());
}

}  // namespace selvarn
