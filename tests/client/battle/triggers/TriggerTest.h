/*
 * Gives battle tests three simple cards with known numbers and a way to put a buff with chosen
 * numbers on either side. The constructor adds the cards, so derived fixtures can name them in a
 * hand or pool right away.
 */
#pragma once

#include "client/battle/CardModel.h"
#include "client/battle/triggers/BACTriggerCtr.h"
#include "client/battle/triggers/Buff.h"
#include "client/battle/triggers/BuffTool.h"
#include "client/tables/cards/TplBuff.h"
#include "tests/client/battle/support/BattleTest.h"

namespace selvarn {

/// A battle with a few plain cards, and buffs made to measure.
class TriggerTest : public BattleTest {
protected:
    /// 10 damage, for 1 rage.
    static constexpr int kHit = 9001;
    /// 5 armour.
    static constexpr int kGuard = 9002;
    /// Takes all buffs off its player.
    static constexpr int kCleanse = 9003;

    // Give copies these numbers into a buff row. Tests set the leading ones and leave the rest at
    // their defaults: {27, 1} is type 27 with one stack.
    struct BuffRow {
        int type = 0;
        int stack = 1;
        int round = -1;
        float value1 = 0;
        float value2 = 0;
    };

    TriggerTest() {
        AddCard(kHit, R"("effect1": 16, "target1": 2, "num1": 10)", R"("ap": 1, "faction": 101)");
        AddCard(kGuard, R"("effect1": 7, "target1": 1, "num1": 5)", R"("faction": 101)");
        AddCard(kCleanse, R"("effect1": 50, "target1": 1)");
    }

    // Builds a new row for each call, so the buff tables stay untouched.
    static void Give(BattleActorCtr& side, const BuffRow& numbers) {
        const auto row = MakeShared<TplBuff>();
        row->type = numbers.type;
        row->stack = numbers.stack;
        row->round = numbers.round;
        row->value1 = numbers.value1;
        row->value2 = numbers.value2;
        BuffTool::AddBuff(row, side.IsUser());
    }

    static int Discards() { return Left().Cards().GetPoolCardCount(eCardPoolType::Giveup); }
};

}  // namespace selvarn
