/*
 * Checks how the client finds sprites, skeletons and materials in bundles, and what it gives back
 * when something is absent. The fixture writes small bundles into the download folder, has the
 * asset manager load them over several frames, and the tests then ask the lookup classes for their
 * contents. What was found or missed can be remembered between calls, so the order of lookups,
 * loads and clearing within a test matters.
 */
#include "client/assets/KImage.h"
#include "client/assets/KLoad.h"
#include "client/assets/KNormalAssetMng.h"
#include "client/assets/KResourceMng.h"
#include "client/assets/MaterialTool.h"
#include "client/assets/SpriteGetTool.h"
#include "client/tables/CardEnums.h"
#include "client/tables/HeroEnums.h"
#include "client/tables/QualityEnums.h"
#include "engine/bundle/Bundle.h"
#include "engine/bundle/BundleWriter.h"
#include "engine/bundle/Template.h"
#include "engine/platform/Http.h"
#include "engine/platform/Platform.h"
#include "engine/render/Image.h"
#include "engine/render/Material.h"
#include "engine/render/pictures/Bitmap.h"
#include "engine/render/pictures/Sprite.h"
#include "engine/scene/Node.h"
#include "server/TemporaryServer.h"
#include "tests/client/support/ClientTest.h"

namespace selvarn {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

/// Works on small bundles of its own, which lie where downloads do.
class AssetAccessTest : public ClientTest {
protected:
    // Each manifest line names a bundle and then the bundles it depends on, so "a b" means that a
    // needs b. The manifest has to be written before the manager starts; left empty, it gives no
    // bundle a dependency.
    void Init(const std::string& manifest = "") {
        BundleWriter writer("Linux");
        writer.Add("manifests/AssetBundleManifest", manifest);
        WriteFile(downloads / "Linux", writer.Write());
        KNormalAssetMng::Instance().Init({});
        StepFrames();
    }

    void WriteSprites(const std::string& bundle, const std::vector<std::string>& sprites = {"dot"}) {
        BundleWriter writer(bundle);
        writer.Add("textures/0", Bitmap::Filled(1, 1, kWhite).ToPng());
        for (const std::string& name : sprites) writer.Add("sprites/" + name, "0 0 0 1 1 1 0 0 0 0");
        WriteFile(downloads / bundle, writer.Write());
    }

    // Can be called again for another kind, since bundles from earlier calls stay loaded. Of the
    // two frames, one loads the single bundle and the other reports the end.
    void LoadSprites(eABType kind, const std::vector<std::string>& sprites) {
        Init();
        WriteSprites(KResourceMng::TranAbToStr(kind), sprites);
        Load({KResourceMng::TranAbToStr(kind)});
        StepFrames(2);
    }

    void Load(std::vector<std::string> bundles) {
        // Cleared before the call, because a load with nothing left to do reports from inside it.
        reports.clear();
        KNormalAssetMng::Instance().LoadAssetBundles(
            std::move(bundles), Unowned([this](float done) { reports.push_back(fmt::format("{:.2f}", done)); }),
            Unowned([this] { reports.push_back("finished"); }));
    }

    // Looks for "dot", so it suits only bundles that WriteSprites filled with its default. The
    // lookup does not open a bundle by itself: one that merely lies in the folder counts as not
    // loaded.
    static bool IsLoaded(const std::string& bundle) {
        return bool(KNormalAssetMng::Instance().LoadAsset(bundle, "dot", typeid(Sprite)));
    }

    // An empty pointer becomes "none" and keeps its place, so a test can tell which of several
    // pictures was not found.
    static std::vector<std::string> NamesOf(const auto& sprites) {
        std::vector<std::string> names;
        for (const Shared<Sprite>& sprite : sprites) names.push_back(sprite ? sprite->GetName() : "none");
        return names;
    }

