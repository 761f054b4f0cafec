#pragma once

#include "client/battle/actors/BattleActorModel.h"
#include "engine/base/lifetime/Ref.h"

namespace selvarn {

class BattleActorCtr;
class BattleEffectModel;

/// How powers, skills and sets find the cards of a hand that they act on.
class HandPicker {
public:
    HandPicker() = delete;

    /// All that the power's variable names, frozen ones too; none when it names no cards.
    static CardList Find(const Ref<BattleActorCtr>& side, const BattleEffectModel& power,
                         const Shared<JsonCardModel>& except);
    /// Up to `count` different ones, at random.
    static CardList Pick(const CardList& cards, int count);
    /// There must be one.
    static Shared<JsonCardModel> PickOne(const CardList& cards);

    /// One after the other, passing over those that have left the hand in answer to an earlier one.
    static void Discard(const Ref<BattleActorCtr>& side, const CardList& cards);
};

}  // namespace selvarn
