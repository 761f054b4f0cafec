/*
 * Fixed word lists are checked here along with the functions that build sentences out of them for
 * cards, timings, battle results and map events. Lists differ in their first index and in their
 * answer to a value without an entry: some give an empty text, some the first or last entry, and
 * some throw. The cases stand just inside and outside those bounds. Buff timings also need the
 * buff table, so those cases call LoadTables first.
 */
#include "client/battle/powers/CardTexts.h"
#include "client/dreamland/DreamTexts.h"
#include "client/dreamland/floor/MapEventSelectData.h"
#include "client/tables/KLangeage.h"
#include "client/tables/cards/TplBuff.h"
#include "tests/client/support/ClientTest.h"

namespace selvarn {
namespace {

using KLangeageTest = ClientTest;
using L = KLangeage;

// The whole list is built before the first comparison, so a getter that throws ends the case with
// nothing compared. Values that are expected to fail therefore belong under FailsWith.
void ExpectTexts(std::initializer_list<std::pair<std::string, std::string>> cases) {
    for (const auto& [actual, expected] : cases) EXPECT_EQ(actual, expected);
}

TEST_F(KLangeageTest, ListsAreTranslatedOnceInEachRun) {
    AppSettings::Current().region = eRegionType::TW;
    EXPECT_EQ(L::GetStr(L::Common_ExitGame), "按兩下退出遊戲");
    // This is the name of a picture, not a text for the player, and has to stay the same in any
    // region.
    EXPECT_EQ(L::TranInfoToStr(eMapEventType::TreasureBox), "sjbaoxiang");
    Restart();
    // The simplified text is back after the restart, so a translated list must not outlive its
    // run.
    EXPECT_EQ(L::GetStr(L::Common_ExitGame), "双击退出游戏");
}

TEST_F(KLangeageTest, EachListIsReadWithItsOwnOffsetAndEnd) {
    // Difficulties run from 0 to 5, and 6 falls back on the first name. The last meridian point
    // ignores its index, so even 70 will do. An unknown card faction such as 105 gives an empty
    // text. An explanation is also left empty when the text passed in already contains it, so that
    // a card does not say the same thing twice.
    ExpectTexts({
        {L::GetStr(L::Hero_Mai_AllOpen), "全通"},
        {L::GetStr(54), ""},
        {L::GetEndDreamScore(6), "总分"},
        {L::GetEndDreamScore(7), ""},
        {L::GetHartInfo(0), "简单"},
        {L::GetHartInfo(5), "地狱"},
        {L::GetHartInfo(6), "简单"},
        {L::GetMaiStr(eHeroMaiType::Ren, 0), "会阴"},
        {L::GetMaiStr(eHeroMaiType::None, 9), "神庭"},
        {L::GetMaiStr(eHeroMaiType::Lase, 70), "全通"},
        {L::TranInfoToStr(eCardFaction::QiZong), "气宗"},
        {L::TranInfoToStr(eCardFaction{105}), ""},
        {L::TranInfoToStr(eCardType::None), ""},
        {L::TranInfoToStr(eCardType::XianJin), "陷阱"},
        {L::TranInfoToStr(eCardSubType::ZhenQi), "真气"},
        {L::TranInfoToStr(eCardSubType::None), ""},
        {L::TranInfoToStr(eEquipPos::Shoes), "鞋子"},
        {L::TranInfoToStr(eMapEventType::Tent), "sjzhangpeng"},
        {L::TranInfoToStr(eMapEventType::WaterHouse), "sjlvzhou"},
        {L::TranTriggerConditionToStr(eTriggerCondition::None), ""},
        {L::TranTriggerConditionToStr(eTriggerCondition::ZhenFaMaster), "阵法精通"},
        {L::GetExplainInfo(eTriggerCondition::Chase, "追击"), "当敌方有护甲时触发"},
        {L::GetExplainInfo(eTriggerCondition::Chase, "追击：当敌方有护甲时触发。"), ""},
        {L::TranGoodTypeToStr(eGoodType::None), "货币"},
        {L::TranGoodTypeToStr(eGoodType::RobotEquip), ""},
    });
}

TEST_F(KLangeageTest, ValuesOutsideAListAreErrors) {
    LoadTables();
    EXPECT_THAT([] { L::GetStr(-1); }, FailsWith("message -1"));
    EXPECT_THAT([] { L::GetMaiStr(eHeroMaiType::Du, 10); }, FailsWith("meridian point 10"));
    // None is an error for factions and slots, although it gives an empty text for card types and
    // trigger conditions.
    EXPECT_THAT([] { L::TranInfoToStr(eCardFaction::None); }, FailsWith("card faction 0"));
    EXPECT_THAT([] { L::TranInfoToStr(eEquipPos::None); }, FailsWith("equipment slot 0"));
    EXPECT_THAT([] { L::TranInfoToStr(eMapEventType::RangeGold); }, FailsWith("map event 14"));
    EXPECT_THAT([] { L::TranInfoToStr(eTimingType::BattleWin, 0); }, FailsWith("timing 22"));
    // The message says 999, so the fraction is cut off before the search.
    EXPECT_THAT([] { L::TranInfoToStr(eTimingType::GetBuff, 999.5f); }, FailsWith("no buff has the type 999"));
    EXPECT_THAT([] { L::TranTriggerConditionToStr(eTriggerCondition{18}); }, FailsWith("condition 18"));
}

TEST_F(KLangeageTest, TextsAreBuiltFromWordsNumbersAndColours) {
    // The number's meaning hangs on the timing: 0.3 becomes 30% for damage taken, while 3 stays a
    // count of cards. Colour is added where the kind has one, so None stays plain even when colour
    // is asked for. The flag of PowerLimit picks between two names for the missing power.
    ExpectTexts({
        {L::TranInfoToStr(eTimingType::DamgeMore, 0.3f), "本回合受伤超过30%气血"},
        {L::TranInfoToStr(eTimingType::UseHandCount, 3), "本回合打出3张牌"},
        {L::TranHurtTypeToStr(eHurtType::Ptr, true), "<color=#BC0303FF>穿刺伤害</color>"},
        {L::TranHurtTypeToStr(eHurtType::None, true), "伤害"},
        {L::AddQuaColor("剑", eFiveQuationType::Blue), "<color=#185DFFFF>剑</color>"},
        {L::AddQuaColor("剑", eFiveQuationType::None), "剑"},
        {L::TranInfoToStr(ePlayCardErrorCode::PowerLimit, true), "真气不足"},
        {L::TranInfoToStr(ePlayCardErrorCode::PowerLimit, false), "怒气不足"},
        {CardTexts::TranInfoToStr(eCardSpecialPower::NeiJing), "<color=#d38058FF>内劲</color>:此牌的伤害为穿刺伤害"},
        {DreamTexts::TraneEventEffectTypeToStr(eMapEventEffectType::CanEscape),
         "允许逃跑\r\n<color=#608E78FF>(限本层幻境)</color>"},
    });
}

TEST_F(KLangeageTest, ABuffTimingNamesTheBuffOfItsTruncatedValue) {
    LoadTables();
    // 2.9 has to find buff type 2; rounding would name type 3. The name is read from the table, so
    // a changed row does not break the case.
    EXPECT_EQ(L::TranInfoToStr(eTimingType::GetBuff, 2.9f),
              "获得<color=#d38058FF>" + TplBuff::GetTplByType(2)->GetBuffName() + "</color>");
}

TEST_F(KLangeageTest, HudTextsHaveASignOrAWordAndAreWhiteWhenThereIsNothingToShow) {
    using enum eBattleResoultType;
    // A gain gets its plus sign added, while a loss brings its own minus. The last field follows
    // the type, not the text: it stays true for Ap at 0 although nothing is shown. Zero does not
    // silence a word, as Revolt shows.
    const std::tuple<eBattleResoultType, int, const char*, const char*, bool> cases[] = {
        {Hp, 12, "+12", "#59E800FF", true},     {Hp, -5, "-5", "#DF9C1BFF", true},
        {Ap, 0, "", "#FFFFFFFF", true},         {Dodge, 1, "闪避", "#FFFFFFFF", false},
        {Immune, 2, "", "#FFFFFFFF", false},    {Revolt, 0, "反抗", "#DF9C1BFF", false},
        {WantDamage, 3, "", "#FFFFFFFF", true},
    };
    for (const auto& [type, value, text, color, isNum] : cases) {
        EXPECT_THAT(L::GetHudInfo(type, value), testing::FieldsAre(text, color, isNum)) << EnumName(type);
    }
}

TEST_F(KLangeageTest, AnOptionShowsItsAmountItsLabelOrItsOwnText) {
    using enum eMapEventEffectType;
    const std::pair<eMapEventEffectType, const char*> cases[] = {
        {Gold, "铜钱+15"}, {Lan, "怒气: +15"}, {FindEquip, "获得装备"}, {Kuaguoqu, "跨扩去"}, {AddEquip, "own"},
        {ConCard, "own"},  {AddFood, "own"},   {Fighting, "own"},       {Item, "own"},
    };
    for (const auto& [effect, text] : cases) {
        MapEventSelectData option;
        option.EffectType = effect;
        // The amount and the own text are filled in for all options, so that a text taken from the
        // wrong source shows up.
        option.EffectIdOrPower = 15;
        option.TexDesc = "own";
        EXPECT_EQ(DreamTexts::TransMapEventDataToStr(option), text) << EnumName(effect);
    }
}

TEST_F(KLangeageTest, OnlyTheFirstBracketedListIsResolved) {
    // Level 2 takes the second entry, and the same list is replaced wherever it recurs, while a
    // different one stays as written. Entries keep their blanks. A level past the end falls back
    // on the first entry.
    ExpectTexts({
        {L::TranStr("伤[1,2,3]，愈[1,2,3]，甲[4,5]", 2), "伤2，愈2，甲[4,5]"},
        {L::TranStr("[1,2, 3]", 3), " 3"},
        {L::TranStr("[1,2,3]", 4), "1"},
        {L::TranStr("无", 0), "无"},
    });
    // Level 0 is an error once there is a list to choose from; a text without brackets accepts it.
    EXPECT_THAT([] { L::TranStr("[1,2]", 0); }, FailsWith("level 0"));
    EXPECT_THAT([] { L::TranStr("[1,2", 1); }, FailsWith("do not match"));
    // Both kinds of bracket are present here, but the closing one comes first, which counts as
    // unmatched.
    EXPECT_THAT([] { L::TranStr("][1,2]", 1); }, FailsWith("do not match"));
}

}  // namespace
}  // namespace selvarn
