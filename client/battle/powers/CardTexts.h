#pragma once

#include <string>
#include <vector>

#include "client/tables/CardEnums.h"
#include "client/tables/EffectEnums.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/lifetime/Ref.h"
#include "engine/base/lifetime/Shared.h"

namespace selvarn {

class BattleActorCtr;
class BattleZhenFaCtr;
class DealCardPower;
class JsonCardModel;
class TplCardSummon;

/// What cards, summons and keywords say of themselves on the screen. Outside a battle there is no actor.
class CardTexts {
public:
    CardTexts() = delete;

    /// The row's own text as it is shown. The handler of power 1, 2 or 3 fills in "[num1]", "[target1]" and
    /// "[numTarget1]", and so on; other words in brackets are coloured, and "$" starts a paragraph.
    static std::string GetSpecialDesc(const JsonCardModel& card, const std::vector<Shared<DealCardPower>>& handlers);
    /// The lines of a card's text. `formation` is the live one that the card has laid, if any.
    static std::vector<std::string> GetCardConDesc(const Shared<JsonCardModel>& card, const Ref<BattleActorCtr>& side,
                                                   const Shared<BattleZhenFaCtr>& formation);
    /// Those lines as a card's face shows them.
    static std::string GetCardDesc(const Shared<JsonCardModel>& card, const Ref<BattleActorCtr>& actor);
    /// The explanations of its keywords, and those as one text.
    static std::vector<std::string> GetExplainInfo(const Shared<JsonCardModel>& card, const Ref<BattleActorCtr>& side);
    static std::string GetCardExploreDesc(const Shared<JsonCardModel>& card, const Ref<BattleActorCtr>& actor);
    /// The numbers of its value panel, summed over its powers. Only its own kinds, as they are first met.
    static OrderedMap<eCardRightType, std::vector<int>> GetLeftInfo(const Shared<JsonCardModel>& card,
                                                                    const Ref<BattleActorCtr>& actor);

    // Summons.

    /// The number of its effect.
    static std::string GetNum(const Shared<TplCardSummon>& row, const Ref<BattleActorCtr>& actor, bool upgraded);
    static std::vector<std::string> GetDescInfo(const Shared<TplCardSummon>& row, const Ref<BattleActorCtr>& actor,
                                                int star, bool upgraded);
    /// The explanations of its keywords.
    static std::vector<std::string> GetExplainInfo(const Shared<TplCardSummon>& row, const Ref<BattleActorCtr>& actor,
                                                   bool upgraded);

    /// A keyword, and for most what it means.
    static std::string TranInfoToStr(eCardSpecialPower power);
};

}  // namespace selvarn
