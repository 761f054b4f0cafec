/*
 * Changes scenes with the game's real bundles and checks which are in memory afterwards, and what
 * the loading screen shows meanwhile. The fixture prepares the loading screen and the bundle
 * manager; Enter then steps frames until a scene's resources are in, and LoadedSets condenses the
 * loaded bundles into one line to compare. Another test loads every kind of bundle and checks the
 * templates inside. The last two set progress and region directly and read the texts from the
 * scene's nodes.
 */
#include "client/assets/KNormalAssetMng.h"
#include "client/assets/KResourceMng.h"
#include "client/assets/LoadAssetBundleHelp.h"
#include "client/assets/LoadingMng.h"
#include "client/core/KApp.h"
#include "engine/bundle/Assets.h"
#include "engine/bundle/Bundle.h"
#include "engine/bundle/Template.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "tests/client/support/ClientTest.h"

namespace selvarn {
namespace {

using Sets = KResourceMng;

/// Works on the bundles that ship with the game.
class SceneBundlesTest : public ClientTest {
protected:
    SceneBundlesTest() {
        LoadingMng::Instance().Init();
        KNormalAssetMng::Instance().Init({});
        StepFrames();
    }

    void Enter(eSceneType scene) {
        bool finished = false;
        // The 2 goes with the half-full bar: after a completed load the tests find the slider at
        // 0.5 and the text at 50%.
        KResourceMng::Instance().LoadScenesRes(scene, Unowned([&finished] { finished = true; }), 2);
        for (int i = 0; i < 100 && !finished; ++i) StepFrames();
        ASSERT_TRUE(finished);
    }

    /// The sets that are loaded, in one line; a partly loaded one has a question mark.
    static std::string LoadedSets() {
        const std::pair<std::string, Sets::Kinds> sets[] = {
            {"Common", Sets::GetCommon()},
            {"Login", Sets::GetLogin()},
            {"UnlessLogin", Sets::GetUnlessLogin()},
            {"RobotAndGame", Sets::GetRobotAndGame()},
            {"DreamAndGame", Sets::GetDreamAndGame()},
            {"Game", Sets::GetGame()},
            {"Dream", Sets::GetDream()},
            {"Robot", Sets::GetRobot()},
            {"Draw", Sets::GetDraw()},
        };
        std::vector<std::string> loaded;
        for (const auto& [name, kinds] : sets) {
            const auto count = std::ranges::count_if(kinds, [](eABType kind) {
                return LoadAssetBundleHelp::mLoadedAssetBundles().contains(Sets::TranAbToStr(kind));
            });
            // A set with nothing loaded is left out. With two of three kinds loaded, Game would
            // appear as 'Game?', so a half-released set cannot pass for a complete or an absent
            // one.
            if (count > 0) loaded.push_back(count == std::ssize(kinds) ? name : name + "?");
        }
        return fmt::format("{}", fmt::join(loaded, " "));
    }

