#pragma once

#include <string>
#include <vector>

#include "client/tables/cards/BattleEffectModel.h"
#include "engine/base/lifetime/Ref.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class BattleActorCtr;
class DealCardPower;
class JsonCardModel;
enum class eCardRightType;

/// Makes the handlers of powers, and joins their texts. Outside a battle there is no side.
class DealCardPowerFactroy {
public:
    DealCardPowerFactroy() = delete;

    /// A new handler; none for an unknown power.
    static Shared<DealCardPower> GetDeal(int effectType);
    /// A new handler that is bound to a power, for its numbers and texts; none for an unknown power.
    static Shared<DealCardPower> Bind(const Shared<JsonCardModel>& card, int index, const Ref<BattleActorCtr>& side);
    static Shared<DealCardPower> Bind(const Shared<BattleEffectModel>& power, const Ref<BattleActorCtr>& side);

    static std::string GetBattleEffectModelDesc(const Ref<BattleActorCtr>& side,
                                                const Shared<BattleEffectModel>& power);
    static std::string GetBattleEffectExplainInfo(const Ref<BattleActorCtr>& side,
                                                  const Shared<BattleEffectModel>& power);
    /// A line for each of the powers, also where that is empty. Powers of type 0 are left out.
    static std::vector<std::string> GetPowersDescInfo(const PowerList& powers, const Ref<BattleActorCtr>& side);
    /// Those lines as one.
    static std::string GetDescInfoByPowers(const PowerList& powers, const Ref<BattleActorCtr>& side);
    /// The sum of what the powers bring to a value panel.
    static int GetCardLeftInfo(const PowerList& powers, const Ref<BattleActorCtr>& side, eCardRightType kind);

    /// The text with the name of the energy that is paid with in place of the other's.
    static std::string CheckLan(const std::string& text, bool isMp);
    /// The lines as a card's face shows them.
    static std::string TranConToDesc(const std::vector<std::string>& lines);
    /// The low blank line between the paragraphs of a card's text.
    static std::string GetParagraphBreak();
};

}  // namespace selvarn
