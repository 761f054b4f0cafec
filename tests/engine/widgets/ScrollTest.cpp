/*
 * Drives scroll views with a simulated finger and wheel and reads back their offset, which is 0 at
 * the start of the content and grows towards its end. The recycling lists are checked through the
 * names of their cells, which tell which entries exist and in what order. Input and jumps take
 * effect over frames, so the tests step time before they look at what follows from them.
 */
#include "engine/bundle/Template.h"
#include "engine/input/Input.h"
#include "engine/render/canvas/Mask.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Time.h"
#include "engine/widgets/RecyclingList.h"
#include "tests/support/WidgetTest.h"

namespace selvarn {
namespace {

using testing::ElementsAre;

/// Its cells are 100 by 50, and named after their entries.
class NumberList : public RecyclingList {
    Ref<Node> TakeCell() override {
        const Ref<Node> cell = Node::Create("", GetContent());
        cell->SetSize({100, 50});
        return cell;
    }
    void ShowEntry(const Ref<Node>& cell, int entry) override { cell->SetName(std::to_string(entry)); }
    // Tests read the children right after RefillCells, with no frame between, so a returned cell
    // has to be gone at once.
    void ReturnCell(const Ref<Node>& cell) override { cell->DestroyImmediate(); }
};
SELVARN_COMPONENT(NumberList);

class ScrollTest : public WidgetTest {
protected:
    /// A window of 200 by 200 on a content 1000 high.
    Ref<ScrollView> MakeView() {
        const auto xml = "<scroll size='200'><node name='content' size='200 1000'/></scroll>";
        return Template("test", xml).Instantiate(canvas)->GetComponent<ScrollView>();
    }
    // The count is set before the refill, which needs it to know which entries there are.
    Ref<NumberList> MakeList(std::string_view attributes, int count) {
        const auto xml = fmt::format("<scroll class='NumberList' {}/>", attributes);
        const auto list = Template("test", xml).Instantiate(canvas)->GetComponent<NumberList>();
        list->SetTotalCount(count);
        list->RefillCells();
        return list;
    }
    // Keeps the order of the children, so a cell put in at the wrong end shows up as a wrong
    // sequence.
    static std::vector<int> Entries(const Ref<NumberList>& list) {
        std::vector<int> entries;
        for (const auto& cell : list->GetContent()->GetChildren()) entries.push_back(std::stoi(cell->GetName()));
        return entries;
    }
};

TEST_F(ScrollTest, FollowsTheFingerAndGlidesOnOnlyAfterAFling) {
    const auto view = MakeView();
    // Dragging and gliding must work even while the game's time stands still.
    Time::SetScale(0);
    Press({0, -80});
    Slide({30, -20});
    EXPECT_THAT(view->GetOffset(), IsNear(0, 60, 0.01f));
    // Holding still for half a second uses up the finger's speed, so the release must not start a
    // glide. The sideways 30 is ignored throughout.
    StepSeconds(0.5f);
    Release({30, -20});
    StepSeconds(1);
    EXPECT_THAT(view->GetOffset(), IsNear(0, 60, 1));

    Press({0, -80});
    // The finger moves 90 and is let go at once. That alone would lead from 60 to 150, so an
    // offset beyond 300 can only come from the glide.
    for (const float y : {-50.0f, -20.0f, 10.0f}) Slide({0, y});
    Release({0, 10});
    StepSeconds(3);
    EXPECT_GT(view->GetOffset().y, 300);
    EXPECT_FALSE(view->IsMoving());
}

TEST_F(ScrollTest, YieldsAtItsEndsAndSpringsBack) {
    const auto view = MakeView();
    Press({0, 80});
    Slide({0, -20});
    // The finger pulls 100 past the start, but the content gives way by less than that.
    EXPECT_THAT(view->GetOffset().y, testing::AllOf(testing::Lt(-10), testing::Gt(-100)));
    Release({0, -20});
    StepSeconds(1);
    EXPECT_THAT(view->GetOffset(), IsNear(0, 0, 0.01f));
}

TEST_F(ScrollTest, FadesOutOnlyWhereTheContentGoesOn) {
    const auto view = MakeView();
    const auto window = view->GetNode()->GetComponent<Mask>();
    // The offset ends at 1000 - 200 = 800. The fade's max.y belongs to the upper edge and its
    // min.y to the lower one.
    for (const auto& [offset, above, below] : {std::tuple{0, false, true}, {400, true, true}, {800, true, false}}) {
        view->ScrollTo({0, offset});
        StepFrames();
        EXPECT_EQ(window->GetFade().max.y > 0, above) << offset;
        EXPECT_EQ(window->GetFade().min.y > 0, below) << offset;
    }
}

TEST_F(ScrollTest, AShortListShrinksItsDialogBetweenTwoHeights) {
    const auto dialog = Template("test",
                                 "<node with='ShrinkToList' least='150' size='300 400'>"
                                 "<scroll anchor='fill' inset='50'><node name='content' size='200 0'/></scroll></node>")
                            .Instantiate(canvas);
    // The insets add 100 to the content's height: 180 gives 280. 500 would give 600 and stops at
    // the dialog's own 400; 20 would give 120 and is raised to 150. The last case shows that it
    // grows again after shrinking.
    for (const auto& [rows, height] : {std::pair{500, 400}, {180, 280}, {20, 150}, {200, 300}}) {
        dialog->FindRecursive("content")->SetHeight(static_cast<float>(rows));
        StepFrames(2);
        EXPECT_NEAR(dialog->GetSize().y, height, 0.01) << rows;
    }
}

TEST_F(ScrollTest, TheWheelStopsAtTheEnd) {
    const auto view = MakeView();
    Input::Get().Move(Input::kMouse, ToScreen({}));
    // A notch is worth 60 and the cases build on each other: 120, then 120 + 3000 cut to 800, then
    // 60 back.
    for (const auto& [notches, offset] : {std::pair{-2.0f, 120.0f}, {-50, 800}, {1, 740}}) {
        Input::Get().TurnWheel({0, notches});
        StepFrames();
        EXPECT_THAT(view->GetOffset(), IsNear(0, offset, 0.01f));
    }
}

TEST_F(ScrollTest, ContentThatGrowsKeepsItsTopEdge) {
    const auto view = MakeView();
    view->ScrollTo({0, 100});
    view->GetContent()->SetHeight(2000);
    StepFrames();
    EXPECT_THAT(view->GetOffset(), IsNear(0, 100, 0.01f));

    // With vertical scrolling off, the earlier offset of 100 is given up and the drag of 80 adds
    // nothing.
    view->SetVertical(false);
    Press({});
    Slide({0, 80});
    EXPECT_THAT(view->GetOffset(), IsNear(0, 0, 0.01f));
}

TEST_F(ScrollTest, ARecyclingGridHoldsOnlyTheCellsInViewInTheirOrder) {
    // Two cells of 100 with a gap of 10 fit into 250, so 1001 entries make 501 rows, 60 apart. The
    // 210 that they take up are centred, which puts the second cell's middle at 55.
    const auto list = MakeList("size='250 100' spacing='10'", 1001);
    EXPECT_THAT(Entries(list), ElementsAre(0, 1, 2, 3));
    EXPECT_THAT(list->GetMaxOffset(), IsNear(0, 501 * 60 - 10 - 100));
    const Vec2 second = canvas->WorldToLocal(list->GetContent()->GetChild(1)->GetWorldPosition());
    EXPECT_THAT(second, IsNear(55, 25, 0.01f));

    // The window now spans 6030 to 6130 and cuts through rows 100 and 102, so three rows are held.
    // Going back to 5950 needs row 99 again, whose cells must come before those that stayed.
    list->ScrollTo({0, 6030});
    StepFrames();
    EXPECT_THAT(Entries(list), ElementsAre(200, 201, 202, 203, 204, 205));
    list->ScrollTo({0, 5950});
    StepFrames();
    EXPECT_THAT(Entries(list), ElementsAre(198, 199, 200, 201));

    // An entry beyond the last one leads to the end of the list, where rows 499 and 500 are in
    // view.
    list->RefillCells(5000);
    EXPECT_THAT(Entries(list), ElementsAre(998, 999, 1000));
}

TEST_F(ScrollTest, ARecyclingListFollowsACountThatShrinks) {
    const auto list = MakeList("size='250 50' direction='horizontal'", 50);
    list->RefillCells(40);
    EXPECT_THAT(Entries(list), ElementsAre(40, 41, 42));

    // Two cells are narrower than the window, so the offset of 4000 has to come back to 0.
    list->SetTotalCount(2);
    StepSeconds(1);
    EXPECT_THAT(Entries(list), ElementsAre(0, 1));
    list->SetTotalCount(0);
    StepFrames();
    EXPECT_THAT(Entries(list), testing::IsEmpty());
}

}  // namespace
}  // namespace selvarn
