/*
 * Checks how a card's effect turns its value into a number and a text, for each value type that
 * the factory knows. A test sets up a battle or a card's history, binds a value to the player's
 * side through Bind, and compares the result with one computed by hand. Most numbers are a count
 * or an amount times the value, and the fractions are chosen so that the rounding shows, since
 * types differ in whether they round up or down. Keep such fractions when changing a case, or the
 * test no longer tells these types apart.
 */
#include <regex>
#include <set>

#include "client/battle/CardModel.h"
#include "client/battle/SkillModel.h"
#include "client/battle/powers/values/CardPowerEV.h"
#include "client/battle/powers/values/CardPowerEVFactroy.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/cards/TplGeneralCard.h"
#include "tests/client/battle/support/BattleTest.h"
#include "tests/client/battle/support/SampleCards.h"

namespace selvarn {
namespace {

constexpr int kNeedle = 10;
constexpr int kSummon = 3012;
constexpr int kOwnCard = 900;
// A filler script for cards of which just the play, or the kind, matters.
constexpr char kNothing[] = R"("effect1": 101, "target1": 1)";

/// Keywords stand in angle brackets, and other colours are dropped.
std::string Plain(const std::string& text) {
    // Must run first, because the next step removes the tags by which keywords are recognised. The
    // match is lazy, so two keywords in one text get brackets of their own. The brackets survive
    // the next step, which takes only tags that begin with `color`.
    const std::string marked = std::regex_replace(text, std::regex("<color=#d38058FF>(.*?)</color>"), "<$1>");
    return std::regex_replace(marked, std::regex("</?color.*?>"), "");
}

class EffectValuesTest : public BattleTest {
protected:
    // The defaults describe a value of the player's own side that counts nothing in particular, so
    // most cases can be written as type and value.
    struct Power {
        int type;
        float value;
        eVariType kind = eVariType::None;
        int variable = 0;
        eActorType side = eActorType::Self;
    };

    /// Measures on the player's side, if there is a battle.
    Shared<CardPowerEV> Bind(const Power& power, bool withCard = true) const {
        const auto record = MakeShared<BattleEffectModel>(16);
        record->SetEffectValueInfo(power.type, power.side, power.value).SetVariType(power.kind, power.variable);
        const auto value = CardPowerEVFactroy::CreateEV(power.type);
        if (withCard) value->InitCardNoActor(carrier, 0);
        value->InitSpecialCardHaveActor(Battle().Left(), record);
        return value;
    }

    // Binds afresh for each case, so a number reflects the battle as it stands at the call.
    void ExpectNumbers(std::initializer_list<std::pair<Power, int>> cases) const {
        for (const auto& [power, number] : cases) {
            EXPECT_EQ(Bind(power)->GetRealEffectValue(), number) << "type " << power.type << " of " << power.value;
        }
    }

