/*
 * Tests skeletal figures, from reading their JSON to posing, blending, events and hit testing. The
 * fixture builds one puppet, takes its animation state and records event names and completions in
 * a single list, so their relative order can be checked. Tests play an animation, move time on
 * through the engine or directly through the state, and compare bone positions worked out by hand
 * from the puppet's data. A separate table of faulty inputs checks that the reader names the place
 * of a mistake.
 */
#include "engine/scene/Node.h"
#include "engine/scene/Time.h"
#include "engine/skeleton/Figure.h"
#include "engine/skeleton/FigureReader.h"
#include "tests/support/EngineTest.h"

namespace selvarn {
namespace {

using testing::ElementsAre;

// Bone lengths are round numbers so that expected positions can be worked out by hand. Positions
// are relative to the parent bone: with the arm at 0 degrees the hand sits at (0, 10) + (20, 0) =
// (20, 10).
constexpr std::string_view kPuppet = R"({
    "size": [40, 100], "blend": 0.2,
    "bones": {
        "body": {},
        "arm": {"parent": "body", "at": [0, 10], "tip": [20, 0]},
        "hand": {"parent": "arm", "at": [20, 0], "tip": [20, 0]},
        "lamp": {"parent": "hand", "turnsWith": "body"},
        "flame": {"parent": "lamp", "at": [0, 5]},
        "step": {"at": [0, -50]},
        "thigh": {"tip": [0, -30], "aim": "step", "bend": 40},
        "shin": {"parent": "thigh", "at": [0, -30], "tip": [0, -40], "aim": "step"},
        "foot": {"parent": "shin", "at": [0, -40]},
        "ribbon": {"parent": "body", "tip": [0, -20], "sway": {"limit": 30}},
        "ribbonEnd": {"parent": "ribbon", "at": [0, -20]}
    },
    "slots": {"sleeve": ["arm", "hand"], "bare": ["body"]},
    "pictures": {"sleeve": {"box": [0, 0, 40, 0], "uv": [0, 0, 1, 1]}},
    "poses": {"raised": {"arm": 90}, "stepped": {"pose": "raised", "body": {"move": [100, 0]}},
              "low": {"body": {"move": [0, -5]}}, "aside": {"pose": "low", "hand": {"alpha": 0}}},
    "animations": {
        "rest": [],
        "away": [{"time": 0, "pose": "stepped"}, {"time": 9, "pose": "stepped"}],
        "bent": [{"time": 0, "hand": 90}],
        "wave": [
            {"time": 0, "event": "begin"},
            {"time": 0, "arm": 0},
            {"time": 0.4, "event": "middle"},
            {"time": 1, "pose": "raised", "ease": "linear", "event": "end"}
        ],
        "waveLow": {"like": "wave", "pose": "aside"}
    }
})";

class FigureTest : public EngineTest {
protected:
    FigureTest() {
        figure->SetData(ReadFigure("puppet", kPuppet));
        // Fetched after SetData, and given its listeners before anything plays, so that events at
        // time 0 are heard.
        state = figure->GetState();
        state->onEvent.Add(Unowned([this](Shared<TrackEntry>, const AnimationEvent& event) {
            heard.push_back(event.name);
            if (event.name == "middle") atMiddle();
        }));
        // The slash tells the completion of an animation from an event of the same name.
        state->onComplete.Add(Unowned([this](Shared<TrackEntry> entry) { heard.push_back("/" + entry->GetName()); }));
    }

    Vec2 Where(std::string_view bone) const { return figure->FindBone(bone)->GetPosition(); }

    Ref<Figure> figure = Node::Create("puppet")->AddComponent<Figure>();
    Shared<AnimationState> state;
    std::vector<std::string> heard;
    // Runs inside the "middle" event, while the state is still advancing. Only the interruption
    // test sets it.
    Action<> atMiddle;
};

