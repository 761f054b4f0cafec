#include "client/ui/panels/KUISingleton.h"
#include "tests/client/support/PanelTest.h"

namespace selvarn {
namespace {

constexpr eSceneType kScenes[] = {eSceneType::Login, eSceneType::Game, eSceneType::Dream, eSceneType::Robot,
                                  eSceneType::Draw};

/// The panels whose class is registered. A new panel joins these tests by that line alone.
std::vector<PanelId> BuiltPanelsOf(eSceneType scene) {
    std::vector<PanelId> panels = KUISingleton::GetScenePanels(scene);
    if (scene == eSceneType::Login) {
        for (const KUIName_Login panel : EnumValues<KUIName_Login>()) panels.emplace_back(panel);
    }
    std::erase_if(panels, std::not_fn(&KUISingleton::IsBuilt));
    return panels;
}

class AllPanelsTest : public PanelTest, public testing::WithParamInterface<eSceneType> {
protected:
    AllPanelsTest() : PanelTest(GetParam()) {}
};

TEST_P(AllPanelsTest, EachIsMadeFromItsTemplateAndFindsEveryChildThatItAsksFor) {
    if (GetParam() != eSceneType::Login && GetParam() != eSceneType::Robot) LoadPlayer("{}");
    KUIBase::OnMiss().Add([](const std::string& miss) { ADD_FAILURE() << miss; });
    const std::vector<PanelId> panels = BuiltPanelsOf(GetParam());
    ASSERT_FALSE(panels.empty());
    for (const PanelId& id : panels) {
        const Ref<KUIPanel> panel = KUISingleton::Instance().TryGetUI(id);
        ASSERT_TRUE(panel) << id.name << " has no template in " << EnumName(id.type);
        panel->BaseShowOrHide(false);
    }
    KUISingleton::Instance().ClearAllGo();
    StepFrames();
}

INSTANTIATE_TEST_SUITE_P(Scenes, AllPanelsTest, testing::ValuesIn(kScenes),
                         [](const auto& scene) { return EnumName(scene.param); });

}  // namespace
}  // namespace selvarn