    const std::filesystem::path downloads = Platform::GetPersistentFolder() / "Linux";
    std::vector<std::string> reports;
};

// Bundle a needs b, and b needs c and a again, so the circle must not load a twice. Three bundles
// make steps of a third: 0.33 after a, then 0.67 and 1.00. The end is reported one frame after the
// last bundle.
TEST_F(AssetAccessTest, DependenciesLoadAfterTheRequestedBundlesOneEachFrame) {
    Init("a b\nb c a\n");
    for (const char* name : {"a", "b", "c"}) WriteSprites(name);
    Load({"a"});
    EXPECT_THAT(reports, IsEmpty());
    StepFrames();
    EXPECT_TRUE(IsLoaded("a"));
    EXPECT_FALSE(IsLoaded("b"));
    StepFrames(2);
    EXPECT_THAT(reports, ElementsAre("0.33", "0.67", "1.00"));
    StepFrames();
    EXPECT_EQ(reports.back(), "finished");
    EXPECT_EQ(KNormalAssetMng::Instance().GetNode()->ViewComponents().size(), 1);

    KNormalAssetMng::Instance().Unload("b");
    KNormalAssetMng::Instance().Unload("never loaded");
    EXPECT_TRUE(IsLoaded("c"));
    Load({"a", "c"});
    EXPECT_THAT(reports, ElementsAre("1.00", "finished")) << "inside the call, and without looking at dependencies";
    EXPECT_FALSE(IsLoaded("b"));
}

// Each entry counts towards the progress, even the duplicate and the absent bundle, so three names
// give three steps. The start callback begins this load, so it has to run although the manifest is
// unreadable.
TEST_F(AssetAccessTest, NeitherAMissingBundleNorADamagedManifestStopsALoad) {
    WriteFile(downloads / "Linux", "broken");
    WriteSprites("a");
    KNormalAssetMng::Instance().Init(Unowned([this] { Load({"gone", "a", "a"}); }));
    StepFrames(4);
    EXPECT_THAT(reports, ElementsAre("0.33", "0.67", "1.00", "finished"));
    EXPECT_TRUE(IsLoaded("a"));
    EXPECT_TRUE(TestLog::TakeError("cannot load the bundle"));
}

TEST_F(AssetAccessTest, ABundleCanComeFromAWebAddress) {
    const TemporaryFolder published;
    WriteSprites("a");
    WriteFile(published / "AssetBundles/Linux/a", ReadFile(downloads / "a"));
    const server::TemporaryServer server({.updateFolder = published.GetPath()});

    std::vector<Shared<Sprite>> results;
    for (const char* bundle : {"a", "gone"}) {
        const auto fetch = Node::Create("fetch")->AddComponent<KNormalAssetMng::AsyLoadAssetBundle>();
        fetch->Init<Sprite>(server.GetHttpUrl() + "AssetBundles/Linux/", bundle, "dot",
                            Unowned([&results](Shared<Sprite> sprite) { results.push_back(sprite); }));
        // The transfer is over before a frame runs, so two frames are enough whatever the
        // network's speed. By then the component has to be gone, whether the fetch succeeded or
        // not.
        Http::WaitUntilIdle();
        StepFrames(2);
        EXPECT_FALSE(fetch);
    }
    EXPECT_THAT(NamesOf(results), ElementsAre("dot", "none"));
    EXPECT_TRUE(IsLoaded("a"));
    EXPECT_TRUE(TestLog::TakeError("加载: gone_dot错误:"));
}

// The first lookups come before the bundles exist, and their misses hide the sprites even after
// loading. Passing false to LoadSprites keeps an empty result from being remembered, which is why
// the event bundle is found at once while the common one has to wait for Clear.
TEST_F(AssetAccessTest, MissesAreRememberedUntilTheSceneChanges) {
    EXPECT_FALSE(KLoad::LoadSprite(eABType::GameSprite, "dot"));
    EXPECT_TRUE(TestLog::TakeError("no picture \"dot\""));
    EXPECT_THAT(KLoad::LoadSprites(eABType::GameSprite), IsEmpty());
    EXPECT_THAT(KLoad::LoadSprites("game/sprite/event", false), IsEmpty());
    LoadSprites(eABType::GameSprite, {"dot"});
    LoadSprites(eABType::GameSpriteEvent, {"dot"});

    EXPECT_FALSE(KLoad::LoadSprite("game/sprite/common", "dot"));
    EXPECT_THAT(KLoad::LoadSprites("game/sprite/common", false), IsEmpty());
    EXPECT_THAT(NamesOf(KLoad::LoadSprites("game/sprite/event", false)), ElementsAre("dot"));

    KLoad::Clear(eSceneType::Game, eSceneType::Dream);
    EXPECT_TRUE(KLoad::LoadSprite(eABType::GameSprite, "dot"));
    EXPECT_FALSE(KLoad::LoadGo(eABType::GameSprite, "dot"));
}

// Unlike a sprite, a skeleton that was not found is looked up afresh next time. Once found, it
// outlasts its bundle's Unload, until RobotExitBattling names it.
TEST_F(AssetAccessTest, AHerosSkeletonIsFoundOnceItsBundleLoadsAndIsThenRemembered) {
    const std::string bundle = "heros/tinglan";
    const std::string name = "tinglan_SkeletonData";
    EXPECT_FALSE(KLoad::LoadSDA(bundle, name));
    const Shared<Bundle> hero = Bundle::Open(Platform::GetPackagedFolder() / bundle);
    EXPECT_TRUE(KLoad::LoadSDA(bundle, name));
    hero->Unload();
    EXPECT_TRUE(KLoad::LoadSDA(bundle, name));
    KLoad::RobotExitBattling({bundle}, {name});
    EXPECT_FALSE(KLoad::LoadSDA(bundle, name));
}

TEST_F(AssetAccessTest, GlowAndStunFramesLastUntilLogin) {
    LoadSprites(eABType::UnlessLoginSpriteDeng, {"heroItemBg_12", "heroItemBg_2_0", "other", "a_heroItemBg_1_0"});
    LoadSprites(eABType::UnlessLoginSpriteTexAnim, {"xuanyun_0", "xuanyun_16", "xuanyun_2", "xuanyun_17"});
    KLoad::Load(eSceneType::Game);
    // With the bundles gone, what the lookups below return must come from what Load collected
    // beforehand.
    KResourceMng::Instance().ClearAB({eABType::UnlessLoginSpriteDeng, eABType::UnlessLoginSpriteTexAnim});

    KLoad::Clear(eSceneType::Game, eSceneType::Dream);
    // The colour's number may begin a longer one, and the name may have a prefix: heroItemBg_12
    // and a_heroItemBg_1_0 both count as Blue.
    EXPECT_THAT(NamesOf(KLoad::LoadDengSprites(eThreeQuationType::Blue)),
                ElementsAre("heroItemBg_12", "a_heroItemBg_1_0"));
    EXPECT_THAT(NamesOf(KLoad::LoadDengSprites(eThreeQuationType::Purple)), ElementsAre("heroItemBg_2_0"));
    EXPECT_THAT(KLoad::LoadDengSprites(eThreeQuationType::Default), IsEmpty());
    // Ordered by number and not by text, which would put 16 before 2. Frames 0 and 17 are left
    // out.
    EXPECT_THAT(NamesOf(KLoad::LoadTurnSprites()), ElementsAre("xuanyun_2", "xuanyun_16"));

    KLoad::Clear(eSceneType::Dream, eSceneType::Login);
    EXPECT_THAT(KLoad::LoadDengSprites(eThreeQuationType::Blue), IsEmpty());
    EXPECT_THAT(KLoad::LoadTurnSprites(), IsEmpty());
}

TEST_F(AssetAccessTest, CardsTakeTheirPicturesAndFramesByRule) {
    LoadSprites(eABType::DreamAndGameCard,
                {"5000", "5001", "5002", "5006", "6000", "b1001", "b5001", "b5002", "b5006"});
    // The ground is the face's name with a "b" before it, except that type 3 takes b1001 for both
    // ids. Several ids share a face: 5009, 5020 and 5061 all show 5001. Card 6000 as type 1 finds
    // its face but no b6000, so its ground stays empty and an error is logged.
    const std::tuple<int, int, std::string, std::string> cards[] = {
        {5009, 1, "5001", "b5001"}, {5015, 1, "5002", "b5002"}, {5020, 1, "5001", "b5001"}, {5059, 2, "5006", "b5006"},
        {5061, 1, "5001", "b5001"}, {5000, 3, "5000", "b1001"}, {6000, 3, "6000", "b1001"}, {6000, 1, "6000", "none"},
    };
    for (const auto& [id, type, face, ground] : cards) {
        EXPECT_THAT(NamesOf(SpriteGetTool::GetCardInfo(id, type)), ElementsAre(face, ground)) << id;
    }
    EXPECT_TRUE(TestLog::TakeError("no picture \"b6000\""));

    LoadSprites(eABType::DreamAndGameSpriteCommon, {"HuoFrame1", "HuoFrame2"});
    // The prefix comes from the subtype for NeiGong and from the faction for WaiGong; ZhongLi
    // stands in for no faction and for ZhenFa. The third picture is not in the bundle, so its
    // place stays empty.
    EXPECT_THAT(NamesOf(SpriteGetTool::GetCardBgInfo(eCardType::NeiGong, eCardSubType::Huo, eCardFaction::CiKe)),
                ElementsAre("HuoFrame1", "HuoFrame2", "none"));
    EXPECT_EQ(SpriteGetTool::getCardTypeStr(eCardType::WaiGong, eCardSubType::Huo, eCardFaction::CiKe), "CiKe");
    EXPECT_EQ(SpriteGetTool::getCardTypeStr(eCardType::WaiGong, eCardSubType::Huo, eCardFaction::None), "ZhongLi");
    EXPECT_EQ(SpriteGetTool::getCardTypeStr(eCardType::ZhenFa, eCardSubType::Huo, eCardFaction::CiKe), "ZhongLi");
}

TEST_F(AssetAccessTest, ItemGroundsAndDollsHaveFallbacks) {
    LoadSprites(eABType::UnlessLoginSpriteCommon, {"itemBg1", "itemBg2"});
    LoadSprites(eABType::UnlessLoginSpriteHeroBuOu, {"other", "7"});
    // Ground 7 has no picture and falls back to itemBg1, and doll 8 falls back to the other doll
    // in the bundle. The icon type None gives nothing, even for hero 7, who has a doll.
    const Shared<Sprite> sprites[] = {SpriteGetTool::GetFiveQuaBgSpr(2), SpriteGetTool::GetFiveQuaBgSpr(7),
                                      SpriteGetTool::GetHeroIcon(7, eHeroIconType::BuOu),
                                      SpriteGetTool::GetHeroIcon(8, eHeroIconType::BuOu),
                                      SpriteGetTool::GetHeroIcon(7, eHeroIconType::None)};
    EXPECT_THAT(NamesOf(sprites), ElementsAre("itemBg2", "itemBg1", "7", "other", "none"));
}

TEST_F(AssetAccessTest, MaterialsAreSharedButEachFadingImageHasItsOwn) {
    for (const eCustomMaterial type : EnumValues<eCustomMaterial>()) {
        EXPECT_EQ(bool(MaterialTool::GetMaterial(type)), type != eCustomMaterial::None) << EnumName(type);
    }
    // The value is set through one call's result and read through another's, which works only if
    // both refer to the same material.
    MaterialTool::GetMaterial(eCustomMaterial::Burn)->SetFloat("_Destroyer_Value_1", 0.5f);
    EXPECT_EQ(MaterialTool::GetMaterial(eCustomMaterial::Burn)->GetAmount(), 0.5f);

    const Template fading("fading", R"(<image with="KImage" canNoColor="true"/>)");
    const Ref<KImage> first = fading.Instantiate()->GetComponent<KImage>();
    first->SetFadeLevel(0);
    EXPECT_EQ(first->GetImage()->GetMaterial()->GetAmount(), 0);
    EXPECT_EQ(first->GetImage()->GetAlphaHitThreshold(), 0.5f);
    // A second image from the same template still has its full amount, so fading the first did not
    // reach it.
    EXPECT_EQ(fading.Instantiate()->GetComponent<KImage>()->GetImage()->GetMaterial()->GetAmount(), 1);

    EXPECT_FALSE(KResourceMng::Instance().LoadResource<Material>("Material/velvet"));
    EXPECT_TRUE(TestLog::TakeError("加载错误:"));
}

}  // namespace
}  // namespace selvarn
