/*
 * Drives touches and the mouse through Input and checks which nodes hear which events, and in what
 * order. Watch and MakeButton attach listeners that add a line to heard, and Take hands that list
 * over and empties it, so a check sees only what happened since the last Take. Tests that call
 * Input directly have to step the frames themselves before anything is delivered.
 */
#include "engine/input/EventTrigger.h"
#include "engine/input/Input.h"
#include "engine/input/PointerDispatcher.h"
#include "engine/widgets/Button.h"
#include "tests/support/WidgetTest.h"

namespace selvarn {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class PointerTest : public WidgetTest {
protected:
    /// Notes every event that the node gets as "name event".
    Ref<Node> Watch(const Ref<Node>& node) {
        // The order must match the values of EventTriggerType, since the loop below casts the
        // position to that type.
        constexpr const char* kNames[] = {"enter", "exit", "down", "up",   "click", "may-drag",
                                          "begin", "drag", "end",  "drop", "scroll"};
        const auto trigger = node->AddComponent<EventTrigger>();
        for (int type = 0; const char* name : kNames) {
            const std::string line = node->GetName() + " " + name;
            trigger->AddEntry(static_cast<EventTriggerType>(type++),
                              Unowned([this, line](const PointerEvent&) { heard.push_back(line); }));
        }
        return node;
    }

    Ref<Button> MakeButton(Vec2 position, const Ref<Node>& parent = {}) {
        const auto button = MakeArea("button", position, {100, 100}, parent)->AddComponent<Button>();
        button->onClick.Add(Unowned([this] { heard.push_back("button click"); }));
        return button;
    }

    std::vector<std::string> Take() { return std::exchange(heard, {}); }

    std::vector<std::string> heard;
};

TEST_F(PointerTest, AnEventRisesFromTheTopmostGraphicToTheNearestHandler) {
    Watch(MakeArea("under", {}, {300, 300}));
    // The card itself has no graphic: the two hits are the face on it and the area below, and the
    // face passes its events up to the card.
    const auto card = Watch(MakeNode("card", {}, {100, 100}));
    const auto face = MakeArea("face", {}, {100, 100}, card);

    Tap({10, 10});

    EXPECT_THAT(Take(), ElementsAre("card enter", "card down", "card may-drag", "card up", "card click", "card exit"));
    const auto hits = PointerDispatcher::NodesAt(ToScreen({10, 10}));
    ASSERT_EQ(hits.size(), 2u);
    EXPECT_EQ(hits[0], face);
}

TEST_F(PointerTest, ASlidingTouchEntersExitsDragsAndDrops) {
    Watch(MakeArea("a", {-100, 0}, {100, 100}));
    Watch(MakeArea("b", {100, 0}, {100, 100}));
    Press({-100, 0});
    Take();

    Slide({-95, 0});
    EXPECT_THAT(Take(), IsEmpty()) << "too short for a drag";
    Slide({100, 0});
    EXPECT_THAT(Take(), ElementsAre("a exit", "b enter", "a begin", "a drag"));
    Release({100, 0});
    // Up and end go to the pressed node, drop to the one under the finger.
    EXPECT_THAT(Take(), ElementsAre("a up", "b drop", "a end", "b exit"));
}

TEST_F(PointerTest, UpGoesToThePressedNodeAlthoughAPopupCoversIt) {
    Watch(MakeArea("head", {}, {100, 100}));
    Press({});
    Take();
    MakeArea("popup", {}, {500, 500});

    Release({});

    // The popup takes the hover away from head, and with it the click.
    EXPECT_THAT(Take(), ElementsAre("head exit", "head up"));
}

TEST_F(PointerTest, TheMouseIsATouchOnlyWhileHeldAndABriefClickIsSeenOnTwoFrames) {
    Watch(MakeArea("a", {}, {100, 100}));
    Input::Get().Move(Input::kMouse, ToScreen({}));
    StepFrames();
    EXPECT_EQ(Input::TouchCount(), 0);
    EXPECT_THAT(Take(), IsEmpty());

    Input::Get().Press(Input::kMouse, ToScreen({}));
    Input::Get().Release(Input::kMouse, ToScreen({}));
    // Press and release fell between two frames, so they are spread over the next two; code that
    // looks once a frame would otherwise miss the click.
    for (const TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended}) {
        StepFrames();
        ASSERT_EQ(Input::TouchCount(), 1);
        EXPECT_EQ(Input::Touches()[0].phase, phase);
    }
    StepFrames();
    EXPECT_EQ(Input::TouchCount(), 0);
    EXPECT_THAT(Take(), testing::Contains("a click"));
}

TEST_F(PointerTest, AButtonClicksOnlyForAWholePressOnIt) {
    const auto list = MakeArea("list", {}, {600, 600});
    const auto button = MakeButton({}, list);
    Tap({});
    EXPECT_THAT(Take(), ElementsAre("button click"));

    // Three presses that must not click: released outside, cancelled, and on a button that is not
    // interactable.
    Press({});
    Release({200, 0});
    Press({});
    Input::Get().CancelTouches();
    StepFrames();
    button->SetInteractable(false);
    Tap({});
    EXPECT_THAT(Take(), IsEmpty());

    button->SetInteractable(true);
    Watch(list);
    Press({});
    // 30 units stay within the button, whose edge is 50 away, but the press has become a drag of
    // the list.
    Slide({0, 30});
    Release({0, 30});
    EXPECT_THAT(Take(),
                testing::AllOf(testing::Contains("list drag"), testing::Not(testing::Contains("button click"))));
}

TEST_F(PointerTest, AHandlerMayDestroyItsNodeOrThrow) {
    const auto button = MakeButton({});
    // This listener runs after the one from MakeButton and removes the node in the middle of the
    // click. The second tap then finds no button, hence a single line.
    button->onClick.Add({button, [node = button->GetNode()] {
                             node->DestroyImmediate();
                             throw Error("on purpose");
                         }});
    Tap({});
    Tap({});

    EXPECT_THAT(Take(), ElementsAre("button click"));
    EXPECT_TRUE(TestLog::TakeError("on purpose"));
}

TEST_F(PointerTest, TwoFingersPressTheirOwnNodes) {
    MakeButton({-100, 0});
    Watch(MakeArea("a", {100, 0}, {100, 100}));
    Press({100, 0}, 0);
    Take();

    Press({-100, 0}, 1);
    EXPECT_EQ(Input::Touches()[0].id, 0);
    Release({-100, 0}, 1);

    // Node a still has the first finger on it and hears nothing of the second.
    EXPECT_THAT(Take(), ElementsAre("button click"));
}

}  // namespace
}  // namespace selvarn
