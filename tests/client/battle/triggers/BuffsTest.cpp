/*
 * Checks how the buffs of a side merge, are spent, age with the rounds and act on plays, and how
 * the marks of TriggerInfo keep a reaction from repeating. A test begins a battle with Start, adds
 * buffs with Give or BuffTool, and moves it on with Play and EndRound. Many results are compared
 * through Bar, which writes the player's whole list as one string. In the rows, the type is
 * followed by stacks, rounds and values, and -1 stands for stacks or rounds without limit.
 */
#include "client/battle/triggers/TriggerInfo.h"
#include "client/screens/battle/fighters/DreamBuff.h"
#include "client/ui/messages/KHudTextMng.h"
#include "engine/base/Strings.h"
#include "tests/client/battle/triggers/TriggerTest.h"
#include "tests/support/TestLog.h"

namespace selvarn {
namespace {

using Side = BattleActorCtr;

class BuffsTest : public TriggerTest {
protected:
    /// The stacks, rounds and count text of each of the player's buffs: "3/-1 30%, 1/2 ".
    static std::string Bar() {
        std::string bar;
        for (const auto& buff : Left().Buffs().GetBuffs(SideBuffs::kAnyBuff)) {
            if (!bar.empty()) bar += ", ";
            // Peek reads without spending, so a test can call Bar at any point and leave the buffs
            // as they are.
            bar += fmt::format("{}/{} {}", buff->GetStack(BuffUse::Peek), buff->GetRound(), buff->GetBuffCountInfo());
        }
        return bar;
    }
};

TEST(TriggerInfoTest, AMarkStopsOnlyItsOwnReaction) {
    EXPECT_TRUE(TriggerInfo::HaveTrigger({}, TriggerInfo::kSuit, 33));
    // A mark is a pair of kind and number: 34 of the same kind and 33 of another kind both stay
    // free.
    const TriggerChain chain = TriggerInfo::Mark({}, TriggerInfo::kSuit, 33);
    EXPECT_FALSE(TriggerInfo::HaveTrigger(chain, TriggerInfo::kSuit, 33));
    EXPECT_TRUE(TriggerInfo::HaveTrigger(chain, TriggerInfo::kSuit, 34));
    EXPECT_TRUE(TriggerInfo::HaveTrigger(chain, TriggerInfo::kFormation, 33));
}

TEST_F(BuffsTest, ASecondBuffOfATypeMergesByTheRuleOfThatType) {
    // What has to match for a merge depends on the type. Type 9 adds stacks, 3 + 3 = 6, if the
    // rounds agree, and otherwise keeps two buffs. Type 7 adds rounds, 1 + 2 = 3, if the value
    // agrees. Type 2 adds values, 1 + 1.5 = 2.5, and keeps the first one's rounds, while type 15
    // adds values and keeps the first one's stacks.
    const struct {
        BuffRow first, second;
        const char* bar;
    } cases[] = {
        {{9, 3, 2}, {9, 3, 2}, "6/2 6"},
        {{9, 3, 2}, {9, 4, 3}, "3/2 3, 4/3 4"},
        {{9, 999998}, {9, 2147483647}, "999999/-1 999999"},
        {{8, -1}, {8, -1}, "-1/-1 -1, -1/-1 -1"},
        {{8, 0}, {28, 1}, ""},
        {{1, 2}, {1, 1}, "3/-1 30%"},
        {{1, 2}, {1, -1}, "-1/-1 100%"},
        {{2, -1, 2, 1}, {2, -1, 5, 1.5f}, "-1/2 2.5"},
        {{3, -1, 2}, {3, -1, 5}, "-1/2 "},
        {{4, 1, 2, 3, 0.25f}, {4, 4, 2, 3, 0.25f}, "5/2 125%"},
        {{4, 1, 2, 3, 0.25f}, {4, 2, 2, 2, 0.25f}, "1/2 25%, 2/2 50%"},
        {{5, -1, 1, 3}, {5, -1, 2, 3}, "-1/3 "},
        {{6, 1, 2, 3, 0.25f}, {6, 4, 2, 3, 0.25f}, "5/2 100%"},
        {{6, 1, 2, 3, 0.25f}, {6, 1, 1, 3, 0.25f}, "1/2 25%, 1/1 25%"},
        {{7, -1, 1, 0.25f}, {7, -1, 2, 0.25f}, "-1/3 25%"},
        {{7, -1, 1, 0.25f}, {7, -1, -1, 0.25f}, "-1/-1 25%"},
        {{7, -1, 1, 0.25f}, {7, -1, 1, 0.5f}, "-1/1 25%, -1/1 50%"},
        {{10, 10, -1, 0.05f}, {10, 20, -1, 0.05f}, "30/-1 100%"},
        {{11, 10, -1, 0.05f}, {11, 10, -1, 0.05f}, "20/-1 50%"},
        {{12, 1, 1, 2}, {13, 1, 1, 1}, "1/1 +2, 1/1 -1"},
        {{14, 1, 1, 0.25f}, {14, 2, 1, 0.25f}, "3/1 75%"},
        {{15, 2, 1, 2}, {15, 5, 1, 3}, "2/1 5"},
        {{18, -1, 1, 2}, {18, -1, 4, 3}, "-1/1 +5"},
        {{23, -1, 1}, {23, -1, 2}, "-1/3 "},
        {{25, -1, 1}, {25, -1, 2}, "-1/3 3"},
        {{25, -1, 1}, {25, -1, -1}, "-1/-1 -1"},
    };
    // The edges: stacks stop at 999999 even where the plain sum would overflow an int; an endless
    // count absorbs a finite one, so 2 and -1 give -1, not 1; and a row with 0 stacks or of type
    // 28 leaves no buff. The shown share can have its own ceiling: 5 x 0.25 reads 125% for type 4
    // but 100% for type 6.
    for (const auto& [first, second, bar] : cases) {
        Start();
        Give(Left(), first);
        Give(Left(), second);
        EXPECT_EQ(Bar(), bar) << "type " << first.type;
    }
}

TEST_F(BuffsTest, OnlyAUseSpendsStacksAndALaterHitSeesTheValueOfTheFirst) {
    // Type 14 shows the rule: two stacks of 0.25 give 0.5, the use takes one, and a later hit
    // still gets 0.5, where the remaining stack alone would give 0.25. Type 4 spends nothing, and
    // the same reading then comes to three stacks, 0.75.
    const struct {
        BuffRow row;
        float value;
        int stacksLeft;
        float laterHit;
    } cases[] = {
        {{1, 25}, 2.5f, 25, 2.5f},
        {{3, 2}, 2, 1, 2},
        {{3, -1, 4}, 4, -1, 4},
        {{4, 2, 1, 1, 0.25f}, 0.5f, 2, 0.75f},
        {{6, 9, 1, 1, 0.25f}, 1, 9, 1},
        {{7, -1, 1, 8}, 8, -1, 8},
        {{8, 2}, 1, 1, 1},
        {{10, 3, -1, 0.25f}, 0.75f, 2, 0.75f},
        {{10, -1, 2, 0.25f}, 0, -1, 0},
        {{11, 3, -1, 0.25f}, 0.5f, 2, 0.5f},
        {{14, 2, 1, 0.25f}, 0.5f, 1, 0.5f},
        {{24, -1, 1, 0.5f}, 0.5f, -1, 0.5f},
        {{25, 1}, 1, 0, 0},
    };
    for (const auto& [row, value, stacksLeft, laterHit] : cases) {
        SCOPED_TRACE(row.type);
        Start();
        Give(Left(), row);
        EXPECT_FLOAT_EQ(Left().Buffs().GetBuffNowValue(row.type, BuffUse::Peek), value);
        // The order of the three reads matters: this one proves that the Peek before it took
        // nothing, and UsedAlready only has its meaning after a Use.
        EXPECT_FLOAT_EQ(Left().Buffs().GetBuffNowValue(row.type, BuffUse::Use), value);
        EXPECT_FLOAT_EQ(Left().Buffs().GetBuffNowValue(row.type, BuffUse::UsedAlready), laterHit);
        EXPECT_EQ(Left().Buffs().GetBuffStack(row.type), stacksLeft);
    }
}

TEST_F(BuffsTest, StacksStayWithinTheirBoundsAndNeverReachTheTable) {
    Start();
    BuffTool::AddBuffPower(TplBuff::Drug, true, 3);
    const Shared<Buff> poison = Left().Buffs().GetBuffs(TplBuff::drugType).at(0);
    poison->StackAddScale(0.5f);
    // 3 + 1.5 is 4.5, which is rounded up; cutting off the fraction would give 4.
    EXPECT_EQ(poison->GetStack(BuffUse::Peek), 5);
    // The product is far outside the range of an int, so it has to be limited before it is
    // converted.
    poison->StackAddScale(1e12f);
    EXPECT_EQ(poison->GetStack(BuffUse::Peek), Buff::MaxStack);
    // The buff was given 3 stacks and then scaled, but the table row serves later buffs too and
    // must keep its own 1.
    EXPECT_EQ(TplBuff::GetTpl(TplBuff::Drug)->stack, 1);
    // Asking for more than there is takes what is there and succeeds; the second call finds
    // nothing.
    EXPECT_TRUE(Left().Buffs().RemoveBuffByType(TplBuff::drugType, Buff::MaxStack + 5));
    EXPECT_FALSE(Left().Buffs().RemoveBuffByType(TplBuff::drugType, 1));

    Give(Left(), {1, 25});
    // 25 stacks are a chance of 250%. The dodge succeeds and takes the 10 stacks that make up
    // 100%.
    EXPECT_TRUE(Left().CheckDodge());
    EXPECT_EQ(Bar(), "15/-1 150%");
    Left().Buffs().ClearBuffInfo();

    Give(Left(), {1, -1});
    const Shared<Buff> endless = Left().Buffs().GetBuffs(1).at(0);
    endless->AddStack(4);
    endless->StackAddScale(1);
    EXPECT_TRUE(Left().CheckDodge());
    // Endless stacks are no number to count with: adding 4 to -1 must not turn it into 3, and the
    // dodge takes none.
    EXPECT_EQ(Bar(), "-1/-1 100%");

    BuffTool::AddBuff(77, true);
    EXPECT_TRUE(TestLog::TakeError("找不到buff: 77"));
}

TEST_F(BuffsTest, DebuffsAgeAtTheEndOfTheirBearersRoundAndOthersAtItsStart) {
    Start({.hp = 50, .maxHp = 100, .ap = 3});
    Give(Left(), {2, -1, 3, 3});
    Give(Left(), {15, 5, 1, 4.5f});
    Give(Left(), {16, 1, -1, 2});
    Give(Left(), {17, 2, -1, 6});
    Give(Right(), {9, 1, 1});
    Give(Right(), {8, 1, 2});

    EndRound();
    EXPECT_EQ(Left().Damage().GetAtk(false), 3);
    // The 4.5 of type 15 heals 4, without its fraction.
    EXPECT_EQ(Left().Health().GetCurHp(), 54);
    EXPECT_EQ(Left().Energy().GetLan(), 5);
    EXPECT_EQ(Left().Health().GetExtraHp(), 6);
    // Types 15 and 16 have run out. Type 2 has gone from 3 rounds to 2, and type 17 has spent one
    // of its two stacks on the 6 armour.
    EXPECT_EQ(Bar(), "-1/2 3, 1/-1 6");
    EXPECT_FALSE(Right().Buffs().IsHaveBuff(9));
    // The enemy's round has passed in between: its start took one of the two rounds here, and its
    // end took the only round of the type 9 buff.
    EXPECT_EQ(Right().Buffs().GetBuffs(8).at(0)->GetRound(), 1);

    EndRound();
    // The attack grows by the buff's 3 with each round that begins, and falls to 0 as a whole once
    // the buff is gone.
    EXPECT_EQ(Left().Damage().GetAtk(false), 6);
    EndRound();
    EXPECT_EQ(Left().Damage().GetAtk(false), 0);
    EXPECT_EQ(Bar(), "");

    // The battle's very first round start takes no round.
    Start({.buffs = {1800}});
    EXPECT_EQ(Left().Buffs().GetBuffs(18).at(0)->GetRound(), TplBuff::GetTpl(1800)->round);
}

TEST_F(BuffsTest, PoisonTicksAtEachCardAndWeakensWithEachTick) {
    Start({.hand = {kHit}});
    Give(Left(), {9, 4, -1, 2});
    Play(kHit);
    EXPECT_EQ(Left().Health().GetCurHp(), 100 - 8);
    // The card's tick dealt 4 x 2 = 8 and left three stacks. Five more ticks are asked for, but
    // three use up the rest: 6, 4 and 2.
    Left().Buffs().DealDrugBuff(5, nullptr);
    EXPECT_EQ(Left().Health().GetCurHp(), 92 - (6 + 4 + 2));
    EXPECT_EQ(Bar(), "");
}

TEST_F(BuffsTest, ABuffThatGrantsAConditionIsSpentOnlyByItsBearersPowersWithThatCondition) {
    using enum eTriggerCondition;
    for (const auto& [type, condition] : {std::pair{19, Rolling}, {20, Violent}, {21, ShunDown}, {22, Chase}}) {
        SCOPED_TRACE(type);
        const int card = 9100 + type;
        AddCard(card, fmt::format(R"("effect1": 16, "target1": 2, "num1": 7, "trigger1": {})", ToInt(condition)));
        Start({.hand = {card, card, kGuard, kGuard, kGuard, kGuard}});
        Give(Left(), {type, 1});
        Give(Right(), {type, 1});
        Play(kGuard);
        Play(card);
        // The first of these cards spent the only stack and dealt 7. This one no longer meets its
        // condition and deals nothing, so the enemy stays at 93.
        Play(card);
        EXPECT_EQ(Right().Health().GetCurHp(), 93);
        EXPECT_FALSE(Left().Buffs().IsHaveBuff(type));
        EXPECT_TRUE(Right().Buffs().IsHaveBuff(type));
    }
}

TEST_F(BuffsTest, MarksAreUndoneWhenTheBuffRunsOutButNotByCleansing) {
    for (const bool cleansed : {false, true}) {
        Start({.hand = {kGuard, kCleanse}, .pool = {kHit}});
        Give(Left(), {23, 1});
        Give(Left(), {27, 1});
        // The card is drawn while the buffs are active, so the marks must reach later arrivals as
        // well as the cards already in hand.
        Left().Cards().AddHandCardByCount(1);
        if (cleansed) Play(kCleanse);
        // After a cleansing there is no buff left to run out, so nothing undoes the marks and they
        // stay.
        Left().Buffs().RemoveBuffByType(23, 1);
        Left().Buffs().RemoveBuffByType(27, 1);

        EXPECT_EQ(Bar(), "");
        EXPECT_EQ(InHand(kGuard)->HaveBattleSpeicalEffect(eCardSpeicalType::IsAllType), cleansed);
        EXPECT_EQ(InHand(kHit)->HaveBattleSpeicalEffect(eCardSpeicalType::IsAllType), cleansed);
        EXPECT_EQ(Left().HaveSpecialEffect(eBattleSpecialType::IsRemoveType), cleansed);
    }
}

TEST_F(BuffsTest, AnEchoPlaysOneFreeCopyThatThenLeavesTheBattle) {
    Start({.hand = {kHit}});
    Give(Left(), {26, 2});
    Play(kHit);
    // Two hits of 10, one of them from the copy, while the energy is paid once and the copy is in
    // no pile afterwards.
    EXPECT_EQ(Right().Health().GetCurHp(), 80);
    EXPECT_EQ(Left().Energy().GetLan(), 9);
    EXPECT_EQ(Left().Cards().GetAllCardsCount(), 1);
    EXPECT_EQ(Bar(), "1/-1 1");
}

TEST_F(BuffsTest, BuffsThatAreCleansedInTheMiddleOfAPassAreNotVisited) {
    Start({.hand = {kCleanse}});
    Give(Left(), {26, 2, 1});
    // The differing rounds keep this a second buff beside the first, so there is still one to
    // visit when the copy cleanses both.
    Give(Left(), {26, 2, 2});
    Play(kCleanse);
    // The card and the first buff's copy. The second buff has heard only of the copy, which is never copied.
    EXPECT_EQ(screen->plays.size(), 2u);

    // Its only stack is spent as it gives the armour, so this buff leaves the list during the very
    // pass that visits it.
    Give(Left(), {17, 1, -1, 4});
    EndRound();
    EXPECT_EQ(Left().Health().GetExtraHp(), 4);
    EXPECT_EQ(Bar(), "");
}

TEST_F(BuffsTest, TheLastChangeOfDamageKindWins) {
    Start();
    EXPECT_EQ(Left().Buffs().GetHurtChangeBuff(BuffUse::Peek), eHurtType::None);
    Give(Left(), {5, 1, 1, 3});
    Give(Left(), {5, 1, 2, 2});
    EXPECT_EQ(Left().Buffs().GetHurtChangeBuff(BuffUse::Use), eHurtType::Ice);
    // The first buff still stands at the front; the later one decides without replacing it.
    EXPECT_EQ(Left().Buffs().GetBuffs(5).at(0)->GetIconStr(), "5_Fire");
}

TEST_F(BuffsTest, TheTooltipSaysHowABuffWearsOff) {
    const std::pair<BuffRow, const char*> cases[] = {
        {{9, 1, 2}, "(每触发1次减1层；剩余:2回合)"},
        {{9, 1}, "(每触发1次减1层)"},
        {{18, -1, 3}, "(剩余:3回合)"},
        {{1, 1}, ""},
    };
    for (const auto& [row, note] : cases) {
        Start();
        Give(Left(), row);
        const Shared<Buff> buff = Left().Buffs().GetBuffs(row.type).at(0);
        // The note follows the row's own text and names only what applies: no remaining rounds if
        // they are endless, and no loss of stacks for a type that does not wear off that way.
        EXPECT_EQ(buff->GetDesc(), buff->tpl->GetExplainInfo(1) + note);
    }

    constexpr int kMpShield = 2500;
    Start();
    // Type 25 adds up its rounds when it merges, so the text and the note must both give the
    // merged 2.
    for (int round = 0; round < 2; ++round) BuffTool::AddBuff(kMpShield, true);
    EXPECT_THAT(Left().Buffs().GetBuffs(25).at(0)->GetDesc(),
                testing::HasSubstr("持续2回合(每触发1次减1层；剩余:2回合)"));
}

TEST_F(BuffsTest, ALandedBuffCanFloatItsPlainName) {
    Start();
    BuffTool::AddBuffPower(TplBuff::Drug, true, 3);
    Left().Buffs().GetBuffs(TplBuff::drugType).at(0)->FloatName(screen->GetNode(), {});
    EXPECT_TRUE(Shows("中毒"));
    // The buff has 3 stacks, and the floating name leaves that number out.
    EXPECT_FALSE(Shows("中毒3"));
}

TEST_F(BuffsTest, EveryTypeAndEveryStateOfARunHasARowOrAnIcon) {
    // The bound is written out, so a type above 27 is covered only once it is raised here. The
    // states below come from the enum and follow it by themselves.
    for (int type = 1; type <= 27; ++type) {
        SCOPED_TRACE(type);
        Start();
        BuffTool::AddBuff(TplBuff::GetTplByType(type)->id, true);
        const Shared<Buff> buff = Left().Buffs().GetBuffs(type).at(0);
        EXPECT_TRUE(buff->GetIcon());
        EXPECT_FALSE(Contains(buff->GetDesc(), "["));
        EXPECT_EQ(buff->IsDebuff(), type >= 9 && type <= 11);
    }
    for (const eDreamBuffType status : EnumValues<eDreamBuffType>()) {
        if (status == eDreamBuffType::None) continue;
        EXPECT_TRUE(DreamBuff(status).GetIcon()) << EnumName(status);
    }
}

}  // namespace
}  // namespace selvarn
