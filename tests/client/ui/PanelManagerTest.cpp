/*
 * Checks how the panel manager opens, stacks, closes, preloads and scales panels. Four probe
 * panels from a bundle built in memory write each life-cycle call to one shared list, and the
 * tests compare that list and the visible layers with what is expected. The fixture creates the
 * probes, opens W as the window and empties the list, so a test starts with W alone on screen and
 * no calls noted. Taps and clock steps then drive popups through their animations.
 */
#include "client/assets/KResourceMng.h"
#include "client/assets/LoadAssetBundleHelp.h"
#include "client/assets/NormalLoadedAssetBundle.h"
#include "client/core/tools/KTool.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/bundle/Bundle.h"
#include "engine/bundle/BundleWriter.h"
#include "engine/scene/ComponentRegistry.h"
#include "engine/scene/Screen.h"
#include "tests/client/support/PanelTest.h"

namespace selvarn {
namespace {

using testing::ElementsAre;

/// Notes its life cycle as "Enter A", and so on.
struct ProbePanel : KUIPanel {
    // Shared by all probes, so the order of calls across different panels can be seen. Being
    // static, it also outlives a test and has to be emptied for the next one.
    static inline std::vector<std::string> calls;

    void Note(const std::string& call) { calls.push_back(call + " " + GetNode()->GetName()); }
    void Init() override { Note("Init"); }
    void End() override { Note("End"); }
    void UpdatePanel() override { Note("Update"); }
    void Enter(const PanelArgs& args) override {
        // The base runs first, so the note is written only if it returned normally.
        KUIPanel::Enter(args);
        Note("Enter");
    }
    void Exit() override {
        KUIPanel::Exit();
        Note("Exit");
    }
};
SELVARN_COMPONENT(ProbePanel);

class PanelManagerTest : public PanelTest {
protected:
    PanelManagerTest() {
        const char* names[] = {"W", "A", "B", "C"};
        const std::string bundleName = KResourceMng::TranAbToStr(eABType::DrawPrefab);
        BundleWriter bundle(bundleName);
        for (const std::string name : names) {
            bundle.Add("templates/" + name, R"(<panel controller="ProbePanel" color="#808080" size="200"/>)");
        }
        // Registering the bundle as already loaded lets the manager find the probe templates
        // without any file.
        LoadAssetBundleHelp::mLoadedAssetBundles()[bundleName] =
            MakeShared<NormalLoadedAssetBundle>(Bundle::FromBytes(bundle.Write()));

        // The first TryGetUI creates a panel, which notes its Init. Creating all four here in a
        // fixed order keeps Init out of the later lists and settles the order in which they are
        // ended.
        for (const char* name : names) panels.TryGetUI(Id(name))->BaseShowOrHide(false);
        panels.OpenWindow(Id("W"));
        // Drops what the setup itself caused, such as the Init calls and the Enter of W.
        TakeCalls();
    }

    static PanelId Id(const char* name) { return {eABType::DrawPrefab, name}; }
    // Hands over the notes and empties the list in one step, so each check covers just the calls
    // since the last one.
    static std::vector<std::string> TakeCalls() { return std::exchange(ProbePanel::calls, {}); }
    /// The visible panels from the back to the front; a mask is a dash.
    static std::string Layers() {
        std::string layers;
        // Siblings are drawn in child order, so reading them from first to last gives back to
        // front.
        for (const auto& node : KTool::GetUIParent()->GetChildren()) {
            if (node->IsActiveSelf()) layers += node->GetName() == "KMask" ? "-" : node->GetName();
        }
        return layers;
    }

    // The probes are 200 in size, so this point lies well outside them and hits whatever is behind
    // or around the popup.
    const Vec2 kBeside{500, 300};
    KUISingleton& panels = KUISingleton::Instance();
};

TEST_F(PanelManagerTest, ATapBesideAPopupClosesItOnlyOnceItHasArrived) {
    panels.OpenPopupNoMask(Id("A"));
    const auto popup = panels.OpenPopupNormal(Id("B"));
    // B is still growing, so the tap must be ignored and both popups stay.
    TapAt(kBeside);
    EXPECT_EQ(Layers(), "W-A-B");

    StepSeconds(0.43f);
    EXPECT_THAT(popup->GetNode()->GetLocalScale(), IsNear(1, 1));
    // Now B is at full size. The first tap closes it and updates A beneath; the second closes A,
    // and W gets no update from that.
    TapAt(kBeside);
    TapAt(kBeside);
    EXPECT_EQ(Layers(), "W");
    EXPECT_THAT(TakeCalls(), ElementsAre("Enter A", "Enter B", "Exit B", "Update A", "Exit A"));
}

TEST_F(PanelManagerTest, APopupWithoutCoverLetsTapsThrough) {
    panels.OpenPopup(Id("A"), ePopupType::None);
    panels.OpenPopup(Id("B"), ePopupType::NoMaskNoCover);
    // B has no cover of its own, so the tap goes past it to the cover of A. A closes although B
    // was opened later.
    TapAt(kBeside);
    EXPECT_EQ(Layers(), "WB");
}

TEST_F(PanelManagerTest, OnlyTheNearestTopmostPopupRisesAboveANewOne) {
    panels.OpenPopup(Id("A"), ePopupType::MaxTop);
    panels.OpenPopup(Id("B"), ePopupType::MaxTop);
    EXPECT_EQ(Layers(), "W-B-A");
    // When C opens, B is the topmost popup opened most recently and moves in front of it. A,
    // further back in the order of opening, stays behind C.
    panels.OpenPopup(Id("C"), ePopupType::None);
    EXPECT_EQ(Layers(), "W-A-C-B");
    // Standing in front does not make B the current panel: that is still the popup opened last.
    EXPECT_TRUE(panels.GetCurTopPanel()->Same("C"));
}

TEST_F(PanelManagerTest, ClosingByNameUpdatesThePanelBeneathTheClosedOne) {
    // B is opened twice while the others lie around it. Opening it again must not leave a second
    // entry, or the later calls would close it twice.
    for (const char* name : {"B", "A", "B", "C"}) panels.OpenPopup(Id(name), ePopupType::None);
    TakeCalls();
    // B lies beneath C, so closing it by name updates A, the panel under it, and not the one on
    // top. The repeated call finds B closed and does nothing; closing A then updates W.
    panels.ClosePopupPanel(Id("B"), true);
    panels.ClosePopupPanel(Id("B"), true);
    panels.ClosePopupPanel(Id("A"), true);
    EXPECT_THAT(TakeCalls(), ElementsAre("Exit B", "Update A", "Exit A", "Update W"));

    // The first call closes C, the last popup left. The second finds none and logs the single
    // warning expected below.
    panels.ClosePopupPanel(false);
    panels.ClosePopupPanel(false);
    EXPECT_THAT(TestLog::Messages(LogLevel::Warning), ElementsAre("确定还有弹窗吗？"));
}

TEST_F(PanelManagerTest, AWindowClosesEverythingElseAndFinishesRunningAnimations) {
    panels.OpenPopup(Id("A"), ePopupType::None);
    const auto growing = panels.OpenPopupNormal(Id("B"));
    StepFrames(2);
    TakeCalls();

    // A window that cannot be loaded must leave the open ones alone: the calls taken below contain
    // nothing from this attempt.
    EXPECT_FALSE(panels.OpenWindow(Id("Missing")));
    panels.OpenWindow(Id("C"));
    // Popups exit from the top down, then the old window, and only then does the new one enter.
    EXPECT_THAT(TakeCalls(), ElementsAre("Exit B", "Exit A", "Exit W", "Enter C"));
    EXPECT_EQ(Layers(), "C");
    // B was two frames into its opening animation. It has to be brought to its final place, or it
    // would be stuck halfway when opened again.
    EXPECT_THAT(growing->GetNode()->GetLocalPosition(), IsNear(0, 0));
}

TEST_F(PanelManagerTest, AChangeOfSceneEndsEveryPanelWithoutExitAndStopsThePreloading) {
    const auto popup = panels.OpenPopupNormal(Id("A"));
    // The finish action fails the test, so the second that passes after ClearAllGo proves the
    // preloading has really stopped.
    panels.LoadABProgrss(eSceneType::Login, nullptr, [] { ADD_FAILURE() << "the stopped preloading finished"; });
    TakeCalls();
    panels.ClearAllGo();
    StepSeconds(1);
    // Every panel made so far is ended in order of creation, including B and C, which were never
    // opened. Open ones get no Exit.
    EXPECT_THAT(TakeCalls(), ElementsAre("End W", "End A", "End B", "End C"));
    EXPECT_EQ(Layers(), "");

    // The old reference is still held for comparison. The manager must have forgotten that panel
    // and make a new one, which notes its own Init.
    EXPECT_NE(panels.TryGetUI(Id("A")), popup);
    EXPECT_THAT(TakeCalls(), ElementsAre("Init A"));
}

TEST_F(PanelManagerTest, PreloadingMakesOneHiddenPanelAFrameAndThenFinishes) {
    const auto count = std::ssize(KUISingleton::GetCommonn());
    std::vector<float> progress;
    bool finished = false;
    panels.LoadABProgrss(eSceneType::Login, Unowned([&](float share) { progress.push_back(share); }),
                         Unowned([&] { finished = true; }));
    // With n panels the finish action is not due until frame n + 3, so it must still be
    // outstanding after n + 2.
    StepFrames(static_cast<int>(count) + 2);
    EXPECT_FALSE(finished);
    StepFrames();
    EXPECT_TRUE(finished);
    ASSERT_EQ(std::ssize(progress), count);
    // There is one report for each panel, and the last stops short of 1: with four panels it would
    // be 0.75. Completion is told by the finish action alone.
    EXPECT_FLOAT_EQ(progress.back(), (count - 1.0f) / count);
    EXPECT_EQ(Layers(), "W");
}

TEST_F(PanelManagerTest, ASceneHasItsOwnPanelsAndThenThoseThatItShares) {
    using enum eABType;
    const struct {
        eSceneType scene;
        const char* first;
        std::vector<eABType> groups;
    } cases[] = {
        {eSceneType::Login, "CommonSureUICtr", {CommonPrefab}},
        {eSceneType::Game,
         "MainMenuUICtr",
         {GamePrefab, DreamAndGamePrefab, RobotAndGamePrefab, UnlessLoginPrefab, CommonPrefab}},
        {eSceneType::Dream, "MapSelectUICtr", {DreamPrefab, DreamAndGamePrefab, UnlessLoginPrefab, CommonPrefab}},
        {eSceneType::Robot, "RobotMainUICtr", {RobotPrefab, RobotAndGamePrefab, UnlessLoginPrefab, CommonPrefab}},
        {eSceneType::Draw, "DrawUICtr", {DrawPrefab, DreamAndGamePrefab, UnlessLoginPrefab, CommonPrefab}},
        {eSceneType::TutorialBattling, "SkillInfoDescUICtr", {UnlessLoginPrefab, CommonPrefab}},
    };
    for (const auto& [scene, first, groups] : cases) {
        const std::vector<PanelId> panels = KUISingleton::GetScenePanels(scene);
        EXPECT_EQ(panels.front().name, first);
        std::vector<eABType> found;
        for (const PanelId& panel : panels) {
            // Runs of the same type collapse into one entry. A type that turned up again after
            // another would be added twice, so the comparison also proves that each group stays
            // together.
            if (found.empty() || found.back() != panel.type) found.push_back(panel.type);
        }
        EXPECT_EQ(found, groups) << EnumName(scene);
    }
}

TEST_F(PanelManagerTest, OnlyTheWidestPanelsShrinkAndOnlyBetweenTabletAndWideScreens) {
    // At 1920 by 1200 the ratio is 1.6, so a height of 750 goes with a width of 1200, and 1200 /
    // 1334 is about 0.9. A scale of 2 then becomes about 1.8. The 4:3 tablet and the very wide
    // screen keep the full scale.
    const std::pair<Vec2, float> screens[] = {{{1920, 1200}, 750 * 1.6f / 1334}, {{2048, 1536}, 1}, {{2436, 1125}, 1}};
    for (const auto& [size, scale] : screens) {
        Screen::Get().Resize(static_cast<int>(size.x), static_cast<int>(size.y));
        EXPECT_FLOAT_EQ(KUISingleton::GetScale("ShopUICtr", 2), 2 * scale);
        // A panel that is not among the widest keeps its scale on every one of these screens.
        EXPECT_EQ(KUISingleton::GetScale("SettingUICtr", 2), 2);
    }
}

}  // namespace
}  // namespace selvarn
