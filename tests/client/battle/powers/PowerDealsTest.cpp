/*
 * Plays scripted cards in a test battle and checks what each effect does to both sides. Scripts
 * are turned into table rows for one tested card, a battle is started around it, and the card is
 * played either through the whole play path or on the data alone. Most rules are table cases that
 * compare a list of numbers measured before and after the play; the rest look at result entries,
 * card texts, choices or the board. Every case starts its own battle, but rows added to the tables
 * stay for the rest of a test, so a later row with the same id takes the earlier one's place.
 */
#include <set>

#include <fmt/format.h>
#include <gmock/gmock.h>

#include "client/battle/BattleActions.h"
#include "client/battle/CardModel.h"
#include "client/battle/powers/CardTexts.h"
#include "client/battle/powers/DealCardPower.h"
#include "client/battle/powers/DealCardPowerFactroy.h"
#include "client/battle/powers/DealPowerResultModel.h"
#include "client/battle/triggers/BattleZhenFaCtr.h"
#include "client/battle/triggers/BuffTool.h"
#include "client/tables/cards/BoardCardRows.h"
#include "client/tables/cards/TplBuff.h"
#include "engine/base/Strings.h"
#include "tests/client/battle/support/BattleTest.h"
#include "tests/client/battle/support/SampleCards.h"

namespace selvarn {
namespace {

using testing::ElementsAre;
using testing::UnorderedElementsAre;

constexpr eActorType kSelf = eActorType::Self;
constexpr eActorType kOther = eActorType::Other;
// A side of this faction holds its energy as mp. In the cases below 2 rage becomes 8 mp for it,
// and 7 mp becomes 1 ap for a side without it.
constexpr eHeroFaction kMpHero = eHeroFaction::QiZong;

/// The card under test.
constexpr int kTested = 900;
// Cards that cost 2: a blade that deals 5, a staff that gives 4 armour, and a blade that deals 1 for each of its plays.
constexpr int kBlade = 901;
constexpr int kStaff = 902;
constexpr int kEvolving = 903;
// A script that picks by this type reaches kBlade and kEvolving, whose rows have the matching
// subType, and passes over kStaff.
constexpr int kBlades = ToInt(eCardSubType::DaoJian);
// Of the sample tables.
constexpr int kSummons[] = {3001, 3002};
// These are ids of single buffs, while stacks are counted by type. Measure divides by 100 where it
// has no constant for the type, so kThorns is looked up as 14.
constexpr int kDouble = TplBuff::DoublePlaye;
constexpr int kPoison = TplBuff::Drug;
constexpr int kBurn = TplBuff::Fire;
constexpr int kFreeze = TplBuff::Ice;
constexpr int kFireBlade = 500;
constexpr int kThorns = 1400;
constexpr int kNextRolls = 1900;
constexpr int kLifesteal = 2400;

/// One effect of a script.
struct Effect {
    int type;
    eActorType target = kSelf;
    float num = 0;
    // At most one of id, cardType, buff and buffType may be set, because ToColumns writes one kind
    // of variable and the sum of all four.
    int id = 0;
    // Optional, so that a type of 0 can still be told apart from no type at all.
    std::optional<int> cardType = {};
    int buff = 0;
    int buffType = 0;
    eTriggerCondition condition = eTriggerCondition::Now;
};
using Script = std::vector<Effect>;

// Writes each effect as numbered columns of a card's row. {{16, kOther, 5}} becomes "effect1": 16,
// "num1": 5 and so on, with a variType1 and vari1 of 0.
std::string ToColumns(const Script& script) {
    std::vector<std::string> columns;
    for (const Effect& each : script) {
        const int variType = each.id ? 1 : each.cardType ? 2 : each.buff ? 3 : each.buffType ? 4 : 0;
        // The format call is evaluated before push_back grows the list, so size() + 1 counts the
        // effects from 1.
        columns.push_back(fmt::format(
            R"("effect{0}": {1}, "target{0}": {2}, "num{0}": {3}, "variType{0}": {4}, "vari{0}": {5}, "trigger{0}": {6})",
            columns.size() + 1, each.type, ToInt(each.target), each.num, variType,
            each.id + each.cardType.value_or(0) + each.buff + each.buffType, ToInt(each.condition)));
    }
    return fmt::format("{}", fmt::join(columns, ", "));
}

/// The player plays a free card with that script. `changes` names every number that moves, the player's first; the
/// card itself is not counted in a hand or a pile.
struct Case {
    std::string_view rule;
    Script script;
    // Written as Check prints it: a name and a signed change, joined by ", " in the order in which
    // Measure adds them. An empty string means that nothing moved.
    std::string_view changes;
    SideSetup me = {};
    SideSetup foe = {};
};

class PowerDealsTest : public BattleTest {
protected:
    PowerDealsTest() {
        AddCard(kBlade, ToColumns({{16, kOther, 5}}), R"("subType": 11, "ap": 2)");
        AddCard(kStaff, ToColumns({{7, kSelf, 4}}), R"("subType": 13, "ap": 2)");
        // Written by hand, since ToColumns has no numType column and this card's damage depends on
        // one.
        AddCard(kEvolving, R"("effect1": 16, "target1": 2, "numType1": 34, "num1": 1)", R"("subType": 11, "ap": 2)");
    }

