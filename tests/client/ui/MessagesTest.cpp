/*
 * Checks the short-lived messages over the interface: floating lines and icons, battle texts above
 * a target, and the marquee. A test raises messages through the managers, advances the clock and
 * then looks up texts, heights or pool counts. Items are taken from pools and given back when they
 * end, so several tests wait for the end and look at what the next message finds. The pools are
 * set up in the fixture's constructor, before any message is raised.
 */
#include "client/assets/KResourceMng.h"
#include "client/assets/pools/KPoolName.h"
#include "client/assets/pools/KPoolSingleton.h"
#include "client/core/KApp.h"
#include "client/core/tools/KTool.h"
#include "client/dreamland/RunIcons.h"
#include "client/game/ScrollMsgUICtr.h"
#include "client/net/records/RollingMsgModel.h"
#include "client/tables/BattleEnums.h"
#include "client/tables/DreamEnums.h"
#include "client/tables/EffectEnums.h"
#include "client/ui/ColorConst.h"
#include "client/ui/messages/KHudTextMng.h"
#include "client/ui/messages/KMoveInfoMng.h"
#include "client/ui/messages/NormalMoveInfoItem.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/render/Image.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "tests/client/support/PanelTest.h"

namespace selvarn {
namespace {

class MessagesTest : public PanelTest {
protected:
    // The base brings up the dream scene first, and the pools are initialised after it.
    MessagesTest() : PanelTest(eSceneType::Dream) { KPoolSingleton::Instance().Init(); }

    void ShowDamage(const char* number) {
        KHudTextMng::Instance().ShowWordInfo(eHudType::MoveBig, "", number, ColorConst::Damage, target, {});
    }
    // Children stand in the order in which they were shown, so child 0 is the oldest text and
    // should be the highest.
    float HeightOf(int child) const { return target->GetChild(child)->GetLocalPosition().y; }

