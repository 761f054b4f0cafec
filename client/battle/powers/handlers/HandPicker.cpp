/*
 * Turns a power's variable into the hand cards it may touch, narrows them to a random few and
 * discards a given list. Nothing is kept between calls: callers carry the list from one step to
 * the next.
 */
#include "client/battle/powers/handlers/HandPicker.h"

#include <algorithm>

#include "client/battle/actors/BattleActorCtr.h"
#include "client/battle/actors/SideCards.h"
#include "client/core/tools/KTool.h"
#include "client/tables/cards/BattleEffectModel.h"

namespace selvarn {

CardList HandPicker::Find(const Ref<BattleActorCtr>& side, const BattleEffectModel& power,
                          const Shared<JsonCardModel>& except) {
    const eVariType variable = power.GetVariType(false);
    if (variable == eVariType::CardType)
        return side->Cards().GetHandsCardByTypeUnLess(power.VariValue, SideCards::kNoLimit, except, Frozen::Include);
    if (variable == eVariType::CardId)
        return side->Cards().GetHandsCardByIdUnLess(power.VariValue, SideCards::kNoLimit, except, Frozen::Include);
    return {};
}

CardList HandPicker::Pick(const CardList& cards, int count) {
    const int size = static_cast<int>(cards.size());
    CardList picked;
    // Capped at the number of cards, so a count of 5 against a hand of 3 asks for 3 indexes and an
    // empty list asks for none.
    for (const int index : KTool::RangeIntMore(size, std::min(size, count))) picked.push_back(cards[index]);
    return picked;
}

Shared<JsonCardModel> HandPicker::PickOne(const CardList& cards) {
    // An empty list has no card for `at` to return, so callers check first.
    return cards.at(KTool::RangeInt(static_cast<int>(cards.size())));
}

void HandPicker::Discard(const Ref<BattleActorCtr>& side, const CardList& cards) {
    for (const auto& card : cards) side->Cards().GiveUpCard(card);
}

}  // namespace selvarn
