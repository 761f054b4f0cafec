#pragma once

#include <array>

#include "client/ui/Child.h"

namespace selvarn {

class KSkelNormalCtr;
struct AnimationEvent;

/// The opening of a battle: each side's attack meets the other's defence, and what is left of the four numbers shows.
class StartAnimCtr : public KUIBase {
public:
    void Init();
    /// `finish` runs when the clash is over and hidden.
    void StartBattle(Action<> finish);
    void ShowOrHide(bool show);

protected:
    /// The numbers follow their bones.
    void LateUpdate() override;

private:
    /// The player's attack and defence, then the enemy's.
    std::array<Ref<Text>, 4> GetNumbers() const;
    /// Each number swells, changes and settles.
    void UpdateInfo(const std::array<int, 4>& values);
    void CustomEvent(const AnimationEvent& event);
    void SkelAnimFinish();

    Ref<KSkelNormalCtr> skelCtr;
    Child<Text> texLeftAtk{this, "tex5"};
    Child<Text> texLeftDef{this, "tex6"};
    Child<Text> texRightAtk{this, "tex7"};
    Child<Text> texRightDef{this, "tex8"};
    Action<> delFinsh;
};

}  // namespace selvarn
