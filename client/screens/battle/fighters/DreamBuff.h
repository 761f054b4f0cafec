#pragma once

#include <vector>

#include "client/battle/triggers/Buff.h"
#include "engine/base/Enum.h"

namespace selvarn {

/// Starvation, the map's affixes, and the rules of the snow peak, the desert, the island and the bamboo grove.
SELVARN_ENUM(eDreamBuffType, None = 0, FoodZero = 1, Affix = 2, HuaShan = 3, DaMo = 4, BingHuoDao = 5, ZhuLin = 6);

/// A state of the run, as an entry of the player's buff bar. It is only an icon and texts: it has no row, no side
/// keeps it, and its rule is carried out elsewhere.
class DreamBuff : public Buff {
public:
    explicit DreamBuff(eDreamBuffType type);

    /// What the side's buff bar shows: for the player the states of the run come first.
    static std::vector<Shared<Buff>> GetBuffAddSpecial(const BattleActorCtr& side, bool haveAffix);

    std::string GetDesc() const override;
    /// Blanks, which keep the next entry clear of the icon.
    std::string GetBuffCountInfo() const override;
    Shared<Sprite> GetIcon() const override;
    /// The icon's whole name.
    std::string GetIconStr() const override;

    eDreamBuffType curType;
};

}  // namespace selvarn
