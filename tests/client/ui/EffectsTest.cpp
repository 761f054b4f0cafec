/*
 * Drives the typewriter text, the buttons, the event relay, the shake and the moving scenery by
 * stepping a simulated clock. Each test puts one component on a shared node, starts it, advances
 * by frames or seconds and compares the node's text, colour, scale or position with worked-out
 * values. Time passes only in the StepFrames and StepSeconds calls, so a check placed before them
 * sees the state at the very start. The first test needs no scene and calls the rich-text helpers
 * directly.
 */
#include "client/core/tools/KTool.h"
#include "client/ui/KButton.h"
#include "client/ui/KEventTriggerListener.h"
#include "client/ui/KExtend.h"
#include "client/ui/effects/KMoveAnim.h"
#include "client/ui/effects/ShakeMng.h"
#include "client/ui/effects/SuitUICtr.h"
#include "client/ui/effects/TypeWriterEffect.h"
#include "client/ui/effects/YunAnimCtr.h"
#include "engine/render/Image.h"
#include "engine/scene/Screen.h"
#include "engine/text/Outline.h"
#include "engine/text/Text.h"
#include "tests/client/support/ClientTest.h"

namespace selvarn {
namespace {

class EffectsTest : public ClientTest {
protected:
    // Read afresh at each call, as the walking tests compare positions before and after time has
    // passed.
    float X() const { return node->GetLocalPosition().x; }

