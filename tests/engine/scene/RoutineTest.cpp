/*
 * Tests coroutines that a component runs across frames, along with its delayed and repeating
 * calls. The fixture's routines append marks to one shared string, so its final content shows
 * which parts ran and in what order. A test starts routines, steps the engine by frames or seconds
 * and compares the marks. The stored handle lets a routine stop itself or lets another wait for
 * its end.
 */
#include "engine/scene/Node.h"
#include "engine/scene/Time.h"
#include "tests/support/EngineTest.h"

namespace selvarn {
namespace {

class RoutineTest : public EngineTest {
protected:
    Routine Count(int times, float interval) {
        for (int i = 0; i < times; ++i) {
            notes += std::to_string(i);
            co_await Seconds(interval);
        }
    }
    Routine CountThenNote() {
        co_await Count(2, 1);
        notes += "n";
        co_await EndOfFrame();
        notes += "e";
    }
    Routine NoteAfter(RoutineHandle other) {
        co_await Finished(other);
        notes += "f";
    }
    // Stop does not cut off the code that is already running, so "s" is still noted. The routine
    // awaiting this one is stopped too and never notes "returned".
    Routine StopSelf() {
        co_await NextFrame();
        handle.Stop();
        notes += "s";
    }
    Routine Fail() {
        co_await NextFrame();
        throw Error("broken routine");
    }
    Routine HideThenFail() {
        node->SetActive(false);
        throw Error("broken routine");
        // Unreachable, but it makes the function a coroutine. Without it the throw would leave the
        // plain call, before a routine exists.
        co_return;
    }
    Routine Call(Routine inner) {
        co_await inner;
        notes += "returned";
    }

    Ref<Node> node = Node::Create("node");
    Ref<Component> owner = node->AddComponent<Component>();
    RoutineHandle handle;
    std::string notes;
};

TEST_F(RoutineTest, RunsAtOnceAndThenOnScaledTime) {
    Time::SetScale(2);
    handle = owner->StartRoutine(CountThenNote());
    owner->StartRoutine(NoteAfter(handle));
    EXPECT_EQ(notes, "0");
    // A frame lasts 1/30 second, doubled here by the time scale. Count waits two scaled seconds in
    // all, so it ends on frame 30, and "n" and "e" follow within that frame. The routine waiting
    // on the handle resumes one frame later.
    StepFrames(29);
    EXPECT_EQ(notes, "01");
    StepFrames();
    EXPECT_EQ(notes, "01ne");
    EXPECT_FALSE(handle.IsRunning());
    StepFrames();
    EXPECT_EQ(notes, "01nef");
}

TEST_F(RoutineTest, StopsItselfWithItsCallers) {
    handle = owner->StartRoutine(Call(StopSelf()));
    StepFrames(3);
    EXPECT_EQ(notes, "s");
}

TEST_F(RoutineTest, HidingEndsRoutinesForGoodButNotDelayedCalls) {
    owner->StartRoutine(Count(5, 0));
    // Due at 0.5, 1.5 and 2.5 seconds. The first call falls while the node is hidden and still
    // runs; the stop at 2 seconds forestalls the third.
    handle = owner->CallRepeating(0.5f, 1, {owner, [this] { notes += "r"; }});
    node->SetActive(false);
    owner->StartRoutine(Count(5, 0));
    EXPECT_TRUE(TestLog::TakeError("node is hidden"));
    StepSeconds(1);
    node->SetActive(true);
    StepSeconds(1);
    handle.Stop();
    StepSeconds(2);
    EXPECT_EQ(notes, "0rr");
}

TEST_F(RoutineTest, EndsWithItsOwner) {
    owner->StartRoutine(Count(5, 0));
    owner->CallAfter(0, Unowned([this] { notes += "never"; }));
    owner->DestroyImmediate();
    StepFrames(3);
    EXPECT_EQ(notes, "0");
}

TEST_F(RoutineTest, AFailureRisesThroughTheCallersAndIsLogged) {
    handle = owner->StartRoutine(Call(Fail()));
    StepFrames(2);
    EXPECT_TRUE(TestLog::TakeError("broken routine"));
    EXPECT_FALSE(handle.IsRunning());
    EXPECT_EQ(notes, "");
}

TEST_F(RoutineTest, TheFailureOfAnInnerRoutineIsLoggedAlthoughItHasStoppedItsCaller) {
    owner->StartRoutine(Call(HideThenFail()));

    EXPECT_TRUE(TestLog::TakeError("broken routine"));
    EXPECT_EQ(notes, "");
}

}  // namespace
}  // namespace selvarn
