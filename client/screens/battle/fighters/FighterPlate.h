#pragma once

#include "client/ui/KUIBase.h"
#include "engine/tween/Tween.h"

namespace selvarn {

class BattleActorCtr;

/// One side's corner of the battle screen: head, name, health, armour, attack and defence. The health that it shows is
/// its own number, which follows the blows as they are seen and so lags behind the rules'.
class FighterPlate : public KUIBase {
public:
    /// Its nodes have "Left" or "Right" in their names.
    void Init(bool isLeft);
    /// For one battle.
    void SetSide(const Ref<BattleActorCtr>& fighter);
    Ref<Node> GetHead() const;

    void SetAtkDef(int attack, int defence);
    void ShowAtkDef(bool show);
    void UpdateArmour();

    /// Takes over the real health, which the next `OpHp` shows.
    void CatchUp();
    /// Moves the shown health, with an animation unless `now`. True when the side is dead and is seen to be.
    bool OpHp(int change, bool now);
    /// Leaves the bars as they are.
    void StopBars();

private:
    /// Seconds: of a change of the whole bar, of the smallest change, and before the second bar follows.
    static constexpr float hpAnimTimer = 1;
    static constexpr float minTimer = 0.1f;
    static constexpr float waitHpTimr = 0.5f;

    /// Takes the bars to `fill`, in place of any animation that is under way.
    void UpdateUserHpProgress(float fill, bool now);
    /// One bar jumps, and the other follows after a pause.
    Routine IeHpAnim(float target);
    void UpdateUserHpNow(float fill);

    Ref<BattleActorCtr> side;
    Ref<Image> imgHead;
    Ref<Text> texName;
    /// The bar, and the paler one behind it that shows what has just been lost or gained.
    Ref<Image> imgHp;
    Ref<Image> imgTrail;
    Ref<Text> texHp;
    Ref<Image> imgExtraHp;
    Ref<Text> texExtraHp;
    Ref<Text> texAtk;
    Ref<Text> texDef;

    int curHp = 0;
    RoutineHandle barRoutine;
    Tween barTween;
};

}  // namespace selvarn
