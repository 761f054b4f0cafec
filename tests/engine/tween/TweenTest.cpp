/*
 * Tests tweens, which change a node's values over time, and sequences, which chain them. The
 * fixture moves one node and lets callbacks append marks to a string, so position and callback
 * order can both be checked after stepping the engine. Covered are easing, delays, loops, killing
 * by handle, id or target, and callbacks that fail or kill what is running them.
 */
#include "engine/scene/Node.h"
#include "engine/scene/Time.h"
#include "engine/tween/TweenPlayer.h"
#include "engine/tween/Tweens.h"
#include "tests/support/EngineTest.h"

namespace selvarn {
namespace {

class TweenTest : public EngineTest {
protected:
    Action<> Note(char mark) {
        return {node, [this, mark] { notes += mark; }};
    }
    // Linear, so that expected positions are plain fractions of the way.
    Tween MoveX(float to, float seconds) { return Tweens::MoveLocalX(node, to, seconds).SetEase(Ease::Linear); }
    float X() const { return node->GetLocalPosition().x; }

    Ref<Node> node = Node::Create("node");
    std::string notes;
};

TEST(Ease, FollowsItsFormula) {
    // The "in" powers give (1/4)^n and the "out" powers 1 - (3/4)^n; OutCubic, for instance, is 1
    // - 27/64 = 37/64.
    const std::pair<Ease, float> atAQuarter[] = {
        {Ease::InQuad, 1 / 16.0f},           {Ease::OutQuad, 7 / 16.0f},      {Ease::InCubic, 1 / 64.0f},
        {Ease::OutCubic, 37 / 64.0f},        {Ease::InQuart, 1 / 256.0f},     {Ease::OutQuart, 175 / 256.0f},
        {Ease::InQuint, 1 / 1024.0f},        {Ease::OutQuint, 781 / 1024.0f}, {Ease::InCirc, 1 - std::sqrt(15.0f) / 4},
        {Ease::OutCirc, std::sqrt(7.0f) / 4}};
    for (const auto& [ease, expected] : atAQuarter)
        EXPECT_NEAR(ApplyEase(ease, 0.25f), expected, 1e-6) << EnumName(ease);
}

TEST_F(TweenTest, EasesOutAfterItsDelayOnScaledTime) {
    Time::SetScale(2);
    const Tween tween = Tweens::MoveLocalX(node, 100, 2).SetDelay(1).OnComplete(Note('c'));
    StepSeconds(1);
    // One second at scale 2 is two scaled seconds: one of delay and half of the movement. The
    // default ease then stands at 1 - 0.5² = 0.75.
    EXPECT_NEAR(X(), 75, 0.01);

    Time::SetScale(0);
    StepSeconds(5);
    EXPECT_TRUE(tween.IsActive());

    Time::SetScale(2);
    StepSeconds(0.5f);
    EXPECT_EQ(X(), 100);
    EXPECT_EQ(notes, "c");
    EXPECT_FALSE(tween.IsActive());
}

TEST_F(TweenTest, OneWithoutLengthCompletesOnTheNextUpdateAndNotBefore) {
    // The negative length counts as none. The tween created in its callback is born during an
    // update and must wait for the following one, so "b" comes a frame after "a".
    Tweens::Wait(node, -1, {node, [this] { MoveX(5, 0).OnComplete(Note('b')); }});
    Sequence(node).OnComplete(Note('a'));
    EXPECT_EQ(notes, "");
    StepFrames();
    EXPECT_EQ(notes, "a");
    StepFrames();
    EXPECT_EQ(notes, "ab");
    EXPECT_EQ(X(), 5);
}

TEST_F(TweenTest, SequenceStepsStartFromWhereTheLastOneEnded) {
    // Join runs beside the step before it, and what is appended next waits for the longer of the
    // two. So "y" and "m" come at 2 seconds, the pause lasts until 3, and at 3.5 the last move is
    // halfway from 100 back to 0.
    Sequence(node)
        .Append(MoveX(100, 1))
        .Join(Tweens::MoveLocalY(node, 10, 2).OnComplete(Note('y')))
        .AppendCallback(Note('m'))
        .AppendInterval(1)
        .Append(MoveX(0, 1))
        .OnComplete(Note('c'));
    StepSeconds(3.5f);
    EXPECT_THAT(node->GetLocalPosition(), IsNear(50, 10));
    EXPECT_EQ(notes, "ym");
    engine.Step(10);
    EXPECT_EQ(notes, "ymc");
}

TEST_F(TweenTest, EndlessTweensAndSequencesRepeatFromTheirFirstStartValue) {
    const auto twoSteps = [this]() -> Tween {
        return Sequence(node).Append(MoveX(40, 0.4f)).Append(MoveX(100, 0.6f)).AppendCallback(Note('e'));
    };
    for (const bool asSequence : {false, true}) {
        // After 3.2 seconds the fourth pass is 0.2 in. Restarted, it shows 20; going back it
        // stands at 0.8 of the way, which is 80. The sequence agrees: 40 plus two thirds of the
        // remaining 60.
        for (const auto& [loop, expected] : {std::pair{Loop::Restart, 20}, {Loop::BackAndForth, 80}}) {
            node->SetLocalX(0);
            const Tween tween = (asSequence ? twoSteps() : MoveX(100, 1)).SetLoop(loop).OnComplete(Note('c'));
            StepSeconds(3.2f);
            EXPECT_NEAR(X(), expected, 0.01);
            // Even on request an endless tween has no completion to run, so neither "c" nor
            // another "e" is added.
            tween.Kill(Completion::Run);
        }
    }
    EXPECT_EQ(notes, "eeeee") << "three forward passes when restarting, two when going back and forth";
}

TEST_F(TweenTest, KillingByIdOrTargetTakesEveryMatchAndCompletesOnlyOnRequest) {
    Tweens::Wait(node, 1, Note('a')).SetId("wait");
    // Completing on request skips the remaining delay and carries out all steps, so x reaches 7 at
    // once and "b" is noted.
    Sequence(node).Append(MoveX(7, 1)).AppendCallback(Note('b')).SetDelay(5).SetId("wait");
    Tweens::Wait(node, 1, Note('x'));

    Tweens::KillById("", Completion::Run);
    Tweens::KillById("wait", Completion::Run);
    EXPECT_EQ(notes, "ab");
    EXPECT_EQ(X(), 7);

    Tweens::KillByTarget(node);
    StepSeconds(7);
    EXPECT_EQ(notes, "ab");
}

TEST_F(TweenTest, ACallbackMayKillItsOwnSequence) {
    for (const auto& [completion, expected] : {std::pair{Completion::Drop, ""}, {Completion::Run, "ac"}}) {
        notes.clear();
        const Sequence sequence(node);
        // The callback keeps its own copy of the handle. With Completion::Run, the kill from
        // inside the first step still carries out the later step and the completion, each once.
        sequence.AppendCallback({node, [sequence, how = completion] { sequence.Kill(how); }})
            .AppendCallback(Note('a'))
            .OnComplete(Note('c'));
        StepFrames(2);
        EXPECT_EQ(notes, expected);
    }
}

TEST_F(TweenTest, DiesSilentlyWithItsTargetWhileASequenceGoesOnWithoutIt) {
    const Ref<Node> doomed = Node::Create("doomed");
    Tweens::Scale(doomed, 2, 1).OnComplete(Note('x'));
    // The sequence belongs to the surviving node, so losing the target of one step does not end
    // it; "s" is still noted when its turn comes.
    Sequence(node).Append(Tweens::Scale(doomed, 2, 1)).AppendCallback(Note('s'));
    StepFrames(3);
    doomed->Destroy();
    StepSeconds(1);
    EXPECT_EQ(notes, "s");
    EXPECT_EQ(TweenPlayer::Get().CountActive(), 0);
}

TEST_F(TweenTest, AFailingCallbackIsLoggedAndTheOthersRun) {
    Sequence(node).AppendCallback([] { throw Error("broken step"); }).AppendCallback(Note('a'));
    StepFrames();
    EXPECT_TRUE(TestLog::TakeError("broken step"));
    EXPECT_EQ(notes, "a");
}

TEST_F(TweenTest, RotatesTheShortWayUnlessToldToGoRound) {
    // From 0 to 350 the short way is 10 degrees backwards, halfway at -5; the full way is at 175
    // by then. ShortestTurn compares directions, so -5 and 355 count as equal.
    for (const auto& [turn, halfway] : {std::pair{Turn::Shortest, -5.0f}, {Turn::Full, 175.0f}}) {
        node->SetLocalRotation(0);
        Tweens::Rotate(node, 350, 1, turn).SetEase(Ease::Linear);
        StepSeconds(0.5f);
        EXPECT_NEAR(ShortestTurn(node->GetLocalRotation(), halfway), 0, 0.01);
        StepSeconds(0.5f);
    }
}

TEST_F(TweenTest, AShakeStaysWithinItsStrengthAndEndsAtHome) {
    node->SetLocalPosition({3, 4});
    const Tween shake = Tweens::Shake(node, Vec2(30), 0.5f, 100, 90);
    float farthest = 0;
    while (shake.IsActive()) {
        StepFrames();
        farthest = std::max(farthest, glm::distance(node->GetLocalPosition(), Vec2(3, 4)));
    }
    // The lower bound shows that the node really moved. The end position is compared exactly,
    // because leftover offsets would add up over repeated shakes.
    EXPECT_THAT(farthest, testing::AllOf(testing::Gt(3), testing::Le(30)));
    EXPECT_EQ(node->GetLocalPosition(), Vec2(3, 4));
}

TEST_F(TweenTest, AStepCallbackMayCompleteItsOwnTween) {
    const Tween tween = MoveX(100, 1).OnComplete(Note('c'));
    // The kill happens while the tween is being updated. It must still jump to the end value and
    // complete just once.
    tween.OnStep({node, [tween] { tween.Kill(Completion::Run); }});

    engine.Step();

    EXPECT_EQ(X(), 100);
    EXPECT_EQ(notes, "c");
    EXPECT_FALSE(tween.IsActive());
}

}  // namespace
}  // namespace selvarn
