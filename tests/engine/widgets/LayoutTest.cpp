/*
 * Builds small trees from XML, lets frames run so that the layouts do their work, and compares
 * sizes and positions with sums worked out by hand. A test that changes a tree steps frames again
 * before it looks, unless it forces the rebuild. Positions count from the middle of the parent,
 * with y upwards.
 */
#include "engine/bundle/Template.h"
#include "engine/text/Text.h"
#include "engine/widgets/layout/Layout.h"
#include "engine/widgets/layout/LineLayout.h"
#include "tests/support/WidgetTest.h"

namespace selvarn {
namespace {

class LayoutTest : public WidgetTest {
protected:
    Ref<Node> Make(std::string_view xml) {
        const Ref<Node> node = Template("test", xml).Instantiate(canvas);
        StepFrames();
        return node;
    }
};

// In the first row the left edge is at -100, so the padding of 5 and half a width of 20 put the
// first middle at -75, and the next is 40 + 10 further. Filling gives a child (200 - 2 * 10) / 3 =
// 60. The first grid fits two cells across, 90 + 20 + 90 = 200, so the third begins a new row.
TEST_F(LayoutTest, PlacesChildren) {
    struct Case {
        std::string open;
        std::vector<Vec2> middles;
    };
    // Three children of 40 by 20 in a rectangle of 200 by 100.
    const Case cases[] = {
        {"row spacing='10' padding='5'", {{-75, 0}, {-25, 0}, {25, 0}}},
        {"row align='bottom-right'", {{0, -40}, {40, -40}, {80, -40}}},
        {"row childWidth='fill' spacing='10'", {{-70, 0}, {0, 0}, {70, 0}}},
        {"column spacing='4' padding='0 0 20 10'", {{-10, 30}, {-10, 6}, {-10, -18}}},
        {"grid cell='90 30' spacing='20 10'", {{-55, 35}, {55, 35}, {-55, -5}}},
        {"grid cell='50 30' rows='2' align='center'", {{-25, 15}, {25, 15}, {-25, -15}}},
    };
    for (const auto& [open, middles] : cases) {
        const Ref<Node> group = Make(
            fmt::format("<{} size='200 100'><node size='40 20'/><node active='false'/><node size='40 20' pivot='0 1'/>"
                        "<node with='LayoutItem' ignore='true' at='7 7'/><node size='40 20' anchor='top'/></{}>",
                        open, open.substr(0, open.find(' '))));
        // The children that count are 0, 2 and 4; the inactive and the ignored one between them
        // must take no room. Adding the rectangle's centre gives the middle whatever the pivot.
        for (int i = 0; i < 3; ++i) {
            const Ref<Node> child = group->GetChild(2 * i);
            EXPECT_THAT(child->GetLocalPosition() + child->GetRect().Center(), IsNear(middles[i].x, middles[i].y))
                << open << ", child " << i;
        }
        EXPECT_THAT(group->GetChild(3)->GetLocalPosition(), IsNear(7, 7));
    }
}

TEST_F(LayoutTest, AGrowingChildTakesWhatIsLeftAndGivesItBack) {
    const Ref<Node> row = Make("<row size='300 50'><node size='50'/><node with='LayoutItem' grow='1'/></row>");
    EXPECT_FLOAT_EQ(row->GetChild(1)->GetSize().x, 250);

    row->GetChild(0)->SetWidth(200);
    StepFrames();
    EXPECT_FLOAT_EQ(row->GetChild(1)->GetSize().x, 100);
}

TEST_F(LayoutTest, NestedLayoutsFollowAWrappedText) {
    const Ref<Node> outer = Make(
        "<column size='100 0' fit='height' padding='10'>"
        "<column size='80 0' fit='height' childWidth='fill' childHeight='content'><text name='t' "
        "fontSize='20'/></column>"
        "<node name='foot' size='30'/></column>");
    const auto text = outer->FindRecursive("t")->GetComponent<Text>();
    const float line = text->GetPreferredHeight();
    EXPECT_NEAR(outer->GetSize().y, 20 + line + 30, 0.01);

    // Nine characters of 20 in a width of 80 go four to a line and so need three lines. The new
    // height has to pass through the inner column to the outer one.
    text->SetText("一二三四五六七八九");
    StepFrames();
    EXPECT_EQ(text->GetLineCount(), 3);
    EXPECT_NEAR(outer->GetSize().y, 20 + text->GetPreferredHeight() + 30, 0.01);

    outer->Find("foot")->Destroy();
    StepFrames();
    EXPECT_NEAR(outer->GetSize().y, 20 + text->GetPreferredHeight(), 0.01);
}

TEST_F(LayoutTest, RebuildsAtOnceWhenAskedEvenWhileHidden) {
    const Ref<Node> row = Make("<row fit='both' spacing='5' active='false'><node size='40 20'/></row>");
    MakeNode("added", {}, {10, 30}, row);

    // No frame is stepped after this, so 40 + 5 + 10 wide and 30 high must be there on return.
    Layout::RebuildImmediate(row);

    EXPECT_THAT(row->GetSize(), IsNear(55, 30));
}

TEST_F(LayoutTest, LeavesAnUnchangedTreeAlone) {
    const Ref<Node> row = Make("<row><node size='40 20'/></row>");
    // A new position or scale is no reason to lay out again, while a new size is.
    row->GetChild(0)->SetLocalPosition({500, 500});
    row->GetChild(0)->SetLocalScale(2);
    StepFrames(2);
    EXPECT_THAT(row->GetChild(0)->GetLocalPosition(), IsNear(500, 500));
}

}  // namespace
}  // namespace selvarn