    // Shared by all values that Bind makes, so what a test does to this card shows in the values
    // bound afterwards.
    Shared<JsonCardModel> carrier = MakeShared<CardModel>(kStrike);
};

TEST_F(EffectValuesTest, WithoutABattleOnlyTheFlatTypesHaveANumber) {
    // 25 is a gap within the range, while -1 and 42 lie just outside it.
    for (const int unknown : {-1, 25, 42}) EXPECT_FALSE(CardPowerEVFactroy::CreateEV(unknown));
    for (int type = 0; type <= 41; ++type) {
        if (type == 25) continue;
        // Types 0, 1 and 31 keep their flat part, 3.7 cut to 3. The others multiply something that
        // does not exist without a battle and give 0.
        const int expected = type == 0 || type == 1 || type == 31 ? 3 : 0;
        const auto value = Bind({type, 3.7f, eVariType::CardType, 1});
        EXPECT_EQ(value->GetRealEffectValue(), expected) << type;
        EXPECT_EQ(value->GetNoBattlingLeftNumInfo(), expected) << type;
    }
}

TEST_F(EffectValuesTest, NumbersOfTheSideAreRoundedEachInItsOwnWay) {
    Start({.hp = 50, .maxHp = 95, .ap = 7, .mp = 30, .atk = 12, .def = 9}, {.atk = 4, .def = 5});
    Left().Health().OpExtraHp(13, Change::Set);
    Left().Model()->curRoundAttackDamage = 10;
    // Type 1 adds own attack less the enemy's defence, 12 - 5, and type 31 own defence less the
    // enemy's attack, 9 - 4. A quarter of 50 health is 12.5 and becomes 13, but a quarter of 10
    // damage dealt is 2.5 and becomes 2. Types 18 and 30 both take half of 7 and get 3 and 4. For
    // type 36 the value is the size of a step, so zero or less gives 0.
    ExpectNumbers({{{0, -2.5f}, -3},
                   {{1, 5.9f}, 5 + 7},
                   {{31, 2}, 2 + 5},
                   {{23, 0.5f}, 3},
                   {{6, 0.25f}, 13},
                   {{7, 0.1f}, 10},
                   {{8, 0.5f}, 7},
                   {{32, 0.25f}, 11},
                   {{24, 0.25f}, 2},
                   {{18, 0.5f}, 3},
                   {{30, 0.5f}, 4},
                   {{36, 0.1f}, 45 / 10},
                   {{36, 0}, 0},
                   {{36, -0.1f}, 0}});
    // In single precision these products are a little above 15, and exactly 7.
    ExpectNumbers({{{6, 0.3f}, 16}, {{24, 0.7f}, 7}});

    // Now both differences are negative, 3 - 5 and 2 - 4, and count as 0, so the flat parts
    // remain. For this faction type 18 measures the 30 mp instead of the 7 ap, while type 30 stays
    // with ap.
    Start({.ap = 7, .mp = 30, .atk = 3, .def = 2, .faction = eHeroFaction::QiZong}, {.atk = 4, .def = 5});
    ExpectNumbers({{{1, 5}, 5}, {{31, 2}, 2}, {{23, 2}, 0}, {{18, 0.5f}, 15}, {{30, 1}, 7}});
}

TEST_F(EffectValuesTest, HeldCardsPilesAndStacksAreCounted) {
    Start({.hand = {kOtherFormation, kSummon, kGuard, kOtherTrap, kOtherTrap, kOtherTrap, kStrike, kStrike},
           .discard = {kStrike, kStrike},
           .buffs = {900, 900, 900, 900, 900, 900, 900, 1000, 1000, 1000, 1100, 1100, 1100, 1100, 1100}});
    ExpectNumbers({{{19, 0.5f}, 2}, {{20, 0.5f}, 2}, {{21, 0.5f}, 3}});
    Play(kOtherFormation);
    Play(kSummon);
    // Taken before the guard is given up, so the expected number does not depend on where the two
    // played cards went.
    const int discarded = Left().Cards().GetPoolCardCount(eCardPoolType::Giveup);
    Left().Cards().GiveUpCard(InHand(kGuard));
    // Five cards are still held, three traps and two strikes. Half of three traps gives 1 and half
    // of five cards gives 2, both rounded down. One active formation times 2.5 gives 3, and half
    // of the one discarded card gives 1, both rounded up.
    ExpectNumbers({{{4, 0.5f}, 1},
                   {{5, 2.5f}, 2},
                   {{40, 2.5f}, 3},
                   {{41, 0.5f}, 1},
                   {{22, 0.5f}, 2},
                   {{17, 1}, discarded + 1},
                   {{17, -2}, -2 * (discarded + 1)}});

    const auto outerArts = Bind({22, 2, eVariType::CardType, ToInt(eCardType::WaiGong)});
    EXPECT_EQ(outerArts->GetRealEffectValue(), 10);
    EXPECT_EQ(outerArts->GetCurNumDesc(), "<color=#d0c140FF>【当前:2】</color>");
    EXPECT_EQ(Plain(Bind({22, -1})->GetCurNumDesc()), "【当前:5】");
}

TEST_F(EffectValuesTest, EachTypeOfPlayedCardsCountsOnlyItsOwnKind) {
    const struct {
        int type;
        const char* column;
        int kind;
        std::string word;
    } cases[] = {
        {2, "type", 1, "外功"},       {3, "type", 2, "内功"},       {9, "subType", 11, "刀剑"},
        {10, "subType", 12, "拳掌"},  {11, "subType", 14, "暗器"},  {12, "subType", 13, "棍棒"},
        {13, "subType", 21, "真气"},  {14, "subType", 22, "冰"},    {15, "subType", 23, "火"},
        {16, "subType", 24, "毒"},    {26, "faction", 101, "豪侠"}, {27, "faction", 102, "刺客"},
        {28, "faction", 103, "游侠"}, {29, "faction", 104, "气宗"},
    };
    for (const auto& row : cases) {
        // An id of its own for each row, 902 to 929, keeps the rows from changing each other's
        // cards.
        const int card = kOwnCard + row.type;
        AddCard(card, kNothing, fmt::format(R"("{}": {})", row.column, row.kind));
        Start({.hand = {card, card, card}});
        for (int i = 0; i < 3; ++i) Play(card);
        for (const auto& other : cases) {
            // Type 2 also counts in the rows that set a subtype or a faction, because these cards
            // keep the default type; the row for type 3 overrides it. Where a type counts, three
            // plays times 1.5 give 4.5, cut to 4.
            const bool counts = &other == &row || (other.type == 2 && row.type != 3);
            ExpectNumbers({{{other.type, 1.5f}, counts ? 4 : 0}});
        }
        // A value below 1 is told as a number of cards for each point: 0.5 means one for every 2.
        EXPECT_EQ(Bind({row.type, 0.5f})->GetNumAboutDesc(), "本回合每打出过2张" + row.word + "牌，");
    }
}

TEST_F(EffectValuesTest, PlaysAreCountedForTheRoundOrForTheBattle) {
    using enum eVariType;
    Start({.hand = {kNeedle, kNeedle, kStrike}});
    for (const int card : {kNeedle, kNeedle, kStrike}) Play(card);
    // Two needles times 2 give 4. With no kind of variable the id is ignored and the result is 0.
    ExpectNumbers({{{33, 2, CardId, kNeedle}, 4}, {{33, 0.5f, CardType, 1}, 1}, {{33, 2, None, kNeedle}, 0}});
    EndRound();
    // The new round clears the count of type 33, while type 39 keeps its own for the whole battle.
    ExpectNumbers({{{33, 2, CardId, kNeedle}, 0}, {{39, 2, CardId, kNeedle}, 4}, {{39, 0.5f, CardType, 1}, 1}});
    // Type 39 needs the card as well, even though the plays took place.
    EXPECT_EQ(Bind({39, 2, CardId, kNeedle}, false)->GetRealEffectValue(), 0);
}

TEST_F(EffectValuesTest, ACardGrowsWithItsOwnHistory) {
    Start();
    Left().Model()->dodgeCount = 3;
    carrier->PlayCard(false, 3);
    carrier->TimingCard(5);
    // Each type reads another part of the history: 34 the 3 given to PlayCard, 35 the 5 given to
    // TimingCard, 37 how often the timing came, which is once, and 38 the three dodges. The first
    // rounds 4.5 down to 4, the last rounds the same 4.5 up to 5.
    ExpectNumbers({{{34, 1.5f}, 4}, {{35, 0.5f}, 3}, {{37, 1.5f}, 2}, {{38, 1.5f}, 5}});
    // Without a card type 38 gives 0 too, although the fighter holds the dodge count.
    for (const int type : {34, 35, 37, 38}) EXPECT_EQ(Bind({type, 2}, false)->GetRealEffectValue(), 0) << type;

    const auto skill = MakeShared<SkillModel>(101, 1);
    skill->SetTimingRecord(9);
    const auto record = MakeShared<BattleEffectModel>(16);
    record->SetEffectValueInfo(35, eActorType::Self, 0.5f);
    const auto value = CardPowerEVFactroy::CreateEV(35);
    // A skill can stand in for the card. Its record of 9 times 0.5 is 4.5 and becomes 5.
    value->InitSkill(Battle().Left(), record, skill);
    EXPECT_EQ(value->GetRealEffectValue(), 5);
}

TEST_F(EffectValuesTest, TextsSayWhatTheNumberDependsOn) {
    using enum eCardDescType;
    constexpr auto kNoVariable = eVariType::None;
    // This card has a timing, which the texts of types 35 and 37 quote. It replaces the usual
    // carrier before the first value is bound.
    AddCard(kOwnCard, R"("timing": 7, "timingTarget": 2, "effect1": 101)");
    carrier = MakeShared<CardModel>(kOwnCard);
    const std::string timing = carrier->Gen()->GetTimingDesc();
    const std::string needle = TplCard::GetTpl(kNeedle)->GetName();
    // Shares below 1 become "for each N": type 17 with 0.3 rounds 1 / 0.3 up to 4 cards, while
    // type 22 rounds it down to 3. Zero and negative shares must still give a usable N.
    const struct {
        Power power;
        eCardDescType layout;
        std::string about;
        /// Not shown in the layout `Detail`.
        std::string number = {};
        // Without a card, types that would quote its timing or history fall back to a general
        // text.
        bool withCard = true;
    } cases[] = {
        {{0, 0.3f}, Normal, "", "30%"},
        {{0, 0.125f}, Normal, "", "12.5%"},
        {{0, -2}, Normal, "", "2"},
        {{1, -2}, Normal, "", "-2"},
        {{4, -0.5f}, Detail, "【等同于手牌中陷阱牌数量的50%】"},
        {{5, 2}, Detail, "【等同于拥有的召唤兽数量的200%】"},
        {{6, 0.25f}, Detail, "己方当前生命25%的"},
        {{7, 0.5f, kNoVariable, 0, eActorType::Other}, Detail, "敌方生命上限50%的"},
        {{8, 1}, Detail, "己方当前护甲100%的"},
        {{32, 0.5f}, Detail, "己方已失去生命值的50%的"},
        {{23, 1.5f}, Detail, "【等同于当前攻击的150%】"},
        {{24, 0.5f}, Detail, "【等同于本回合造成的总伤害的50%】"},
        {{40, 1}, Detail, "【等同于当前激活阵法卡数量的100%】"},
        {{17, 0.3f}, Front, "废牌堆中每有4张牌,", "1"},
        {{17, 0}, Front, "废牌堆中每有1张牌,", "1"},
        {{22, 0.3f}, Front, "手牌中每有3张牌,", "1"},
        {{22, -0.5f}, Front, "手牌中每有1张牌,", "1"},
        {{41, 2.7f}, Front, "本回合每丢弃1张牌，", "2"},
        {{18, 2.5f}, Front, "每有1点真气", "2.5"},
        {{18, -0.5f}, Front, "每有2点真气", "-1"},
        {{30, 2.5f}, Front, "每有1点怒气，", "2"},
        {{30, 0}, Front, "每有1点怒气，", "0"},
        {{36, 0.25f}, Front, "每损失25%的气血", "1"},
        {{19, 0.5f}, Front, "每有2层<灼烧>，", "1"},
        {{20, -3, kNoVariable, 0, eActorType::Other}, Front, "敌方每有1层<冰冻>，", "3"},
        {{21, 2.5f}, Front, "中毒层数相关", "2.5", false},
        {{33, 1}, Front, "本回合每打出过1张，", "1"},
        {{33, 0.4f, eVariType::CardId, kNeedle}, Front, "本回合每打出过2张" + needle + "，", "1"},
        {{39, 2, eVariType::CardType, 14}, Front, "本场战斗每打出过1张<暗器牌>，", "2"},
        {{34, -2}, Front, "<进化:>", "2"},
        {{35, 0.5f}, Front, Plain(timing) + "，此牌额外", "50%"},
        {{35, 0.5f}, Front, "", "50%", false},
        {{37, 1.5f}, Front, "每" + Plain(timing) + ",此牌额外", "1"},
        {{37, -1}, Front, "触发次数相关", "-1", false},
        {{38, 3}, Front, "本场战斗每<闪避>一次,此牌额外", "3"},
        {{38, 3}, Front, "闪避次数相关", "3", false},
    };
    for (const auto& row : cases) {
        SCOPED_TRACE(fmt::format("type {} of {}", row.power.type, row.power.value));
        const auto value = Bind(row.power, row.withCard);
        EXPECT_EQ(value->GetDescType(), row.layout);
        EXPECT_EQ(Plain(value->GetNumAboutDesc()), row.about);
        // In the layout `Detail` both sides are empty, so these rows check no number.
        EXPECT_EQ(row.layout == Detail ? "" : value->GetDescEffectValue(), row.number);
    }

    EXPECT_EQ(Bind({0, 1})->GetCurNumDesc(), "");
    EXPECT_EQ(Plain(Bind({1, 1})->GetCurNumDesc()), " <【攻击相关】>");
    for (const auto& [type, explanation] : {std::pair{31, "<防御相关:>数值为己方防御减去敌方攻击，不低于0"},
                                            std::pair{34, "<进化:>每次打出此牌后进化"}}) {
        const std::string first = Bind({type, 1})->GetExplainInfo("");
        EXPECT_EQ(Plain(first), explanation);
        // An explanation that the text already contains is not given again, even for another value
        // of the same type. This keeps a card with two such effects from explaining the word
        // twice.
        EXPECT_EQ(Bind({type, 2})->GetExplainInfo("…" + first + "…"), "");
    }
}

TEST_F(EffectValuesTest, AHeldCardRemembersTheDamageThatItHasSeen) {
    constexpr int kGrudge = 136;
    constexpr int kHeavyBlow = 5002;
    Start({.hand = {kGrudge}});
    // The card has to be in hand during the blow, since it records the damage while it is held.
    EnemyPlays(kHeavyBlow);
    Play(kGrudge);
    EXPECT_EQ(Right().Health().GetCurHp(), 100 - 4 - 4) << "4, and half of 7 rounded up";
}

// Collects the value types and conditions of all cards in the tables and compares them with the
// full ranges. A new type or condition therefore needs a sample card that uses it.
TEST_F(EffectValuesTest, TheSampleCardsUseEveryValueTypeAndCondition) {
    std::set<int> types;
    std::set<eTriggerCondition> conditions;
    for (const auto& row : TplCard::GetAll()) {
        const auto card = MakeShared<CardModel>(row->id);
        for (const auto& power : card->GetPowers()) {
            types.insert(power->EffectValueType);
            conditions.insert(power->TriggerCon);
        }
    }
    // Works in both directions: 25 must be absent, and each other type present.
    for (int type = 0; type <= 41; ++type) EXPECT_EQ(types.contains(type), type != 25) << type;
    // Walks the conditions by number from Now to ZhenFaMaster, so each number between these two
    // needs a card.
    for (int condition = ToInt(eTriggerCondition::Now); condition <= ToInt(eTriggerCondition::ZhenFaMaster);
         ++condition) {
        EXPECT_TRUE(conditions.contains(static_cast<eTriggerCondition>(condition))) << condition;
    }
}

}  // namespace
}  // namespace selvarn
