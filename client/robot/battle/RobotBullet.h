#pragma once

#include <vector>

#include "client/ui/KUIBase.h"

namespace selvarn {

class JsonActionModel;
class KTexsCtr;
class RobotMiddleInfoUICtr;
class Sprite;

/// One hit of the wild beast on its way.
class RobotBulletHelp : public Object {
public:
    RobotBulletHelp(int index, int count, Ref<RobotMiddleInfoUICtr> shooter, Shared<JsonActionModel> shown);

    void SetSprites(std::vector<Shared<Sprite>> frames);
    Ref<RobotMiddleInfoUICtr> GetOther() const;

    /// From 1 to `comboCount`.
    int comboIndex;
    int comboCount;
    std::vector<Shared<Sprite>> infos;
    Ref<RobotMiddleInfoUICtr> now;
    /// The action that it belongs to, which may be over before it lands.
    Shared<JsonActionModel> action;
};

/// The pooled projectile that carries it to the other machine.
class RobotBullet : public KUIBase {
public:
    using Callback = Action<Shared<RobotBulletHelp>>;

    /// Makes their pool, unless it is there.
    static void AddPool();
    static Ref<RobotBullet> Spawn(const Ref<Node>& parent);

    /// From the shooter's bone "dandao" to where the target stands now. It goes back to its pool when it arrives.
    void StartMove(Shared<RobotBulletHelp> flight, Callback arrived);

private:
    void Init();
    void BulletMoveFinsh();

    Shared<RobotBulletHelp> help;
    Callback del;
    Ref<KTexsCtr> texCtr;
};

}  // namespace selvarn
