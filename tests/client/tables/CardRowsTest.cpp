/*
 * Checks how rows of the card tables turn into numbers and texts. Some tests build a row in memory
 * or parse it from JSON, others put a few rows into a loaded table, and one goes through the
 * sample tables themselves. Most expectations are the exact text a player would read, with
 * keywords wrapped in their colour by `Keyword`. The last test needs a scene, because it builds a
 * genre tag on the screen.
 */
#include "client/assets/KLoad.h"
#include "client/battle/powers/CardTexts.h"
#include "client/core/tools/KTool.h"
#include "client/net/records/JsonCardModel.h"
#include "client/tables/AppEnums.h"
#include "client/tables/cards/BoardCardRows.h"
#include "client/tables/cards/DeckRows.h"
#include "client/tables/cards/TplBuff.h"
#include "client/tables/cards/TplCard.h"
#include "client/tables/cards/TplGeneralCard.h"
#include "client/widgets/cards/GenreTag.h"
#include "engine/render/Image.h"
#include "tests/client/support/PanelTest.h"
#include "tests/support/TestLog.h"

namespace selvarn {
namespace {

using ::testing::ElementsAre;
using ::testing::HasSubstr;
using CardRowsTest = ClientTest;

std::string Keyword(const std::string& word) { return "<color=#d38058FF>" + word + "</color>"; }

TEST_F(CardRowsTest, GenresAreReadFromTheirText) {
    TplCard card;
    // The id is set so that the error for an unreadable genre can name its row. A row whose genre
    // was not set counts as genre 1.
    card.id = 9;
    EXPECT_THAT(card.genres(), ElementsAre(1));
    card.genre = "7|2";
    EXPECT_THAT(card.genres(), ElementsAre(7, 2));
    card.genre = "7|two";
    EXPECT_THAT([&] { card.genres(); }, ::testing::ThrowsMessage<Error>(HasSubstr("row 9")));
}

TEST_F(CardRowsTest, TheDefaultCardsAreNotFixedBeforeTheRowsAreRead) {
    TplCardList list;
    // Asking too early gives an empty list, which must not be kept as the answer once the rows are
    // there.
    EXPECT_TRUE(list.GetCards().empty());
    list.ReadText(R"([{"id": 1000}, {"id": 1001}, {"id": 2}])");
    const auto cards = list.GetCards();
    // 1000 and 2 become cards of star 1 and 1001 is left out, so the ids neither form a range nor
    // get sorted.
    EXPECT_EQ(ToJsonText(cards), R"([{"Tid":1000,"Star":1},{"Tid":2,"Star":1}])");
    EXPECT_EQ(list.GetCards(), cards);
}

// The count multiplies the row's stack, and the name carries the product: stack 2 and count 3 give
// "甲6". The numbers in brackets are worked out from the multiplied stack.
TEST_F(CardRowsTest, ABuffExplainsItselfWithItsNumbers) {
    // Some types cap their percentage: for type 10, 5 * 0.4 would be 200% but shows 100%, and type
    // 11 stops at 50%, while type 14 goes on to 150%. With stack -1, the count multiplies the
    // rounds instead, so 2 rounds and count 3 last 6. A count of 0 leaves the row's own numbers,
    // and a stable buff has no number after its name.
    const struct {
        const char* columns;
        int count;
        const char* name;
        const char* text;
    } cases[] = {
        {R"("type": 9, "stack": 1, "round": -1, "value1": 3, "desc": "[stack]/[stack*value1]")", 5, "甲5", "5/15"},
        {R"("type": 10, "stack": 1, "round": -1, "value1": 0.4, "desc": "[stack*value1]")", 5, "甲5", "100%"},
        {R"("type": 11, "stack": 1, "round": -1, "value1": 0.4, "desc": "[stack*value1]")", 5, "甲5", "50%"},
        {R"("type": 14, "stack": 2, "round": 3, "value1": 0.25, "desc": "[stack*value1]")", 3, "甲6", "150%,持续3回合"},
        {R"("type": 6, "stack": 1, "round": -1, "value1": 3, "value2": 0.3, "desc": "[value1][stack*value2]")", 4,
         "甲4", "火100%"},
        {R"("type": 6, "stack": 1, "round": -1, "value2": 0.3, "desc": "[stack*value2]")", 3, "甲3", "90%"},
        {R"("type": 4, "stack": 1, "round": -1, "value2": 0.5, "desc": "[stack*value2]")", 3, "甲3", "150%"},
        {R"("type": 24, "stack": -1, "round": 2, "value1": 0.25, "desc": "[value1]")", 3, "甲6", "25%,持续6回合"},
        {R"("type": 15, "stack": 1, "round": -1, "value1": 2.5, "desc": "[value1]/[stack]")", 0, "甲1", "2.5/1"},
        {R"("type": 15, "stack": 2, "stable": 1, "round": -1, "desc": "[stack]")", 2, "甲", "4"},
    };
    for (const auto& [columns, count, name, text] : cases) {
        const auto buff = ParseJson<Shared<TplBuff>>(fmt::format(R"({{"name": "甲", {}}})", columns));
        EXPECT_EQ(buff->GetExplainInfo(count), Keyword(name) + ':' + text) << columns;
    }
}

TEST_F(CardRowsTest, AWorkingCopyOfABuffIsScaledApartFromItsRow) {
    SetRows(eTplType::Buff,
            R"([{"id": 5, "type": 25, "round": 3, "stack": 2, "stable": 1, "isDebuff": 1}, {"id": 4, "type": 25}])");
    // Two rows have type 25, and the one listed first is found, not the one with the lower id.
    const auto row = TplBuff::GetTplByType(25);
    TplBuff copy(*row);
    EXPECT_EQ(ToJsonText(copy), ToJsonText(*TplBuff::GetTplById(5)));
    EXPECT_EQ(copy.startRount, 3);
    EXPECT_FALSE(copy.TrimmingCutNum());

    // The arguments are factors, not new values: 3 rounds * 2 = 6, and stack 2 * 4 = 8. The row is
    // shared by its users, so it has to keep its 3 and 2.
    copy.SetRound(2);
    copy.SetStack(4);
    EXPECT_THAT((std::vector{copy.round, copy.startRount, copy.stack, row->round, row->stack}),
                ElementsAre(6, 6, 8, 3, 2));
}

TEST_F(CardRowsTest, AFormationOffersItsStarts) {
    // The starts run from the minimum in steps of the interval up to the maximum: 3 to 8 by 3
    // gives 3 and 6. The upgrade lowers them by one interval, but not below 0, and an interval of
    // 0 counts as 1. The default stars fit 4 minus the whole steps between the limits: 4 - 2 = 2
    // for the first row, and 4 + 3 = 7 for the reversed one.
    const struct {
        int min, max, interval;
        const char* plain;
        const char* upgraded;
        int defaultStar;
    } cases[] = {{2, 4, 1, "(2/3/4)", "(1/2/3)", 2},
                 {3, 8, 3, "(3/6)", "(0/3)", 3},
                 {1, 1, 2, "(1)", "(0)", 4},
                 {2, 3, 0, "(2/3)", "(1/2)", 3},
                 {5, 2, 1, "()", "()", 7}};
    for (const auto& each : cases) {
        TplCardFormation row;
        row.desc = "X";
        row.numMin = each.min;
        row.numMax = each.max;
        row.numInterval = each.interval;
        EXPECT_EQ(row.GetDesc(false), each.plain);
        EXPECT_EQ(row.GetDesc(true), each.upgraded);
        EXPECT_EQ(row.GetDefaultStar(), each.defaultStar) << each.plain;
    }
}

TEST_F(CardRowsTest, ASummonsUpgradeChangesOnlyTheUpgradedPowers) {
    SetRows(eTplType::SummonCard, R"([{"id": 1, "effect": 7, "num": 4}, {"id": 2, "effect": 6, "num": 4},
        {"id": 3, "effect": 16, "num": 4, "upgrade": 4, "upgradeValue": 5},
        {"id": 4, "effect": 16, "num": 4, "upgrade": 5, "upgradeValue": 41}, {"id": 5, "effect": 99}])");
    // Power 7 grows by half from 4 to 6, while power 6 stays at 4. Row 3 gets its upgraded number
    // from `upgradeValue`, and row 4 keeps its number but gains battle effect 41.
    for (const auto& [id, upgraded] : {std::pair{1, 6}, {2, 4}, {3, 5}, {4, 4}}) {
        const auto row = TplCardSummon::GetTpl(id);
        EXPECT_EQ(row->GetEffectModel(true)[0]->NowEffectValue, upgraded) << id;
        EXPECT_EQ(row->GetEffectModel(false)[0]->NowEffectValue, 4) << id;
        EXPECT_EQ(row->HaveBattleEffect(41, true), id == 4);
        EXPECT_FALSE(row->HaveBattleEffect(41, false));
    }
    // Called for the error it logs. Row 5 stays out of the loop above because its power does not
    // exist.
    TplCardSummon::GetTpl(5)->GetEffectModel(false);
    EXPECT_TRUE(TestLog::TakeError("tpl_card_summon row 5: there is no power 99"));
}

TEST_F(CardRowsTest, ASummonsTextSpeaksOfRageOutsideABattle) {
    const auto row =
        ParseJson<Shared<TplCardSummon>>(R"({"name": "金蟾", "desc": "获得[真气]", "round": 3, "effect": 6})");
    // The row says 3 rounds, and at star 2 the text says 4. The last argument stands for being in
    // a battle, and without one 真气 reads as 怒气.
    EXPECT_THAT(CardTexts::GetDescInfo(row, {}, 2, false),
                ElementsAre("召唤金蟾:获得" + Keyword("怒气"), Keyword("持续4回合"), Keyword("移除此卡")));
    EXPECT_EQ(CardTexts::GetExplainInfo(row, {}, false).front(), Keyword("移除") + ":从本局战斗中移除卡牌");
}

// A faulty row logs an error, and so fails this.
TEST_F(CardRowsTest, EverySampleScriptIsSoundAndEveryKindOfBuffAndCounterHasARow) {
    LoadTables();
    // A counter card's first power may come with a star.
    for (const auto& script : TplGeneralCard::GetAll())
        EXPECT_FALSE(script->GetBattleEffect(TplCard::MaxStar, false).empty()) << script->id;
    for (const auto& summon : TplCardSummon::GetAll())
        EXPECT_NE(summon->GetEffectModel(true)[0]->EffectType, 0) << summon->id;
    // A kind of buff above 27 is covered once this bound is raised.
    for (int kind = 1; kind <= 27; ++kind) EXPECT_TRUE(TplBuff::GetTplByType(kind)) << kind;
    for (int id = ToInt(eFanZhiType::DouZhuan); id <= ToInt(eFanZhiType::TiYun); ++id)
        EXPECT_TRUE(TplCardCounter::GetTpl(id)) << id;
}

class GenreTest : public PanelTest {
protected:
    GenreTest() : PanelTest(eSceneType::Dream) {}
};

TEST_F(GenreTest, ATagShowsItsGenreUnderItsParent) {
    LoadTables();
    const auto parent = KLoad::GetNoneUIGo("face");
    const auto genre = TplGenre::GetTpl(2);
    TplCard card;
    card.genre = "2";
    EXPECT_TRUE(GenreTag::ShowGenres(card, parent));
    // Showing the genres again must reuse the tag that is there, which is why the parent still has
    // one child below.
    EXPECT_TRUE(GenreTag::ShowGenres(card, parent));
    ASSERT_EQ(parent->GetChildren().size(), 1);
    EXPECT_EQ(TextOf("face/GenreTag/text"), genre->name + "流");
    // Without this, a missing icon and a missing sprite would compare as equal in the next check.
    ASSERT_TRUE(genre->GetIcon());
    EXPECT_EQ(parent->GetComponentInChildren<GenreTag>()->GetImg("bg")->GetSprite(), genre->GetIcon());
}

}  // namespace

}  // namespace selvarn
