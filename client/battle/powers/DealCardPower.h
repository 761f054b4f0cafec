#pragma once

#include <string>
#include <vector>

#include "engine/base/Object.h"
#include "engine/base/Ref.h"
#include "engine/base/Shared.h"

namespace selvarn {

class BattleActorCtr;
class BattleEffectModel;
class DealPowerResultModel;
class JsonCardModel;
enum class eCardRightType;

/// Carries out one power of a card, a skill, a summon or a formation.
class DealCardPower : public Object {
public:
    /// Binds it to one of a card's powers. Outside a battle there is no side.
    void Init(const Shared<JsonCardModel>& card, int powerIndex, const Ref<BattleActorCtr>& side);
    /// Binds it to a power that no card carries.
    void Init(const Shared<BattleEffectModel>& power, const Ref<BattleActorCtr>& side);
    void SetReturnResoultModel(const Shared<DealPowerResultModel>& result);

    /// What the card's value panel shows of that kind; -1 for nothing.
    std::vector<int> GetLeftValueInfo(eCardRightType kind);

    std::string getNumDesc();
    /// The word for its target.
    std::string getTargetOpDesc(bool hideSelf);
    /// The word for the side on which its number is measured.
    std::string GetNumTarget();
};

}  // namespace selvarn
