/*
 * Takes copies of a small template from the shared `KPoolSingleton`, gives them back and checks
 * which copy comes next. Copies wait as hidden children of a node named after the pool, are shown
 * when taken, and hide again when they are returned or their time is up. The fixture calls `Init`
 * before a test adds its pool. The last test sends particle effects through the same pools.
 */
#include "client/assets/pools/KParticle.h"
#include "client/assets/pools/KPoolName.h"
#include "client/assets/pools/KPoolSingleton.h"
#include "client/core/tools/KTool.h"
#include "engine/base/Random.h"
#include "engine/bundle/Template.h"
#include "engine/render/canvas/Canvas.h"
#include "engine/scene/Scene.h"
#include "tests/client/support/ClientTest.h"

namespace selvarn {
namespace {

class PoolsTest : public ClientTest {
protected:
    PoolsTest() { pools.Init(); }

    KPoolSingleton& pools = KPoolSingleton::Instance();
    const Shared<Template> leaf = MakeShared<Template>("leaf", "<node/>");
};

TEST_F(PoolsTest, ACopyIsMadeOnlyWhenNoneIsHidden) {
    pools.AddSpawnPool("leaf", leaf);
    const Ref<Node> holder = Scene::FindByName("leafPool");
    const Ref<Node> warmed = holder->GetChild(0);
    EXPECT_FALSE(warmed->IsActiveSelf());
    EXPECT_EQ(pools.SpawnGo("leaf"), warmed);
    EXPECT_NE(pools.SpawnGo("leaf"), warmed);

    warmed->SetParent(KTool::GetUIParent());
    pools.DisSpawnGo("leaf", warmed);
    pools.DisSpawnGo("leaf", warmed);
    EXPECT_EQ(warmed->GetParent(), holder);
    EXPECT_EQ(pools.SpawnGo("leaf"), warmed);
    EXPECT_NE(pools.SpawnGo("leaf"), warmed) << "given back twice, it is still there only once";
    // The warmed copy, the second one and the one just made are all out.
    EXPECT_EQ(pools.GetPoolActiveCount("leaf"), 3);
    // Without a node, the call takes back all three at once.
    pools.DisSpawnGo("leaf");
    EXPECT_EQ(pools.GetPoolActiveCount("leaf"), 0);
}

TEST_F(PoolsTest, TakingEvenTheOnlyHiddenCopyDrawsOneNumber) {
    pools.AddSpawnPool("leaf", leaf);
    Random::Seed(9);
    Random::Fraction();
    // This is what must come next if the two takes below draw one number between them. The first
    // take finds one hidden copy; the second finds none and makes a new one.
    const double second = Random::Fraction();
    Random::Seed(9);
    pools.SpawnGo("leaf");
    pools.SpawnGo("leaf");
    EXPECT_EQ(Random::Fraction(), second);
}

TEST_F(PoolsTest, TheFirstSettingsHideEachCopyAFullPeriodAfterItWasTaken) {
    pools.AddSpawnPool("leaf", leaf, 1);
    pools.AddSpawnPool("leaf", leaf, 5);
    const Ref<Node> copy = pools.SpawnGo("leaf");
    StepSeconds(0.6f);
    pools.DisSpawnGo("leaf", copy);
    pools.SpawnGo("leaf");
    // Now 1.5 seconds have passed since the first taking but only 0.9 since the second, so a timer
    // left over from the first would already have hidden the copy. At 1.1 the period of 1 is over,
    // while the later setting of 5 would still show it.
    StepSeconds(0.9f);
    EXPECT_TRUE(copy->IsActiveSelf());
    StepSeconds(0.2f);
    EXPECT_FALSE(copy->IsActiveSelf());
}

TEST_F(PoolsTest, ACopyDestroyedFromOutsideIsNeverHandedOut) {
    pools.AddSpawnPool("leaf", leaf);
    const Ref<Node> panel = Node::Create("panel");
    // Under a foreign parent, this copy is destroyed along with the panel.
    pools.SpawnGo("leaf")->SetParent(panel);
    const Ref<Node> hidden = pools.SpawnGo("leaf");
    pools.DisSpawnGo("leaf", hidden);
    panel->Destroy();
    hidden->Destroy();
    StepFrames();
    EXPECT_EQ(pools.GetPoolActiveCount("leaf"), 0);
    EXPECT_TRUE(pools.SpawnGo("leaf"));
}

TEST_F(PoolsTest, EndingDestroysShownCopiesTooAndForgetsTheName) {
    pools.AddSpawnPool("leaf", leaf);
    const Ref<Node> copy = pools.SpawnGo("leaf");
    copy->SetParent(KTool::GetUIParent());
    pools.End();
    // A late return after the end doesn't save the copy from being destroyed.
    pools.DisSpawnGo("leaf", copy);
    StepFrames();
    EXPECT_FALSE(copy);
    EXPECT_FALSE(Scene::FindByName("leafPool"));
    EXPECT_FALSE(pools.SpawnGo("leaf"));
    EXPECT_EQ(pools.GetPoolActiveCount("leaf"), -1);
    EXPECT_TRUE(TestLog::TakeError("没有叫:leaf的对象"));
}

TEST_F(PoolsTest, AFlightArrivesOnceAndItsBurstHidesItself) {
    const std::pair<std::string_view, std::string_view> effects[] = {
        {KPoolName::particle_buff1, KPoolName::particle_buff2},
        {KPoolName::particle_debuff1, KPoolName::particle_debuff2}};
    for (const auto& names : effects) {
        const Ref<Node> icon = Node::Create("icon", KTool::GetUIParent());
        int arrivals = 0;
        // The callback gets the icon wrapped in a `Value` and hangs the burst on it. It captures
        // `names` and `arrivals` by reference, so the flight has to land within this pass of the
        // loop.
        KParticle::SpawnParticle(names.first, {0, 0}, {40, 20}, icon, Unowned([&](const Value& info) {
                                     ++arrivals;
                                     KParticle::SpawnParticle(names.second, info.As<Ref<Node>>(), 1);
                                 }));
        // The flight is halfway after 0.4 seconds. At 0.9 it has landed, and a second later the
        // burst has left the icon.
        StepSeconds(0.4f);
        const Ref<Node> flight = Scene::FindByName(names.first);
        EXPECT_THAT(flight->GetWorldPosition(), IsNear(20, 10, 0.01f));
        EXPECT_EQ(flight->GetComponent<Canvas>()->GetSortingOrder(), 150);
        StepSeconds(0.5f);
        EXPECT_EQ(pools.GetPoolActiveCount(names.first), 0);
        EXPECT_EQ(icon->GetChildCount(), 1);
        StepSeconds(1);
        EXPECT_EQ(icon->GetChildCount(), 0);
        EXPECT_EQ(arrivals, 1);
    }
}

}  // namespace
}  // namespace selvarn
