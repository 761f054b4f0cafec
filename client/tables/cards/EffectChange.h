#pragma once

namespace selvarn {

class BattleEffectModel;

/// What a star or the upgrade does to a card. `TplGeneralCard` has the table of the codes; a summon uses those of the
/// first effect.
struct EffectChange {
    static constexpr int kGrow = 0;
    static constexpr int kSetCost = 1;

    /// The code that replaces the power of effect 1, 2 or 3.
    static int SetPowerCode(int index);

    /// Without its fraction.
    int GetWholeValue() const;
    /// Replaces the field that the code names, if it is a code of effect `index`.
    void Replace(int index, BattleEffectModel& power) const;

    int code = 0;
    float value = 0;
};

}  // namespace selvarn
