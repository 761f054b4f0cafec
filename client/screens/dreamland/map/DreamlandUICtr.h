#pragma once

#include <string>
#include <vector>

#include "client/ui/Child.h"
#include "client/ui/panels/KUIPanel.h"
#include "engine/base/Enum.h"
#include "engine/tween/Ease.h"

namespace selvarn {

class DreamConMapUICtr;
class KSkelNormalCtr;
class KSkelPeopleCtr;
class TplDreamland;

/// What stands on a point of the stage. `BB` is a summon.
SELVARN_ENUM(ePointType, None = 0, People = 1, BB = 2);

/// The stage: the window behind everything else of a run, with the dreamland's scenery, the team on the left and an
/// event's figures on the right. The team walks on the spot while the scenery and those figures come towards it.
///
/// It owns the figures on the right, until `FinshMapEvent`. All points that it gives are points of the world.
class DreamlandUICtr : public KUIPanel {
public:
    void Init() override;

    /// Shows that dreamland's scenery, whose bundle must be loaded. The scenery is kept until another is asked for.
    void InitMapInfo(const Shared<TplDreamland>& dreamland);

    // The coming event's figures, which wait beyond the right edge. `isRight` goes to their `SetDir`.

    void SetGoSprites(std::vector<Ref<KSkelPeopleCtr>> anims, bool isRight);
    void SetGoSprite(const Ref<KSkelPeopleCtr>& anim, bool isRight);
    void SetGoSprite(const Ref<KSkelNormalCtr>& anim, bool isRight);
    /// Puts a figure, which stays the caller's, on the first summon point of the right side.
    void SetPeopleInfo(const Ref<KSkelNormalCtr>& people) const;
    /// Whether the coming walk ends in a battle.
    void SetIsFighting(bool fighting);

    /// The walk, which also sets the game's speed. Without figures `finish` runs inside the call.
    void StartMove(Action<> finish);
    /// Slides the whole stage to the left, to make room for an event's screen.
    void DoMoveInfo(Action<> finish);
    /// Moves every child but the first that far to the left.
    void MoveInfo(float x);
    /// Clears the right side, and undoes the slide and the speed.
    void FinshMapEvent();

    /// Where that figure of the right side ends its walk, or else starts it.
    Vec2 GetPosPoint(int index, bool start) const;
    /// The place of figure `index` out of `maxCount` on a side.
    Vec2 GetPos(ePointType type, int index, int maxCount, bool isLeft) const;
    /// Where a rescued companion is shown.
    Vec2 GetSaveHuoBan() const;
    std::vector<Ref<KSkelPeopleCtr>> GetRightSkelCtr() const;
    /// The parent of all figures on the stage.
    Ref<Node> GetSkelParent() const;

private:
    /// The right side's figures, of either kind, that are still there.
    std::vector<Ref<Node>> GetWalkers() const;
    void MoveFinsh(Action<> finish);
    void ReturnToOrigin();

    Child<Node> LeftPeople1{this, "Left1"};
    Child<Node> LeftPeople2{this, "Left2"};
    Child<Node> LeftPeople3{this, "Left3"};
    Child<Node> leftBB1{this, "BBLeft1"};
    Child<Node> leftBB2{this, "BBLeft2"};
    Child<Node> leftBB3{this, "BBLeft3"};
    Child<Node> rightBB1{this, "BBRight1"};
    Child<Node> rightBB2{this, "BBRight2"};
    Child<Node> rightBB3{this, "BBRight3"};
    // An event has either these or that.
    std::vector<Ref<KSkelPeopleCtr>> skelAnim;
    Ref<KSkelNormalCtr> normalAnim;
    Child<Node> traEndPoint{this, "endMove"};
    /// How far to the right of its place a figure starts.
    int lengh = 1115;
    /// The local place of the first figure on the right.
    Vec2 posOld;

    Ref<DreamConMapUICtr> mapCtr;
    /// The name of the scenery's template.
    std::string preName;

    /// The seconds of the walk.
    float timer = 1;
    bool isFighting = false;
    // The slide: its seconds, the pause before it, and the local x at which it ends.
    float animTimer = 0.5f;
    float waitTimer = 0.1f;
    float moveDistance = -90;
    Ease ease = Ease::OutCubic;
    /// The walk or the slide that is under way.
    Sequence motion;
};

}  // namespace selvarn