    /// Starts a battle with the tested card at the front of the player's hand.
    void Prepare(const Script& script, SideSetup me = {}, SideSetup foe = {}) {
        // The tested id is reused, so this row replaces the script of the previous case.
        AddCard(kTested, ToColumns(script));
        // The setup is the function's own copy, so the caller's hand never contains the tested
        // card and can be used again for another run or for a loop over the hand.
        me.hand.insert(me.hand.begin(), kTested);
        // Armour and buffs come after the opening, which would wear them off.
        const int armour = std::exchange(foe.armour, 0);
        // Taking the buffs out of the setup keeps Start from applying them. An id that is listed
        // several times is added once for each entry, which is how the cases ask for several
        // stacks.
        const std::vector<int> myBuffs = std::exchange(me.buffs, {});
        const std::vector<int> foeBuffs = std::exchange(foe.buffs, {});
        Start(me, foe);
        // Set rather than added, so that the foe has exactly the armour that the case names.
        Right().Health().OpExtraHp(armour, Change::Set);
        for (const int id : myBuffs) BuffTool::AddBuff(id, true);
        for (const int id : foeBuffs) BuffTool::AddBuff(id, false);
    }

    void Run(const Script& script, const SideSetup& me = {}, const SideSetup& foe = {}) {
        Prepare(script, me, foe);
        Play(kTested);
    }

    // Runs each case in a fresh battle. The first measurement comes after Prepare, so armour and
    // buffs from the setup are not reported as changes.
    void Check(const std::vector<Case>& cases) {
        for (const Case& each : cases) {
            SCOPED_TRACE(each.rule);
            Prepare(each.script, each.me, each.foe);
            const Numbers before = Measure();
            Play(kTested);
            const Numbers after = Measure();
            std::vector<std::string> changes;
            // Measure always adds the same names in the same order, so an index means the same
            // number in both lists.
            for (size_t i = 0; i < before.size(); ++i) {
                const int change = after[i].second - before[i].second;
                if (change != 0) changes.push_back(fmt::format("{} {:+}", before[i].first, change));
            }
            // The whole text is compared, so a case also fails when a number moves that it does
            // not name.
            EXPECT_EQ(fmt::format("{}", fmt::join(changes, ", ")), each.changes);
        }
    }

    /// Plays the tested card without an attack.
    Shared<DealPowerResultModel> Compute() {
        // Health, energy and flags have already changed when this returns, so a test can compare
        // the result's entries with the state of both sides.
        return BattleActions::PlayCardOnData(&Left(), InHand(kTested), PlayKind::Free);
    }

    static int Cost(int cardId) { return InHand(cardId)->GetUseValueHaveActor(&Left(), false); }
    static std::vector<int> Discards() { return Ids(Left().Cards().GetPoolCard(eCardPoolType::Giveup)); }

private:
    using Numbers = std::vector<std::pair<std::string, int>>;

