/*
 * Exercises KTool, Delay and BannedWords: finding the UI roots, waiting, animating images, and
 * converting dates, numbers and factions. Timed tests move the clock by hand with StepSeconds()
 * and count callbacks in the fixture, so they depend on the exact sum of the steps. The last tests
 * differ in their fixture: PanelTest has the banned words loaded, KToolTest does not.
 */
#include "client/assets/BannedWords.h"
#include "client/core/AttackInfo.h"
#include "client/core/tools/Delay.h"
#include "client/core/tools/KTool.h"
#include "client/tables/CardEnums.h"
#include "client/tables/HeroEnums.h"
#include "engine/platform/Files.h"
#include "engine/render/Image.h"
#include "engine/render/canvas/Canvas.h"
#include "engine/render/canvas/CanvasScaler.h"
#include "engine/scene/Node.h"
#include "engine/scene/Time.h"
#include "engine/tween/TweenPlayer.h"
#include "engine/tween/Tweens.h"
#include "tests/client/support/PanelTest.h"

namespace selvarn {
namespace {

class KToolTest : public ClientTest, public Object {
protected:
    int calls = 0;
    // Shared by the timed tests. Each run adds one to calls, so the total tells how many waits
    // have fired.
    const Action<> count{this, [this] { ++calls; }};
};

TEST_F(KToolTest, RootsAreFoundAgainAfterTheyWereDestroyed) {
    KTool::GetGuideUIRoot()->DestroyImmediate();
    EXPECT_FALSE(KTool::GetGuideScaler());

    const Ref<Node> guide = Node::Create("guide");
    // The replacement is recognised by its tag, and looking it up also gives its canvas the
    // sorting order 300.
    guide->SetTag("GuideCanvas");
    const Ref<Canvas> canvas = guide->AddComponent<Canvas>();
    EXPECT_EQ(KTool::GetGuideUIRoot(), guide);
    EXPECT_EQ(canvas->GetSortingOrder(), 300);

    for (const bool show : {true, false}) {
        KTool::ShowOrHideMask(show);
        EXPECT_EQ(KTool::GetMaskUIRoot()->IsActiveInHierarchy(), show);
    }
    EXPECT_THAT(KTool::GetUIParent()->GetSize(), IsNear(1334, 750));
}

TEST_F(KToolTest, AWaitRunsOnScaledTimeAndNeverInsideTheCall) {
    // Without a callback there is nothing to wait for, so the returned wait is inactive.
    EXPECT_FALSE(KTool::WaitTime(1, nullptr).IsActive());
    // Even a wait of zero seconds must not call back before WaitTime() returns. It fires in the
    // first step below and accounts for the 1.
    KTool::WaitTime(0, count);
    EXPECT_EQ(calls, 0);

    Time::SetScale(2);
    // At time scale 2, two seconds pass in one real second. After 0.9 s the wait is still open;
    // the last 0.1 s completes it and adds the amount 10, giving 11.
    KTool::WaitTime(2, 10, {this, [this](const Value& amount) { calls += amount.As<int>(); }});
    StepSeconds(0.9f);
    EXPECT_EQ(calls, 1);
    StepSeconds(0.1f);
    EXPECT_EQ(calls, 11);
}

TEST_F(KToolTest, WaitsShareAnIdUntilItIsKilled) {
    // Waits with the same id run side by side and are killed together. The hurried one runs when
    // killed (1), the two dropped ones never do, and the two kept ones bring the count to 3.
    for (const char* id : {"kept", "kept", "dropped", "dropped", "hurried"}) KTool::WaitTime(1, count, id);
    Tweens::KillById("dropped");
    Tweens::KillById("hurried", Completion::Run);
    EXPECT_EQ(calls, 1);
    StepSeconds(2);
    EXPECT_EQ(calls, 3);

    KTool::WaitTime(1, count);
    // A restart discards the waits that are still open, so the count stays at 3.
    Restart();
    StepSeconds(2);
    EXPECT_EQ(calls, 3);
}

TEST_F(KToolTest, ADelayRunsAtMostOnce) {
    Delay dropped(1, count);
    Delay hurried(1, count);
    Delay waited(1, count);
    dropped.kill(false);
    // Once dropped, a delay can't be made to run, even by a kill that asks for it. In the same
    // way, the last kill of waited finds it already run and adds nothing.
    dropped.kill(true);
    hurried.kill(true);
    EXPECT_EQ(calls, 1);
    StepSeconds(1);
    waited.kill(true);
    EXPECT_EQ(calls, 2);
}

TEST_F(KToolTest, ASecondPulseReplacesTheFirst) {
    const Ref<Image> dot = Node::Create("dot")->AddComponent<Image>();
    KTool::DoImgRedPoint(dot, false);
    StepSeconds(0.5f);
    EXPECT_THAT(dot->GetNode()->GetLocalScale(), IsNear(0.9f, 0.9f));
    KTool::DoImgRedPoint(dot, true);
    // One active tween means the first pulse was stopped. Two would both write the scale of the
    // same node.
    EXPECT_EQ(TweenPlayer::Get().CountActive(), 1);
    StepSeconds(1.5f);
    EXPECT_THAT(dot->GetNode()->GetLocalScale(), IsNear(0.9f, 0.9f));
}

TEST_F(KToolTest, AGlowFadesBackAndForthWhileAWheelTurnsOn) {
    const Ref<Image> image = Node::Create("glow")->AddComponent<Image>();
    KTool::DoImgFade(image, 0.2f, 2);
    KTool::DoImgRotate(image);
    // The fade reaches 0.2 after 2 s and then returns. At 3.5 s it is 1.5 s into the way back: 0.2
    // + 0.8 x 1.5 / 2 = 0.8.
    StepSeconds(3.5f);
    EXPECT_NEAR(image->GetAlpha(), 0.8, 0.01);
    EXPECT_NEAR(image->GetNode()->GetLocalRotation(), 359.0 / 6, 0.5);
}

TEST_F(KToolTest, DatesAreLocalAndDurationsGrowTheirHours) {
    // Midnight of 1 January 2019 at UTC+8, which is still 16:00 of the day before in UTC. The
    // dates below come out right only if the offset is applied.
    constexpr std::int64_t kNewYearInChina = 1546272000;
    Clock::SetUtcOffset(8 * 3600);
    EXPECT_EQ(KTool::TranTimeToStr(kNewYearInChina), "2019.01.01");
    EXPECT_EQ(KTool::TranTimeToStr(kNewYearInChina - 1), "2018.12.31");
    // The way back gives milliseconds, while TranTimeToStr() takes seconds.
    EXPECT_EQ(KTool::TranTime(LocalTime{2019, 1, 1}), kNewYearInChina * 1000);

    // 3725 s is 1 h, 2 min and 5 s. Hours don't roll over into days, so 360000 s needs three
    // digits, and a negative duration shows as zero.
    const std::pair<int, const char*> durations[] = {
        {59, "00:00:59"}, {3725, "01:02:05"}, {360000, "100:00:00"}, {-5, "00:00:00"}};
    for (const auto& [seconds, text] : durations) EXPECT_EQ(KTool::TranTimeSpawnToStr(seconds), text);
}

TEST_F(KToolTest, ValuesConvertToNumbersThroughTheirText) {
    // A value counts only if its text is a whole number that fits an int: 3.0f reads as 3, but
    // 2.5f gives 0 and is not rounded. 2^40 is too large and gives 0. The AttackInfo converts to
    // its amount, 9.
    const std::pair<Value, int> cases[] = {{12, 12},
                                           {"-12", -12},
                                           {3.0f, 3},
                                           {2.5f, 0},
                                           {"x", 0},
                                           {true, 0},
                                           {nullptr, 0},
                                           {eHurtType::Fire, 0},
                                           {std::int64_t{1} << 40, 0},
                                           {AttackInfo(eHurtType::Ice, 9, eActorType::Other, false), 9}};
    for (const auto& [value, number] : cases) EXPECT_EQ(KTool::TranToInt(value), number);
    EXPECT_EQ(KTool::TranToFloat("2.5") + KTool::TranToFloat(2) + KTool::TranToFloat(nullptr), 4.5f);
    // Joined results: 0 stays a digit, 1 and 10 become words, and 11, beyond the words, stays in
    // digits.
    EXPECT_EQ(KTool::TranNumToWord(0) + KTool::TranNumToWord(1) + KTool::TranNumToWord(10) + KTool::TranNumToWord(11),
              "0一十11");
}

TEST_F(KToolTest, FactionsConvertBothWaysAndNoFactionComesBackAsAll) {
    EXPECT_EQ(KTool::TranFaction(eHeroFaction::QiZong), eCardFaction::QiZong);
    EXPECT_EQ(KTool::TranFaction(eCardFaction::CiKe), eHeroFaction::CiKe);
    // The two conversions are not exact inverses: None becomes a card faction that converts back
    // to All.
    EXPECT_EQ(KTool::TranFaction(KTool::TranFaction(eHeroFaction::None)), eHeroFaction::All);
    // A plain number gives a card subtype and not a faction. Numbers without one, on either side
    // of the range, give None.
    EXPECT_EQ(KTool::TranFaction(5), eCardSubType::ZhenQi);
    EXPECT_EQ(KTool::TranFaction(9), eCardSubType::None);
    EXPECT_EQ(KTool::TranFaction(-1), eCardSubType::None);
}

TEST_F(KToolTest, FilesAreMeasuredOrFailByName) {
    const std::string path = KTool::GetPersistentPath() + "/abc";
    EXPECT_THAT([&] { KTool::GetFileMd5(path); }, FailsWith(path));
    EXPECT_THAT([&] { KTool::GetFileLength(path); }, FailsWith(path));
    WriteFile(path, "abc");
    EXPECT_EQ(KTool::GetFileMd5(path), "900150983cd24fb0d6963f7d28e17f72");  // RFC 1321
    EXPECT_EQ(KTool::GetFileLength(path), 3);
}

using BannedWordsTest = PanelTest;

TEST_F(BannedWordsTest, ANameMayNotContainOne) {
    EXPECT_TRUE(BannedWords::NameIsSuitable("听澜"));
    // The banned word stands in the middle of the name, so comparing whole names would miss it.
    EXPECT_FALSE(BannedWords::NameIsSuitable("我是管理员啊"));
}

TEST_F(KToolTest, NoNamePassesWhileTheBannedWordsAreNotLoaded) {
    // A missing list is an error. Returning true here would let every name pass.
    EXPECT_THAT([] { BannedWords::NameIsSuitable("听澜"); }, FailsWith("noWord"));
}

}  // namespace
}  // namespace selvarn