TEST_F(FigureTest, PlayedOnceItFollowsItsKeysAndHoldsTheLast) {
    state->Play("wave", false);
    engine.Step(1.0f / 3);
    // A third of the way through a linear turn to 90 degrees the arm stands at 30, so the hand is
    // at (20 cos 30, 10 + 20 sin 30) = (17.3, 20).
    EXPECT_THAT(Where("hand"), IsNear(20 * std::sqrt(0.75f), 20));
    StepSeconds(3);
    EXPECT_THAT(Where("hand"), IsNear(0, 30));
    // The arm points straight up, but the lamp takes its rotation from the body, so the flame is 5
    // above the hand. Had the lamp turned with the arm, the flame would be at (-5, 30).
    EXPECT_THAT(Where("flame"), IsNear(0, 35)) << "the lamp stays upright";
    EXPECT_THAT(heard, ElementsAre("begin", "middle", "end", "/wave"));
    EXPECT_THAT(*state->GetCurAnims(), ElementsAre("begin", "middle", "end"));

    state->Clear();
    EXPECT_THAT(Where("hand"), IsNear(20, 10));
    EXPECT_FALSE(state->GetCurAnims());
}

TEST_F(FigureTest, AVariantMovesLikeItsModelWithItsOwnChangeThroughout) {
    state->Play("waveLow", false);
    // The variant's pose "aside" builds on "low", which lowers the body by 5. That offset holds
    // from the first key to the last: (20, 10) becomes (20, 5) and (0, 30) becomes (0, 25).
    EXPECT_THAT(Where("hand"), IsNear(20, 5));
    StepSeconds(2);
    EXPECT_THAT(Where("hand"), IsNear(0, 25));
}

TEST_F(FigureTest, ALongFrameReportsEveryEventAndLoopInOrder) {
    state->Play("wave", true);
    // The animation lasts one second, so 2.1 seconds cross two loop ends and reach the third
    // "begin", but not the "middle" due at 2.4.
    state->Advance(2.1f);
    EXPECT_THAT(heard, ElementsAre("begin", "middle", "end", "/wave", "begin", "middle", "end", "/wave", "begin"));
}

// An animation of length zero would complete endlessly within one frame if the remaining time
// decided it; one completion per frame is the rule.
TEST_F(FigureTest, ALoopWithoutLengthCompletesOnceAFrame) {
    state->Play("rest", true);
    StepFrames(2);
    EXPECT_THAT(heard, ElementsAre("/rest", "/rest"));
    EXPECT_FALSE(state->GetCurAnims());
}

TEST_F(FigureTest, AListenerMayReplaceTheAnimationOrTheDataOrDestroyTheFigure) {
    // Destroying the figure must stay last, because each round begins by using the figure again.
    const Action<> interruptions[] = {
        Unowned([this] { state->Play("away", false); }),
        Unowned([this] { figure->SetData(figure->GetData()); }),
        Unowned([this] { figure->GetNode()->DestroyImmediate(); }),
    };
    for (const Action<>& interruption : interruptions) {
        heard.clear();
        atMiddle = interruption;
        figure->SetData(figure->GetData());
        // After SetData the figure's current state is fetched again, and the listeners are carried
        // over from the one used before.
        const auto listened = std::exchange(state, figure->GetState());
        state->onEvent = listened->onEvent;
        state->onComplete = listened->onComplete;
        // One frame of 1/30 second now covers three seconds, enough for three loops. Hearing
        // nothing after "middle" shows that the rest of the frame's time does not go on through
        // the interrupted animation.
        figure->SetTimeScale(90);
        state->Play("wave", true);
        StepFrames();
        EXPECT_THAT(heard, ElementsAre("begin", "middle"));
    }
}

TEST_F(FigureTest, RunsOnGameTimeAndItsOwnScaleAndRestsWhileDisabled) {
    const auto entry = state->Play("away", false);
    Time::SetScale(2);
    figure->SetTimeScale(0.7f);
    StepSeconds(1);
    figure->SetEnabled(false);
    StepSeconds(1);
    // One second at game scale 2 and figure scale 0.7 gives 1.4. The second spent disabled adds
    // nothing.
    EXPECT_NEAR(entry->GetTime(), 1.4f, 1e-3f);
}

TEST_F(FigureTest, BlendsFromThePoseThatShowsUnlessCleared) {
    state->Play("away", true);
    EXPECT_THAT(Where("body"), IsNear(100, 0));
    state->Play("rest", true);
    // A quarter of the 0.2 second blend: the body has gone from 100 a quarter of the way to 0.
    // After Clear there is no pose to blend from, so the same animation shows at 0 at once.
    state->Advance(0.05f);
    EXPECT_THAT(Where("body"), IsNear(75, 0));
    state->Clear();
    state->Play("rest", true);
    EXPECT_THAT(Where("body"), IsNear(0, 0));
}

