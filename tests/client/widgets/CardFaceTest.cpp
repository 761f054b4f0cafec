/*
 * Checks how cards are drawn: prices, type lines, stars, genre tags, effect rows, the small card
 * and the grid of a card bag. A test adds table rows where it needs special cards, instantiates a
 * widget from its template, calls Init and then ShowInfo, and reads texts and sprites back by node
 * name. The same widget is often filled several times in a row, so leftovers from the card before
 * would be noticed. Anything the interface code reports as missing fails the test.
 */
#include "client/assets/KLoad.h"
#include "client/assets/SpriteGetTool.h"
#include "client/battle/CardModel.h"
#include "client/battle/triggers/IOtherCard.h"
#include "client/core/settings/KGameSetupSingleton.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/CardLoadMng.h"
#include "client/tables/cards/TplCard.h"
#include "client/widgets/cards/BaseCardUICtr.h"
#include "client/widgets/cards/CardBagUICtr.h"
#include "client/widgets/cards/CardRightItemUICtr.h"
#include "engine/bundle/Template.h"
#include "engine/render/Image.h"
#include "engine/render/pictures/Sprite.h"
#include "engine/text/Text.h"
#include "engine/widgets/layout/GridLayout.h"
#include "tests/client/support/PanelTest.h"

namespace selvarn {
namespace {

class CardFaceTest : public PanelTest {
protected:
    // The game scene comes up first, then a player with no saved data is loaded, so the tests do
    // not depend on any progress.
    CardFaceTest() : PanelTest(eSceneType::Game) {
        LoadPlayer("{}");
        // A lookup that fails inside a widget would otherwise go unnoticed if no check reads that
        // node.
        KUIBase::OnMiss().Add([](const std::string& miss) { ADD_FAILURE() << miss; });
    }

    // Instantiates the template under the interface root and returns the widget on it. Init is
    // still to be called, which MakeFace does for full card faces.
    template <class Widget>
    static Ref<Widget> Make(const char* name) {
        return KLoad::LoadGo(eABType::DreamAndGamePrefab, name)
            ->Instantiate(KTool::GetUIParent())
            ->GetComponent<Widget>();
    }
    static Ref<CardUICtr> MakeFace() {
        const auto face = Make<CardUICtr>("MapCard");
        face->Init();
        return face;
    }
};

TEST_F(CardFaceTest, TheCurrencyFollowsTheTypeAndTheTypeLineTheFactionAndSubType) {
    AddRows(eTplType::CardInfo, R"([
        {"id":101,"name":"甲","type":1,"subType":11,"faction":101,"ap":2},
        {"id":102,"name":"乙","type":2,"subType":10,"faction":101},
        {"id":103,"name":"丙","type":2,"subType":22,"faction":104,"mp":5}])");
    // Type 1 pays with Ap and type 2 with Mp. Card 102 has no cost and shows an empty price rather
    // than 0, and its sub-type 10 adds nothing, so its type line is the faction alone.
    const struct {
        int id;
        const char *price, *currency, *typeLine;
    } cases[] = {{101, "2", "useAp", "豪侠-刀剑"}, {102, "", "useMp", "豪侠"}, {103, "5", "useMp", "气宗-冰"}};

