/*
 * Checks the wording of cards, and the card and result models behind it, without a battle. Cards
 * are made from rows that each test adds, then read as description lines, as a glossary of
 * keywords or as the numbers of the value panel. Colour tags are replaced by braces first, so the
 * expected texts stay readable. The last tests cover which changes a card keeps when it is cleared
 * or copied, and how a play's result adds up its entries.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "client/battle/CardModel.h"
#include "client/battle/powers/CardTexts.h"
#include "client/battle/powers/DealCardPower.h"
#include "client/battle/powers/DealCardPowerFactroy.h"
#include "client/battle/powers/DealPowerResultModel.h"
#include "client/core/AttackInfo.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/cards/TplGeneralCard.h"
#include "engine/base/Strings.h"
#include "tests/client/support/ClientTest.h"

namespace selvarn {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

/// With braces in place of the colour of keywords, and a bar between lines.
std::string PlainLines(const std::vector<std::string>& lines) {
    const std::string text = fmt::format("{}", fmt::join(lines, "|"));
    // Every closing tag becomes a brace, but only the keyword colour is replaced at the opening.
    // Text in another colour therefore keeps its opening tag and ends in a brace, as in some
    // expected texts below.
    return ReplaceAll(ReplaceAll(text, "<color=#d38058FF>", "{"), "</color>", "}");
}

/// Cards outside a battle.
class PowerTextsTest : public ClientTest {
protected:
    // Loads an empty player, so no test depends on cards that a player owns.
    PowerTextsTest() { LoadPlayer("{}"); }

    /// A blade card of the wanderers that costs 2, with that script and these further columns in its row.
    Shared<CardModel> MakeCard(std::string_view script, std::string_view columns = "") {
        // A fresh id for each card keeps the rows of cards made earlier in the same test apart
        // from this one's.
        const int id = ++lastId;
        // `columns` is inserted directly behind the cost, so it has to begin with a comma.
        AddRows(eTplType::CardInfo,
                fmt::format(R"([{{"id": {}, "name": "试剑", "type": 1, "subType": 11, "faction": 103, "ap": 2 {}}}])",
                            id, columns));
        // Scripts are written with single quotes, and each one becomes a double quote here. A text
        // inside a script can therefore contain no apostrophe.
        AddRows(eTplType::GeneralCard, fmt::format(R"([{{"id": {}, {}}}])", id, ReplaceAll(script, "'", "\"")));
        return MakeShared<CardModel>(id);
    }

    static std::string Lines(const Shared<JsonCardModel>& card) {
        // The empty arguments mean that no side is given, so a text that tells a current amount
        // shows 0.
        return PlainLines(CardTexts::GetCardConDesc(card, {}, {}));
    }
    static std::string Glossary(const Shared<JsonCardModel>& card) {
        return PlainLines(CardTexts::GetExplainInfo(card, {}));
    }

private:
    int lastId = 900;
};

TEST_F(PowerTextsTest, EachPowerWordsItself) {
    constexpr eActorType kSelf = eActorType::Self;
    constexpr eActorType kOther = eActorType::Other;
    constexpr eVariType kId = eVariType::CardId;
    constexpr eVariType kType = eVariType::CardType;
    struct Case {
        int effect;
        eActorType target;
        float value;
        std::string_view text;
        eVariType variable = eVariType::None;
        int vari = 0;
        // The kind of number. With 0 the value is used as it stands; other kinds measure
        // something, and the text then shows a share or a question mark.
        int valueType = 0;
    };
    // The sign picks the verb, so -2 attack is worded as losing 2. A share of -1 is worded as all
    // and -0.5 as 50%, while effect 36 turns 0.5 into a factor of 1.5. An unknown buff gives no
    // text, and an unknown trap falls back to a general word.
    const Case cases[] = {
        {0, kSelf, 1, ""},
        {1, kSelf, 2, "抽2张牌"},
        {1, kOther, 1, "敌方抽1张{飞针}", kId, 10},
        {2, kSelf, 1, "获得武学:{飞针}", kId, 10},
        {2, kSelf, 3, "获得武学:{飞针}x3", kId, 10},
        {2, kSelf, 2, "发现2张{牌}", kType, 0},
        {3, kOther, -2, "敌方失去2攻击"},
        {4, kSelf, 2, "获得2怒气"},
        {4, kSelf, -1, "失去<color=#59E800FF>所有}怒气<color=#d0c140FF>【当前:0】}", eVariType::None, 0, 30},
        {6, kSelf, -0.5f, "失去<color=#59E800FF>50%}怒气<color=#d0c140FF>【当前:0】}", eVariType::None, 0, 18},
        {5, kSelf, 4, "获得4气血"},
        {7, kSelf, 5, "获得5护甲"},
        {7, kSelf, 5, "获得?护甲", eVariType::None, 0, 25},
        {9, kSelf, 1, "选择并复制1张牌"},
        {10, kOther, 3, "", eVariType::BuffId, 99999},
        {11, kSelf, -1, "消耗的怒气减1"},
        {11, kOther, 1, "敌方所有手牌消耗的怒气加1", kType, 0},
        {12, kSelf, -2, "手牌中所有的飞针消耗的怒气减2", kId, 10},
        {13, kOther, 2, "偷取对手2张手牌"},
        {14, kOther, 2, "敌方{丢弃}2张手牌"},
        {15, kSelf, 0, "{移除}此牌"},
        {16, kOther, 6, "对敌方造成6普通伤害"},
        {16, kSelf, 3, "对己方造成3普通伤害"},
        {21, kOther, 2, "使敌方获得2张内伤卡", kId, 4001},
        {21, kOther, 2, "使敌方获得2张陷阱卡", kId, 99999},
        {22, kOther, 1, "杀生：随机击杀1只敌方的召唤物"},
        {31, kSelf, 2, "使己方2张阵法卡计数减1"},
        {36, kOther, 0.5f, "使敌方当前的中毒层数{x1.5}", eVariType::BuffType, 9},
        {37, kSelf, 1, "抽1张牌并免怒气打出"},
        {43, kSelf, -1, "失去1防御"},
        {44, kSelf, 2, "使2张手牌{进化}"},
        {46, kSelf, 1, "使1张飞针手牌获得效果:", kId, 10},
        {48, kOther, 1, "触发敌方中毒效果"},
        {48, kOther, 3, "触发敌方3次中毒效果"},
        {54, kSelf, 1, "{复制阵法}:随机复制1个当前激活的阵法(被复制的阵法卡不能再被复制)"},
        {101, kSelf, 4, ""},
        {56, kSelf, 1, ""},
    };
    for (const Case& each : cases) {
        // The power is built directly, without a card or a row, so only its own wording is tested.
        const auto power = MakeShared<BattleEffectModel>(each.effect);
        power->SetOpActor(each.target)
            .SetVariType(each.variable, each.vari)
            .SetEffectValueInfo(each.valueType, kSelf, each.value);
        EXPECT_EQ(PlainLines({DealCardPowerFactroy::GetBattleEffectModelDesc({}, power)}), each.text)
            << "power " << each.effect;
    }
}

TEST_F(PowerTextsTest, AConditionLeadsItsLineAndIsExplainedOnce) {
    const auto card = MakeCard(
        "'effect1': 16, 'target1': 2, 'num1': 3, 'trigger1': 5, 'effect2': 1, 'target2': 1, 'num2': 1, "
        "'trigger2': 5, 'effect3': 101, 'trigger3': 5");
    // Both effects with the condition carry it at the head of their line. The third has the same
    // condition but no text of its own, so it must not leave a line with the condition alone.
    EXPECT_EQ(Lines(card), "{连击:}对敌方造成3普通伤害|{连击:}抽1张牌");
    EXPECT_EQ(CardTexts::GetExplainInfo(card, {}).size(), 1u);
    // The explanation speaks of cards of the same kind in general, and the card's own type has to
    // be put in that place.
    EXPECT_THAT(Glossary(card),
                testing::AllOf(testing::StartsWith("{连击}:"), HasSubstr("{刀剑}"), Not(HasSubstr("同职业"))));
}

TEST_F(PowerTextsTest, KeywordsAreExplainedWithTheirNumbersAndOnlyOnce) {
    // The same kind of damage appears twice on purpose: the glossary must explain it once,
    // followed by the keyword that was added to this card.
    const auto card = MakeCard("'effect1': 20, 'target1': 2, 'num1': 3, 'effect2': 20, 'target2': 2, 'num2': 3");
    card->OpSpecialPower(eCardSpecialPower::XiXue);
    EXPECT_EQ(Glossary(card), "{穿刺伤害}:无视敌方护甲，直接造成伤害|{虹吸}:造成的伤害50%转化为己方气血");
}

TEST_F(PowerTextsTest, ARowsOwnTextIsFilledInAndFollowedByWhatWasAdded) {
    const auto card = MakeCard("'effect1': 16, 'target1': 2, 'num1': 4", R"(, "desc": "刺[target1][num1]点")");
    card->OpSpecialPower(eCardSpecialPower::XunHuan);
    // The row's text replaces the lines of the script and has its placeholders filled from effect
    // 1. The added keyword is not part of that text, so it gets a line of its own.
    EXPECT_EQ(Lines(card), "刺敌方4点|{循环}");
}

TEST_F(PowerTextsTest, AnEffectsOwnTextTakesThePlaceOfItsLineOnlyAndFollowsItsNumber) {
    // Each text uses another placeholder: a share with its current amount, the plain number, and
    // the effect's usual wording. The third text already names its condition, so the condition
    // must not be put in front of it again. A bracketed word that is no placeholder is marked as a
    // keyword.
    const auto card = MakeCard(
        "'effect1': 7, 'target1': 1, 'numType1': 8, 'numTarget1': 1, 'num1': 0.5, 'text1': '留住[护甲]的[share]', "
        "'effect2': 2, 'target2': 1, 'variType2': 1, 'vari2': 10, 'num2': 3, 'text2': '得[value]根针', "
        "'effect3': 4, 'target3': 1, 'num3': 1, 'trigger3': 2, 'text3': '先手：[body]', 'star2': 7, 'starValue2': 4");
    constexpr std::string_view kNow = "<color=#d0c140FF>【当前:0】}";
    // Doubled braces are the format call's way of writing single ones.
    EXPECT_EQ(Lines(card), fmt::format("留住{{护甲}}的50%{}|得3根针|先手：获得1怒气", kNow));
    card->SetStar(2);
    // With the star set to 2 the number rises from 3 to starValue2's 4, and the custom text has to
    // follow it.
    EXPECT_THAT(Lines(card), HasSubstr("得4根针"));
}

TEST_F(PowerTextsTest, AHandedOnEffectIsWordedAndExplained) {
    const auto card = MakeCard("'effect1': 46, 'target1': 1, 'variType1': 2, 'num1': 2, 'effect2': 42, 'target2': 1");
    // The effect after 46 is what the chosen cards receive, so it completes that line and gets
    // none of its own.
    EXPECT_EQ(Lines(card), "使2张牌手牌获得效果:{伤害翻倍}");
    EXPECT_EQ(Glossary(MakeCard("'effect1': 46, 'target1': 1, 'num1': 1, 'effect2': 40, 'target2': 1")),
              "{循环}:此牌在打出后立即回到牌堆顶");
    // With no effect behind it there is nothing to hand on, and the glossary stays empty.
    EXPECT_EQ(Glossary(MakeCard("'effect1': 46, 'target1': 1, 'num1': 1")), "");
}

TEST_F(PowerTextsTest, ListsOfPowersAreJoinedAndSummed) {
    const auto card = MakeCard(
        "'effect1': 16, 'target1': 2, 'num1': 3, 'effect2': 17, 'target2': 2, 'num2': 4, "
        "'effect3': 16, 'target3': 2, 'num3': 9, 'trigger3': 5");
    // The third hit has a condition, so its 9 is left out of the sum. A kind of number that no
    // power gives sums to 0.
    EXPECT_EQ(DealCardPowerFactroy::GetCardLeftInfo(card->GetPowers(), {}, eCardRightType::damage), 3 + 4);
    EXPECT_EQ(DealCardPowerFactroy::GetCardLeftInfo(card->GetPowers(), {}, eCardRightType::addHp), 0);

    // The power of type 0 has no text and must not leave an extra separator between the other two.
    const PowerList powers = {CardModel::GetShiBeiEffect(eCardSpecialPower::DoubleDamage),
                              MakeShared<BattleEffectModel>(0), MakeShared<BattleEffectModel>(102)};
    EXPECT_EQ(DealCardPowerFactroy::GetDescInfoByPowers(powers, {}), "伤害翻倍；逃跑");
    // Both names of energy are replaced by the one that the flag picks, so the sentence ends up
    // with the same name twice.
    EXPECT_EQ(DealCardPowerFactroy::CheckLan("怒气换真气", true), "真气换真气");
    EXPECT_EQ(DealCardPowerFactroy::CheckLan("怒气换真气", false), "怒气换怒气");
}

TEST_F(PowerTextsTest, ThePanelLeavesOutANumberThatOnlyABattleCanTell) {
    const auto card =
        MakeCard("'effect1': 7, 'target1': 1, 'num1': 8, 'effect2': 16, 'target2': 2, 'numType2': 8, 'num2': 1");
    const auto panel = CardTexts::GetLeftInfo(card, {});
    // The second number depends on a battle, so its key is missing from the panel instead of
    // standing there with 0.
    EXPECT_THAT(panel.Keys(), ElementsAre(eCardRightType::addExtraHp));
    EXPECT_THAT(panel.GetOr(eCardRightType::addExtraHp), ElementsAre(8));
}

TEST_F(PowerTextsTest, EverySampleCardHasAFinishedTextAtEveryStage) {
    // Goes through every card at every star, both plain and upgraded, since each of these can
    // change the numbers and so the text.
    for (const auto& row : TplCard::GetAll()) {
        for (int star = 1; star <= TplCard::MaxStar; ++star) {
            for (const bool upgraded : {false, true}) {
                const auto card = MakeShared<CardModel>(row->id);
                card->SetStar(star);
                card->SetHaveLevel(upgraded);
                SCOPED_TRACE(fmt::format("card {}, star {}, upgraded {}", row->id, star, upgraded));
                EXPECT_NE(Lines(card), "");
                // These are signs of an unfinished text: an unknown number, a placeholder that was
                // not filled, or a general word where the card's own type or faction belongs.
                for (const char* leftOver : {"?", "[", "$", "同职业", "同阵营"}) {
                    EXPECT_THAT(Lines(card) + Glossary(card), Not(HasSubstr(leftOver)));
                }
            }
        }
    }
}

TEST_F(PowerTextsTest, TheSampleScriptsUseEveryPowerThatHasARule) {
    std::vector<int> unused;
    for (int effect = 1; effect < 200; ++effect) {
        const auto uses = [&](const TplGeneralCard& row) {
            return row.effect1 == effect || row.effect2 == effect || row.effect3 == effect;
        };
        // Numbers without a rule are passed over. A power that gets a rule but no sample script
        // shows up in this list and fails the test.
        if (DealCardPowerFactroy::GetDeal(effect) && !TplGeneralCard::FindFirst(uses)) unused.push_back(effect);
    }
    EXPECT_THAT(unused, ElementsAre(24, 27));
}

using CardModelTest = PowerTextsTest;

std::vector<int> TypesOf(const PowerList& powers) {
    std::vector<int> types;
    for (const auto& power : powers) types.push_back(power->EffectType);
    return types;
}

TEST_F(CardModelTest, AddedPowersAndKeywordsFollowItsOwnWithoutRepeating) {
    const auto card = MakeCard("'effect1': 16, 'target1': 2, 'num1': 3, 'effect2': 40, 'target2': 1");
    // The first keyword stands for effect 40, which the card already has, and the second is given
    // twice. Each of the two may appear only once in the list.
    card->OpSpecialPowers({eCardSpecialPower::XunHuan, eCardSpecialPower::PoJia, eCardSpecialPower::PoJia});
    card->AddPower(MakeShared<BattleEffectModel>(16));
    card->AddPower(MakeShared<BattleEffectModel>(16));
    // The order is the row's powers, then the added power, then the keyword, although the keyword
    // was added first. The added 16 stays beside the row's 16, but adding it again changes
    // nothing.
    EXPECT_THAT(TypesOf(card->GetPowers()), ElementsAre(16, 40, 16, 30));
    // A new card with the same id shows that the additions stayed on one copy and did not reach
    // the shared row.
    EXPECT_THAT(TypesOf(MakeShared<CardModel>(card->Tid)->GetPowers()), ElementsAre(16, 40));
}

TEST_F(CardModelTest, ClearingAndCopyingKeepOnlyWhatLasts) {
    const auto card = MakeCard("'effect1': 16, 'target1': 2, 'num1': 3");
    EXPECT_THAT(card->UpgradeLevel(), HasSubstr("成功"));
    EXPECT_EQ(card->UpgradeLevel(), "武学已经满级，无法修炼");
    card->OpSpecialPower(eCardSpecialPower::GuYou);
    card->AddPower(MakeShared<BattleEffectModel>(5));
    card->PlayCard(true, 2);
    card->OpExtraUse(-5);
    card->IceInfo();
    card->SetHurtTypeNoIdle(eHurtType::Fire);
    // The attack with 0 damage counts neither as a timing nor in the sum, so two of the three
    // values remain and add up to 3 + 4.
    for (const Value& info : {Value(3), Value(AttackInfo(eHurtType::Normal, 0, eActorType::Other, false)),
                              Value(AttackInfo(eHurtType::Normal, 4, eActorType::Other, false))})
        card->TimingCard(info);
    EXPECT_EQ(card->GetTimingCount(), 2);
    EXPECT_EQ(card->GetTimingRecoreInfo(), 3 + 4);
    // The cost is 2 - 5, which stops at 0.
    EXPECT_EQ(card->GetUseValueHaveActor({}, false), 0);

    // Copied before the card is cleared, so the copy must drop the passing changes by itself.
    const auto copy = MakeShared<CardModel>(*card);
    card->ClearExtraInfo();
    for (const auto& each : {card, copy}) {
        EXPECT_TRUE(each->GetHaveLevel());
        EXPECT_EQ(each->GetUseValueHaveActor({}, false), 2);
        EXPECT_EQ(each->GetHurtType(), eHurtType::None);
        EXPECT_EQ(each->GetTimingCount(), 0);
        EXPECT_FALSE(each->HaveBattleSpeicalEffect(eCardSpeicalType::Ice));
    }
    // Clearing keeps the play count and the added power 5, and copying drops both. The upgrade and
    // the added keyword, listed as 41, last through either.
    EXPECT_EQ(card->GetPlayCount(), 2);
    EXPECT_THAT(TypesOf(card->GetPowers()), ElementsAre(16, 5, 41));
    EXPECT_EQ(copy->GetPlayCount(), 0);
    EXPECT_THAT(TypesOf(copy->GetPowers()), ElementsAre(16, 41));
}

using PowerResultTest = ClientTest;

TEST_F(PowerResultTest, EntriesAddUpButOnlyTheLastDodgeStands) {
    DealPowerResultModel result(nullptr);
    result.SetDodge(true);
    result.OpInfo(eActorType::Self, eBattleResoultType::Atk, 2);
    result.OpInfo(eActorType::Other, eBattleResoultType::Hp, -3);
    result.OpInfo(eActorType::Other, eBattleResoultType::Hp, -4);
    result.SetDodge(true);
    EXPECT_TRUE(result.GetDodge());
    result.SetDodge(false);
    EXPECT_FALSE(result.GetDodge());

    std::vector<int> values;
    for (const auto& entry : result.GetInfo()) values.push_back(entry.value);
    // The entries are not listed in the order in which they were made: the hp sum of -3 and -4
    // comes before the attack. A dodge that was taken back stays in the list with 0.
    EXPECT_THAT(values, ElementsAre(0, -7, 2));

    result.SetGetDamageInfo(eHurtType::Normal, 3, eActorType::Other);
    result.SetGetDamageInfo(eHurtType::Fire, 5, eActorType::Self);
    // The second call replaces the target but leaves the damage at 3, neither changing it to 5 nor
    // adding up to 8.
    EXPECT_EQ(result.damage, 3);
    EXPECT_EQ(result.target, eActorType::Self);
}

}  // namespace
}  // namespace selvarn