TEST_F(FigureTest, ALimbBendsToReachItsTarget) {
    // A triangle of 30, 40 and 50.
    EXPECT_THAT(Where("shin"), IsNear(24, -18));
    EXPECT_THAT(Where("foot"), IsNear(0, -50));
}

TEST_F(FigureTest, ClothTrailsWithinItsLimitAndSettles) {
    state->Play("rest", true);
    StepFrames();
    figure->GetNode()->SetLocalX(500);
    StepFrames();
    // The jump to the right swings the ribbon left up to its limit of 30 degrees: (-20 sin 30, -20
    // cos 30). Bone positions are relative to the figure, so the 500 does not appear in them.
    EXPECT_THAT(Where("ribbonEnd"), IsNear(-10, -20 * std::sqrt(0.75f)));
    StepSeconds(3);
    EXPECT_THAT(Where("ribbonEnd"), IsNear(0, -20, 0.05f));
}

TEST_F(FigureTest, APictureOverTwoBonesFollowsTheNearerOne) {
    ASSERT_EQ(figure->GetData()->slots.size(), 1u) << "a slot without a picture is left out";
    const SlotData& sleeve = figure->GetData()->slots.front();
    state->Play("bent", false);
    EXPECT_THAT(state->GetSkeleton().GetVertex(sleeve, 0), IsNear(0, 10, 0.1f));
    // The last column lies at the tip of the hand, which is turned up by 90 degrees: (20, 10) +
    // (0, 20). If it followed the arm it would be at (40, 10).
    EXPECT_THAT(state->GetSkeleton().GetVertex(sleeve, sleeve.columns - 1), IsNear(20, 30, 0.1f));
}

TEST_F(FigureTest, KnowsItsAnimationsBonesAndSize) {
    EXPECT_TRUE(figure->HasAnimation("wave"));
    EXPECT_THAT([&] { state->Play("fly", true); }, FailsWith("puppet has no animation fly"));
    EXPECT_FALSE(figure->FindBone("tail"));
    // The size of 40 by 100 is centred on the origin, so the figure reaches from -20 to 20 across
    // and from -50 to 50 upwards.
    EXPECT_TRUE(figure->Contains({19, -49}));
    EXPECT_FALSE(figure->Contains({21, 0}));
}

TEST(FigureReaderTest, AMistakeIsNamedWithItsPlace) {
    // Each first part is the inside of a JSON object; the loop adds a valid size and the closing
    // brace. In the last case that brace closes only the bones, which leaves the whole object
    // open.
    const std::pair<std::string, std::string> cases[] = {
        {R"("bones": {"a": {"parent": "b"}, "b": {}})", "/bones/a/parent: no bone \"b\""},
        {R"("bones": {"a": {"angle": 3}})", "/bones/a/angle: is none of parent,"},
        {R"("bones": {"a": {"at": [1e30, 0]}})", "/bones/a/at/0: is too large"},
        {R"("bones": {"a": {"sway": {}}})", "needs a \"tip\""},
        {R"("bones": {}, "slots": {"s": []})", "/slots/s: needs 1 to"},
        {R"("bones": {}, "poses": {"p": {"pose": "q"}, "q": {"pose": "p"}})", "builds on itself"},
        {R"("bones": {}, "animations": {"x": [{"time": 0, "pose": "p"}]})", "/animations/x/0/pose: there is no pose"},
        {R"("bones": {}, "animations": {"x": [{"time": 1}, {"time": 0}]})", "/animations/x/1/time: is before"},
        {R"("bones": {}, "animations": {"x": [{"time": 0, "ease": "odd"}]})", "is none of smooth"},
        {R"("bones": {}, "animations": {"x": {"like": "y"}, "y": []})", "/animations/x/like: is no animation above"},
        {R"("bones": [])", "/bones: must be an object"},
        {R"("bones": {)", "is not JSON"},
    };
    for (const auto& mistake : cases) {
        const std::string json = R"({"size": [1, 1], )" + mistake.first + "}";
        EXPECT_THAT([&] { ReadFigure("broken", json); }, FailsWith(mistake.second));
    }
}

TEST_F(FigureTest, AnAbsurdSpeedDoesNotHangTheFrame) {
    state->Play("away", true);
    // The animation lasts 9 seconds, so counting through the loops one by one would take about
    // 1e29 rounds. The call has to return and still report a completion.
    state->Advance(1e30f, {});
    EXPECT_THAT(heard, testing::Contains("/away"));
}

}  // namespace
}  // namespace selvarn