    static Numbers Measure() {
        // Leaves out every copy of the tested card, not only the one that is played. In the case
        // where two more copies are played from the pool, no pool or discard change is reported
        // for them.
        const auto count = [](const CardList& cards) {
            return static_cast<int>(std::ssize(cards) - std::ranges::count(Ids(cards), kTested));
        };
        Numbers numbers;
        // The fixed order of the sides and of the calls below decides the order of the changes in
        // every expected text. A number added here must go where the cases can list it.
        for (BattleActorCtr* side : {&Left(), &Right()}) {
            const auto add = [&](std::string_view name, int value) {
                numbers.emplace_back(fmt::format("{}{}", side->IsUser() ? "" : "foe ", name), value);
            };
            add("hp", side->Health().GetCurHp());
            add("armour", side->Health().GetExtraHp());
            add("ap", side->Model()->CurAp);
            add("mp", side->Model()->Mp);
            add("atk", side->Damage().GetAtk(false));
            add("def", side->Damage().GetDef());
            add("hand", count(side->Cards().GetListHand()));
            add("pool", count(side->Cards().GetPoolCard(eCardPoolType::Pool)));
            add("discard", count(side->Cards().GetPoolCard(eCardPoolType::Giveup)));
            add("double", side->Buffs().GetBuffStack(kDouble / 100));
            add("poison", side->Buffs().GetBuffStack(TplBuff::drugType));
            add("burn", side->Buffs().GetBuffStack(TplBuff::fireType));
            add("freeze", side->Buffs().GetBuffStack(TplBuff::iceType));
            add("thorns", side->Buffs().GetBuffStack(kThorns / 100));
            add("rolls", side->Buffs().GetBuffStack(kNextRolls / 100));
        }
        return numbers;
    }
};

// The doubling buff loses one stack for a whole card: hits of 10 and 1 become 20 and 2, so the foe
// loses 22. Buff and keyword add up instead of multiplying, which makes a hit of 10 into 30 and
// not 40. Freeze also spends one stack for both hits and turns each 10 into 8.
TEST_F(PowerDealsTest, Damage) {
    const Effect hit = {16, kOther, 10};
    // This stands after the hit in the script and still doubles it, so a keyword works on the
    // whole card. Its condition holds when the tested card is the last in hand, and fails with a
    // blade and a staff left.
    const Effect doubleIfLast = {.type = 42, .condition = eTriggerCondition::ShunDown};
    // Shares are rounded up: two thorns return a fifth of 21, 4.2, as 5; lifesteal turns half of 5
    // into 3; draining turns half of 9 into 5; breaking half of 5 armour takes 3. Draining uses
    // the damage dealt so far, so it heals nothing when it stands before the hit.
    Check({
        {"armour goes first", {hit}, "foe hp -7, foe armour -3", {}, {.armour = 3}},
        {"piercing passes armour", {{20, kOther, 10}}, "foe hp -10", {}, {.armour = 3}},
        {"so does the keyword", {hit, {28}}, "foe hp -10", {}, {.armour = 3}},
        {"unless a buff changes the kind",
         {hit, {28}},
         "foe hp -7, foe armour -3",
         {.buffs = {kFireBlade}},
         {.armour = 3}},
        {"both sides", {{17, eActorType::Double, 4}}, "hp -4, foe hp -4"},
        {"one stack doubles every hit", {hit, {18, kOther, 1}}, "double -1, foe hp -22", {.buffs = {kDouble, kDouble}}},
        {"also the last stack", {hit, {19, kOther, 1}}, "double -1, foe hp -22", {.buffs = {kDouble}}},
        {"but not a hit on oneself", {{16, kSelf, 3}}, "hp -3", {.buffs = {kDouble}}},
        {"the keyword doubles", {hit, doubleIfLast}, "foe hp -20"},
        {"only under its condition", {hit, doubleIfLast}, "foe hp -10", {.hand = {kBlade, kStaff}}},
        {"buff and keyword triple", {hit, doubleIfLast}, "double -1, foe hp -30", {.buffs = {kDouble}}},
        {"two freeze stacks cut both hits by 20%", {hit, hit}, "freeze -1, foe hp -16", {.buffs = {kFreeze, kFreeze}}},
        {"two thorns give back 20%, rounded up",
         {{16, kOther, 11}, hit},
         "hp -5, foe hp -21, foe thorns -1",
         {},
         {.buffs = {kThorns, kThorns}}},
        {"lifesteal rounds up", {{16, kOther, 5}}, "hp +3, foe hp -5", {.hp = 50, .maxHp = 100, .buffs = {kLifesteal}}},
        {"draining rounds up", {{16, kOther, 9}, {25, kSelf, 0.5f}}, "hp +5, foe hp -9", {.hp = 50, .maxHp = 100}},
        {"and sees only earlier hits", {{25, kSelf, 0.5f}, hit}, "foe hp -10", {.hp = 50, .maxHp = 100}},
        {"breaking armour rounds up", {{30, kOther, 0.5f}}, "foe armour -3", {}, {.armour = 5}},
    });
}

TEST_F(PowerDealsTest, FlagsOfTheAttackerChangeWhatComesBack) {
    // Starting at 50 of 100 hp leaves room for the healing, which would otherwise be cut at the
    // top and hide the first number.
    Prepare({{16, kOther, 21}}, {.hp = 50, .maxHp = 100}, {.buffs = {kThorns}});
    // The flags are set after Prepare because they belong to the side in the battle that has just
    // been started.
    Left().OpSpecialEffect(eBattleSpecialType::SuckBlock, false);
    Left().OpSpecialEffect(eBattleSpecialType::ThoseDouble, false);
    const auto result = Compute();
    // A tenth of 21 is sucked, and a tenth of 42 pricks.
    EXPECT_EQ(result->GetInfo(kSelf, eBattleResoultType::Hp), 3 - 5);
    // Both shares are rounded up: 2.1 becomes 3 healed and 4.2 becomes 5 lost, so the attacker
    // ends at 48.
    EXPECT_EQ(Left().Health().GetCurHp(), 50 + 3 - 5);
    // The damage that was dealt is entered on the attacker's side, and the hp that it cost on the
    // side that was hit.
    EXPECT_EQ(result->GetInfo(kSelf, eBattleResoultType::WantDamage), 21);
    EXPECT_EQ(result->GetInfo(kOther, eBattleResoultType::Hp), -21);
}

TEST_F(PowerDealsTest, AHitIsShownAsImmuneOnlyWhenNothingElseExplainsIt) {
    constexpr int kResistTenth = 600;
    // Ten stacks of a tenth each take away the whole hit, and neither armour nor a dodge accounts
    // for the missing damage, so the immune mark is set.
    Prepare({{16, kOther, 5}}, {}, {.buffs = std::vector(10, kResistTenth)});
    EXPECT_EQ(Compute()->GetInfo(kOther, eBattleResoultType::Immune), 1);
    // The 9 armour swallows all 5, so no hp is lost here either, but the armour explains it and no
    // mark appears.
    Prepare({{16, kOther, 5}}, {}, {.armour = 9});
    EXPECT_EQ(Compute()->GetInfo(kOther, eBattleResoultType::Immune), 0);
    Prepare({{16, kOther, 5}}, {}, {.buffs = std::vector(10, TplBuff::Dodge)});
    EXPECT_EQ(Compute()->GetInfo(kOther, eBattleResoultType::Immune), 0);
    // Full hp shows that the hit really missed, so the missing mark belongs to a dodge and not to
    // a hit that landed.
    EXPECT_EQ(Right().Health().GetCurHp(), 100);
}

TEST_F(PowerDealsTest, TheValuePanelForeseesTheHitAndSpendsNothing) {
    Prepare({{16, kOther, 10}, {7, kSelf, 4}, {5, kOther, 3}}, {.buffs = {kDouble, kFreeze, kFreeze}},
            {.buffs = std::vector(5, kBurn)});
    using Values = std::pair<eCardRightType, std::vector<int>>;
    // Read before the play. That the play then deals the same 24 shows that asking for the panel
    // used up no stack of the buffs.
    const auto panel = CardTexts::GetLeftInfo(InHand(kTested), &Left());
    // 10 is doubled, cut by a fifth and raised by half. The opponent's healing is not shown.
    EXPECT_EQ(std::vector<Values>(panel.begin(), panel.end()),
              (std::vector<Values>{{eCardRightType::damage, {24, 10}}, {eCardRightType::addExtraHp, {4}}}));
    // The steps are 10 doubled to 20, cut to 16 by freeze and raised to 24 by burn. The foe's
    // healing of 3 is missing from the panel but still happens in the play.
    Play(kTested);
    EXPECT_EQ(Right().Health().GetCurHp(), 100 - 24 + 3);

    Prepare({{16, kOther, 11}, {20, kSelf, 3}});
    // Damage to oneself is not added to the panel's damage: the number stays 11 and does not
    // become 14.
    EXPECT_THAT(CardTexts::GetLeftInfo(InHand(kTested), &Left())[eCardRightType::damage], ElementsAre(11, 11));
}

TEST_F(PowerDealsTest, OneSkillHealsByAHitOnBothSides) {
    constexpr int kSkill = 1;
    AddRows(eTplType::GeneralCard, R"([{"id": 7001, "effect1": 101, "target1": 1, "num1": 0.5}])");
    // The player is hurt, so that healing by the skill is not lost at the top of the health bar.
    const SideSetup me = {.hp = 50, .maxHp = 100, .skills = {kSkill}};
    // Half of 5 is 2.5 and is cut to 2, so the player loses 5, gets 2 back and ends 3 lower. This
    // differs from lifesteal, which rounds up. A hit on the foe alone does not start the skill.
    Check({
        {"half of 5, cut off", {{16, eActorType::Double, 5}}, "hp -3, foe hp -5", me},
        {"not by other hits", {{16, kOther, 5}}, "foe hp -5", me},
    });
}

TEST_F(PowerDealsTest, ANumberWithoutASideIsMeasuredOnTheOpponentOnlyForACard) {
    AddCard(kTested, R"("effect1": 3, "target1": 1, "numType1": 6, "num1": 1)");
    // The two sides have different hp, so the attack that is gained tells whose hp was measured.
    Start({.hp = 7, .hand = {kTested}}, {.hp = 20});
    // Dealt without its card, the power measures the side that deals it and adds 7. When the card
    // is played the same power measures the opponent and adds 20 more.
    DealCardPowerFactroy::GetDeal(3)->Deal(&Left(), InHand(kTested)->GetPowerByIndex(0));
    EXPECT_EQ(Left().Damage().GetAtk(false), 7);
    Play(kTested);
    EXPECT_EQ(Left().Damage().GetAtk(false), 7 + 20);
}

// One rage is worth 4 inner energy, and the way back is cut off: 7 gives 1 rage. The half of 3
// poison stacks is 1.5 and adds 2. Two poison ticks deal 3 and then 2, since each tick uses a
// stack. The buff for the next card gets one stack more than asked, because the card that gives it
// is still being played.
TEST_F(PowerDealsTest, NumbersAndBuffs) {
    // Numbers stop at their limits: 9 healing at 94 of 100 hp gives 6, and -5 on a defence of 2
    // takes only 2. A buff id that the tables do not know changes nothing.
    Check({
        {"attack on both sides", {{3, eActorType::Double, 2}}, "atk +2, foe atk +2"},
        {"no target is the opponent", {{3, eActorType::None, 1}}, "foe atk +1"},
        {"defence stops at 0", {{43, kOther, -5}}, "foe def -2", {}, {.def = 2}},
        {"rage", {{4, kSelf, 2}}, "ap +2"},
        {"rage as inner energy", {{4, kSelf, 2}}, "mp +8", {.faction = kMpHero}},
        {"inner energy as rage", {{6, kSelf, 7}}, "ap +1"},
        {"lost energy stops at 0", {{6, kSelf, -7}}, "mp -5", {.mp = 5, .faction = kMpHero}},
        {"healing stops at the top", {{5, kSelf, 9}, {7, kSelf, 4}}, "hp +6, armour +4", {.hp = 94, .maxHp = 100}},
        {"stacks", {{.type = 10, .target = kOther, .num = 3, .buff = kPoison}}, "foe poison +3"},
        {"one more for the next card", {{.type = 10, .num = 1, .buff = kNextRolls}}, "rolls +2"},
        {"an unknown buff", {{.type = 10, .num = 1, .buff = 77}}, ""},
        {"igniting", {{35, kOther, 2}}, "foe burn -2", {}, {.buffs = {kBurn, kBurn, kBurn}}},
        {"3 stacks and a half are 5",
         {{.type = 36, .target = kOther, .num = 0.5f, .buffType = 9}},
         "foe poison +2",
         {},
         {.buffs = {kPoison, kPoison, kPoison}}},
        {"poison ticks for 3 and 2",
         {{48, kSelf, 2}},
         "foe hp -5, foe poison -2",
         {},
         {.buffs = {kPoison, kPoison, kPoison}}},
        {"cleansing takes the good too", {{50}}, "double -1, burn -1", {.buffs = {kDouble, kBurn}}},
        {"texts alone", {{24, kOther, 1}, {27}, {101, kSelf, 3}}, ""},
    });
}

// Text and panel must both show the converted kind and amount, so 2 rage in the script is told as
// 8 inner energy. The summon's text goes through the same exchange and names 4.
TEST_F(PowerDealsTest, ACardTellsRageInTheEnergyThatItsSideGets) {
    constexpr int kGoldenToad = 3013;
    Prepare({{4, kSelf, 2}}, {.faction = kMpHero});
    EXPECT_THAT(CardTexts::GetCardConDesc(InHand(kTested), &Left(), {}), ElementsAre("获得8真气"));
    const auto panel = CardTexts::GetLeftInfo(InHand(kTested), &Left());
    EXPECT_THAT(panel.Keys(), ElementsAre(eCardRightType::addMp));
    EXPECT_THAT(panel.GetOr(eCardRightType::addMp), ElementsAre(8));
    EXPECT_THAT(CardTexts::GetDescInfo(TplCardSummon::GetTpl(kGoldenToad), &Left(), 1, false).at(0),
                testing::HasSubstr("获得4点真气"));
}

TEST_F(PowerDealsTest, StolenEnergyIsShownOnEachSideInItsOwnKind) {
    // The foe has less than the 3 that the card steals, so this also covers a theft larger than
    // the stock.
    Prepare({{33, kOther, 3}}, {.faction = kMpHero}, {.ap = 1});
    const auto result = Compute();
    // The thief gets the full 3, without the fourfold exchange that gained rage goes through. The
    // foe loses only the 1 that it had, and each result entry uses the kind of energy of its own
    // side.
    EXPECT_EQ(Left().Energy().GetLan(), 3);
    EXPECT_EQ(Right().Energy().GetLan(), 0);
    EXPECT_EQ(result->GetInfo(kSelf, eBattleResoultType::Mp), 3);
    EXPECT_EQ(result->GetInfo(kOther, eBattleResoultType::Ap), -1);
}

// Asking for more than there is takes what is there: a draw of 2 staffs from a pool with one gives
// 1, and discarding 5 from a hand of two moves 2. Stealing is different, since it copies: 3 cards
// come from a foe's hand of one, which stays as it was. Of three equal blades, the effect on
// duplicates leaves one.
TEST_F(PowerDealsTest, HandsAndPiles) {
    // With ten staffs in hand there is no room for the drawn blade, so it goes to the discard pile
    // and is not played. The effect that repeats the same name plays both copies from the pool, so
    // with the first play the foe loses 3. Playing from the hand needs a named type and a count
    // above 0; otherwise nothing happens.
    Check({
        {"drawing", {{1, kSelf, 2}}, "hand +2, pool -2", {.pool = {kStaff, kBlade, kBlade}}},
        {"drawing by id", {{.type = 1, .num = 2, .id = kStaff}}, "hand +1, pool -1", {.pool = {kBlade, kStaff}}},
        {"finding", {{.type = 2, .num = 2, .id = kBlade}}, "hand +2"},
        {"copying", {{9}}, "hand +1", {.hand = {kBlade}}},
        {"nothing to copy", {{.type = 9, .cardType = kBlades}}, "", {.hand = {kStaff}}},
        {"the enemy copies by itself", {{9, kOther}}, "foe hand +1", {}, {.hand = {kBlade}}},
        {"stealing copies", {{13, kOther, 3}}, "hand +3", {}, {.hand = {kBlade}}},
        {"nothing to steal",
         {{.type = 13, .target = kOther, .num = 1, .cardType = kBlades}},
         "",
         {},
         {.hand = {kStaff}}},
        {"discarding more than there is", {{14, kSelf, 5}}, "hand -2, discard +2", {.hand = {kBlade, kStaff}}},
        {"removing", {{38, kOther, 1}}, "foe hand -1", {}, {.hand = {kBlade, kStaff}}},
        {"duplicates",
         {{107, kOther}},
         "foe hand -2, foe discard +2",
         {},
         {.hand = {kBlade, kStaff, kBlade, kBlade, kEvolving}}},
        {"traps", {{.type = 21, .target = kOther, .num = 2, .id = kOtherTrap}}, "foe pool +2"},
        {"an unknown trap", {{.type = 21, .target = kOther, .num = 2, .id = 777}}, ""},
        {"drawn and played for free",
         {{37, kSelf, 2}},
         "armour +4, pool -2, discard +2, foe hp -5",
         {.pool = {kBlade, kStaff}}},
        {"but not from the discard pile",
         {{37, kSelf, 1}},
         "pool -1, discard +1",
         {.hand = std::vector(10, kStaff), .pool = {kBlade}}},
        {"the same name, again and again", {{16, kOther, 1}, {47}}, "foe hp -3", {.pool = {kTested, kBlade, kTested}}},
        {"played from the hand",
         {{.type = 53, .num = 2, .cardType = kBlades}},
         "hand -2, discard +2, foe hp -10",
         {.hand = {kBlade, kStaff, kBlade, kBlade}}},
        {"a count of 0", {{.type = 53, .num = 0, .cardType = kBlades}}, "", {.hand = {kBlade}}},
        {"none named", {{53, kSelf, 2}}, "", {.hand = {kBlade}}},
        {"a stunned enemy loses its hand",
         {{105, kOther}},
         "foe hand -2, foe discard +2",
         {},
         {.hand = {kBlade, kStaff}}},
    });
}

TEST_F(PowerDealsTest, ACardThatAnEarlierFreePlayDiscardedIsNotPlayed) {
    constexpr int kSweeper = 904;
    // Its subType makes it one of the blades that the tested card plays, and 9 is more than the
    // hand can hold, so it discards everything that is left.
    AddCard(kSweeper, ToColumns({{14, kSelf, 9}}), R"("subType": 11)");
    // Both cards are picked, but the sweeper's play throws the blade away before its turn. The
    // foe's full hp shows that the blade was then skipped.
    Run({{.type = 53, .num = 2, .cardType = kBlades}}, {.hand = {kSweeper, kBlade}});
    EXPECT_EQ(Right().Health().GetCurHp(), 100);
    EXPECT_THAT(Discards(), UnorderedElementsAre(kBlade, kSweeper, kTested));
}

TEST_F(PowerDealsTest, ThePlayerChoosesWhereOneCardIsMeant) {
    using enum eSelectCardType;
    // A choice is opened when exactly one card of the player's own hand is meant and no card id is
    // named. A count of 2, the foe's hand or a fixed id opens none. Effect 40 after 46 is the
    // power that is handed on.
    const std::pair<Script, std::vector<eSelectCardType>> cases[] = {
        {{{9}}, {Copy}},
        {{{14, kSelf, 1}}, {GiveUp}},
        {{{38, kSelf, 1}}, {RemoveCard}},
        {{{44, kSelf, 1}}, {PlayCount}},
        {{{45, kSelf, 1}}, {Upgrade}},
        {{{.type = 46, .num = 1, .cardType = kBlades}, {40}}, {AddPower}},
        {{{.type = 46, .num = 1, .id = kBlade}, {40}}, {}},
        {{{14, kSelf, 2}}, {}},
        {{{45, kOther, 1}}, {}},
    };
    for (const auto& [script, choices] : cases) {
        // Both hands hold two cards, one of them an evolving one, so that each of these effects
        // has a card that it can work on.
        Run(script, {.hand = {kBlade, kEvolving}}, {.hand = {kBlade, kEvolving}});
        EXPECT_EQ(screen->choices, choices) << ToColumns(script);
    }

    Prepare({{14, kOther, 1}}, {.hand = {kBlade}});
    // The same script now comes from the enemy, for whom the player is the other side. One of the
    // player's two cards goes, and the player is not asked which.
    EnemyPlays(kTested);
    EXPECT_THAT(screen->choices, ElementsAre());
    EXPECT_EQ(Left().Cards().GetListHandCount(), 1);
}

TEST_F(PowerDealsTest, HandCardsAreImprovedWhereTheyCanBe) {
    const SideSetup me = {.hand = {kBlade, kStaff, kEvolving, kOtherTrap}};
    // A count of 9 is larger than the hand, so each effect reaches every card that it can improve
    // and the checks below show which ones it passes over.
    Run({{44, kSelf, 9}, {45, kSelf, 9}, {106}}, me);
    for (const int id : me.hand) {
        const auto card = InHand(id).As<CardModel>();
        // The comparison with a bool expects a play count of 1 on the evolving card and 0 on the
        // others.
        EXPECT_EQ(card->GetPlayCount(), id == kEvolving) << id;
        EXPECT_EQ(card->GetHaveLevel(), id != kOtherTrap) << id;
        EXPECT_EQ(card->GetHurtType() != eHurtType::None, id == kBlade || id == kEvolving) << id;
    }

    // The power goes only to cards of the named id. Without a variable, as in the second run, no
    // card receives it.
    Run({{.type = 46, .num = 9, .id = kBlade}, {40}}, me);
    for (const int id : me.hand) EXPECT_EQ(InHand(id)->HaveBattleEffect(40), id == kBlade) << id;
    Run({{46, kSelf, 9}, {40}}, me);
    for (const int id : me.hand) EXPECT_FALSE(InHand(id)->HaveBattleEffect(40)) << id;
}

TEST_F(PowerDealsTest, TheBeastCallersFindDifferentSummons) {
    constexpr int kCaller = 5255;
    // The script asks for 8 blades, but this card brings summons instead, and no more than the six
    // different ones, each of them once.
    AddCard(kCaller, ToColumns({{.type = 2, .num = 8, .cardType = kBlades}}));
    Start({.hand = {kCaller}});
    Play(kCaller);
    EXPECT_THAT(Ids(Left().Cards().GetListHand()), UnorderedElementsAre(3002, 3007, 3008, 3009, 3013, 3018));
}

TEST_F(PowerDealsTest, ARandomFindIsUpgradedLikeItsFinderAndLastsOnePlay) {
    // Only a card that the player owns can be found.
    LoadPlayer(R"({"Cards": {"901": {"Tid": 901, "Star": 1}}})");
    // The new row has no script, so the found cards do nothing themselves, and the faction and
    // quality let a random find pick this card.
    AddCard(kBlade, "", R"("subType": 11, "faction": 100, "quality": 1)");
    Prepare({{.type = 2, .num = 1, .cardType = kBlades}, {2, kSelf, 1}});
    // Level and star are set on the card in hand after the battle has started, so they belong to
    // this one copy and not to the row.
    InHand(kTested)->SetHaveLevel(true);
    InHand(kTested)->SetStar(3);
    Play(kTested);
    const CardList found = Left().Cards().GetListHand();
    // An assertion, because the lines below index both found cards.
    ASSERT_THAT(Ids(found), ElementsAre(kBlade, kBlade));
    // Only the find without a type takes the star too.
    EXPECT_EQ(found[0]->GetStar(), 1);
    // The second find names no type and passes on the finder's 3 stars, while the typed one before
    // it keeps the 1 star of the card that the player owns.
    EXPECT_EQ(found[1]->GetStar(), 3);
    for (const auto& card : found) {
        EXPECT_TRUE(card->GetHaveLevel());
        EXPECT_TRUE(card->HaveBattleSpeicalEffect(eCardSpeicalType::BoningUp));
    }
}

TEST_F(PowerDealsTest, APlainFinderFindsPlainCards) {
    LoadPlayer(R"({"Cards": {"901": {"Tid": 901, "Star": 1}}})");
    AddCard(kBlade, "", R"("subType": 11, "faction": 100, "quality": 1)");
    // The same two finds as in the test before, but the finder stays at its plain level, so
    // neither found card may be upgraded.
    Prepare({{.type = 2, .num = 1, .cardType = kBlades}, {2, kSelf, 1}});
    Play(kTested);
    const CardList found = Left().Cards().GetListHand();
    ASSERT_THAT(Ids(found), ElementsAre(kBlade, kBlade));
    for (const auto& card : found) EXPECT_FALSE(card->GetHaveLevel());
}

TEST_F(PowerDealsTest, AStunnedPlayerDiscardsNothing) {
    constexpr int kRevolting = 904;
    // Its hit waits for the trigger that a discard would set off, so damage to the foe would
    // betray that the hand had been thrown away.
    AddCard(kRevolting, ToColumns({{.type = 16, .target = kOther, .num = 5, .condition = eTriggerCondition::Revolt}}));
    Prepare({{105}}, {.hand = {kRevolting}});
    Compute();
    EXPECT_TRUE(Left().HaveSpecialEffect(eBattleSpecialType::EndRoundNow));
    EXPECT_EQ(Right().Health().GetCurHp(), 100);
}

TEST_F(PowerDealsTest, KeywordsDecideWhereThePlayedCardGoes) {
    // Effect 40 puts the card back at the front of the pool, ahead of the blade that was already
    // there.
    Run({{40}}, {.pool = {kBlade}});
    EXPECT_THAT(Ids(Left().Cards().GetPoolCard(eCardPoolType::Pool)), ElementsAre(kTested, kBlade));
    // Effect 15 wins over effect 40: the card is in no pile at all afterwards.
    Run({{40}, {15}});
    EXPECT_EQ(Left().Cards().GetAllCardsCount(), 0);
    Run({{26}});
    // No staff was played, yet after effect 26 the play also counts when the plays of the staff's
    // id are asked for.
    EXPECT_EQ(Left().Plays().GetPlayCountById(ePowerArea::Cur, kStaff), 1);
}

TEST_F(PowerDealsTest, Costs) {
    Run({{.type = 11, .num = -1, .cardType = kBlades}, {.type = 12, .num = 3, .id = kStaff}},
        {.hand = {kBlade, kStaff}});
    EXPECT_EQ(Cost(kBlade), 2 - 1);
    EXPECT_EQ(Cost(kStaff), 2 + 3);

    // Without a variable, effect 11 lowers the cost of its own card from 3 to 2. Effect 12 without
    // a card id has no part in that cost, or it would be 7.
    AddCard(kBlade, ToColumns({{11, kSelf, -1}, {12, kSelf, 5}}), R"("ap": 3)");
    AddCard(kStaff, ToColumns({{34, kSelf, 0.5f}}), R"("ap": 6)");
    Start({.ap = 7, .hand = {kBlade, kStaff, kStaff}});
    EXPECT_EQ(Cost(kBlade), 3 - 1);
    // Half of the 7 energy is 3.5 and is rounded up, so the play takes 4 and not the 6 of the row.
    // The 3 that are left are less than 6, so the second staff is refused.
    Play(kStaff);
    EXPECT_EQ(Left().Energy().GetLan(), 7 - 4);
    EXPECT_EQ(TryPlay(kStaff), ePlayCardErrorCode::PowerLimit);
    Left().OpSpecialEffect(eBattleSpecialType::NextNoUse, false);
    EXPECT_EQ(Cost(kBlade), 0);
}

TEST_F(PowerDealsTest, ChaosReachesEveryCostFromNothingToDouble) {
    Start({.hand = {kBlade}});
    // A set drops repeated costs and sorts them, which lets the check below list each cost once.
    std::set<int> costs;
    for (int i = 0; i < 200; ++i) {
        // Takes the previous change off the card, so that every draw starts again from the row's
        // cost of 2 and the changes do not pile up.
        InHand(kBlade)->ClearExtraInfo();
        DealCardPowerFactroy::GetDeal(49)->Deal(&Left(),
                                                MakeShared<BattleEffectModel>(BattleEffectModel(49).SetOpActor(kSelf)));
        costs.insert(Cost(kBlade));
    }
    EXPECT_THAT(costs, ElementsAre(0, 1, 2, 3, 4));
}

TEST_F(PowerDealsTest, AsASkillExhaustionPaysAndCopyingTakesTheTimingsCard) {
    Start({.ap = 7, .skills = {1}});
    // Hands the power to its rule as a skill would. `info` stands for the value that the skill's
    // timing passes along.
    const auto dealSkill = [](int type, const Value& info) {
        const auto power = MakeShared<BattleEffectModel>(type);
        power->SetOpActor(kSelf).SetEffectValueInfo(0, kSelf, 0.5f);
        DealCardPowerFactroy::GetDeal(type)->DealSkill(&Left(), Left().Model()->skills[0], power,
                                                       MakeShared<DealPowerResultModel>(&Left()), info, {});
    };
    // As a skill, exhaustion pays at once: half of 7, rounded up, is 4. It is also booked as used
    // energy.
    dealSkill(34, {});
    EXPECT_EQ(Left().Energy().GetLan(), 3);
    EXPECT_EQ(Left().Energy().GetUseLan(), 4);

    // The timing's value is a number here and not a card, so nothing is copied. The next call
    // passes a card, and its copy is the only one in hand.
    dealSkill(104, 3);
    dealSkill(104, MakeShared<CardModel>(kBlade));
    EXPECT_THAT(Ids(Left().Cards().GetListHand()), ElementsAre(kBlade));
    EXPECT_TRUE(InHand(kBlade)->HaveBattleSpeicalEffect(eCardSpeicalType::BoningUp));
}

TEST_F(PowerDealsTest, FormationsAndSummons) {
    screen->formationSteps = 2;
    const auto runOnBoard = [this](const Script& script) {
        // Ample energy, so that the formation and both summons can be paid for before the tested
        // card comes.
        Prepare(script, {.ap = 50, .hand = {kOtherFormation, kSummons[0], kSummons[1]}});
        for (const int id : {kOtherFormation, kSummons[0], kSummons[1]}) Play(id);
        Play(kTested);
    };
    // One of the two summons is killed. Each of the two copying effects finds a single formation
    // that may be copied, so each adds one and not 3, which gives 1 + 1 + 1.
    runOnBoard({{22, kSelf, 1}, {54, kSelf, 3}, {54, kSelf, 3}});
    EXPECT_EQ(Left().GetTrigger().GetPetCount(), 1);
    // The first and two copies of it; the copies are not copied.
    EXPECT_EQ(Left().GetTrigger().GetZhenFaCount(), 3);

    runOnBoard({{22, kSelf, 3}, {23, kSelf, 2}});
    EXPECT_EQ(Left().GetTrigger().GetPetCount(), 0);
    EXPECT_EQ(Left().GetTrigger().GetZhenFaCount(), 0);
    // Formations and summons that are taken off the board do not go to the discard pile; only the
    // tested card is there.
    EXPECT_THAT(Discards(), ElementsAre(kTested));

    // The summons are played after the formation, so the last trigger is a summon and its number
    // tells the rounds it has left.
    const auto summonRounds = [] { return Left().GetTrigger().GetTriggerIds().back()->GetNum(); };
    runOnBoard({{31, kSelf, 5}});
    // Effect 31 takes one count from the formation, and this run also gives the summon's usual
    // number, with which the effect 32 run is compared.
    const int usualRounds = summonRounds();
    EXPECT_EQ(Left().GetTrigger().GetNewAllZhenFa().at(0)->GetNum(), 3 - 1);

    runOnBoard({{32, kSelf, 5}});
    EXPECT_EQ(summonRounds(), usualRounds + 1);
}

TEST_F(PowerDealsTest, AnExtraRoundComesOnceAndWithTwoCardsFewer) {
    // The effect stands twice in the script to show that two of them still give a single extra
    // round.
    Run({{39}, {39}}, {.draws = 5, .pool = std::vector(20, kStaff)}, {.hand = {kBlade}});
    EndRound();
    // The extra round draws 5 - 2 cards, and the player's full hp shows that the foe has not had a
    // turn.
    EXPECT_EQ(Left().Cards().GetListHandCount(), 3);
    EXPECT_EQ(Left().Health().GetCurHp(), 100);
    EndRound();
    EXPECT_EQ(Left().Cards().GetListHandCount(), 5);
    // Now the foe has played its blade for 5, and the player's draw is back to 5.
    EXPECT_EQ(Left().Health().GetCurHp(), 95);
}

TEST_F(PowerDealsTest, DeathAndFlightEndTheBattle) {
    Run({{102, kOther}});
    // Fleeing does not end the battle inside the play itself. The battle has to be stepped on
    // until it leaves the player's state.
    EXPECT_TRUE(Battle().IsBattling());
    StepUntil(Unowned([] { return !Battle().IsGameState(eBattleState::LeftCtr); }));
    // Both are accepted, because the step that leaves the player's state may find the escape still
    // running or already finished.
    EXPECT_TRUE(Battle().IsGameState(eBattleState::Escaping) || !Battle().IsBattling());

    Run({{103, kOther}}, {}, {.armour = 50});
    EXPECT_TRUE(Battle().BattleIsOver());
    // The full 100 hp are lost in one change, so the 50 armour takes nothing off a death effect.
    EXPECT_THAT(screen->rightHealth.changes, ElementsAre(-100));
}

TEST_F(PowerDealsTest, AVariableOfTheWrongKindIsReportedWithItsCard) {
    // These two effects need a buff id and a card id. Here neither is given, and the error must
    // name the card and the position of the power, counted from 1.
    for (const int type : {10, 21}) {
        Run({{type, kOther, 1}});
        EXPECT_TRUE(TestLog::TakeError("card 900, power 1")) << type;
    }
}

}  // namespace
}  // namespace selvarn