    Ref<Node> target = Node::Create("target", KTool::GetUIParent());  // 100 high.
};

TEST_F(MessagesTest, FloatingTextsStartApartOnReusedItemsWhileIconsDoNotWait) {
    // Texts wait for each other, starting about 0.3 seconds apart, so the tenth is due at 9 * 0.3
    // = 2.7 seconds. The icon message raised after them does not join that queue and shows at
    // once.
    for (int i = 0; i < 10; ++i) KMoveInfoMng::Instance().ShowInfo("第" + std::to_string(i));
    KMoveInfoMng::Instance().ShowApInfo(7);
    EXPECT_TRUE(Shows("第0") && Shows("+7"));

    StepSeconds(2.6f);
    EXPECT_FALSE(Shows("第9") || Shows("第2") || Shows("+7"));
    StepSeconds(0.1f);
    EXPECT_TRUE(Shows("第9"));
    // Six items served all ten texts, because an item whose text has ended is used again.
    EXPECT_EQ(KTool::GetGuideUIRoot()->GetComponentsInChildren<NormalMoveInfoItem>(Search::All).size(), 6u);
}

TEST_F(MessagesTest, AColouredWordFadesWithItsMessage) {
    KMoveInfoMng::Instance().ShowInfo("获得<color=#55D1F2FF>断江斩</color>");
    StepSeconds(1.4f);
    // A colour tag carries its own alpha, so fading the text component alone would leave the word
    // visible. The fade has to rewrite the tag, here from FF to 00.
    EXPECT_EQ(TextOf("TexInfo"), "获得<color=#55D1F200>断江斩</color>");
}

TEST_F(MessagesTest, EveryNumberThatAnEventChangesHasItsIcon) {
    using enum eMapEventEffectType;
    for (const eMapEventEffectType type : {CurHp, MaxHp, Lan, HeroAtk, OpFoodPower, Gold, HeroDef}) {
        RunIcons::ShowInfoByColor(type, -3, ColorConst::Damage);
        EXPECT_TRUE(Shows("-3"));
        EXPECT_TRUE(Find("imgInfo")->GetComponent<Image>()->GetSprite()) << EnumName(type);
        // Lets the message run out, so that the next pass finds its own icon and not this one.
        StepSeconds(2.7f);
    }
}

TEST_F(MessagesTest, BattleTextsPushOlderOnesUpAndAllEndAtTheSameHeight) {
    // All three are raised in one frame. Each new text starts at 100 and pushes the older ones up
    // by 30, which gives 160, 130 and 100 from the oldest to the newest.
    for (const char* number : {"1", "2", "3"}) ShowDamage(number);
    StepSeconds(0.1f);
    EXPECT_NEAR(HeightOf(0), 160, 0.1);
    EXPECT_NEAR(HeightOf(1), 130, 0.1);
    EXPECT_NEAR(HeightOf(2), 100, 0.1);

    // The items are remembered before time passes, so the same three are measured near the end.
    // They started 30 apart, yet all must come close to 300.
    const auto items = target->GetChildren();
    StepSeconds(1.45f);
    for (const auto& item : items) EXPECT_NEAR(item->GetLocalPosition().y, 300, 45);
    StepSeconds(0.1f);
    // After 1.65 seconds in total, all three items are back in the pool.
    EXPECT_EQ(KPoolSingleton::Instance().GetPoolActiveCount(KPoolName::hudText), 0);

    ShowDamage("4");
    // The new number draws on the pool that the faded texts went back to, so its alpha must have
    // been set to 1 again.
    EXPECT_EQ(Find("wordNumInfo")->GetComponent<Text>()->GetAlpha(), 1);
}

TEST_F(MessagesTest, NumbersOfQuickHitsDoNotRunIntoEachOther) {
    constexpr Vec2 kNumberSize{40, 30};
    for (int hit = 0; hit < 5; ++hit) {
        ShowDamage("12");
        StepSeconds(0.35f);
        for (int i = 1; i < target->GetChildCount(); ++i) {
            // Two numbers are clear of each other if they are a full width apart or a full height
            // apart; either is enough. Only neighbours in order of age are compared.
            const Vec2 apart =
                glm::abs(target->GetChild(i)->GetLocalPosition() - target->GetChild(i - 1)->GetLocalPosition());
            EXPECT_TRUE(apart.x >= kNumberSize.x || apart.y >= kNumberSize.y)
                << hit << ": " << apart.x << " " << apart.y;
        }
    }
    // Clear takes the texts away at once: no frame passes before the check.
    KHudTextMng::Instance().Clear();
    EXPECT_FALSE(Shows("12"));
}

TEST_F(MessagesTest, GainsOfOneFrameStayALineApartAllTheWayUp) {
    for (const int gain : {1, 2, 3}) KHudTextMng::Instance().ShowIconInfo(eBattleResoultType::Ap, target, gain, {});
    for (int look = 0; look < 4; ++look) {
        StepSeconds(0.35f);
        // The looks fall at 0.35, 0.7, 1.05 and 1.4 seconds, so the 30 units must hold over most
        // of the rise and not just at its start.
        EXPECT_NEAR(HeightOf(0) - HeightOf(1), 30, 1);
        EXPECT_NEAR(HeightOf(1) - HeightOf(2), 30, 1);
    }
}

TEST_F(MessagesTest, ABattleTextThatIsPushedWhileItFadesRisesAnewInFull) {
    ShowDamage("1");
    StepSeconds(1.4f);
    // At 1.4 seconds the first text is already fading. Being pushed restarts its rise, so it is
    // still there at 2.4 seconds, when it would otherwise be long gone, and it ends within 1.7
    // seconds of the push.
    KHudTextMng::Instance().ShowWordInfo(eHudType::MoveBig, "", "2", ColorConst::Damage, target, {0, 200});
    StepSeconds(1);
    EXPECT_TRUE(Shows("1"));
    StepSeconds(0.7f);
    EXPECT_EQ(KPoolSingleton::Instance().GetPoolActiveCount(KPoolName::hudText), 0);
}

TEST_F(MessagesTest, BattleTextsReadForwardsOverAMirroredTargetAndMayOutliveIt) {
    target->SetLocalScale({-1, 1});
    // The Hp gain makes no text of its own: the target has one child below, and it reads +3 from
    // the Ap gain.
    KHudTextMng::Instance().ShowIconInfo(eBattleResoultType::Hp, target, 5, {});
    KHudTextMng::Instance().ShowIconInfo(eBattleResoultType::Ap, target, 3, {});
    StepSeconds(0.3f);
    ASSERT_EQ(target->GetChildCount(), 1);
    EXPECT_EQ(TextOf("iconInfo/texInfo"), "+3");
    // The target is flipped by a scale of -1, so the text must flip as well to keep a positive
    // world scale and stay readable.
    EXPECT_GT(target->GetChild(0)->GetWorldScale().x, 0);

    // The target goes while a text still hangs on it. The manager and the pool must cope with the
    // lost item, both for the next text and during the three seconds after it.
    target->DestroyImmediate();
    target = Node::Create("next", KTool::GetUIParent());
    ShowDamage("8");
    StepSeconds(3);
}

TEST_F(MessagesTest, TheMarqueeCrossesTwiceCountedFromItsLatestOpening) {
    const auto message = MakeShared<RollingMsgModel>();
    message->Message = "今夜子时，华灯初上";
    KUISingleton::Instance().OpenPanel(KUIName_Common::ScrollMsgUICtr, {message});
    StepSeconds(10);
    // Opening it again after 10 seconds restarts the count. The run takes 30 seconds from here, 15
    // for each crossing; counted from the first opening, the banner would be gone 10 seconds
    // before the check.
    KUISingleton::Instance().OpenPanel(KUIName_Common::ScrollMsgUICtr, {message});
    StepSeconds(30);
    const Ref<Node> text = Find("banner/text");
    ASSERT_TRUE(text);
    // At the very end the text's right edge touches the banner's left edge, and one frame later
    // the banner is gone.
    EXPECT_NEAR(text->GetWorldBounds().max.x, Find("banner")->GetWorldBounds().min.x, 0.5);
    StepFrames();
    EXPECT_FALSE(Find("banner"));
}

TEST_F(MessagesTest, TheMarqueeIsDueFromItsFirstSecondToItsLast) {
    const std::int64_t now = KApp::GetNowTimeLong();
    // With both times equal to now, the message is still due, so both ends of the span count as
    // inside. This case comes last because its banner would stay up and spoil the other two
    // checks.
    for (const auto& [begin, end, due] : {std::tuple{1, 9, false}, {-9, -1, false}, {0, 0, true}}) {
        const auto message = MakeShared<RollingMsgModel>();
        message->BeginTime = now + begin;
        message->EndTime = now + end;
        ScrollMsgUICtr::ShowScrollMsg(message);
        EXPECT_EQ(bool(Find("banner")), due) << begin << " to " << end;
    }
}

using EarlyMessagesTest = PanelTest;

TEST_F(EarlyMessagesTest, ThoseRaisedWhileASceneLoadsDoNotSilenceItsIconLine) {
    // Starts a scene load that is still under way when the two messages are raised. This test uses
    // the plain panel fixture, so the message pools have not been set up by the constructor above.
    KResourceMng::Instance().LoadScenesRes(eSceneType::Game, {}, 2);
    KMoveInfoMng::Instance().ShowInfo("双击退出游戏");
    KMoveInfoMng::Instance().ShowSprAnim({.Num = 3, .Color = ColorConst::ApColor});
    StepSeconds(3);

    // If the early icon had left its line marked as busy, this one would wait and not show at
    // once.
    KMoveInfoMng::Instance().ShowApInfo(7);
    EXPECT_TRUE(Shows("+7"));
}

}  // namespace
}  // namespace selvarn