    // One face shows all three cards in turn, so the empty price of 102 also proves that the 2 of
    // the card before it is cleared.
    const auto face = MakeFace();
    for (const auto& card : cases) {
        face->ShowInfo(MakeShared<JsonCardModel>(card.id, 1), nullptr);
        EXPECT_EQ(TextOf("TexPrice"), card.price);
        EXPECT_EQ(SpriteOf("ImgPrice"), card.currency);
        EXPECT_EQ(TextOf("TexType"), card.typeLine);
    }
}

TEST_F(CardFaceTest, StarsFillFromTheLastSlot) {
    const auto face = MakeFace();
    // One star lights the third slot and not the first. Five stars are more than there are slots
    // and must simply fill all three.
    for (const auto& [star, expected] :
         {std::pair{0, "None None None"}, {1, "None None Purple"}, {5, "Purple Purple Purple"}}) {
        face->UpdateQuaStar(ToInt(eThreeQuationType::Purple), star);
        EXPECT_EQ(SpriteOf("imgStar1") + " " + SpriteOf("imgStar2") + " " + SpriteOf("imgStar3"), expected);
    }
}

TEST_F(CardFaceTest, GenreTagsSkipUnknownGenresAndObeyTheSetting) {
    AddRows(eTplType::Genre, R"([{"id":2,"name":"连击","desc":"一招快过一招"}])");
    // Genre 99 has no row in the table, so only genre 2 may produce a tag.
    AddRows(eTplType::CardInfo, R"([{"id":101,"name":"甲","type":1,"faction":101,"genre":"99|2"}])");
    const auto face = MakeFace();
    for (const bool shown : {false, true}) {
        KGameSetupSingleton::Instance().setGenre(shown);
        face->ShowInfo(MakeShared<JsonCardModel>(101, 1), nullptr);
        // The tag exists whether or not the setting shows it, and filling the face a second time
        // must not add another.
        EXPECT_EQ(Find("position_genre")->GetChildCount(), 1);
        EXPECT_EQ(Shows("连击流"), shown);
    }
    StepFrames();
    // Tapping the tag opens the description from its genre row.
    Tap("GenreTag/bg");
    EXPECT_TRUE(Shows("一招快过一招"));
}

TEST_F(CardFaceTest, EffectRowsKeepTheOrderOfThePowersAndSpareOnesHide) {
    const auto face = MakeFace();
    const auto rowsOf = [&](int cardId) {
        face->ShowInfo(CardLoadMng::Instance().SpawnCard(cardId), nullptr);
        std::vector<std::string> icons;
        for (const auto& icon : Find("right")->GetComponentsInChildren<Image>()) {
            // The sprite is used without a check, so every visible image in the rows needs one.
            icons.push_back(icon->GetSprite()->GetName());
        }
        return icons;
    };
    // 震山靠 is made to gain armour and then strike, both for a fixed number; 直击 only deals 6.
    AddRows(eTplType::GeneralCard,
            R"([{"id": 115, "effect1": 7, "target1": 1, "num1": 8, "effect2": 16, "target2": 2, "num2": 3}])");
    // Effect 7 comes first in the table row and gives the armour icon; effect 16 follows with the
    // damage icon.
    EXPECT_THAT(rowsOf(115), testing::ElementsAre("addExtraHp", "damage"));
    // This card has one power, so the second row left from the card before has to disappear from
    // the visible images.
    EXPECT_THAT(rowsOf(1), testing::ElementsAre("damage"));
    EXPECT_EQ(TextOf("texNum"), "6");
    // The spare row is hidden and not destroyed: both are still children, ready for the next card.
    EXPECT_EQ(Find("right")->GetChildCount(), 2);
}

TEST_F(CardFaceTest, OnlyChangedDamageIsColoured) {
    const auto row = Make<CardRightItemUICtr>("CardRightItem");
    row->Init();
    // Each value is compared with 5: damage of 4 is red, 6 is green and 5 stays white. Healing
    // stays white even at 6, although it has changed as well.
    const std::tuple<eCardRightType, int, const char*> cases[] = {{eCardRightType::damage, 4, "#F61010FF"},
                                                                  {eCardRightType::damage, 6, "#4DFF73FF"},
                                                                  {eCardRightType::damage, 5, "#FFFFFFFF"},
                                                                  {eCardRightType::addHp, 6, "#FFFFFFFF"}};
    for (const auto& [kind, now, color] : cases) {
        row->ShowInfo(kind, {now, 5}, true);
        EXPECT_EQ(Find("texNum")->GetComponent<Text>()->GetColor(), Color::Parse(color));
    }
}

TEST_F(CardFaceTest, EverySampleCardHasItsPicturesAndItsTextsFit) {
    const auto face = MakeFace();
    for (const Shared<TplCard>& row : TplCard::GetAll()) {
        // Every card is shown at its highest star on the same face, so the check covers the cards
        // in their final stage.
        face->ShowInfo(MakeShared<JsonCardModel>(row->id, TplCard::MaxStar), nullptr);
        for (const auto& image : face->GetNode()->GetComponentsInChildren<Image>()) {
            EXPECT_TRUE(image->GetSprite()) << "card " << row->id << ": " << image->GetNode()->GetName();
        }
        for (const auto& text : face->GetNode()->GetComponentsInChildren<Text>()) {
            // A text must fit its box and stay on one line. Wrapping would be caught even where
            // the box had room for a second line.
            EXPECT_TRUE(text->Fits() && text->GetLineCount() == 1) << "card " << row->id << ": " << text->GetText();
        }
    }
}

TEST_F(CardFaceTest, TheGridReusesItsFacesAndIsAsHighAsItsRows) {
    const Ref<Node> node = Node::Create("bag", KTool::GetUIParent());
    const Ref<Node> grid = Node::Create("Parent", node);
    // The bag is put together by hand, with the grid and its layout in place before Init is
    // called.
    const auto layout = grid->AddComponent<GridLayout>();
    layout->SetCellSize({180, 244});
    layout->SetPadding({.rightTop = {0, 12}});
    const auto bag = node->AddComponent<CardBagUICtr>();
    bag->Init(true);
    // Five faces go in a row, so 12 cards need 3 rows, 5 need 1 and 6 need 2. The largest count
    // comes first, so the later passes have to manage with the faces already made.
    for (const auto& [count, rows] : {std::pair{12, 3}, {0, 0}, {5, 1}, {6, 2}}) {
        std::vector<Shared<CardModel>> cards;
        for (int id = 1; id <= count; ++id) cards.push_back(MakeShared<CardModel>(id));
        bag->Enter(cards);
        // All 12 faces remain as children even for an empty bag, while the next check counts just
        // the visible ones.
        EXPECT_EQ(grid->GetChildCount(), 12);
        EXPECT_EQ(std::ssize(grid->GetComponentsInChildren<CardUICtr>()), count);
        // The height is 244 for each row, the 12 of padding set above and a further 10: three rows
        // make 754, and an empty bag still has 22.
        EXPECT_EQ(grid->GetSize().y, 244 * rows + 12 + 10);
    }

    int tapped = 0;
    // The handler is set after the faces were filled and must still reach them. It receives the
    // whole face, although the tap lands on a text inside it.
    bag->SetItemClick(Unowned([&](Ref<CardUICtr> face) { tapped = face->Card()->Tid; }));
    StepFrames();
    Tap("MapCard/TexType");
    EXPECT_EQ(tapped, 6);
}

TEST_F(CardFaceTest, ASmallCardShowsItsRoundsOnlyWhileItHasSome) {
    struct Summon : IOtherCard {
        int GetTId() const override { return 3001; }
        int GetStar() const override { return 1; }
        int GetNum() const override { return rounds; }
        bool GetHaveLevel() const override { return false; }
        int rounds = 2;
    };
    const auto small = Make<BaseCardUICtr>("BaseCard");
    small->Init();
    const auto summon = MakeShared<Summon>();
    small->ShowInfo(summon);
    EXPECT_EQ(TextOf("texRound"), "2");
    EXPECT_FALSE(Shows("临"));
    // The same object now reports no rounds. ShowInfo has to read it again and clear the text
    // instead of writing 0.
    summon->rounds = 0;
    small->ShowInfo(summon);
    EXPECT_EQ(TextOf("texRound"), "");
}

}  // namespace
}  // namespace selvarn
