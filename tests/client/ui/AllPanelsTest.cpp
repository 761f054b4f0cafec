#include "client/ui/panels/KUISingleton.h"
#include "engine/scene/Screen.h"
#include "tests/client/support/PanelTest.h"

namespace selvarn {
namespace {

constexpr eSceneType kScenes[] = {eSceneType::Login, eSceneType::Game, eSceneType::Dream, eSceneType::Robot,
                                  eSceneType::Draw};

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
        if (GetParam() != eSceneType::Login && GetParam() != eSceneType::Robot) LoadPlayer("{}");
    }
    void TearDown() override {
        KUISingleton::Instance().ClearAllGo();
        StepFrames();
        PanelTest::TearDown();
    }
};

TEST_P(AllPanelsTest, EachIsMadeFromItsTemplateAndFindsEveryChildThatItAsksFor) {
    KUIBase::OnMiss().Add([](const std::string& miss) { ADD_FAILURE() << miss; });
    const std::vector<PanelId> panels = PanelsOf(GetParam());
    ASSERT_FALSE(panels.empty());
    for (const PanelId& id : panels) {
        const Ref<KUIPanel> panel = KUISingleton::Instance().TryGetUI(id);
        ASSERT_TRUE(panel) << id.name << " has no template in " << EnumName(id.type);
        panel->BaseShowOrHide(false);
    }
}

TEST_P(AllPanelsTest, EachFitsAScreenOfThreeToTwo) {
    constexpr int kWidth = 1125;
    Screen::Get().Resize(kWidth, 750);
    for (const PanelId& id : PanelsOf(GetParam())) {
        const Ref<KUIPanel> panel = KUISingleton::Instance().TryGetUI(id);
        const Node& node = *panel->GetNode();
        const float offset = std::abs(node.GetAnchoredPosition().x);
        EXPECT_LE(node.GetSizeDelta().x * panel->GetOldScale() + 2 * offset, kWidth) << id.name;
        panel->BaseShowOrHide(false);
    }
}

INSTANTIATE_TEST_SUITE_P(Scenes, AllPanelsTest, testing::ValuesIn(kScenes),
                         [](const auto& scene) { return EnumName(scene.param); });

}  // namespace
}  // namespace selvarn
