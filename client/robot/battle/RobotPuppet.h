#pragma once

#include "client/ui/KUIBase.h"

namespace selvarn {

class KSkelNormalCtr;

/// The place of a puppet beside a machine, and the puppet that stands there, if any. Each side of the battle has one.
class RobotPuppet : public KUIBase {
public:
    /// Plants a puppet.
    void InsPetCtr();
    /// Until it is planted again.
    void Hide();
    /// Follows the replay's speed.
    void UpdateTimerScale();
    /// Lets it strike. Gives the seconds that this takes, with or without a puppet.
    float PlayKuiLeiSkill();
    /// Hands it over to the other machine, in place of that one's own.
    void MoveKuiLei(const Ref<RobotPuppet>& other);

private:
    void SetKuiLei(Ref<KSkelNormalCtr> body, Ref<KSkelNormalCtr> effect);

    Ref<KSkelNormalCtr> petCtr;
    Ref<KSkelNormalCtr> petAnimCtr;
};

}  // namespace selvarn