    Ref<Node> node = Node::Create("node", KTool::GetUIParent());
};

TEST(RichText, ColourSpansAreRemovedAndMalformedOnesStayAsText) {
    // A span goes only if it is whole: eight hex digits, a closing tag and no line break inside.
    // The second case mixes both kinds, so the short #F00 span must survive while its valid
    // neighbour loses its tags.
    const std::pair<const char*, const char*> cases[] = {
        {"甲<color=#d38058FF>乙</color>丙<color=#d38058FF>乙</color>", "甲乙丙乙"},
        {"<color=#F00>甲</color><color=#FF0000FF>乙</color>", "<color=#F00>甲</color>乙"},
        {"<color=#FF0000FF>甲\n乙</color>", "<color=#FF0000FF>甲\n乙</color>"},
        {"<color=#FF0000FF>甲", "<color=#FF0000FF>甲"},
        {"</color><color=#", "</color><color=#"},
    };
    for (const auto& [rich, plain] : cases) EXPECT_EQ(KExtend::RemoveRichColor(rich), plain);
    // A half channel rounds up: 0.5 * 255 = 127.5 becomes 128, which is 80 in hex. Truncation
    // would give 7F.
    EXPECT_EQ(KExtend::ColorToHex({0.5f, 0, 1, 1}), "8000FFFF");
}

TEST_F(EffectsTest, TypingFadesInEachCharacterInItsOwnColourAndPausesAtPunctuation) {
    const auto text = node->AddComponent<Text>();
    const auto outline = node->AddComponent<Outline>();
    const std::string content = "<color=#FF0000FF>剑</color>，心。";
    int finished = 0;
    const auto effect = TypeWriterEffect::DoText(text, content, Unowned([&] { ++finished; }));
    // No frame has passed yet, so the effect is not playing, and the outline is already off. It
    // stays off until the typing ends.
    EXPECT_FALSE(effect->IsPlaying() || outline->IsEnabled());

    // By the fourth frame the first character is solid in its own colour, the comma is partly
    // faded in, and what follows is present at alpha 00.
    StepFrames(4);
    EXPECT_THAT(text->GetText(),
                testing::StartsWith("<color=#FF0000FF>剑</color><color=#FFFFFF50>，</color><color=#FFFFFF00>"));
    // A frame's wait, three frames to a character, three after the comma and six after the full stop.
    StepFrames(1 + 4 * 3 + 3 + 6 - 4 - 1);
    // The whole run takes 1 + 12 + 3 + 6 = 22 frames. Four were stepped before and one is held
    // back, so this is frame 21 and the effect must still be running; the single step below
    // reaches the end.
    EXPECT_TRUE(effect->IsPlaying());
    StepFrames();
    EXPECT_EQ(text->GetText(), content);
    EXPECT_TRUE(outline->IsEnabled());
    // The typing has already ended by itself, so a late EndAnim must not run the finish action a
    // second time.
    effect->EndAnim(true);
    EXPECT_EQ(finished, 1);
}

TEST_F(EffectsTest, ATextHasTheSameLinesWhileItIsTypedAsAfterwards) {
    const auto text = node->AddComponent<Text>();
    const auto effect = TypeWriterEffect::DoText(text, "剑\r\n\r\n心", {});
    // Measured before any frame, with nothing typed yet. The carriage returns and the blank line
    // must already count as they will in the final text, or the layout would jump during typing.
    const float whileTyped = text->GetPreferredHeight();
    effect->EndAnim(true);
    EXPECT_EQ(whileTyped, text->GetPreferredHeight());
}

TEST_F(EffectsTest, AFinishActionMayStartTheNextTyping) {
    const auto text = node->AddComponent<Text>();
    bool secondFinished = false;
    // The second typing starts on the same text from inside the first one's finish action, so the
    // effect must not clear its new state once that action returns. The second string also opens
    // with a malformed tag, which must not stop the typing.
    TypeWriterEffect::DoText(
        text, "一",
        Unowned([&] { TypeWriterEffect::DoText(text, "<color=#F>二", Unowned([&] { secondFinished = true; })); }));
    StepSeconds(2);
    EXPECT_TRUE(secondFinished);
}

TEST_F(EffectsTest, APressedButtonShrinksAndGreysAndComesBackAfterAShortTap) {
    const auto image = node->AddComponent<Image>();
    image->SetColor({1, 0, 0, 0.5f});
    const auto button = node->AddComponent<KButton>();
    button->OnPointerDown({});
    button->OnPointerUp({});
    // The grey replaces the colour and does not multiply it: green goes from 0 to 0.785, while
    // alpha keeps its 0.5. Down and up came within one frame, yet the pressed look must still
    // appear.
    EXPECT_EQ(image->GetColor(), (Color{0.785f, 0.785f, 0.785f, 0.5f}));
    EXPECT_THAT(node->GetLocalScale(), IsNear(0.95f, 0.95f));
    StepSeconds(0.1f);
    EXPECT_EQ(image->GetColor(), (Color{1, 0, 0, 0.5f}));
    EXPECT_EQ(node->GetLocalScale(), Vec2(1));
}

TEST_F(EffectsTest, AButtonHiddenUnderTheFingerShowsAgainAtRest) {
    const auto image = node->AddComponent<Image>();
    node->AddComponent<KButton>()->OnPointerDown({});
    StepFrames();
    // The node is hidden in the middle of a press and no pointer-up ever comes, so the button has
    // to find its way back to its resting colour and scale without one.
    node->SetActive(false);
    node->SetActive(true);
    StepSeconds(0.2f);
    EXPECT_EQ(image->GetColor(), kWhite);
    EXPECT_EQ(node->GetLocalScale(), Vec2(1));
}

TEST_F(EffectsTest, TheRelayRunsItsListenersAndNotItsEntries) {
    std::string notes;
    KEventTriggerListener::GetListener(node)->onPointerUp.Add(
        Unowned([&](const PointerEvent&) { notes += "listener"; }));
    // This second call must give back the relay that already holds the listener. With a fresh one,
    // the notes below would stay empty.
    const auto relay = KEventTriggerListener::GetListener(node);
    KUIBase::AddEventOnTrigger(relay, EventTriggerType::PointerUp,
                               Unowned([&](const PointerEvent&) { notes += "entry"; }));
    // Raising the event on the relay runs what was added to onPointerUp and passes over the entry
    // added through AddEventOnTrigger.
    relay->OnPointerUp({});
    EXPECT_EQ(notes, "listener");
}

TEST_F(EffectsTest, OverlappingShakesLeaveTheInterfaceWhereItWas) {
    // Taken before the first shake. The second shake starts two frames into the first, when the
    // interface is already displaced, so a shake that took its starting point for home would leave
    // a lasting offset.
    const Vec2 home = KTool::GetUIParent()->GetLocalPosition();
    for (int i = 0; i < 2; ++i) {
        ShakeMng::Instance().StartShake(3);
        StepFrames(2);
        EXPECT_NE(KTool::GetUIParent()->GetLocalPosition(), home);
    }
    StepSeconds(0.15f);
    EXPECT_EQ(KTool::GetUIParent()->GetLocalPosition(), home);
}

TEST_F(EffectsTest, ALayerJumpsBackOnlyWhenAWalkBeginsPastItsLength) {
    const auto layer = node->AddComponent<KMoveAnim>();
    layer->Init();
    // A walk covers 500 units a second. From -2229 it simply goes on to -2729; from -2230 it first
    // jumps back to 0 and so ends at -500. The length is tested when the walk starts, not on the
    // way, as the first case walks well past it.
    for (const auto& [slid, afterASecond] : {std::pair{2229.0f, -2729.0f}, {2230.0f, -500.0f}}) {
        node->SetLocalX(-slid);
        layer->StartMove();
        StepSeconds(1);
        layer->StopMove();
        // A second of standing still: the position must not change after StopMove.
        StepSeconds(1);
        EXPECT_NEAR(X(), afterASecond, 2);
    }
}

TEST_F(EffectsTest, ACloudWrapsAtTheRightEdge) {
    node->AddComponent<YunAnimCtr>();
    // 735 units in 49 seconds make 15 a second. Another 102 seconds add 1530, which would give
    // 2265; the cloud is at -735 instead, so one wrap takes it back by 3000.
    StepSeconds(49);
    EXPECT_NEAR(X(), 735, 1);
    StepSeconds(102);
    EXPECT_NEAR(X(), -735, 1);
}

TEST_F(EffectsTest, TheBarsShowOnlyOnTablets) {
    for (const auto& [width, shown] : {std::pair{1024, true}, {1366, false}}) {
        // The screen is resized before the panel is made, so each pass starts a new component on
        // its own shape: 1024 by 768 is 4:3, 1366 by 768 about 16:9.
        Screen::Get().Resize(width, 768);
        const auto panel = Node::Create("panel", node);
        const auto top = Node::Create("imgTop", panel);
        Node::Create("imgBottom", panel);
        panel->AddComponent<SuitUICtr>();
        StepFrames();
        EXPECT_EQ(top->IsActiveSelf(), shown);
        // A hidden bar also keeps its position of 0, so it is not moved into place first and then
        // switched off.
        EXPECT_EQ(top->GetAnchoredPosition().y, shown ? 375 : 0);
    }
}

}  // namespace
}  // namespace selvarn
