/*
 * Opens the panels of each scene and checks two things: that their templates hold the children the
 * controllers ask for, and that they fit a narrow screen. Both tests run once per scene and take
 * their panels from the same list, so a panel added to a scene is covered without a change here.
 */
#include "client/core/tools/KTool.h"
#include "client/ui/panels/KUISingleton.h"
#include "engine/scene/Screen.h"
#include "engine/widgets/Control.h"
#include "tests/client/support/PanelTest.h"

namespace selvarn {
namespace {

constexpr float kRounding = 0.001f;
constexpr eSceneType kScenes[] = {eSceneType::Login, eSceneType::Game, eSceneType::Dream, eSceneType::Robot,
                                  eSceneType::Draw};

// The scene's own list, to which Login adds each value of KUIName_Login except None.
std::vector<PanelId> PanelsOf(eSceneType scene) {
    std::vector<PanelId> panels = KUISingleton::GetScenePanels(scene);
    if (scene == eSceneType::Login) {
        for (const KUIName_Login panel : EnumValues<KUIName_Login>()) {
            if (panel != KUIName_Login::None) panels.emplace_back(panel);
        }
    }
    return panels;
}

class AllPanelsTest : public PanelTest, public testing::WithParamInterface<eSceneType> {
protected:
    AllPanelsTest() : PanelTest(GetParam()) {
        // Game, Dream and Draw get an empty player before their panels are made; Login and Robot
        // run without one.
        if (GetParam() != eSceneType::Login && GetParam() != eSceneType::Robot) LoadPlayer("{}");
    }
    void TearDown() override {
        // Panels go first, then a frame passes, so that any work the clearing puts off runs while
        // the scene still stands.
        KUISingleton::Instance().ClearAllGo();
        StepFrames();
        PanelTest::TearDown();
    }
};

TEST_P(AllPanelsTest, EachIsMadeFromItsTemplateAndFindsEveryChildThatItAsksFor) {
    // Has to be added before the first panel is made. A miss is recorded without stopping, so one
    // run reports them all.
    KUIBase::OnMiss().Add([](const std::string& miss) { ADD_FAILURE() << miss; });
    const std::vector<PanelId> panels = PanelsOf(GetParam());
    ASSERT_FALSE(panels.empty());
    for (const PanelId& id : panels) {
        const Ref<KUIPanel> panel = KUISingleton::Instance().TryGetUI(id);
        ASSERT_TRUE(panel) << id.name << " has no template in " << EnumName(id.type);
        panel->BaseShowOrHide(false);
    }
}

TEST_P(AllPanelsTest, EachFitsAScreenOfThreeToTwoWithAllItsControls) {
    Screen::Get().Resize(1125, 750);
    // Lets the layout follow the new size before any bounds are read.
    StepFrames();
    const Rect screen = KTool::GetUIParent()->GetWorldBounds();
    for (const PanelId& id : PanelsOf(GetParam())) {
        const Ref<KUIPanel> panel = KUISingleton::Instance().TryGetUI(id);
        panel->BaseShowOrHide(true);
        // Measures the panel at its resting scale, whatever scale showing it has left it at.
        panel->GetNode()->SetLocalScale(panel->GetOldScale());
        std::vector<Ref<Node>> parts{panel->GetNode()};
        for (const Ref<Control>& control : panel->GetNode()->GetComponentsInChildren<Control>()) {
            parts.push_back(control->GetNode());
        }
        for (const Ref<Node>& part : parts) {
            // For a part inside the screen the union is the screen itself and the difference 0; a
            // part that sticks out by 5 on one side gives 5.
            const Vec2 outside = part->GetWorldBounds().Union(screen).Size() - screen.Size();
            EXPECT_LT(glm::max(outside.x, outside.y), kRounding) << part->GetPath();
        }
        panel->BaseShowOrHide(false);
    }
}

INSTANTIATE_TEST_SUITE_P(Scenes, AllPanelsTest, testing::ValuesIn(kScenes),
                         [](const auto& scene) { return EnumName(scene.param); });

}  // namespace
}  // namespace selvarn
