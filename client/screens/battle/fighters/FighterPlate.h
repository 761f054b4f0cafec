#pragma once

#include "engine/base/lifetime/Ref.h"

namespace selvarn {

class BattleActorCtr;
class Image;
class Text;

/// One side's corner of the battle screen, so that one piece of code serves both. The nodes are the screen's, which
/// gathers them anew for each use.
struct FighterPlate {
    /// The head and the name. A player who has chosen no portrait has that of his leader.
    void ShowSide(const Ref<BattleActorCtr>& side) const;
    void SetAtkDef(int attack, int defence) const;
    void ShowAtkDef(bool show) const;
    /// Hidden while there is none.
    void SetArmour(int armour) const;
    void SetHpText(int curHp, int maxHp) const;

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
};

}  // namespace selvarn
