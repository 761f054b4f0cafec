#pragma once

#include <string>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/base/Shared.h"

namespace selvarn {

class BattleActorCtr;
class BattleEffectModel;
class BattleZhenFaCtr;
class DealCardPower;
class JsonCardModel;

/// Makes the handlers of powers, and joins their texts. Outside a battle there is no side.
class DealCardPowerFactroy {
public:
    DealCardPowerFactroy() = delete;

    /// A new handler; none for an unknown power.
    static Shared<DealCardPower> GetDeal(int effectType);

    /// The lines of a card's text. `formation` is the live one that the card has laid, if any.
    static std::vector<std::string> GetDescInfo(const Shared<JsonCardModel>& card, const Ref<BattleActorCtr>& side,
                                                const Shared<BattleZhenFaCtr>& formation);
    /// The explanations of a card's keywords.
    static std::vector<std::string> GetExplainInfo(const Shared<JsonCardModel>& card, const Ref<BattleActorCtr>& side);
    static std::string GetBattleEffectModelDesc(const Ref<BattleActorCtr>& side,
                                                const Shared<BattleEffectModel>& power);
    static std::string GetBattleEffectExplainInfo(const Ref<BattleActorCtr>& side,
                                                  const Shared<BattleEffectModel>& power);

    /// The lines as a card's face shows them.
    static std::string TranConToDesc(const std::vector<std::string>& lines);
    /// The low blank line between the paragraphs of a card's text.
    static std::string GetParagraphBreak();
};

}  // namespace selvarn
