/*
 * Checks how a deck text becomes a list of cards, how the hidden reward of an enemy is worded for
 * an account, and which hand size a level gets. The deck cases go through Expand and need no
 * table. The other tests put in their own rows first, so they do not depend on the sample tables.
 */
#include "client/screens/dreamland/events/ChoiceText.h"
#include "client/tables/dreamland/TplNpc.h"
#include "tests/client/support/ClientTest.h"

namespace selvarn {
namespace {

using TplNpcTest = ClientTest;
using Deck = std::vector<int>;

Deck Expand(std::string_view text) {
    Deck deck;
    TplNpc::TranNpcAction(text, deck);
    return deck;
}

TEST_F(TplNpcTest, ADeckTextRepeatsItsElements) {
    // The last element tells how often the ones before it are written out. What is no number
    // counts as 0: in a card's place it gives card 0, as the count it gives an empty deck. In the
    // backward range 2-1 the first number holds.
    const std::pair<const char*, Deck> cases[] = {
        {"[101,102,2]", {101, 102, 101, 102}},
        {"[[201,202,1],101,2]", {201, 202, 101, 201, 202, 101}},
        {"[101, x,1]", {101, 0}},
        {"[101,0]", {}},
        {"[101,many]", {}},
        {"[101,2-1]", {101, 101}},
        {"[", {}},
        {"", {}},
        // With brackets it is a list of its own, whose only element is its repeat count.
        {"[[7|8],1]", {}},
        // The first closing bracket ends both lists, so "2]" is an element of the outermost one.
        {"[[[5,1],2],1]", {0}},
    };
    for (const auto& [text, deck] : cases) EXPECT_EQ(Expand(text), deck) << text;
}

TEST_F(TplNpcTest, ChoicesAndRangesAreDrawnAnewEachTime) {
    std::set<Deck> decks;
    // The choice is made again at every repeat, or {7, 8} could not occur. 200 tries are plenty
    // for all six decks to turn up.
    for (int i = 0; i < 200; ++i) decks.insert(Expand("[(7|8),1-2]"));
    EXPECT_EQ(decks, (std::set<Deck>{{7}, {8}, {7, 7}, {7, 8}, {8, 7}, {8, 8}}));
}

TEST_F(TplNpcTest, AnEndlessDeckIsAnError) {
    EXPECT_THAT([] { Expand("[1,1-2147483647]"); }, FailsWith("2147483647 times"));
    // Each count is acceptable by itself, but 9000 times 9000 would be 81 million cards.
    EXPECT_THAT([] { Expand("[[1,9000],9000]"); }, FailsWith("too many cards"));
}

TEST_F(TplNpcTest, TheHiddenRewardShrinksOnceThePlayerHasTheCard) {
    AddRows(eTplType::Item, R"([{"id": 10023, "type": 9, "name": "残章"}])");
    TplNpc enemy;
    enemy.hiddenCard = 10023;
    // With 19 pieces the full 20 are still offered. With 20 pieces, or with card 23 itself, it is
    // 5.
    const std::pair<const char*, const char*> cases[] = {
        {R"({"Items": {"10023": {"Tid": 10023, "Num": 19}}})", "【残章 x 20】"},
        {R"({"Items": {"10023": {"Tid": 10023, "Num": 20}}})", "【残章 x 5】"},
        {R"({"Cards": {"23": {"Tid": 23, "Star": 1}}})", "【残章 x 5】"},
    };
    for (const auto& [account, text] : cases) {
        LoadPlayer(account);
        EXPECT_EQ(ChoiceText::GetHiddenDesc(enemy), text) << account;
    }
    // No item row has this id, so the text has the number without a name.
    enemy.hiddenCard = 19999;
    EXPECT_EQ(ChoiceText::GetHiddenDesc(enemy), "【20】");
}

TEST_F(TplNpcTest, ALevelGetsTheLastHandSizeThatItHasReached) {
    SetRows(eTplType::NpcDeck, R"([{"id": 1, "level": 2}, {"id": 2, "level": 5}, {"id": 3, "level": 8}])");
    // Level 1 lies below the first row's 2 and still gets that row, 4 stays with it until 5 is
    // reached, and 99 gets the last one.
    for (const auto& [level, id] : {std::pair{1, 1}, {4, 1}, {5, 2}, {8, 3}, {99, 3}}) {
        EXPECT_EQ(TplNpcDeck::GetList().GetRealData(level)->id, id) << level;
    }
    SetRows(eTplType::NpcDeck, "[]");
    EXPECT_FALSE(TplNpcDeck::GetList().GetRealData(1));
}

}  // namespace
}  // namespace selvarn