    static std::string TextOf(std::string_view node) {
        return Scene::FindByName(node)->GetComponent<Text>()->GetText();
    }
};

TEST_F(SceneBundlesTest, EachSceneChangeKeepsAndReleasesItsSets) {
    using enum eSceneType;
    // The order matters, since each step starts from what the one before left in memory. Game is
    // entered from Login, Dream and Draw and must end with the same sets each time, so leftovers
    // of any of them would show. The final step goes from Login to a scene that needs only the two
    // general sets.
    const std::pair<eSceneType, std::string> steps[] = {
        {Login, "Common Login"},
        {Game, "Common UnlessLogin RobotAndGame DreamAndGame Game"},
        {Dream, "Common UnlessLogin DreamAndGame Dream"},
        {Game, "Common UnlessLogin RobotAndGame DreamAndGame Game"},
        {Draw, "Common UnlessLogin RobotAndGame DreamAndGame Draw"},
        {Game, "Common UnlessLogin RobotAndGame DreamAndGame Game"},
        {Robot, "Common UnlessLogin RobotAndGame DreamAndGame Robot"},
        {Login, "Common Login"},
        {TutorialBattling, "Common UnlessLogin"},
    };
    for (const auto& [scene, sets] : steps) {
        Enter(scene);
        EXPECT_EQ(LoadedSets(), sets) << EnumName(scene);
        EXPECT_EQ(LoadingMng::Instance().GetSliderInfo(), 0.5f);
        EXPECT_EQ(TextOf("texProgram"), "50%");
    }
}

TEST_F(SceneBundlesTest, TheSceneryOfARunGoesWithIt) {
    const auto isLoaded = [] { return LoadAssetBundleHelp::mLoadedAssetBundles().contains("dream/map/temple"); };
    Enter(eSceneType::Dream);
    // This scenery is requested by its path and not as part of a scene's sets, so releasing it
    // when the run ends needs separate care. DreamAndGame survives the same change of scene.
    KNormalAssetMng::Instance().LoadAssetBundles({"dream/map/temple"}, {}, {});
    StepFrames(3);
    EXPECT_TRUE(isLoaded());
    Enter(eSceneType::Game);
    EXPECT_FALSE(isLoaded());
}

// The packer cannot check what only the game knows: its own components and their fields.
TEST_F(SceneBundlesTest, EveryKindIsPackedAndEveryTemplateCanBeMade) {
    std::vector<std::string> names;
    for (const eABType kind : EnumValues<eABType>()) {
        // None has no bundle, and translating it throws, as the last check of this test expects.
        if (kind != eABType::None) names.push_back(Sets::TranAbToStr(kind));
    }
    KNormalAssetMng::Instance().LoadAssetBundles(names, {}, {});
    // One frame for each bundle requested.
    StepFrames(static_cast<int>(names.size()));
    // Added after the load because the built-in assets are not requested like the others, but
    // their templates need the same check.
    names.emplace_back(Assets::kBuiltIn);

    int checked = 0;
    for (const std::string& name : names) {
        ASSERT_TRUE(Assets::FindBundle(name)) << name;
        for (const Shared<Template>& plan : Assets::FindBundle(name)->LoadAll<Template>()) {
            EXPECT_NO_THROW(plan->Check());
            ++checked;
        }
    }
    // Without this, bundles that held no templates at all would pass.
    EXPECT_GT(checked, 0);
    EXPECT_THAT([] { Sets::TranAbToStr(eABType::None); }, FailsWith("names no bundle"));
}

TEST_F(SceneBundlesTest, TheLoadingScreenShowsPercentagesAndMegabytes) {
    constexpr std::int64_t kMegabyte = 1 << 20;
    LoadingMng& loading = LoadingMng::Instance();
    const auto shown = [&loading] { return std::pair(loading.GetSliderInfo(), TextOf("texProgram")); };
    using Shown = std::pair<float, std::string>;

    // The percentage is cut off, not rounded, so 100% does not appear before the work is done.
    loading.UpdateProgress(0.999f, "");
    EXPECT_EQ(shown(), Shown(0.999f, "99%"));
    // Almost everything is done, but both numbers are under one megabyte. The slider goes by whole
    // megabytes, here 0 of 0, and must give 0 instead of the result of a division by zero.
    loading.UpdateProgress(kMegabyte - 2, kMegabyte - 1);
    EXPECT_EQ(shown(), Shown(0, "0M/0M"));
    // 5.5 of 10 megabytes: the half is dropped before dividing, so the slider stands at 0.5 and
    // not at 0.55, in step with the text.
    loading.UpdateProgress(kMegabyte * 11 / 2, kMegabyte * 10);
    EXPECT_EQ(shown(), Shown(0.5f, "5M/10M"));
    loading.HideLoading();
    // With false the earlier progress stays through hiding and showing again; with true it starts
    // over from zero.
    loading.StartLoading(false);
    EXPECT_EQ(shown(), Shown(0.5f, "5M/10M"));
    loading.StartLoading(true);
    EXPECT_EQ(shown(), Shown(0, "0%"));
    EXPECT_NE(TextOf("texTips"), "");
}

TEST_F(SceneBundlesTest, OutsideCNTheLastTipIsLeftOutAndAReviewHidesTheBar) {
    LoadingMng& loading = LoadingMng::Instance();
    KApp::SetIsReviewing(true);
    for (const eRegionType region : {eRegionType::CN, eRegionType::SG}) {
        const bool inCN = region == eRegionType::CN;
        AppSettings::Current().region = region;
        std::set<std::string> tips;
        // A thousand draws for at most 18 tips, so that each tip turns up and the size of the set
        // is the number of tips available.
        for (int i = 0; i < 1000; ++i) tips.insert(loading.GetNextTips());
        EXPECT_EQ(tips.size(), inCN ? 18 : 17);
        EXPECT_EQ(tips.contains("点击【头像】-【账号福利】，可以领取各种超值礼包码。"), inCN);

        loading.SetDescInfo("abc");
        EXPECT_EQ(TextOf("texLoading"), inCN ? "abc" : "请稍候……");
        // The review flag is on for both regions, yet only outside CN does it hide the bar and
        // replace the description with a fixed text.
        EXPECT_EQ(Scene::FindByName("sliderProgram")->IsActiveSelf(), inCN);
    }
}

}  // namespace
}  // namespace selvarn
